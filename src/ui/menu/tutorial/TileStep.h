#pragma once
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

// A step of the tutorial in the menu or the town: it points at a tile, or tells a story.
struct TileStep {
  int id;
  engine::Component* tile = nullptr;  // which must show
  TutorialStep how;
  std::string_view record;  // of the tutorials in the game data, whose conditions must be met
  std::function<bool()> when;
  std::string_view dialog;      // in place of a tile; it must exist
  bool liftsPublisher = false;  // that tile stays above the dialog

  // The first that the hero hasn't seen and that is due.
  static bool ShowFirst(std::initializer_list<TileStep> steps);
};

}  // namespace stelmaran

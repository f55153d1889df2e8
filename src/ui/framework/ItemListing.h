#pragma once
#include "engine/core/Ref.h"

namespace engine {
class Object;
}

namespace stelmaran {

// How a list shows items:
//   windows.ShowItems(loot, {.name = Language::GetString("ui_rewards"), .added = true});
struct ItemListing {
  std::string name, helpText;
  std::string closeWord;  // a button below says it, in place of the cross
  bool compare = true;    // with what the hero wears
  bool added = false;     // they offer their own actions
  bool large = false;     // the layout for many, also for a few
  bool select = false;    // a click chooses one
  bool forceNonEquipment = false, forceItemEnabled = false;
  engine::Object* dialogParent = nullptr;
  int layer = -1;
};

}  // namespace stelmaran

#pragma once
#include "startup/SingletonComponent.h"

namespace stelmaran {

// Brings up the assets step by step. Without asset bundles there is nothing to do: all assets are packed with
// the game.
class GameManager : public SingletonComponent<GameManager> {
 public:
  void Init() { onDownloadComplete.Raise(); }
  engine::Event<> onDownloadComplete;
  engine::Event<float> onProgressUpdated;  // 0 to 1

  COMPONENT(GameManager, SingletonComponent<GameManager>)
};

}  // namespace stelmaran

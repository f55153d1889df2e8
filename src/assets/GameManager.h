#pragma once
#include "core/SingletonComponent.h"

namespace stelmaran {

class AssetBundleManager;

// Brings up the assets: those kept from the last run, then those that belong to this client. Without asset
// bundles there is nothing to do, since all assets are packed with the game. It ends with its scene, and so
// does whatever is on its way.
class GameManager : public SingletonComponent<GameManager> {
 public:
  GameManager();
  static bool DLCEnabled();
  void Init();
  void Restore();  // what is on its way stops, and every step is due again

  AssetBundleManager* bundles;             // the game's own; tests bring theirs
  engine::Event<> onDownloadComplete;      // also when the download failed; without bundles within Init
  engine::Event<float> onProgressUpdated;  // 0 to 1

 private:
  engine::Routine Initialize();
  void OnProgressUpdated(float part) { onProgressUpdated.Raise(part); }

  COMPONENT(GameManager, SingletonComponent<GameManager>)
};

// The places in the chain for what has to come before the downloads, and after them.
struct SessionManager {
  static engine::Routine Initialize();
};
struct ViewManager {
  static engine::Routine Initialize();
};

}  // namespace stelmaran

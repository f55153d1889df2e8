/*
 * Runs the start of the game's assets and raises onDownloadComplete at its end, also after a
 * caught error. Init clears what an earlier run left and starts Initialize, whose steps wait for
 * one another. The bundles are installed after PreInitialize, and again after Initialize if the
 * set has changed.
 */
#include "assets/GameManager.h"

#include "assets/AssetBundleManager.h"
#include "assets/PrefabManager.h"
#include "assets/SpriteManager.h"
#include "core/D.h"
#include "data/config/AppConfigManager.h"
#include "data/config/EnvironmentManager.h"

namespace stelmaran {

GameManager::GameManager() : bundles(&AssetBundleManager::instance()) {}

bool GameManager::DLCEnabled() { return EnvironmentManager::instance().GetFlag("EnableAssetBundles"); }

void GameManager::Init() {
  // Here the event is raised inside Init itself, so listeners must be added before the call.
  if (!DLCEnabled()) return onDownloadComplete.Raise();
  // Lets Init be called again: it stops a routine still running and removes the handler that is
  // added next.
  Restore();
  bundles->onProgressUpdate.Add(this, &GameManager::OnProgressUpdated);
  StartRoutine(Initialize());
}

void GameManager::Restore() {
  StopRoutines();
  bundles->onProgressUpdate.RemoveAll(this);
  bundles->Restore();
  SpriteManager::instance().Restore();
  PrefabManager::instance().Restore();
}

engine::Routine GameManager::Initialize() {
  auto& assets = AssetManager::instance();
  try {
    co_await AppConfigManager::instance().Initialize();
    co_await SpriteManager::instance().Initialize();
    if (!SpriteManager::missingSprite()) engine::Log::Warning("No missing sprite is undefined.");
    co_await PrefabManager::instance().Initialize();
    co_await bundles->PreInitialize();
    assets.UpdateAssets(*bundles);
    co_await SessionManager::Initialize();
    co_await bundles->Initialize();
  } catch (const std::exception& error) {  // such as a full disk: the game goes on with what it has
    D::LogException(D::ALL, "The assets can't be updated", error);
  }
  // An error skips the rest of the try block, perhaps even the first UpdateAssets. This check then
  // installs whatever bundles are loaded.
  if (assets.IsAssetUpdateRequired(*bundles)) assets.UpdateAssets(*bundles);
  bundles->RemoveOldBundles();
  co_await ViewManager::Initialize();
  onDownloadComplete.Raise();
}

engine::Routine SessionManager::Initialize() {
  engine::Log::Info("SessionManager Initializer started");
  co_await engine::FrameEnd();
}

engine::Routine ViewManager::Initialize() {
  engine::Log::Info("ViewManager Initializer started");
  co_await engine::FrameEnd();
}

}  // namespace stelmaran

/*
 * Runs the update of the assets as one routine and passes its progress on. onDownloadComplete says
 * that the attempt is over, not that it worked.
 */
#include "startup/assets/GameManager.h"

#include "core/D.h"
#include "startup/AppConfigManager.h"
#include "startup/EnvironmentManager.h"
#include "startup/assets/AssetBundleManager.h"

namespace stelmaran {

GameManager::GameManager() : bundles(&AssetBundleManager::instance()) {}

bool GameManager::DLCEnabled() { return EnvironmentManager::instance().GetFlag("EnableAssetBundles"); }

void GameManager::Init() {
  if (!DLCEnabled()) return onDownloadComplete.Raise();
  StartRoutine(Initialize());
}

engine::Routine GameManager::Initialize() {
  // Removing the former listener keeps a second run from passing each progress on twice.
  bundles->onProgressUpdate.RemoveAll(this);
  bundles->onProgressUpdate.Add(this, [this](float part) { onProgressUpdated.Raise(part); });
  try {
    // The bundle manager asks this configuration for its version, so it has to come first.
    co_await AppConfigManager::instance().Initialize();
    bundles->PreInitialize();
    co_await engine::NextFrame();
    co_await bundles->Initialize();
  } catch (const std::exception& error) {  // such as a full disk: the game goes on with what it has
    D::LogException(D::ALL, "The assets can't be updated", error);
  }
  onDownloadComplete.Raise();
}

}  // namespace stelmaran

#pragma once
#include <nlohmann/json.hpp>

#include "core/SingletonComponent.h"

namespace stelmaran {

// The configuration of this build: where its servers are, and what is switched on. It is packed with the game
// and read once. "%SERVER%" in it is the practice server: of this machine, unless STELMARAN_SERVER names
// another.
class EnvironmentManager : public BaseManager<EnvironmentManager> {
 public:
  void Initialize();  // unless it has succeeded before
  void Read(std::string_view text);
  bool initialized = false;

  // The value of a top-level key; null without one.
  nlohmann::json GetConfigValue(std::string_view key) const;
  bool GetFlag(std::string_view key) const;
  std::string GetText(std::string_view key) const;

  std::string environmentName() const { return GetText("name"); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void forceInit();
  bool developmentMode() const { return GetFlag("DevelopmentMode"); }
  bool loadDLCFromBundledResources() const { return GetFlag("LoadDLCFromBundledResources"); }

 private:
  nlohmann::json config;

  COMPONENT(EnvironmentManager, BaseManager<EnvironmentManager>)
};

}  // namespace stelmaran

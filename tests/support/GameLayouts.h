#pragma once
#include "engine/scene/Layout.h"
#include "engine/system/Resources.h"

// While one of these lives, layouts are the game's own, in its theme.
struct GameLayouts {
  std::map<std::string, std::string, std::less<>> added;  // by path; they lie over the game's

  GameLayouts() {
    engine::Layout::load = [this](std::string_view path) -> std::optional<std::string> {
      if (auto found = added.find(path); found != added.end()) return found->second;
      return engine::Resources::Instance().Read(engine::ResourceType::Layout, path);
    };
    engine::Layout::UseTheme("ui/theme");
  }
  GameLayouts(const GameLayouts&) = delete;
  ~GameLayouts() {
    engine::Layout::Forget();
    engine::Layout::load = nullptr;
  }
};

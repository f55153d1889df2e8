#pragma once
#include "assets/NamedAssets.h"

namespace stelmaran {

// Sprites by name, and their names by key. The interface's own are known by their bare names. For one that is
// nowhere there is a placeholder.
class SpriteManager : public NamedAssets {
 public:
  static SpriteManager& instance();
  SpriteManager();

  engine::SpriteRef LoadSprite(std::string_view spriteName, bool suppressDebugLog = false) const;
  engine::SpriteRef FindSprite(std::string_view spriteName) const;  // none in place of the placeholder
  static engine::SpriteRef missingSprite();

  // A name that holds "[[key]]" stands for that of another key. None when that leads nowhere, or in a circle.
  std::optional<std::string> GetSpriteName(std::string_view key, bool suppressDebugLog = false) const;
  std::optional<std::string> GetPrefixedSpriteName(std::string_view prefix, std::string_view key,
                                                   bool suppressDebugLog = false) const;
  std::optional<std::string> ReplaceTokens(std::string spriteName) const;
  // None when the key has no name.
  engine::SpriteRef LoadPrefixedSprite(std::string_view prefix, std::string_view key,
                                       bool suppressDebugLog = false) const;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  // All game modes have the same sprites.
  engine::SpriteRef LoadPrefixedSpriteForCurrentGameMode(std::string_view prefix, std::string_view key,
                                                         bool suppressDebugLog = false) const {
    return LoadPrefixedSprite(prefix, key, suppressDebugLog);
  }

 private:
  void OnAssetsUpdated() override { engine::ForgetSprites(); }
};

}  // namespace stelmaran

#pragma once
#include "startup/assets/AssetManager.h"
#include "startup/assets/KeyTable.h"

namespace stelmaran {

// Sprites by name, and their names by key. For one that is nowhere there is a placeholder.
class SpriteManager : public engine::Mortal {
 public:
  static SpriteManager& instance();

  // Registers the interface's own sprites under their bare names, and reads the packed key table.
  engine::Routine Initialize();
  void Restore() { initialized = false; }
  void LoadCSV(std::string_view text) { names.LoadCSV(text); }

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

 private:
  void OnAssetsUpdated() { engine::ForgetSprites(); }

  std::map<std::string, std::string, std::less<>> sprites;  // the paths of the registered ones
  KeyTable names{{.asset = "Sprite", .file = "sprites", .config = "sprite"}};
  bool initialized = false;
};

}  // namespace stelmaran

/*
 * Finds sprites by name, and names by key, with a placeholder for those that are missing. A key
 * goes through GetName and then ReplaceTokens, which follows references to other keys, and the
 * resulting name goes to LoadSprite. The key table and the registered names come from the base
 * class.
 */
#include "assets/SpriteManager.h"

#include "assets/AssetLoader.h"
#include "assets/AssetURL.h"

namespace stelmaran {

using namespace engine;

SpriteManager& SpriteManager::instance() {
  static SpriteManager manager;
  return manager;
}

SpriteManager::SpriteManager()
    : NamedAssets({.type = ResourceType::Picture,
                   .folder = "ui/art",
                   .table = "data/Sprites",
                   .title = "Sprite",
                   .word = "sprite",
                   .file = "sprites"}) {}

// ---- by name

SpriteRef SpriteManager::missingSprite() { return engine::FindSprite("ui/art/missing"); }

SpriteRef SpriteManager::FindSprite(std::string_view spriteName) const {
  if (spriteName.empty()) return nullptr;
  // The order decides which sprite wins when a name exists in several places: AssetManager first,
  // then the registered bare names, then the packed resources.
  if (auto sprite = AssetManager::LoadAsset<SpriteRef>(spriteName)) return sprite;
  if (auto sprite = FindRegistered<SpriteRef>(spriteName)) return sprite;
  return AssetLoader::GetAsset<SpriteRef>(AssetURL::RESOURCES_PREFIX, spriteName);
}

SpriteRef SpriteManager::LoadSprite(std::string_view spriteName, bool suppressDebugLog) const {
  if (auto sprite = FindSprite(spriteName)) return sprite;
  if (!spriteName.empty() && !suppressDebugLog) Log::Warning(fmt::format("Missing sprite {}", spriteName));
  return missingSprite();
}

// ---- by key

std::optional<std::string> SpriteManager::GetSpriteName(std::string_view key, bool suppressDebugLog) const {
  auto name = GetName(key, suppressDebugLog);
  return name ? ReplaceTokens(std::move(*name)) : std::nullopt;
}

std::optional<std::string> SpriteManager::GetPrefixedSpriteName(std::string_view prefix, std::string_view key,
                                                                bool suppressDebugLog) const {
  return GetSpriteName(fmt::format("{}{}", prefix, key), suppressDebugLog);
}

std::optional<std::string> SpriteManager::ReplaceTokens(std::string spriteName) const {
  // A chain without a circle looks up each key at most once, and needs one more pass to see that
  // no token is left. With two keys, where a is "[[b]]" and b is "sword", the name "[[a]]" takes
  // two lookups and returns in the third pass.
  for (size_t steps = 0; steps <= keyCount(); ++steps) {
    size_t from = spriteName.find("[["), to = spriteName.rfind("]]");
    if (from == spriteName.npos || to == spriteName.npos || to < from) return spriteName;
    // For "[[b]]" from is 0 and to is 3, which leaves one character, "b". The name found replaces
    // the whole text, also what stood around the token.
    auto next = GetName(spriteName.substr(from + 2, to - from - 2), false);
    if (!next) return {};
    spriteName = std::move(*next);
  }
  Log::Warning("Sprite keys lead in a circle through " + spriteName);
  return {};
}

SpriteRef SpriteManager::LoadPrefixedSprite(std::string_view prefix, std::string_view key,
                                            bool suppressDebugLog) const {
  // A key without a name and a key with an empty name both end as null; the placeholder is only
  // for a name whose sprite is missing.
  std::string name = GetPrefixedSpriteName(prefix, key, suppressDebugLog).value_or("");
  return name.empty() ? nullptr : LoadSprite(name, suppressDebugLog);
}

}  // namespace stelmaran

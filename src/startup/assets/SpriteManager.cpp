/*
 * Finds sprites by name or by key and falls back to a placeholder. Initialize registers the packed
 * pictures and the key table. A key then goes through the table and ReplaceTokens to a name, and
 * the name through FindSprite to a picture.
 */
#include "startup/assets/SpriteManager.h"

#include "engine/system/Resources.h"
#include "startup/assets/AssetLoader.h"
#include "startup/assets/AssetURL.h"

namespace stelmaran {

using namespace engine;

SpriteManager& SpriteManager::instance() {
  static SpriteManager manager;
  return manager;
}

Routine SpriteManager::Initialize() {
  if (initialized) co_return Log::Warning("SpriteManager is already initialized.");
  sprites.clear();
  // Where two folders hold the same bare name, the first one listed stays registered and the other
  // is only logged. A path without a slash is its own name, as npos + 1 is 0.
  for (auto& path : Resources::Instance().List(ResourceType::Picture, "ui/art"))
    if (std::string name = path.substr(path.rfind('/') + 1); !sprites.emplace(name, path).second)
      Log::Warning("Duplicate sprite " + name);
  if (!missingSprite()) Log::Warning("No missing sprite is undefined.");
  auto table = AssetManager::LoadResource<TextAsset>("data/Sprites");
  table ? LoadCSV(*table) : Log::Error("sprites CSV is empty.");

  auto& updated = AssetManager::instance().assetsUpdatedEvent;
  // Restore allows a second Initialize, and removing first keeps the handler from being added
  // twice.
  updated.RemoveAll(this);
  updated.Add(this, &SpriteManager::OnAssetsUpdated);
  initialized = true;
  co_await NextFrame();
}

// ---- by name

SpriteRef SpriteManager::missingSprite() { return engine::FindSprite("ui/art/missing"); }

SpriteRef SpriteManager::FindSprite(std::string_view spriteName) const {
  if (spriteName.empty()) return nullptr;
  // Loaded assets come first, so they can replace a registered picture of the same name.
  if (auto sprite = AssetManager::LoadAsset<SpriteRef>(spriteName)) return sprite;
  if (auto registered = sprites.find(spriteName); registered != sprites.end())
    return engine::FindSprite(registered->second);
  return AssetLoader::GetAsset<SpriteRef>(AssetURL::RESOURCES_PREFIX, spriteName);
}

SpriteRef SpriteManager::LoadSprite(std::string_view spriteName, bool suppressDebugLog) const {
  if (auto sprite = FindSprite(spriteName)) return sprite;
  if (!spriteName.empty() && !suppressDebugLog) Log::Warning(fmt::format("Missing sprite {}", spriteName));
  return missingSprite();
}

// ---- by key

std::optional<std::string> SpriteManager::GetSpriteName(std::string_view key, bool suppressDebugLog) const {
  auto name = names.GetName(key, suppressDebugLog);
  return name ? ReplaceTokens(std::move(*name)) : std::nullopt;
}

std::optional<std::string> SpriteManager::GetPrefixedSpriteName(std::string_view prefix, std::string_view key,
                                                                bool suppressDebugLog) const {
  return GetSpriteName(fmt::format("{}{}", prefix, key), suppressDebugLog);
}

std::optional<std::string> SpriteManager::ReplaceTokens(std::string spriteName) const {
  // Each round replaces the whole name, so text around the brackets is lost. With the two entries
  // a = "[[b]]" and b = "sword", "[[a]]" becomes "[[b]]", then "sword", and the third round
  // returns it. Names that still hold a token after size + 1 rounds are taken for a circle.
  for (size_t steps = 0; steps <= names.size(); ++steps) {
    size_t from = spriteName.find("[["), to = spriteName.rfind("]]");
    if (from == spriteName.npos || to == spriteName.npos || to < from) return spriteName;
    auto next = names.GetName(spriteName.substr(from + 2, to - from - 2), false);
    if (!next) return {};
    spriteName = std::move(*next);
  }
  Log::Warning("Sprite keys lead in a circle through " + spriteName);
  return {};
}

SpriteRef SpriteManager::LoadPrefixedSprite(std::string_view prefix, std::string_view key,
                                            bool suppressDebugLog) const {
  std::string name = GetPrefixedSpriteName(prefix, key, suppressDebugLog).value_or("");
  // A key without a name gives no sprite, while a name without a picture still gives the
  // placeholder.
  return name.empty() ? nullptr : LoadSprite(name, suppressDebugLog);
}

}  // namespace stelmaran

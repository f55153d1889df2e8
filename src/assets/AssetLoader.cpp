/*
 * Resolves urls to sprites, layouts, objects and sounds. The overloads that take an asset type
 * build a path with AssetURL::GetPath and hand it to those that take a url, so an unknown type
 * becomes an empty url and gives no sprite or object. For objects a layout is tried first, then a
 * sprite wrapped in an object. Two things outlast a call: the texts already logged, and the sprite
 * templates of GetPrefabAsset, which Forget drops.
 */
#include "assets/AssetLoader.h"

#include "assets/PrefabManager.h"
#include "assets/SpriteManager.h"
#include "core/D.h"
#include "core/Util.h"
#include "data/AppInfo.h"
#include "engine/draw/SpriteRenderer.h"

namespace stelmaran {

using namespace engine;

namespace {

// Layouts that only show a sprite, by its path.
std::map<std::string, std::unique_ptr<Object>, std::less<>> shownSprites;

// True the first time only: lists ask for the same pictures in every row.
bool IsNews(const std::string& text) {
  static std::set<std::string> told;
  return told.insert(text).second;
}

void ReportMissing(std::string_view kind, std::string_view url) {
  std::string text = fmt::format("[MISSING] Asset - {} - Not Found: {}", kind, url);
  if (IsNews(text)) D::LogWarning(text);
}

template <class T>
T FindInTestFolder(std::string_view url) {
  // T() is the empty value, so in a live build the callers fall through to their next source.
  return AppInfo::live() ? T() : AssetLoader::GetAsset<T>(AssetURL::RESOURCES_TEMP_PREFIX, url);
}

SpriteRef FindPicture(std::string_view url) {
  auto sprite = FindInTestFolder<SpriteRef>(url);
  return sprite ? sprite : SpriteManager::instance().FindSprite(url);
}

Prefab FindLayout(std::string_view url) {
  if (Prefab layout = FindInTestFolder<Prefab>(url)) return layout;
  if (Prefab layout = PrefabManager::instance().GetPrefab(url, {}, true)) return layout;
  return AssetLoader::GetAsset<Prefab>(AssetURL::RESOURCES_PREFIX, url);
}

bool IsBare(std::string_view url) { return AssetLoader::GetCleanURL(url) == url; }

// Game data may call a layout by its bare name.
Prefab LayoutMeantBy(std::string_view url) {
  if (AssetURL::IsPrefab(url)) return AssetLoader::GetPrefab(url);
  // FindLayout stays silent on a miss, unlike GetPrefab. A bare name may still turn out to be a
  // picture, so a missing layout is no news yet.
  return !url.empty() && IsBare(url) ? FindLayout(url) : nullptr;
}

// An object with that sprite. A folder whose sprites move has a layout "_figure", whose node "picture" shows
// them.
std::unique_ptr<Object> ShowSprite(std::string_view url) {
  SpriteRef sprite = AssetURL::IsPrefab(url) ? nullptr : AssetLoader::GetSprite(url);
  // GetSprite answers the shared placeholder for an unknown picture, so comparing with it tells a
  // miss from a hit. A name with an ending, such as "npc/wolf.png", keeps the placeholder and is
  // shown with it.
  if (!sprite || (sprite == SpriteManager::missingSprite() && IsBare(url))) return nullptr;
  // For "npc/wolf.png" this is 4: the layout asked for is "npc/_figure" and the object is named
  // "wolf". Without a slash, npos + 1 wraps to 0, so the folder is empty and the whole url is the
  // name.
  size_t slash = url.rfind('/') + 1;
  Prefab figure = FindLayout(fmt::format("{}_figure", url.substr(0, slash)));
  if (!figure) figure = FindLayout("_base/SpriteRendererBase");
  auto object = figure ? figure->CopyTemplate() : Object::NewTemplate();
  object->name = AssetLoader::GetCleanURL(url.substr(slash));
  Object* picture = object->FindBelow("picture");
  (picture ? picture : object.get())->GetOrAdd<SpriteRenderer>()->sprite = std::move(sprite);
  return object;
}

}  // namespace

// ---- sprites

SpriteRef AssetLoader::GetSpriteAsset(int assetType, std::string_view asset) {
  return GetSprite(AssetURL::GetPath(assetType, asset));
}
SpriteRef AssetLoader::GetSprite(std::string_view url) {
  if (Util::IsEmptyString(url)) return nullptr;
  if (auto sprite = FindPicture(url)) return sprite;
  ReportMissing("Prefab", url);
  return SpriteManager::missingSprite();
}

SpriteRef AssetLoader::GetSpriteAsset(int assetType, std::string_view asset, bool& isPrefab) {
  return GetSprite(AssetURL::GetPath(assetType, asset), isPrefab);
}
SpriteRef AssetLoader::GetSprite(std::string_view url, bool& isPrefab) {
  // Set before the first return, so the caller's flag is valid even for an empty url.
  isPrefab = UrlIsPrefab(url);
  if (Util::IsEmptyString(url)) return nullptr;
  if (auto sprite = isPrefab ? nullptr : SpriteManager::instance().FindSprite(url)) return sprite;
  ReportMissing("Sprite", url);
  return isPrefab ? nullptr : SpriteManager::missingSprite();
}

// Buttons have no picture of their own for the pointer: they brighten under it.
SpriteRef AssetLoader::GetButtonSprite(ButtonSquareColor color, ButtonSquareState state) {
  constexpr std::string_view looks[] = {"_green", "_red", "", "_blue", "_grey", "_purple"},
                             states[] = {"Up", "Down", "Over"};
  // Default is -1 and has to leave before the division below: next to the unsigned std::size it
  // would become a huge index.
  if (color == ButtonSquareColor::Default) {
    D::Log(
        fmt::format("ButtonSquareDefault{} Reference not found in default references", states[int(state)]));
    return nullptr;
  }
  // The colours are numbered in steps of three, one for each state, so dividing by three gives the
  // place in looks. Blue is 9 / 3 = 3, and pressed it becomes "ui/art/button_blue_pressed:6".
  return FindSprite(fmt::format("ui/art/button{}{}:6", looks[int(color) / std::size(states)],
                                state == ButtonSquareState::Down ? "_pressed" : ""));
}

// ---- objects

Object* AssetLoader::GetGameObjectAsset(int assetType, std::string_view asset, Object* parent) {
  return GetGameObjectAsset(AssetURL::GetPath(assetType, asset), parent);
}
Object* AssetLoader::GetGameObjectAsset(std::string_view url, Object* parent) {
  if (Prefab layout = LayoutMeantBy(url)) return layout->Copy(parent);
  // This template lives only until the return. The caller gets a copy of it below the parent.
  auto shown = ShowSprite(url);
  return shown ? shown->Copy(parent) : nullptr;
}

Prefab AssetLoader::GetPrefabAsset(int assetType, std::string_view asset) {
  return GetPrefabAsset(AssetURL::GetPath(assetType, asset));
}
Prefab AssetLoader::GetPrefabAsset(std::string_view url) {
  if (Prefab layout = LayoutMeantBy(url)) return layout;
  auto known = shownSprites.find(url);
  // A miss is stored too, as a null template, so the sprite isn't searched for again until Forget.
  // The map owns the templates: a pointer returned from here is dead after Forget.
  if (known == shownSprites.end()) known = shownSprites.emplace(url, ShowSprite(url)).first;
  return known->second.get();
}

Prefab AssetLoader::GetGameObjectPrefabAsset(int assetType, std::string_view asset) {
  // An empty name stays empty so that GetPath answers "" and not a path to a nameless ".prefab". A
  // name in ".swf" gets no second ending, since GetPath turns that one into ".prefab" itself.
  std::string_view ending = asset.empty() || AssetURL::IsPrefab(asset) ? "" : AssetURL::SUFFIX_PREFAB;
  return GetPrefab(AssetURL::GetPath(assetType, fmt::format("{}{}", asset, ending)));
}

Prefab AssetLoader::GetPrefab(std::string_view url) {
  if (Util::IsEmptyString(url)) return nullptr;
  Prefab prefab = FindLayout(url);
  if (!prefab) ReportMissing("Prefab", url);
  return prefab;
}

bool AssetLoader::HasAsset(int assetType, std::string_view asset) {
  std::string url = AssetURL::GetPath(assetType, asset);
  // FindPicture is asked instead of GetSprite, whose placeholder would make every picture seem to
  // exist.
  return LayoutMeantBy(url) || (!AssetURL::IsPrefab(url) && FindPicture(url));
}

void AssetLoader::Forget() { shownSprites.clear(); }

Object* AssetLoader::GetSpriteLoaderPlaceholder(const Object* root, int index) {
  if (!root) return nullptr;
  auto places = root->GetAllBelow<SpriteLoaderPlaceholder>();
  // The index counts the places in the order in which GetAllBelow lists them. The component's own
  // index field isn't consulted.
  return index >= 0 && index < std::ssize(places) ? places[index]->object() : nullptr;
}

// ---- the rest

AudioClipRef AssetLoader::GetAudioClip(std::string_view url) {
  if (Util::IsEmptyString(url)) return nullptr;
  auto clip = GetAsset<AudioClipRef>(AssetURL::RESOURCES_PREFIX, url);
  std::string text = fmt::format("[MISSING] AssetLoader::GetAudioClip {} not found", url);
  // The clip is tested first because IsNews also remembers the text. A clip that was found would
  // otherwise use up the one report for a later miss.
  if (!clip && IsNews(text)) D::LogError(text);
  return clip;
}

std::string AssetLoader::GetCleanURL(std::string_view url) {
  size_t end = url.size();
  // find gives npos for an absent ending, which is larger than any position, so min ignores it.
  // The earliest ending wins, wherever it stands: "npc/a.png.prefab" becomes "npc/a".
  for (std::string_view ending : {".mp3", ".prefab", ".png", ".jpg", ".swf", ".json"})
    end = std::min(end, url.find(ending));
  return std::string(url.substr(0, end));
}

}  // namespace stelmaran

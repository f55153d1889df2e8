/*
 * Looks up the game's files in a table that is built once from the folders on disk, with
 * downloaded bundles laid over it. The constructor walks the roots, keys each file by its
 * lower-case relative path, then reads the sprite index through that same table. Later lookups add
 * the endings of the asked type in turn and take the first hit. SetBundles swaps only the overlay;
 * the packed entries stay as they are.
 */
#include "engine/system/Resources.h"

#include <SDL.h>

#include <fstream>
#include <sstream>

namespace fs = std::filesystem;

namespace engine {

namespace {

// The file endings of a type; the first that exists counts.
std::span<const std::string_view> Endings(ResourceType type) {
  static constexpr std::string_view layout[] = {".xml"}, text[] = {".txt", ".json", ".xml", ".tsv", ".csv"},
                                    picture[] = {".png", ".jpg"}, sound[] = {".ogg", ".wav", ".mp3"},
                                    font[] = {".ttf", ".otf", ".ttc"};
  static constexpr std::span<const std::string_view> endings[] = {layout, text, picture, sound, font};
  // The order of the table must match that of ResourceType, whose value is the index: Picture is
  // 2, so it gives .png, then .jpg.
  return endings[int(type)];
}

// Changes only ASCII letters, byte for byte, so the key is as long as the text; Find counts on
// that.
std::string LowerKey(std::string_view text) {
  std::string lower(text);
  for (char& c : lower)
    if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
  return lower;
}

// The nearest folder of that name beside or above the program.
std::optional<fs::path> FolderAbove(const fs::path& program, const char* name) {
  // The root of the drive itself isn't looked at: from /opt/game the search covers /opt/game and
  // /opt.
  for (fs::path at = program; at != at.root_path(); at = at.parent_path())
    if (fs::is_directory(at / name)) return at / name;
  return {};
}

std::vector<fs::path> GameRoots() {
  std::unique_ptr<char, decltype(&SDL_free)> base(SDL_GetBasePath(), SDL_free);
  // SDL's path ends with a separator, and parent_path takes off just that.
  fs::path program = base ? fs::path(base.get()).parent_path() : fs::current_path();
  std::vector<fs::path> roots;
  for (const char* name : {"resources", "art"})
    if (auto folder = FolderAbove(program, name)) roots.push_back(*folder);
  return roots;
}

}  // namespace

Resources& Resources::Instance() {
  static Resources resources(GameRoots());
  return resources;
}

Resources::Resources(const std::vector<fs::path>& roots) {
  for (auto& root : roots)
    for (auto& file : fs::recursive_directory_iterator(root)) {
      if (!file.is_regular_file()) continue;
      std::string path = file.path().lexically_relative(root).generic_string();
      std::string ending = file.path().extension().string();
      Entry entry{path.substr(0, path.size() - ending.size()), file.path()};
      // emplace leaves a known key alone, which is how an earlier root hides a later one. Only a
      // clash within the same root is worth a warning.
      auto [known, added] = entries.emplace(LowerKey(path), entry);
      if (!added && known->second.file.string().starts_with(root.string()))
        Log::Warning(fmt::format("{} and {} differ only in letter case", known->second.file.string(), path));
    }

  // Needs the entries from above. Without an index there are no sprites, and reading stops at the
  // first record that isn't a path without spaces and nine whole numbers.
  std::istringstream index(Read(ResourceType::Text, "sprites").value_or(""));
  std::string path;
  for (PackedSprite s; index >> path >> s.page >> s.x >> s.y >> s.width >> s.height >> s.left >> s.top >>
                       s.cellWidth >> s.cellHeight;)
    sprites.emplace(LowerKey(path), s);
}

// Each entry shares ownership of its bundle, which thus lives until the next call replaces it.
// That call also ends the pointers that FindBundled gave.
void Resources::SetBundles(std::vector<std::shared_ptr<const AssetBundle>> bundles) {
  bundled.clear();
  for (auto& bundle : bundles)
    for (auto& [path, part] : bundle->parts())
      if (!bundled.emplace(LowerKey("assets/" + path), Bundled{bundle, part}).second)
        Log::Info("Duplicate bundle asset found; " + LowerKey(path));
}

const Resources::Bundled* Resources::FindBundled(ResourceType type, std::string_view path) const {
  // Other threads read the pages of sprites, also while the bundles change.
  if (!LowerKey(path).starts_with("assets/") || bundled.empty()) return nullptr;
  for (auto ending : Endings(type))
    if (auto found = bundled.find(LowerKey(path).append(ending)); found != bundled.end())
      return &found->second;
  return nullptr;
}

const fs::path* Resources::Find(ResourceType type, std::string_view path) const {
  std::string key = LowerKey(path);
  // The first round appends the ending and later ones swap it: "ui/a" becomes "ui/a.txt", then
  // "ui/a.json".
  for (auto ending : Endings(type))
    if (auto entry = entries.find(key.replace(path.size(), key.npos, ending)); entry != entries.end())
      return &entry->second.file;
  return nullptr;
}

std::optional<std::string> Resources::Read(ResourceType type, std::string_view path) const {
  // A bundled file decides alone: the packed one isn't tried, whatever the bundle answers.
  if (auto* found = FindBundled(type, path)) return found->bundle->Read(found->part);
  auto* file = Find(type, path);
  if (!file) return {};
  std::ifstream in(*file, std::ios::binary);
  std::string bytes(fs::file_size(*file), '\0');
  if (!in.read(bytes.data(), std::streamsize(bytes.size()))) {
    Log::Error(fmt::format("{} can't be read", file->string()));
    return {};
  }
  return bytes;
}

const PackedSprite* Resources::FindSprite(std::string_view path) const {
  auto sprite = sprites.find(LowerKey(path));
  // A downloaded picture hides the packed sprite, so the caller has to load the picture instead.
  return sprite == sprites.end() || IsBundled(ResourceType::Picture, path) ? nullptr : &sprite->second;
}

std::vector<std::string> Resources::List(ResourceType type, std::string_view folder) const {
  std::string prefix = LowerKey(folder);
  // The slash keeps "ui" from matching "ui2/window". Keys with the same prefix are neighbours in
  // the map, so the walk can stop at the first other one.
  if (!prefix.empty() && !prefix.ends_with('/')) prefix += '/';
  auto endings = Endings(type);
  std::vector<std::string> paths;
  for (auto entry = entries.lower_bound(prefix); entry != entries.end() && entry->first.starts_with(prefix);
       ++entry)
    if (std::any_of(endings.begin(), endings.end(),
                    [&](auto ending) { return entry->first.ends_with(ending); }))
      paths.push_back(entry->second.path);
  // The map is ordered by lower-case key, the result by the spelling on disk. A path with two
  // fitting endings is listed twice.
  std::sort(paths.begin(), paths.end());
  return paths;
}

}  // namespace engine

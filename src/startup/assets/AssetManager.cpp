/*
 * Puts downloaded bundles to use and reads the tables of names that they bring. UpdateAssets hands
 * the bundles to Resources, drops what was cached from the former assets and loads both tables
 * again. KeyTable answers from those rows and follows references between keys.
 */
#include "startup/assets/AssetManager.h"

#include "core/Util.h"
#include "data/XMLDLCConfig.h"
#include "engine/scene/Layout.h"
#include "engine/system/Resources.h"
#include "startup/assets/AssetLoader.h"

namespace stelmaran {

using engine::Log;
using engine::Resources;
using engine::ResourceType;

namespace {

std::optional<std::string> BundledText(std::string_view file) {
  return Resources::Instance().Read(ResourceType::Text,
                                    fmt::format("assets/{}", file.substr(0, file.rfind('.'))));
}
// Exists for its side effect: the initializer hands BundledText to XMLDLCConfig while statics are
// set up.
const bool bundledTextsKnown = (XMLDLCConfig::bundledText = BundledText, true);

}  // namespace

void KeyTable::LoadCSV(std::string_view text) {
  bool first = true;
  for (auto& line : Util::Split(text, '\n')) {
    if (Util::IsEmptyString(line)) continue;
    auto fields = Util::Split(Util::Trim(line), ',');
    if (fields.size() == 2) {
      // The old rows go only once a first row of two columns is read, so an empty text leaves the
      // table as it is.
      if (first) names.clear();
      if (!names.emplace(fields[0], fields[1]).second)
        Log::Warning(fmt::format("Duplicate key in the table of assets: {} - ignoring", fields[0]));
    } else {
      Log::Warning(fmt::format("reading the table of assets, incorrect row size: {}", fields.size()));
      if (first) return;
    }
    first = false;
  }
}

std::string KeyTable::GetName(std::string_view key) const {
  std::string at(key);
  // The bound ends circles: in a table of two keys that name each other, three lookups are made
  // before the warning.
  for (size_t steps = 0; steps <= names.size(); ++steps) {
    auto found = names.find(at);
    if (found == names.end()) break;
    const std::string& name = found->second;
    size_t from = name.find("[["), to = name.rfind("]]");
    // A plain name is the answer, while "[[wolf]]" goes on with the key "wolf".
    if (from == name.npos || to == name.npos || to < from + 2) return name;
    at = name.substr(from + 2, to - from - 2);
  }
  Log::Warning(fmt::format("The key {} leads to no asset", key));
  return "";
}

AssetManager& AssetManager::instance() {
  static AssetManager manager;
  return manager;
}

void AssetManager::UpdateAssets(std::vector<std::shared_ptr<const engine::AssetBundle>> bundles) {
  // The bundles come first, as the tables below are read through Resources.
  Resources::Instance().SetBundles(std::move(bundles));
  engine::ForgetSprites();
  engine::Layout::Forget("assets/");
  AssetLoader::Forget();
  if (auto text = BundledText("Sprites.csv")) sprites.LoadCSV(*text);
  if (auto text = BundledText("Prefabs.csv")) prefabs.LoadCSV(*text);
}

}  // namespace stelmaran

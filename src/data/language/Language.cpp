#include "data/language/Language.h"

#include "core/D.h"
#include "core/Lookups.h"
#include "core/Util.h"
#include "data/AppInfo.h"
#include "data/XMLDLCConfig.h"
#include "data/records/RecordReader.h"

namespace stelmaran {

namespace {

struct LanguageXML {
  struct Item {
    RawText link, translation, translationAttribute;
    MEMBERS(Item, (link, "l"), (translation, ""), (translationAttribute, "t"))
  };
  RawList<Item> items;
  MEMBERS(LanguageXML, (items, "s"))
};

constexpr int deepestText = 6;

struct Hash : std::hash<std::string_view> {
  using is_transparent = void;
};
std::shared_ptr<const Language::Dictionary> dictionary;

const bool languageKnown = (Lookups::Get().getString = &Language::GetString, true);

}  // namespace

struct Language::Dictionary {
  std::unordered_map<std::string, std::string, Hash, std::equal_to<>> texts;
  std::vector<std::string> warnings;
};

std::shared_ptr<const Language::Dictionary> Language::Read(std::string xml) {
  auto document = RecordReader::Read<LanguageXML>(std::move(xml));
  auto read = std::make_shared<Dictionary>();
  for (const auto& item : document->items) {
    if (!item.link) continue;
    auto text = (*item.translation).empty() ? item.translationAttribute.value_or("") : *item.translation;
    auto [entry, added] = read->texts.try_emplace(GetLink(*item.link), text);
    if (!added)
      read->warnings.push_back(
          fmt::format("Duplicate Key Language Added to Dictionary {} - Current Value: {} --- New Value: {}",
                      entry->first, entry->second, text));
  }
  return read;
}

void Language::Use(std::shared_ptr<const Dictionary> texts) {
  dictionary = std::move(texts);
  for (const auto& warning : dictionary->warnings) D::LogWarning(D::DATA, warning);
}

std::string Language::GetString(std::string_view link, const Values& values, bool color) {
  if (!dictionary) return std::string(link);
  const auto& texts = dictionary->texts;
  auto found = texts.find(link);  // nearly every link comes as it is kept
  if (found == texts.end()) found = texts.find(GetLink(link));
  if (found == texts.end()) return std::string(link);
  // A text may name an item, whose name is a text again. Those that lead in a circle end somewhere.
  static int depth = 0;
  if (depth == deepestText) return found->second;
  ++depth;
  std::string text = Util::ParseStringValues(found->second, values, color);
  --depth;
  return text;
}

std::string Language::GetLink(std::string_view link) { return Util::ToLower(Util::Trim(link)); }

std::optional<std::string> Language::LoadLangFromDLC(bool assetBundlesEnabled) {
  auto load = [&](std::string_view code) {
    return XMLDLCConfig::Load(fmt::format("languages/{}.xml", code), assetBundlesEnabled);
  };
  auto own = load(AppInfo::GetLanguage());
  return own ? std::move(own) : load(AppInfo::DEFAULT_LANGUAGE);
}

}  // namespace stelmaran

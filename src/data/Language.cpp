/*
 * Keeps the game's texts in one dictionary. Init refills it from an XML document, and GetString
 * finds a text by its link and puts the values in. Both rely on GetLink, which trims and lowers a
 * link, so that spellings such as " Shop " and "shop" meet in one entry.
 */
#include "data/Language.h"

#include "core/D.h"
#include "core/Lookups.h"
#include "core/Util.h"
#include "data/AppInfo.h"
#include "data/RecordReader.h"
#include "data/XMLDLCConfig.h"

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

// Together with equal_to<> this lets find take a string_view without building a string first.
struct Hash : std::hash<std::string_view> {
  using is_transparent = void;
};
std::unordered_map<std::string, std::string, Hash, std::equal_to<>> dictionary;

const bool languageKnown = (Lookups::Get().getString = &Language::GetString, true);

}  // namespace

void Language::Init(std::string xml) {
  auto document = RecordReader::Read<LanguageXML>(std::move(xml));
  dictionary.clear();
  for (const auto& item : document->items) {
    if (!item.link) continue;
    // The element's own text goes before the attribute "t". RecordTable::Read fills the content
    // even of an empty element, so the text can be dereferenced here.
    auto text = (*item.translation).empty() ? item.translationAttribute.value_or("") : *item.translation;
    // On a duplicate the first text stays and the new one is merely logged.
    auto [entry, added] = dictionary.try_emplace(GetLink(*item.link), text);
    if (!added)
      D::LogWarning(D::DATA,
                    fmt::format("Duplicate Key Language Added to Dictionary {} - Current Value: {} --- "
                                "New Value: {}",
                                entry->first, entry->second, text));
  }
}

std::string Language::GetString(std::string_view link, const Values& values, bool color) {
  auto found = dictionary.find(link);  // nearly every link comes as it is kept
  if (found == dictionary.end()) found = dictionary.find(GetLink(link));
  // An unknown link comes back as its own text.
  if (found == dictionary.end()) return std::string(link);
  return Util::ParseStringValues(found->second, values, color);
}

std::string Language::GetLink(std::string_view link) { return Util::ToLower(Util::Trim(link)); }

std::optional<std::string> Language::LoadLangFromDLC(bool assetBundlesEnabled) {
  return XMLDLCConfig::Load(fmt::format("languages/{}.xml", AppInfo::GetLanguage()), assetBundlesEnabled);
}

}  // namespace stelmaran

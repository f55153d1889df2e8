/*
 * Loads the news promos, the version and the link to the notes, and hands out news by position.
 * Init replaces all three, so refs from Lookup hold only until then or until Clear.
 */
#include "store/model/NewsBook.h"

#include "core/D.h"
#include "core/Util.h"
#include "data/language/Language.h"

namespace stelmaran {

namespace {
std::deque<NewsRef> news;
}

NewsRef::NewsRef(const ShopBookData::Promo& raw)
    : PromoRef(raw.id, raw), type(getType(raw.type.value_or(""))), value(raw.value.value_or("")) {}

int NewsRef::getType(std::string_view name) {
  static constexpr std::string_view TYPES[] = {
      "none",    "url",   "item",      "shop",    "pvp",   "zone",           "raid",
      "fusion",  "rift",  "gauntlet",  "gvg",     "guild", "familiarstable", "invasion",
      "enchant", "brawl", "offerwall", "fishing", "gve",   "augment",        "playervoting"};
  // The position in TYPES is the type, so url gives 1 and shop 3, and the order of the names must
  // stay. Letter case counts. An unknown name becomes TYPE_NONE with a warning, an empty one
  // without.
  if (auto found = std::ranges::find(TYPES, name); found != std::end(TYPES)) return int(found - TYPES);
  if (!name.empty()) D::LogWarning(fmt::format("NewsRef::getType -> not found key: {}", name));
  return TYPE_NONE;
}

void NewsBook::Clear() {
  version.clear();
  notesLink.clear();
  news.clear();
}

engine::Routine NewsBook::Init(XMLBook::Progress onUpdatedProgress) {
  const auto& raw = *XMLBook::instance().newsBook;
  version = raw.version.value_or("");
  notesLink = raw.notes.value_or("");
  news = std::deque<NewsRef>(raw.promos.begin(), raw.promos.end());
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const NewsRef* NewsBook::Lookup(int index) { return index >= 0 && index < size() ? &news[index] : nullptr; }
int NewsBook::size() { return int(news.size()); }
// The text is looked up at each call, since Init keeps only the link.
std::string NewsBook::NOTES() { return Util::parseMultiLine(Language::GetString(notesLink)); }

}  // namespace stelmaran

#include "data/language/LanguageBook.h"

#include <deque>

#include "data/AppInfo.h"
#include "data/records/LanguageBookData.h"

namespace stelmaran {

namespace {

std::deque<LanguageRef> languages;

}  // namespace

void LanguageBook::Clear() { languages.clear(); }

engine::Routine LanguageBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  for (const auto& raw : XMLBook::instance().languageBook->languages) {
    auto& language = languages.emplace_back(raw.id);
    language.LoadDetails(raw);
    language.lang = raw.lang.value_or("");
  }
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const LanguageRef* LanguageBook::Lookup(int i) { return i >= 0 && i < size() ? &languages[i] : nullptr; }

const LanguageRef* LanguageBook::GetCurrentLanguageRef() {
  auto found = std::ranges::find(languages, AppInfo::GetLanguage(), &LanguageRef::lang);
  return found == languages.end() ? nullptr : &*found;
}

int LanguageBook::size() { return int(languages.size()); }

}  // namespace stelmaran

/*
 * Copies three word lists from the XML book into the word filter, and replaces them with empty
 * ones on Clear.
 */
#include "data/FilterBook.h"

#include "core/Filter.h"
#include "data/records/FilterBookData.h"

namespace stelmaran {

void FilterBook::Clear() { Filter::SetWords({}, {}, {}); }

engine::Routine FilterBook::Init(XMLBook::Progress onUpdatedProgress) {
  auto texts = [](const auto& list) {
    Filter::Texts texts;
    // An absent text becomes an empty one, so the list keeps its length.
    for (const auto& text : list) texts.emplace_back(text.value_or(""));
    return texts;
  };
  const auto& books = XMLBook::instance();
  // All three arguments have one type, so a swap would still compile: words, allowed words,
  // forbidden character names.
  Filter::SetWords(texts(books.filterBook->lstWord), texts(books.filterBook->lstAllow),
                   texts(books.forbiddenCharacterName->lstWord));
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

}  // namespace stelmaran

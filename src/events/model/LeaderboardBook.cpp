/*
 * Fills a static catalogue with the boards of the XML book, which Lookup then reads by position.
 * Titles are kept as links, and turned into text each time value is called.
 */
#include "events/model/LeaderboardBook.h"

#include "data/Catalogue.h"
#include "data/language/Language.h"

namespace stelmaran {

static Catalogue<LeaderboardRef> leaderboards;

LeaderboardRef::LeaderboardRef(int id, const LeaderboardBookData::Leaderboard& raw)
    : BaseRef(id), valueLink(raw.value.value_or("")) {
  LoadDetails(raw);
}

std::string LeaderboardRef::value() const { return Language::GetString(valueLink); }

void LeaderboardBook::Clear() { leaderboards.clear(); }

engine::Routine LeaderboardBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  // The size before each Add serves as key and id, so the first board gets 0 and the second 1.
  // This relies on the Clear above: without it a second Init would number on from the old boards.
  for (const auto& raw : XMLBook::instance().leaderboardBook->lstLeaderboard)
    leaderboards.Add(leaderboards.size(), leaderboards.size(), raw);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const LeaderboardRef* LeaderboardBook::Lookup(int id) { return leaderboards.At(id); }

}  // namespace stelmaran

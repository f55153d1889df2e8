/*
 * Keeps its places sorted from the moment they are inserted, so that a rank is just a position
 * plus one and reading the board needs no sorting.
 */
#include "practice/events/Board.h"

#include "events/model/LeaderboardData.h"
#include "practice/Folk.h"
#include "practice/Guilds.h"

namespace practice {

using namespace stelmaran::ServerConstants;

void Board::Add(const ServerObject& hero, int value) {
  Insert({hero.GetInt(CHARACTER_ID), value,
          PublicHero(hero).Put(LEADERBOARD_DATA_NAME, hero.GetText(CHARACTER_NAME))});
}

void Board::Add(const Guild& guild, int value) {
  ServerObject who{{LEADERBOARD_DATA_NAME, guild.name}, {GUILD_INITIALS, guild.initials}};
  Insert({guild.id, value, who.Put(LEADERBOARD_DATA_TYPE, stelmaran::LeaderboardData::TYPE_GUILD)});
}

void Board::Insert(Place place) {
  if (place.value < 1) return;
  // Finds the first place with a smaller value. Into 50, 40, 40, 30 a new 40 goes before the 30,
  // behind its equals.
  auto behind = std::ranges::upper_bound(places, place.value, std::greater(), &Place::value);
  places.insert(behind, std::move(place));
}

std::pair<int, int> Board::RankAndValue(int id) const {
  // If an ID was added more than once, its highest place counts.
  auto place = std::ranges::find(places, id, &Place::id);
  if (place == places.end()) return {};
  return {int(place - places.begin()) + 1, place->value};
}

std::vector<ServerObject> Board::Rows() const {
  std::vector<ServerObject> rows;
  // Each place is copied, so the added keys don't end up in the board itself.
  for (auto [id, value, who] : places)
    rows.push_back(who.Put(LEADERBOARD_DATA_ID, id)
                       .Put(LEADERBOARD_RANK, int(rows.size()) + 1)
                       .Put(LEADERBOARD_VALUE, value));
  return rows;
}

}  // namespace practice

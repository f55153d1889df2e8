// The boards that belong to no event, and the votes of the players.
#include "net/areas/LeaderboardDALC.h"
#include "practice/Folk.h"
#include "practice/Guilds.h"
#include "practice/battle/Fighter.h"
#include "practice/events/Board.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::LeaderboardDALC;
using stelmaran::PlayerVotingDALC;
using stelmaran::ServerExtension;

namespace {

// The folk keep no count of their deeds, so they have about so many for each level.
int ClaimedByFolk(const ServerObject& hero, float perLevel) {
  // The id spreads heroes of one level by up to 18 levels, and the same hero gets the same figure
  // each time. For id 10 at level 20, 70 % 19 is 13, so 33 levels count: 49 at 1.5 for each, 4 at
  // 0.15. Whoever isn't of the folk gets 0 and is measured by his real deeds.
  int id = hero.GetInt(CHARACTER_ID);
  return IsFolk(id) ? int(perLevel * float(hero.GetInt(CHARACTER_LEVEL) + id * 7 % 19)) : 0;
}

int MeasureOf(World& world, std::string_view board, const ServerObject& hero) {
  if (board == "stats") return Fighter::OfHero(world, hero, 0).total();
  if (board == "familiars")
    return ClaimedByFolk(hero, 0.15f) +
           int(std::ranges::count_if(FromList(hero.GetObjects(CHARACTER_INVENTORY)), [](const Stack& stack) {
             // It counts kinds and not pieces: a stack of five is one familiar, and an emptied
             // stack is none.
             return stack.type == ItemRef::ITEM_TYPE_FAMILIAR && stack.qty > 0;
           }));
  if (board == "arena") return ClaimedByFolk(hero, 1.5f) + hero.GetInt(CHARACTER_PVP_WINS);
  // A link that isn't named above ends here too, so a new board ranks by level until it gets its
  // own case.
  return hero.GetInt(CHARACTER_LEVEL);
}

Reply TellBoard(Session& s, const ServerObject& request) {
  // The id is the place of the board in the book, from 0, so the order of the boards there
  // matters.
  int id = request.GetInt(LEADERBOARD_ID);
  auto boards = s.world.books["LeaderboardBook"].select_nodes("leaderboards/leaderboard");
  if (id < 0 || id >= std::ssize(boards)) return Refuse(Refusal::NO_SUCH_BOARD)->Put(LEADERBOARD_ID, id);
  std::string_view link = boards[size_t(id)].node().attribute("link").value();
  Board board;
  if (link == "guilds")
    for (const Guild& guild : Guild::All(s.world)) board.Add(guild, guild.level());
  else
    for (const auto& hero : Everybody(s.world))
      if (!hero.GetText(CHARACTER_NAME).empty()) board.Add(hero, MeasureOf(s.world, link, hero));
  return ServerObject{{LEADERBOARD_ID, id}, {LEADERBOARD_LIST, board.Rows()}};
}

// ---- votes: a candidate for each position

constexpr auto votesKey = "_votes";

Reply TellVotes(Session& s, const ServerObject&) {
  return ServerObject{{PV_GETCHARVOTES_ID, s.hero.GetObjects(votesKey)}};
}

// Casting and removing are one procedure; the flag decides whether a new vote follows the erasing.
template <bool cast>
Reply ChangeVote(Session& s, const ServerObject& request) {
  int position = request.GetInt(PV_POSITION_ID);
  auto votes = s.hero.GetObjects(votesKey);
  // The old vote for the position goes first in both cases, so there is at most one for each.
  // Voting for candidate 7 and then 9 at position 2 leaves just 9, and removing a vote that isn't
  // there changes nothing.
  std::erase_if(votes, [&](auto& vote) { return vote.GetInt(PV_POSITION_ID) == position; });
  if (cast) votes.push_back({{PV_POSITION_ID, position}, {PV_CANDIDATE_ID, request.GetInt(PV_CANDIDATE_ID)}});
  s.hero.Put(votesKey, votes);
  return ServerObject();
}

const Answers boardAnswers(ServerExtension::LEADERBOARD_DALC, {{LeaderboardDALC::GET_LIST, TellBoard}});
const Answers votingAnswers(ServerExtension::PLAYER_VOTING_DALC,
                            {{PlayerVotingDALC::GET_VOTES, TellVotes},
                             {PlayerVotingDALC::DO_VOTE, ChangeVote<true>},
                             {PlayerVotingDALC::REMOVE_VOTE, ChangeVote<false>}});

}  // namespace

}  // namespace practice

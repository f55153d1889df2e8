/*
 * Asks for leaderboards and handles votes, each through its own area with its own action numbers.
 * Both vote changes build their parameters with the same helper, so casting and removing a vote
 * differ only in the action.
 */
#pragma once
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

class LeaderboardDALC : public Area<LeaderboardDALC, ServerExtension::LEADERBOARD_DALC> {
 public:
  // GET_LIST is 1 and GET_EVENT is 2.
  enum { GET_LIST = 1, GET_EVENT };
  // These are not actions but values for the leaderboardType argument of doGetEvent, starting at
  // 0.
  enum { TYPE_PLAYERS, TYPE_GUILDS, TYPE_GUILD_MEMBERS };

  Request doGetList(int id) { return Send(GET_LIST, {{Keys::LEADERBOARD_ID, id}}); }
  Request doGetEvent(int eventType, int eventID, int leaderboardType, bool allowSegmented) {
    // allowSegmented travels under LEADERBOARD_VALUE, so that key holds a bool here.
    return Send(GET_EVENT, {{Keys::EVENT_TYPE, eventType},
                            {Keys::EVENT_ID, eventID},
                            {Keys::LEADERBOARD_TYPE, leaderboardType},
                            {Keys::LEADERBOARD_VALUE, allowSegmented}});
  }
};

// Votes of the players on candidates for each position.
class PlayerVotingDALC : public Area<PlayerVotingDALC, ServerExtension::PLAYER_VOTING_DALC> {
 public:
  enum { GET_VOTES = 1, DO_VOTE, REMOVE_VOTE };

  Request getMyVotes(int votingID) { return Send(GET_VOTES, {{Keys::PV_VOTING_ID, votingID}}); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  Request doVote(int votingID, int posID, int charID) { return Send(DO_VOTE, Vote(votingID, posID, charID)); }
  Request doUnvote(int votingID, int posID, int charID) {
    return Send(REMOVE_VOTE, Vote(votingID, posID, charID));
  }

 private:
  // The candidate is given by character id, next to the voting and the position.
  static ServerObject Vote(int votingID, int posID, int charID) {
    return {{Keys::PV_VOTING_ID, votingID}, {Keys::PV_POSITION_ID, posID}, {Keys::PV_CANDIDATE_ID, charID}};
  }
};

}  // namespace stelmaran

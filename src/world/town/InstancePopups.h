#pragma once
#include <set>

#include "engine/core/Ref.h"

namespace stelmaran {

class Instance;
class ItemData;
class ItemRewardRef;
class ServerObject;

// What a place shows the player unasked, one thing at a time: the daily reward, the news, gifts, and the
// request for a rating. Each that ends asks for the next.
class InstancePopups : public engine::Mortal {
 public:
  explicit InstancePopups(Instance& place) : place(place) {}

  // Whether they showed something.
  bool CheckTutorial();
  bool CheckPopups();

  void ExecuteRewardRef(const ItemRewardRef& reward);  // after its story, if it has one

  std::set<int> refusedGifts;  // by the server, this time: the actions that asked for them

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void DoNBPDialog();  // the offer for new players, after its story

 private:
  bool Introduce(int step, int requirement);
  bool CheckDailyReward();
  bool CheckNews();
  bool UseIfForced(const ItemData* stack);
  bool DoCheckLoginRewards();
  bool CheckRatings();
  std::function<void()> Again();

  Instance& place;
  std::set<int> beingUsed;  // consumables, until the server has answered
  bool postponed = false;   // until the fight or the brawl's room that has swept one away is over
};

}  // namespace stelmaran

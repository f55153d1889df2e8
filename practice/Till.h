#pragma once
#include "practice/World.h"

namespace practice {

// Real money, as far as the practice server pretends it.
struct Till {
  static void OnPost(World& world, const std::string& path, std::map<std::string, std::string> fields);
  // The publisher's service has checked a receipt. Each order is credited once, a second later; nothing is
  // pushed.
  static void TakeReceipt(World& world, int hero, const std::string& product, const std::string& order);
  static void TakeOfferwallReward(World& world, int hero, int credits);  // waits until the client asks
};

// For the staff: one more entry in a list of the hero's past, with its number and date; and a lifetime sum.
struct PastList {
  const char* name;
  std::string_view idKey, dateKey;
};
void Record(World& world, ServerObject& hero, const PastList& list, ServerObject entry);
inline void AddTo(ServerObject& hero, std::string_view key, int amount) {
  hero.Put(key, hero.GetInt(key) + amount);
}

}  // namespace practice

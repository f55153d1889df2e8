#pragma once
#include "character/Refill.h"

namespace stelmaran {

// What the server keeps of a hero under keys, and its seals.
class CharacterExtraInfo {
 public:
  enum : int { CURRENCY_SEAL = 1, NAMEPLATE, DAILY_REWARDS_STEP, BOOSTERS_INFO = 5, TESTING_GROUP };

  explicit CharacterExtraInfo(const CharacterRecord* hero) : seals(hero, Refill::SEALS) {}
  void FromServerObject(const ServerObject& params);

  std::optional<std::string> GetDataString(int key) const;
  void setJsonData(int key, std::string text) { data[key] = std::move(text); }

  Refill seals;

 private:
  std::map<int, std::string> data;
};

}  // namespace stelmaran

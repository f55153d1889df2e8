#pragma once
#include "character/model/Refill.h"

namespace stelmaran {

// Kept as JSON.
struct NamePlateData {
  static std::optional<NamePlateData> Parse(std::string_view text);  // none for what is no such record

  int consumableID = 0;  // that gave it
  bool showNameplate = false;
};

// What the server keeps of a hero under keys, and its seals.
class CharacterExtraInfo {
 public:
  enum : int { CURRENCY_SEAL = 1, NAMEPLATE, DAILY_REWARDS_STEP, BOOSTERS_INFO = 5, TESTING_GROUP };

  explicit CharacterExtraInfo(const CharacterRecord* hero) : seals(hero, Refill::SEALS) {}
  void FromServerObject(const ServerObject& params);

  std::optional<std::string> GetDataString(int key) const;
  void setJsonData(int key, std::string text);

  bool showNameplate() const;  // unless its player has said otherwise
  std::optional<std::string> getDailyRewardStep() const { return GetDataString(DAILY_REWARDS_STEP); }
  std::optional<std::string> testingGroup() const { return GetDataString(TESTING_GROUP); }

  Refill seals;  // the entry CURRENCY_SEAL

  // ---- The game's own interface names these too, but nobody in the game calls them.
  int GetData(int key) const;  // 0 for what is missing, or no number
  void SetData(int key, int value) { setJsonData(key, std::to_string(value)); }

 private:
  std::map<int, std::string> data;
};

}  // namespace stelmaran

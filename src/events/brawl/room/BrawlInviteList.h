#pragma once
#include "social/HeroRow.h"
#include "social/model/UserData.h"

namespace stelmaran {

struct BrawlInviteRow : HeroRow {
  Ref<Text> powerTxt, staminaTxt, agilityTxt;
  MEMBERS_OF(BrawlInviteRow, HeroRow, (powerTxt, "PowerTxt"), (staminaTxt, "StaminaTxt"),
             (agilityTxt, "AgilityTxt"))
};

// Players to call into a room. A number is green or red when it is the highest or the lowest that this list
// has shown so far.
class BrawlInviteList : public engine::List<UserData, BrawlInviteRow> {
 public:
  std::function<void(const CharacterData&)> onInvite;

 private:
  struct Extremes {
    std::string Colored(int value);  // which counts from now on
    int highest = std::numeric_limits<int>::min(), lowest = std::numeric_limits<int>::max();
  };

  void UpdateViewsHolder(BrawlInviteRow& views) override;
  void OnTileSelected(Object* control);
  void OnTileClicked(Object* control);

  Extremes level, power, stamina, agility;
  COMPONENT(BrawlInviteList, List, OnTileSelected, OnTileClicked)
};

}  // namespace stelmaran

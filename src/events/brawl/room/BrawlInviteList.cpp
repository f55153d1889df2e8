/*
 * Binds players to rows and colours their four numbers by the extremes met so far. These grow as
 * rows are bound, so a colour depends on the rows bound before it. A click finds its row first and
 * does nothing without one.
 */
#include "events/brawl/room/BrawlInviteList.h"

#include "core/Util.h"
#include "core/util/Markup.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

std::string BrawlInviteList::Extremes::Colored(int value) {
  // The value joins both extremes before the colour is chosen, so it lies within them. A first
  // value of 40 makes both 40.
  highest = std::max(highest, value);
  lowest = std::min(lowest, value);
  return fmt::format("<color={}>{}</color>", Util::getCurrentColor(highest, value, lowest),
                     Util::NumberFormat(value));
}

void BrawlInviteList::UpdateViewsHolder(BrawlInviteRow& views) {
  const UserData& user = *Data[views.itemIndex];
  const CharacterData& hero = *user.characterData();
  views.Show(user);
  views.levelTxt->SetText(level.Colored(hero.level));
  views.powerTxt->SetText(power.Colored(hero.getTotalPower()));
  views.staminaTxt->SetText(stamina.Colored(hero.getTotalStamina()));
  views.agilityTxt->SetText(agility.Colored(hero.getTotalAgility()));
}

void BrawlInviteList::OnTileSelected(Object* control) {
  if (auto* views = HolderOf(control)) onInvite(*Data[views->itemIndex]->characterData());
}

void BrawlInviteList::OnTileClicked(Object* control) {
  if (auto* views = HolderOf(control)) Current::windows().ShowPlayer(Data[views->itemIndex]->id());
}

}  // namespace stelmaran

#include "ui/menu/tiles/BadgeTiles.h"

#include "companions/model/FamiliarBook.h"
#include "core/util/Markup.h"
#include "crafting/model/CraftBook.h"
#include "crafting/smithy/CraftWindow.h"
#include "data/GameRequirement.h"
#include "device/PersistentPlayerData.h"
#include "net/ServerExtension.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

bool Announces(int unseen, const Setting<bool>& kind) {
  return unseen > 0 && kind && !Current::device().notificationsDisabled;
}

}  // namespace

void MenuInterfaceQuestTile::Create() {
  FeatureTile::Create();
  ServerExtension::instance().questNotify.Add(this, &MenuInterfaceQuestTile::SetNotify);
}

void MenuInterfaceCraftTile::DoClick() { Current::windows().NewCraftWindow(this); }

void MenuInterfaceCraftTile::UpdateText() {
  int unseen = int(std::ssize(CraftBook::availableCraftRecipes()) -
                   std::ssize(Current::device().GetSeenRecipes(hero().id)));
  craftNotification->SetCount(unseen);
  craftNotification->Show(Announces(unseen, Current::device().notificationsCraft));
}

void MenuInterfaceFamiliarTile::Create() {
  FeatureTile::Create();
  hero().AddListener(CharacterEvent::INVENTORY_CHANGE, this, &MenuInterfaceFamiliarTile::UpdateText);
  UpdateText();
}

void MenuInterfaceFamiliarTile::UpdateText() {
  auto& device = Current::device();
  auto& inventory = hero().inventory;
  int schematics =
      inventory.getItemTypeQty(ItemRef::ITEM_TYPE_FUSION) - int(device.GetSeenSchematics(hero().id).size());
  schematicsIcon->Show(Announces(schematics, device.notificationsFusions));

  auto owned = std::ranges::count_if(FamiliarBook::GetCompleteFamiliarList(),
                                     [&](auto* familiar) { return inventory.hasOwnedItem(familiar); });
  int unseen = int(owned - std::ssize(device.GetSeenFamiliars(hero().id)));
  badge->SetCount(unseen);
  badge->Show(Announces(unseen, device.notificationsFamiliars));
}

void MenuInterfaceFriendsTile::Create() {
  FeatureTile::Create();
  UpdateOn({CharacterEvent::FRIEND_CHANGE, CharacterEvent::REQUEST_CHANGE});
}

void MenuInterfaceFriendsTile::UpdateBadges() {
  int online = int(hero().getFriendsOnline().size());
  onlineBadge->SetCount(online);
  onlineBadge->Show(online > 0);
  requestsIcon->Show(!hero().requests->empty());
}

void MenuInterfaceDailyQuestTile::Create() {
  if (std::ranges::any_of(hero().dailyQuests->quests, &DailyQuestData::completed))
    hero().dailyQuests.Change([](auto& quests) { quests.updated = true; });
  FeatureTile::Create();
  UpdateOn({CharacterEvent::DAILY_QUEST_CHANGE});
}

bool MenuInterfaceDailyQuestTile::IsWanted() {
  introduced |= hero().tutorial.GetState(Tutorial::DAILY_QUEST_BUTTON) ||
                (hero().dailyQuests->hasQuestDataLootable() && !Current::project().dungeon);
  return introduced;
}

void MenuInterfaceDailyQuestTile::UpdateBadges() {
  const DailyQuests& daily = hero().dailyQuests;
  std::string count = std::to_string(daily.quests.size());
  questsBadge->SetCount(int(daily.quests.size()),
                        daily.updated ? Util::ParseString(Util::NumberColor(count)) : count);
  shimmer->SetActive(daily.updated);
  notify->Show(daily.updated);
}

void MenuInterfaceGuildTile::Create() {
  FeatureTile::Create();
  UpdateOn({CharacterEvent::GUILD_CHANGE});
}

void MenuInterfaceGuildTile::DoUpdate() {
  hasRequirementException = bool(hero().guildData);
  FeatureTile::DoUpdate();
}

}  // namespace stelmaran

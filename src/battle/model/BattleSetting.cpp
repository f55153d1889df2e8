#include "battle/model/BattleSetting.h"

#include "battle/model/BattleRecord.h"
#include "data/VariableBook.h"
#include "dungeon/model/DungeonBook.h"
#include "events/model/BrawlBook.h"
#include "events/model/EventBooks.h"
#include "net/ServerConstants.h"

namespace stelmaran {

using namespace ServerConstants;

namespace {

BattleSetting SettingOfDungeon(const ServerObject& push, const EventRef* event = nullptr) {
  int eventID = event ? event->id : 0;
  auto* dungeon = DungeonBook::Lookup(push.GetInt(DUNGEON_ID));
  if (!dungeon) return {.eventID = eventID};
  return {dungeon->battleBGURL, push.GetBool(BATTLE_BOSS) ? dungeon->bossMusic : dungeon->battleMusic,
          eventID};
}

BattleSetting SettingOfEvent(const EventRef* event) {
  return event ? BattleSetting{event->battleBGURL, event->battleMusic, event->id} : BattleSetting();
}

}  // namespace

BattleSetting BattleSetting::fromServerObject(const ServerObject& push) {
  int event = push.GetInt(EVENT_ID);
  switch (push.GetInt(BATTLE_TYPE)) {
    case BattleRecord::TYPE_ZONE:
    case BattleRecord::TYPE_RAID:
      return SettingOfDungeon(push);
    case BattleRecord::TYPE_RIFT_EVENT:
      return SettingOfDungeon(push, RiftEventBook::GetCurrentEventRef());
    case BattleRecord::TYPE_GVE_EVENT:
      return SettingOfDungeon(push, GvEEventBook::GetCurrentEventRef());
    case BattleRecord::TYPE_PVP_EVENT:
      return SettingOfEvent(PvPEventBook::Lookup(event));
    case BattleRecord::TYPE_GAUNTLET_EVENT:
      return SettingOfEvent(GauntletEventBook::Lookup(event));
    case BattleRecord::TYPE_GVG_EVENT:
      return SettingOfEvent(GvGEventBook::Lookup(event));
    case BattleRecord::TYPE_INVASION_EVENT:
      return SettingOfEvent(InvasionEventBook::Lookup(event));
    case BattleRecord::TYPE_PVP_DUEL:
      return {std::string(VariableBook::Get().pvpDuelBattleBG.value_or("")),
              VariableBook::Get().pvpDuelBattleMusic};
    case BattleRecord::TYPE_BRAWL:
      if (auto* brawl = BrawlBook::Lookup(push.GetInt(BRAWL_ID)))
        return {brawl->battleBGURL(), brawl->battleMusic};
  }
  return {};
}

}  // namespace stelmaran

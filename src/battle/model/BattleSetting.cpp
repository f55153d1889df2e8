/*
 * Chooses background, music and event id for a battle from the server's message. Types that an
 * event mode claims are settled first, from the event itself or from its dungeon; the switch takes
 * the others. Where nothing fits, the setting stays empty.
 */
#include "battle/model/BattleSetting.h"

#include "battle/model/BattleRecord.h"
#include "data/VariableBook.h"
#include "dungeon/model/DungeonBook.h"
#include "events/model/BrawlBook.h"
#include "events/model/EventBooks.h"
#include "events/model/EventMode.h"
#include "net/ServerConstants.h"

namespace stelmaran {

using namespace ServerConstants;

namespace {

BattleSetting SettingOfDungeon(const ServerObject& push, const EventRef* event = nullptr) {
  int eventID = event ? event->id : 0;
  auto* dungeon = DungeonBook::Lookup(push.GetInt(DUNGEON_ID));
  // Without a dungeon the event's id is still passed on, and just background and music stay empty.
  if (!dungeon) return {.eventID = eventID};
  return {dungeon->battleBGURL, push.GetBool(BATTLE_BOSS) ? dungeon->bossMusic : dungeon->battleMusic,
          eventID};
}

BattleSetting SettingOfEvent(const EventRef* event) {
  return event ? BattleSetting{event->battleBGURL, event->battleMusic, event->id} : BattleSetting();
}

}  // namespace

BattleSetting BattleSetting::fromServerObject(const ServerObject& push) {
  int type = push.GetInt(BATTLE_TYPE);
  // For a mode with dungeons the event is the current one and the scenery comes from the dungeon
  // in the message; for others the message names the event, which brings its own scenery.
  if (auto* mode = EventMode::Find(&EventMode::battleType, type))
    return mode->dungeonType
               ? SettingOfDungeon(push, mode->GetCurrentEventRef())
               : SettingOfEvent(EventBook::GetEventRefByID(mode->book.events(), push.GetInt(EVENT_ID)));
  switch (type) {
    case BattleRecord::TYPE_ZONE:
    case BattleRecord::TYPE_RAID:
      return SettingOfDungeon(push);
    case BattleRecord::TYPE_PVP_DUEL:
      return {std::string(VariableBook::Get().pvpDuelBattleBG.value_or("")),
              VariableBook::Get().pvpDuelBattleMusic};
    case BattleRecord::TYPE_BRAWL:
      // An unknown brawl leaves the switch and ends in the empty setting below.
      if (auto* brawl = BrawlBook::Lookup(push.GetInt(BRAWL_ID)))
        return {brawl->battleBGURL(), brawl->battleMusic};
  }
  return {};
}

}  // namespace stelmaran

// The same dungeon once more, with the same party.
#include "character/model/Character.h"
#include "core/D.h"
#include "core/TellPlayer.h"
#include "core/analytics/AnalyticsSources.h"
#include "dungeon/Dungeon.h"
#include "events/model/RaidBook.h"
#include "net/areas/GameDALC.h"
#include "startup/LoadingScreen.h"
#include "world/model/ZoneBook.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

// Works on a copy of selectedTeammates, so the stored choice stays as it was while the hero's own
// entry is replaced.
void Character::RerunDungeon(Dungeon& dungeon) {
  rerunDungeon = &dungeon;
  D::Log(fmt::format("_rerunDungeon.type {}", dungeon.dungeonType));
  // The hero itself comes as it is now, not in the gear of the last time.
  auto party = selectedTeammates;
  auto self = std::ranges::find_if(
      party, [&](auto& member) { return member.id == id && member.type == TeammateData::TYPE_PLAYER; });
  if (self != party.end()) *self = TeammateData(id, TeammateData::TYPE_PLAYER);
  // False means that no request went out, so no reply would come to take the loading screen down.
  if (!EnterAgain(dungeon, party)) HideLoading();
}

bool Character::EnterAgain(const Dungeon& dungeon, const std::vector<TeammateData>& party) {
  if (!dungeon.dungeonRef) return false;
  auto& area = GameDALC::instance();
  // The reply is dropped if this character is gone by then.
  auto entered = engine::WhileAlive(this, [this](const ServerObject& reply) { OnEnterAgain(reply); });
  if (dungeon.dungeonType == Dungeon::TYPE_ZONE) {
    auto* node = ZoneBook::GetDungeonZoneNodeDifficultyRef(*dungeon.dungeonRef);
    if (!node) return false;
    D::Log("Character Enter Zone");
    // Cleared only once the node is found, so an attempt that fails earlier leaves the loot list
    // alone.
    clearDungeonLootItems();
    area.doEnterZoneNode(*node, party).Await(entered);
    return true;
  }
  if (dungeon.dungeonType != Dungeon::TYPE_RAID) return false;
  for (const auto& raid : RaidBook::GetAllRaids())
    for (const auto& difficulty : raid.difficulties) {
      // Raids are matched by the link of their dungeon, and the first difficulty that fits and has
      // a difficultyRef is entered.
      if (!difficulty.dungeonRef || difficulty.dungeonRef->link != dungeon.dungeonRef->link) continue;
      if (!difficulty.difficultyRef) continue;
      D::Log("Character Enter RAID");
      clearDungeonLootItems();
      area.doEnterRaid(difficulty, party).Await(entered);
      return true;
    }
  return false;
}

void Character::OnEnterAgain(const ServerObject& reply) {
  checkTimerChanges(reply);
  // Timer changes are taken from either kind of reply. Success counts one more dungeon played and
  // leaves the loading screen up; an error hides it and tells the player the reason.
  if (!reply.Has(ERROR_CODE)) return analytics().incrementValue(AnalyticsHero::DUNGEONS_PLAYED, true);
  HideLoading();
  TellPlayer::refusal(reply.GetInt(ERROR_CODE));
}

}  // namespace stelmaran

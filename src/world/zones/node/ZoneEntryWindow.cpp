/*
 * Places a node on the picture of its zone and sends the hero or a team into its dungeon. Enter
 * chooses the way: rules with more than one slot go through the team window, others take the hero
 * alone, and both end in DoEnterZoneNode. nodeRef must be set before anything but Enter is called.
 */
#include "world/zones/node/ZoneEntryWindow.h"

#include "assets/AssetLoader.h"
#include "assets/AssetURL.h"
#include "battle/model/BattleRecord.h"
#include "character/model/Character.h"
#include "core/analytics/AnalyticsSources.h"
#include "dungeon/team/TeamWindow.h"
#include "net/areas/GameDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "world/model/ZoneBook.h"

namespace stelmaran {

void ZoneEntryWindow::ShowView() {
  constexpr engine::Vector2 mapSize{768, 448};  // in which nodes have their positions, from the upper left
  view->sprite = AssetLoader::GetSpriteAsset(AssetURL::ZONE, nodeRef->getZoneRef()->asset);
  landmark->sprite = AssetLoader::GetSpriteAsset(AssetURL::ZONE_NODE, nodeRef->asset);
  float zoom = view->object()->size().x / mapSize.x;
  // Measured from the centre of the picture, with y turned upwards. In a view 1536 wide zoom is 2,
  // so a node at x 484 gets (484 - 384) * 2 = 200.
  engine::Vector2 offset{(nodeRef->position.x - mapSize.x / 2) * zoom,
                         (mapSize.y / 2 - nodeRef->position.y) * zoom};
  engine::Vector2 room = (view->object()->size() - view->object()->parent()->size()) * 0.5f;
  // Shifts the picture against the offset, but not past its edges: with 150 of room, 200 becomes
  // -150. std::clamp needs room of at least 0, so the picture must not be smaller than its parent.
  view->object()->SetAnchoredPosition(
      {std::clamp(-offset.x, -room.x, room.x), std::clamp(-offset.y, -room.y, room.y)});
  landmark->object()->SetAnchoredPosition(offset);
}

void ZoneEntryWindow::Enter(const ZoneNodeDifficultyRef& difficulty) {
  if (difficulty.teamRules.slots > 1) {
    // Keeps a reference to the difficulty, which must therefore outlive the choice of a team.
    auto onTeamSelect = [this, &difficulty](const TeamData& team) {
      DoEnterZoneNode(difficulty, team.members());
    };
    windows().NewTeamWindow(TeamPurpose{TeamData::TYPE_PVE, difficulty.teamRules},
                            WhileAlive(this, onTeamSelect), object());
    return;
  }
  OnEnteringAlone();
  DoEnterZoneNode(difficulty, {{Character::Playing()->id, TeammateData::TYPE_PLAYER}});
}

void ZoneEntryWindow::DoEnterZoneNode(const ZoneNodeDifficultyRef& difficulty,
                                      const TeammateData::List& team) {
  if (!difficulty.difficultyRef) return;
  auto readTimers = [](const ServerObject& reply) {
    if (auto* hero = Character::Playing()) hero->checkTimerChanges(reply);
  };
  // countsRuns is asked when the request is made, not when the reply comes. A refusal updates the
  // timers but counts no run.
  auto count = [readTimers, counts = countsRuns()](const ServerObject& reply) {
    readTimers(reply);
    if (counts) Character::Playing()->analytics().incrementValue(AnalyticsHero::DUNGEONS_PLAYED, true);
  };
  Ask(GameDALC::instance().doEnterZoneNode(difficulty, team), {},
      {.apply = count, .refused = readTimers, .enters = true});
}

void ZoneEntryWindow::ShowPossibleLoot(int difficultyID) {
  Current::project().ShowPossibleDungeonLoot(BattleRecord::TYPE_ZONE, nodeRef->zoneID, nodeRef->nodeID,
                                             difficultyID);
}

}  // namespace stelmaran

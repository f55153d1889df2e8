/*
 * Draws one row for each fighter with a name, a portrait and a bar in the colour of its team. Rows
 * are reused, so each drawing sets every part again. Heroes that aren't known yet are drawn
 * without their details while HeroOf asks for the profile, and the reply refreshes the list.
 */
#include "battle/results/BattleStatsList.h"

#include "character/drawing/Portrait.h"
#include "character/model/others/CharacterData.h"
#include "character/model/teams/TeammateData.h"
#include "companions/model/FamiliarBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "world/model/NPCBook.h"

namespace stelmaran {

void BattleStatsList::UpdateViewsHolder(BattleStatsRow& row) {
  const BattleStatsItem& item = *Data[row.itemIndex];
  row.teamTxt->SetText(Language::GetString(item.myTeam ? LanguageLink::UI_BATTLE_STATS_MYTEAM
                                                       : LanguageLink::UI_BATTLE_STATS_ENEMY));
  row.statTxt->SetText(std::to_string(item.value));
  row.greenBar->object()->SetActive(item.myTeam);
  row.redBar->object()->SetActive(!item.myTeam);
  // Both bars are filled, though only one is visible. With a value of 120 and a max of 300, the
  // bar stands at 120 of 300.
  for (auto& bar : {row.greenBar, row.redBar}) bar->UpdateBar(item.value, item.max);
  ShowFighter(row, item.data);
}

void BattleStatsList::ShowFighter(BattleStatsRow& row, const BattleStat& fighter) {
  Object* frame = row.assetPlaceholder.get();
  // The holder may have shown another fighter before, whose portrait would otherwise stay beneath
  // the new one.
  for (Object* former : frame->childList()) former->Destroy();
  auto hero = fighter.type == BattleStat::TYPE_PLAYER ? HeroOf(fighter.id) : nullptr;
  auto* familiar = fighter.type == BattleStat::TYPE_FAMILIAR ? FamiliarBook::Lookup(fighter.id) : nullptr;
  auto* npc = NPCBook::Lookup(fighter.npcID);
  // The first match wins: hero, familiar, NPC. A hero whose profile hasn't come matches neither of
  // the first two, and without an NPC the name is left empty.
  row.nameTxt->SetText(hero       ? hero->parsedName()
                       : familiar ? familiar->coloredName()
                       : npc      ? npc->name()
                                  : "");
  if (hero)
    Portrait::Of(*hero, frame);
  else
    Portrait::Of(familiar ? familiar->displayRef() : npc ? npc->displayRef() : nullptr, frame);
  row.frameImage->color = Portrait::FrameColor(hero.get());
  Portrait::ShowCard(hero.get(), *row.avatarBackground, *row.avatarGenerationBanner);
}

// Tries the teammates first, then the profiles fetched earlier. The result may be null, and
// callers must cope with that.
std::shared_ptr<CharacterData> BattleStatsList::HeroOf(int charID) {
  if (auto known = TeammateData(charID, TeammateData::TYPE_PLAYER).characterData()) return known;
  // try_emplace leaves a null entry at the first call. Later calls find it and return it without
  // another request, even while the reply is under way or if it brought no hero. Without that
  // entry, each redraw of the row would ask again.
  auto [stranger, isNew] = strangers.try_emplace(charID);
  if (!isNew) return stranger->second;
  Current::project().request(CharacterDALC::instance().doGetProfile(charID),
                             WhileAlive(this,
                                        [this](const ServerObject& reply) {
                                          if (auto hero = CharacterData::fromServerObject(reply))
                                            strangers[hero->charID] = hero;
                                          // Draws the rows again, and HeroOf now finds the profile
                                          // in strangers.
                                          Refresh();
                                        }),
                             false);
  return nullptr;
}

void BattleStatsList::OnClick(Object* row) {
  BattleStatsRow* views = HolderOf(row);
  // The clicked object may belong to no row.
  if (!views) return;
  const BattleStat& fighter = Data[views->itemIndex]->data;
  if (fighter.type == BattleStat::TYPE_PLAYER)
    Current::windows().ShowPlayer(fighter.id);
  else if (FamiliarBook::Lookup(fighter.id))
    Current::windows().ShowFamiliar(fighter.id);
}

}  // namespace stelmaran

/*
 * Draws one member for the lists that share this row, colouring each stat by its place between the
 * highest and lowest of the list. Members go through Include before the rows are drawn, as a range
 * still growing would colour them unevenly. The figure is kept between calls and rebuilt only for
 * another member or loadout.
 */
#include "dungeon/team/TeammateRow.h"

#include "character/drawing/Portrait.h"
#include "character/model/others/CharacterData.h"
#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"

namespace stelmaran {

void ReferenceStats::Include(const CharacterStats& stats) {
  // The extremes start reversed, so the first member sets both: after powers 40 and 25, highest is
  // 40 and lowest 25.
  for (auto stat : {&CharacterStats::power, &CharacterStats::stamina, &CharacterStats::agility}) {
    highest.*stat = std::max(highest.*stat, stats.*stat);
    lowest.*stat = std::min(lowest.*stat, stats.*stat);
  }
}

void TeammateRow::Show(const TeammateData& teammate, const TeamRules& rules,
                       const ReferenceStats& reference) {
  nameTxt->SetText(teammate.name());
  levelTxt->SetText(teammate.familiarRef() ? Language::GetString(LanguageLink::UI_TEAM_FAMILIAR)
                                           : Language::GetString(LanguageLink::UI_TEAM_LEVEL,
                                                                 {Util::NumberFormat(teammate.level())}));
  auto stats = teammate.statsUnder(rules);
  // The order of the texts has to match the indexes that stats.get takes.
  for (int stat = 0; Text * text : {powerTxt.get(), staminaTxt.get(), agilityTxt.get()}) {
    int value = stats.get(stat);
    text->SetText(Util::colorString(
        Util::NumberFormat(value),
        Util::getCurrentColor(reference.highest.get(stat), value, reference.lowest.get(stat))));
    ++stat;
  }
  ShowCard(teammate.characterData().get());
  ShowFigure(teammate);
}

void TeammateRow::ShowCard(const CharacterData* hero) {
  background->color = Portrait::FrameColor(hero);
  Portrait::ShowCard(hero, *avatarBackground, *avatarGenerationBanner);
}

void TeammateRow::ShowFigure(const TeammateData& teammate) {
  constexpr float onTheGround = 3;  // the scale at which a hero's feet are at its origin
  if (shown && shown->Is(teammate) && shown->armoryID == teammate.armoryID) return;
  ClearFigure();
  // Has to follow ClearFigure, which resets shown.
  shown = teammate;
  // A selectScale of 1.5 gives 4.5, one of 0 or less gives 3. At 4.5 an offset of (2, 4) becomes
  // the position (9, -18).
  float scale = onTheGround * (teammate.selectScale() > 0 ? teammate.selectScale() : 1);
  Object* figure = teammate.getAsset(scale);
  if (!figure) return;
  figure->SetParent(placeholderAsset.get());
  engine::Vector2 offset = teammate.selectOffset() * scale;
  figure->SetLocalPosition({offset.x, -offset.y, 0});
}

void TeammateRow::ClearFigure() {
  // Forgetting the member along with the figure makes the next Show build it again, even for the
  // same one.
  shown.reset();
  for (Object* figure : placeholderAsset->childList()) figure->Destroy();
}

}  // namespace stelmaran

/*
 * Announces status effects as captions over the fighter they concern. DoActionStatus finds the
 * fighter, LinesOfStatus picks the wording by the action's code, and the stage shows each line
 * before a pause lets the next action follow. The wording comes from the table of fixed words or,
 * for stacks, triggers and bonus damage, from the action's own values.
 */
#include "battle/fighters/BattleEntity.h"
#include "battle/model/AbilityActionRef.h"
#include "battle/model/BattleActionCodes.h"
#include "battle/replay/BattleActions.h"
#include "battle/text/BattleText.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/ServerConstants.h"

namespace stelmaran {

using namespace ServerConstants;

namespace {

struct StatusWord {
  int code;
  std::string_view text;
  const char* color;
  bool isLink = false;
};
// Entries marked isLink are looked up in the language data, and the others are shown as they
// stand. A code missing here and not handled in LinesOfStatus gets neither text nor pause while
// battle texts are on.
constexpr StatusWord statusWords[] = {
    {ACTION_SKIP_TURN, LanguageLink::BATTLE_STACK_ABILITY_FROZEN, BattleText::COLOR_YELLOW, true},
    {ACTION_RESTORE_TURN, LanguageLink::BATTLE_STACK_ABILITY_UNFROZEN, BattleText::COLOR_YELLOW, true},
    {ACTION_BLOCK_SKILLS, "Cursed", BattleText::COLOR_WHITE},
    {ACTION_BARRIER_DAMAGE, "Barrier", BattleText::COLOR_WHITE},
    {ACTION_ROOT_SKILLS, "Root", BattleText::COLOR_GREEN},
    {ACTION_DEFENSE_IGNORE_SKILLS, "Braveheart", BattleText::COLOR_BLUE},
};

struct StatusLine {
  std::string text, color;
  // Added to the caption's usual offset, so that two lines of one action don't lie on top of each
  // other.
  float raised = 0;
};
using StatusLines = std::optional<std::vector<StatusLine>>;  // none: not even a pause

StatusLines LinesOfStack(const ServerObject& action) {
  std::string link = AbilityActionRef::getStackLabel(action.GetInt(BATTLE_ENTITY_STACK_TYPE),
                                                     action.GetInt(BATTLE_ENTITY_STACK_STATUS));
  if (link.empty()) return std::nullopt;
  std::string text = Language::GetString(link, {std::to_string(action.GetInt(BATTLE_ENTITY_STACK_COUNT))});
  // A text equal to its link means that there is no wording. The empty list differs from nullopt:
  // nothing is shown, but the pause is kept.
  if (text == link) return std::vector<StatusLine>();
  return std::vector<StatusLine>{{text, BattleText::COLOR_YELLOW}};
}

// The damage, if sent, goes before the name: "120" and "Thorns" become "120 Thorns". An empty
// colour falls back to orange.
StatusLines LinesOfTrigger(const ServerObject& action) {
  if (!action.Has(BATTLE_ABILITY_NAME_INDEX)) return std::nullopt;
  std::string text = Language::GetString(action.GetText(BATTLE_ABILITY_NAME_INDEX));
  if (action.Has(BATTLE_ABILITY_DAMAGE_INDEX))
    text = action.GetText(BATTLE_ABILITY_DAMAGE_INDEX) + " " + text;
  std::string color = action.GetText(BATTLE_ABILITY_COLOR_INDEX);
  return std::vector<StatusLine>{{text, color.empty() ? BattleText::COLOR_ORANGE : color}};
}

StatusLines LinesOfStatus(const ServerObject& action) {
  int code = action.GetInt(ACTION_TYPE);
  if (code == ACTION_STACK_APPLIED) return LinesOfStack(action);
  if (code == ACTION_TRIGGER_ABILITY) return LinesOfTrigger(action);
  // The word is raised by 20 and the amount isn't, so a bonus of 15 shows "Fury" with "+15" at the
  // normal height.
  if (code == ACTION_BUFF_DAMAGE)
    return std::vector<StatusLine>{
        {"Fury", BattleText::COLOR_BLUE, 20},
        {fmt::format("+{}", action.GetInt(BATTLE_ENTITY_BUFF_DAMAGE)), BattleText::COLOR_BLUE}};
  auto word = std::ranges::find(statusWords, code, &StatusWord::code);
  if (word == std::end(statusWords)) return std::nullopt;
  return std::vector<StatusLine>{
      {word->isLink ? Language::GetString(word->text) : std::string(word->text), word->color}};
}

}  // namespace

// The server has applied the effect already. But for blocked skills, it is only announced.
engine::Routine BattleActions::DoActionStatus(ServerObject action) {
  BattleEntity* fighter = stage->FighterOf(action);
  if (!fighter) co_return;
  // Set before any text is considered, because the block must hold even when battle texts are
  // switched off.
  if (action.GetInt(ACTION_TYPE) == ACTION_BLOCK_SKILLS)
    fighter->blockSkills = action.GetBool(BATTLE_ENTITY_BLOCK_SKILLS_STATUS);
  if (battleText) {
    StatusLines lines = LinesOfStatus(action);
    if (!lines) co_return;
    for (auto& line : *lines)
      stage->ShowText(*fighter, {line.text, line.color, BattleStage::TEXT_STACK_OFFSET + line.raised});
  }
  // The pause shrinks as the battle runs faster: at speed 2 it takes half as long.
  co_await engine::RealSeconds(AbilityActionRef::DEFAULT_DURATION / stage->GetSpeed());
}

}  // namespace stelmaran

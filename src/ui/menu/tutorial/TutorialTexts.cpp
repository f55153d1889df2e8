// What each step of the tutorial says.
#include "core/util/Parse.h"
#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/equipment/EquipmentRef.h"
#include "items/model/goods/CurrencyBook.h"
#include "items/model/goods/MaterialBook.h"
#include "ui/model/Tutorial.h"

namespace stelmaran {

namespace {

// What fills a placeholder, worked out when the text is asked for.
using StepWord = std::function<std::string()>;

// One row gives the same words to every step in `steps`. Words fill the placeholders by position,
// so their order has to match the text. A row with empty `words` still counts: its steps get no
// values at all, not even the word for a click that steps without a row get.
struct StepWords {
  std::vector<int> steps;
  std::vector<StepWord> words;
  // Handed to Language::GetString together with the values; only the three stat rows set it.
  bool color = false;
};

// The steps that say more, or less, than the word for a click.
std::vector<StepWords> MakeStepWords() {
  StepWord cursor = [] { return Tutorial::GetCursorText(); };
  // The helpers from here on return functions, not strings, so language and platform are read each
  // time a text is asked for. Here and in viewOr the link is captured as a view, while the table
  // lives until the program ends, so the characters behind a link must live as long.
  auto text = [](std::string_view link) { return [=] { return Language::GetString(link); }; };
  // On mobile the given link is ignored: with UI_EQUIP a phone reads UI_VIEW, anything else reads
  // UI_EQUIP. Either word is put in lower case.
  auto viewOr = [](std::string_view link) {
    return [=] {
      return Util::ToLower(Language::GetString(AppInfo::IsMobile() ? LanguageLink::UI_VIEW : link));
    };
  };
  auto item = [](int type, int subtype = -1) { return [=] { return ItemRef::GetItemName(type, subtype); }; };
  auto gear = [](int type) { return [=] { return EquipmentRef::getEquipmentTypeName(type); }; };
  auto gears = [](int type) { return [=] { return EquipmentRef::GetEquipmentTypeNamePlural(type); }; };
  // The lookup runs with each call, so the table may be built before the material is known. An id
  // that is not found gives a question mark instead of following a null pointer.
  auto material = [](int id) {
    return [=] {
      auto* found = MaterialBook::Lookup(id);
      return Language::GetString(found ? found->coloredName() : LanguageLink::UI_QUESTION_MARK);
    };
  };
  StepWord abilities = text(LanguageLink::ABILITY_PLURAL_NAME),
           meter = text(LanguageLink::ABILITY_METER_SHORT_NAME);
  StepWord familiar = item(ItemRef::ITEM_TYPE_FAMILIAR), mount = item(ItemRef::ITEM_TYPE_MOUNT);
  StepWord augment = item(ItemRef::ITEM_TYPE_AUGMENT);
  constexpr int pet = EquipmentRef::EQUIPMENT_TYPE_PET, accessory = EquipmentRef::EQUIPMENT_TYPE_ACCESSORY;

  using enum Tutorial::Step;
  // Words may repeat: BATTLE_ABILITY_CONSERVE passes three values, with the name of the abilities
  // both first and last. A step belongs in one row only, since GetText stops at the first row that
  // has it.
  return {
      {{ZONE_NODE_FAMILIAR, ZONE_NODE_PLAYERS, BATTLE_CONSUMABLES, PVP_BUTTON, GUILD_BUTTON,
        DAILY_REWARDS_BUTTON, CONSUMABLE_USE_ICON, INVENTORY_UPGRADE_TILE, ZONE_NODE_DEFEAT, AUGMENTS_TRADE,
        RUNES_TRADE, CRAFT_UPGRADE_UPGRADE_BUTTON, FAMILIAR_CAPTURE_THIRD},
       {}},
      {{BATTLE_ABILITY_BASIC, BATTLE_TARGET_SELECT, ABILITY_DESCRIPTION_MOBILE},
       {text(LanguageLink::ABILITY_NAME)}},
      {{BATTLE_ABILITY_ADVANCED}, {abilities, meter}},
      {{BATTLE_ABILITY_CONSERVE}, {abilities, meter, abilities}},
      {{ITEM_ABILITY_UPGRADE_ICON}, {abilities}},
      {{ITEM_EQUIP_ICON}, {cursor, viewOr(LanguageLink::UI_EQUIP)}},
      {{SHOP_ITEM_TILE}, {cursor, viewOr(LanguageLink::UI_BUY)}},
      {{LEVEL_UP},
       {[] { return std::to_string(VariableBook::Get().energyIncrease); },
        [] { return CurrencyRef::GetCurrencyName(CurrencyRef::CURRENCY_ENERGY); },
        [] { return std::string(VariableBook::Get().characterPointIncrease.value_or("")); }, cursor}},
      {{STAT_POWER}, {text(LanguageLink::STAT_POWER)}, true},
      {{STAT_STAMINA}, {text(LanguageLink::STAT_STAMINA)}, true},
      {{STAT_AGILITY}, {text(LanguageLink::STAT_AGILITY)}, true},
      {{FAMILIAR_CAPTURE_FIRST}, {familiar, cursor}},
      {{FAMILIAR_CAPTURE_SECOND}, {familiar}},
      {{AUTO_PILOT_BUTTON}, {[] { return Tutorial::GetCursorText(true); }}},
      {{PET_EQUIP_ICON, PET_CHARACTER_TILE_BUTTON}, {gear(pet), gears(pet)}},
      {{PET_PLACEHOLDER_BUTTON}, {cursor, gears(pet)}},
      {{ACCESSORY_CHARACTER_TILE_BUTTON}, {gear(accessory), gears(accessory)}},
      {{ACCESSORY_PLACEHOLDER_BUTTON}, {cursor, gears(accessory)}},
      {{DAILY_QUEST_BUTTON}, {text(LanguageLink::DAILY_QUEST_NAME), cursor}},
      {{DAILY_QUEST_LOOT}, {cursor, text(LanguageLink::DAILY_QUEST_NAME)}},
      {{MOUNT_MATERIAL}, {[] { return ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_MOUNT); }}},
      {{MOUNT_SUMMON}, {mount}},
      {{MOUNT_EQUIP}, {cursor, mount}},
      {{MOUNT_SUMMON_BUTTON}, {cursor, text(LanguageLink::UI_SUMMON), mount}},
      {{FISHING_START}, {cursor, text(LanguageLink::UI_START)}},
      {{FISHING_CASTING}, {cursor, text(LanguageLink::UI_CAST)}},
      {{FISHING_CATCHING}, {cursor, text(LanguageLink::UI_CATCH)}},
      {{AUGMENT_IDENTIFY}, {augment}},
      {{AUGMENT_EQUIP}, {cursor, augment}},
      {{PET_UPGRADE_BUTTON}, {material(13)}},
      {{ACCESSORY_UPGRADE_BUTTON}, {material(14)}},
      {{PET_TOOLTIP_EQUIP_BUTTON}, {cursor, item(ItemRef::ITEM_TYPE_EQUIPMENT, pet)}},
      {{ACCESSORY_TOOLTIP_EQUIP_BUTTON}, {cursor, item(ItemRef::ITEM_TYPE_EQUIPMENT, accessory)}},
  };
}

// Story dialogs, and marks that point at nothing.
bool IsSilentStep(int id) {
  using enum Tutorial::Step;
  constexpr int silent[] = {ZONE_BUTTON_DIALOG,   SHOP_ITEM_CONFIRM,   DAILY_REWARDS,     NEWS,
                            RUNE_BUTTON,          ENCHANT_BUTTON,      SCHEMATICS_DIALOG, CRAFT_DIALOG,
                            CRAFT_UPGRADE_DIALOG, ACCOUNT_REACTIVATION};
  // The range test also turns away TOTAL_STEPS itself, so no link is made for a number outside 0
  // to TOTAL_STEPS - 1.
  return id < 0 || id >= TOTAL_STEPS || std::ranges::count(silent, id);
}

}  // namespace

// There are three outcomes: a question mark for silent steps, the words of the step's row if it
// has one, and otherwise a text with the word for a click as its single value.
std::string Tutorial::GetText(int id) {
  if (IsSilentStep(id)) return Language::GetString(LanguageLink::UI_QUESTION_MARK);
  // The number of the step is part of the link, so step 5 reads "tutorial_5_desc". Renumbering the
  // steps would give them each other's texts.
  std::string link = fmt::format("tutorial_{}_desc", id);
  // Built once, by the first call that gets this far. It can be kept because it holds functions
  // and not finished words.
  static const auto table = MakeStepWords();
  auto row = std::ranges::find_if(table, [id](auto& row) { return std::ranges::count(row.steps, id) > 0; });
  if (row == table.end()) return Language::GetString(link, {GetCursorText()});
  Language::Values values;
  // The words are worked out here, in the order of the row.
  for (auto& word : row->words) values.push_back(word());
  return Language::GetString(link, values, row->color);
}

// The lower case form is for a word inside a sentence, as in the row of AUTO_PILOT_BUTTON.
std::string Tutorial::GetCursorText(bool lowerCase) {
  std::string word = Language::GetString(AppInfo::IsMobile() ? LanguageLink::UI_TAP : LanguageLink::UI_CLICK);
  return lowerCase ? Util::ToLower(word) : word;
}

}  // namespace stelmaran

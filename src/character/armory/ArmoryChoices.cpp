/*
 * Lists the hero's sets of gear for a dropdown and handles the purchase of one. Sets decides which
 * rows can be chosen, and OfferSet takes the index of such a row, asks the player and has the
 * armory unlock it. Both need a hero with an armory.
 */
#include "character/armory/ArmoryChoices.h"

#include "audio/PlaySoundLink.h"
#include "character/model/Character.h"
#include "core/util/Literal.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/armory/Armory.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran::ArmoryChoices {

std::vector<MyDropdownItemModel> Sets(const Character& hero) {
  std::vector<MyDropdownItemModel> rows;
  // Tells whether the set before this one is unlocked. With an unlocked set followed by two that
  // aren't, all within the hero's level, the second row shows a price and can be chosen, while the
  // third shows a price but is locked.
  bool isNext = false;
  for (const auto& set : hero.armory->armoryEquipmentSlots) {
    MyDropdownItemModel row{.id = int(rows.size())};
    // The level is tested first, so a set above the hero's level is locked even if it has been
    // unlocked.
    if (hero.level < set->requiredLevel) {
      row.title = fmt::format("{} {}", Language::GetString(LanguageLink::UI_LEVEL), set->requiredLevel);
      row.locked = true;
    } else if (set->unlocked) {
      row.title = Util::Literal(set->name);
    } else {
      row.title = fmt::format("{} {}", set->value, ArmoryEquipment::GetArmorySlotCurrency(set->currency));
      row.locked = !isNext;
    }
    isNext = set->unlocked;
    rows.push_back(std::move(row));
  }
  return rows;
}

void OfferSet(WindowsMain& window, int index, const std::string& name, std::function<void()> onBought) {
  const ArmoryEquipment& set = *Character::Playing()->armory->armoryEquipmentSlots[index];
  auto question =
      Language::GetString(LanguageLink::UI_ARMORY_UNLOCK_ARMOR,
                          {std::to_string(set.value), ArmoryEquipment::GetArmorySlotCurrency(set.currency)});
  // Each of the two callbacks is guarded by itself, since the window may close before the player
  // confirms or between the confirmation and the end of the purchase.
  auto celebrate = WhileAlive(&window, [onBought] {
    PlaySoundLink("purchase");
    onBought();
  });
  auto buy = WhileAlive(&window, [=] { Character::Playing()->armory->Unlock(index, name, celebrate); });
  Current::windows().NewPromptMessageWindow(
      {.title = Language::GetString(LanguageLink::UI_CONFIRM),
       .description = question,
       .onConfirm = buy,
       .tiles = {WindowGenerator::CURRENCY_CREDITS_TILE, WindowGenerator::CURRENCY_GOLD_TILE}});
}

}  // namespace stelmaran::ArmoryChoices

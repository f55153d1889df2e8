#pragma once
#include "character/model/slots/Enchants.h"
#include "character/slots/SlotWindows.h"
#include "data/language/LanguageLink.h"

namespace stelmaran {

// Which enchants are offered, and for what.
struct EnchantSelection {
  std::shared_ptr<Enchants> set;
  bool changeable = false;
  int slot = -1;  // -1: only to look at them
  bool ofLoadout = false;
};

// The owned enchants: to choose one for a slot, or to look at them.
class EnchantSelectWindow : public PickerWindow {
 public:
  enum : int { SORT_STATS, SORT_POWER, SORT_STAMINA, SORT_AGILITY, SORT_RARITY, SORT_TIER };
  static constexpr std::string_view SORT_NAMES[] = {LanguageLink::UI_STATS,     LanguageLink::STAT_POWER,
                                                    LanguageLink::STAT_STAMINA, LanguageLink::STAT_AGILITY,
                                                    LanguageLink::UI_RARITY,    LanguageLink::UI_TIER};
  static Enchants::List Sorted(Enchants::List enchants, int sort);  // the highest first

  static EnchantSelectWindow* New(WindowGenerator& windows, const EnchantSelection& offered,
                                  WindowPlace place = {});
  void LoadDetails(const EnchantSelection& offered);
  void CreateList() override;

 protected:
 private:
  void Bind(ItemIcon& icon, const Row& row) override;
  void OnChosen() override;

  std::shared_ptr<Enchants> enchants;
  Enchants::List listed;
  int slot = -1;
  bool isArmory = false;
  COMPONENT(EnchantSelectWindow, PickerWindow)
};

}  // namespace stelmaran

#pragma once
#include "character/slots/SlotWindows.h"
#include "companions/model/Mounts.h"
#include "data/language/LanguageLink.h"

namespace stelmaran {

// A hero's mounts, and the ways to new ones. Unless it is changeable they are only to be looked at.
class MountSelectWindow : public PickerWindow {
 public:
  enum : int { SORT_STATS, SORT_POWER, SORT_STAMINA, SORT_AGILITY, SORT_RARITY };
  static constexpr std::string_view SORT_NAMES[] = {LanguageLink::UI_STATS, LanguageLink::STAT_POWER,
                                                    LanguageLink::STAT_STAMINA, LanguageLink::STAT_AGILITY,
                                                    LanguageLink::UI_RARITY};
  static Mounts::List Sorted(Mounts::List mounts, int sort);

  static MountSelectWindow* New(WindowGenerator& windows, std::shared_ptr<Mounts> mounts, bool changeable,
                                WindowPlace place = {});
  static MountSelectWindow* NewForArmory(WindowGenerator& windows, std::shared_ptr<Mounts> mounts,
                                         bool changeable, WindowPlace place = {});
  void LoadDetails(std::shared_ptr<Mounts> shown, bool changeable);
  void CreateList() override;

 private:
  void Bind(ItemIcon& icon, const Row& row) override;
  void OnChosen() override;
  void OnHelpBtn();
  void OnCosmeticsBtn();
  void OnTradeBtn();
  void OnCreateBtn();
  void CheckTutorial();

  Ref<Button> cosmeticBtn, tradeBtn, createBtn;
  std::shared_ptr<Mounts> mounts;
  bool isOwn = false, isArmory = false;
  COMPONENT(MountSelectWindow, PickerWindow, cosmeticBtn, tradeBtn, createBtn, OnHelpBtn, OnCosmeticsBtn,
            OnTradeBtn, OnCreateBtn)
};

}  // namespace stelmaran

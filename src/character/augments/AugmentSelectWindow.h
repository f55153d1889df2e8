#pragma once
#include "character/augments/AugmentTile.h"

namespace stelmaran {

// The hero's augments: to look at them, or to choose one for a familiar's slot.
class AugmentSelectWindow : public PickerWindow {
 public:
  enum : int { SORT_TYPE, SORT_RARITY };

  static std::string HelpText();
  static void ShowHelp();

  static AugmentSelectWindow* New(WindowGenerator& windows, WindowPlace place = {}, AugmentSlot target = {});
  void LoadDetails(AugmentSlot place);
  void CreateList() override;

  AugmentSlot target;

 private:
  bool IsUsable(const AugmentData& augment) const;
  void Bind(ItemIcon& icon, const Row& row) override;
  void CheckTutorial();
  void OnHelpBtn();
  void OnCreateBtn();
  void OnFilterBtn();

  Ref<Button> createBtn;
  COMPONENT(AugmentSelectWindow, PickerWindow, createBtn, OnHelpBtn, OnCreateBtn, OnFilterBtn)
};

}  // namespace stelmaran

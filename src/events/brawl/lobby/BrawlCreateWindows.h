#pragma once
#include "engine/ui/Toggle.h"
#include "events/brawl/BrawlViews.h"
#include "events/widgets/DropdownField.h"
#include "events/widgets/SummonCarousel.h"

namespace stelmaran {

class BrawlTierRef;

// The brawls that the hero may summon, a page for each.
class BrawlCreateWindow : public WindowsMain {
 public:
  static BrawlCreateWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void DoSummon(int brawlID);

  Ref<SummonCarousel> brawlCreateList;
  COMPONENT(BrawlCreateWindow, WindowsMain, brawlCreateList)
};

// Opens a room for a brawl that has an open tier. The device remembers the choices for the next time.
class BrawlCreateDifficultyWindow : public WindowsMain {
 public:
  static BrawlCreateDifficultyWindow* New(WindowGenerator& windows, const BrawlRef* brawl,
                                          WindowPlace place = {});
  void LoadDetails(const BrawlRef* brawl);

 private:
  void SelectTier(const BrawlTierRef& tier);  // with the saved difficulty if it has that, else with its first
  void Select(const BrawlTierDifficultyRef& difficulty);
  void OnTierDropdown();
  void OnDifficultyDropdown();
  void OnPublicCheckBox(bool isPrivate);
  void OnChestBtn();
  void OnCreateBtn();

  Ref<BrawlPoster> poster;
  Ref<DropdownField> tierDropdown, difficultyDropdown;
  Ref<engine::Toggle> privateCheckBox;
  const BrawlRef* brawlRef = nullptr;
  const BrawlTierDifficultyRef* selected = nullptr;

  COMPONENT(BrawlCreateDifficultyWindow, WindowsMain, poster, tierDropdown, difficultyDropdown,
            privateCheckBox, OnTierDropdown, OnDifficultyDropdown, OnPublicCheckBox, OnChestBtn, OnCreateBtn)
};

}  // namespace stelmaran

#pragma once
#include "events/widgets/DropdownField.h"
#include "ui/framework/WindowsMain.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

// Narrows the lobby to a brawl, a tier and a difficulty. Each choice is saved at once; the lobby searches
// again when the window closes.
class BrawlFilterWindow : public WindowsMain {
 public:
  static BrawlFilterWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();
  void OnClose() override;

 private:
  static constexpr int ALL = -1;
  struct Choice {
    void Offer(std::vector<MyDropdownItemModel> some,
               DropdownField& field);  // "all" for what isn't among them
    int id = ALL;
    std::vector<MyDropdownItemModel> items;
  };

  void CreateDropdowns();
  void Change(Choice& choice, std::string_view titleLink, int saved);
  void OnBrawlDropdown();
  void OnTierDropdown();
  void OnDifficultyDropdown();

  Ref<DropdownField> brawlDropdown, tierDropdown, difficultyDropdown;
  Choice brawl, tier, difficulty;
  bool changed = false;

  COMPONENT(BrawlFilterWindow, WindowsMain, brawlDropdown, tierDropdown, difficultyDropdown, OnBrawlDropdown,
            OnTierDropdown, OnDifficultyDropdown)
};

}  // namespace stelmaran

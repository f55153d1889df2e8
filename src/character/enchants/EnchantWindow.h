#pragma once
#include "character/slots/RolledItemWindow.h"

namespace stelmaran {

class EnchantData;

// One enchant of the hero. Its buttons switch without waiting for the server.
class EnchantWindow : public RolledItemWindow {
 public:
  static EnchantWindow* New(WindowGenerator& windows, std::shared_ptr<EnchantData> enchant,
                            WindowPlace place = {});
  void LoadDetails(std::shared_ptr<EnchantData> enchant);

 private:
  void CheckTutorial();
  void DoUpdate();
  void ShowSlotted(bool slotted);
  void OnEquipBtn() override;
  void OnUnequipBtn() override;
  void DoExchange() override;
  void DoReroll() override;
  std::string RerollLabel(const std::string& reroll, const std::string& times) const override {
    return fmt::format("<color=#FFFF99>{}{}</color>", reroll, times);
  }
  void OnRerolled();

  std::shared_ptr<EnchantData> enchantData;
  std::optional<std::array<int, 3>> shownStats;
  Ref<Text> txtPower, txtStamina, txtAgility;
  COMPONENT(EnchantWindow, RolledItemWindow, txtPower, txtStamina, txtAgility)
};

}  // namespace stelmaran

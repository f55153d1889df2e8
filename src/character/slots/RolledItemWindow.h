#pragma once
#include "crafting/RerollCost.h"
#include "items/icon/ItemIcon.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// One owned enchant or augment: what the server has rolled for it, and the ways to wear it, to roll it again
// and to part with it. A layout has base="ui/slots/RolledItemViews".
class RolledItemWindow : public WindowsMain {
 protected:
  virtual void OnEquipBtn() = 0;
  virtual void OnUnequipBtn() = 0;
  virtual void DoExchange() = 0;  // these two: once the player has confirmed it
  virtual void DoReroll() = 0;
  // `times` is "(2)", or empty for one that was never rolled again.
  virtual std::string RerollLabel(const std::string& reroll, const std::string& times) const;

  void Present(std::shared_ptr<BaseModelData> owned, int itemType, bool rerollable);
  void ShowRoll(const std::vector<std::string>& bonuses, int rerolls);
  void ShowEquipped(bool equipped);
  void Reveal(float delay = 0);  // the icon pops, and the bonuses follow one by one

  static void PayForReroll(const ServerObject& reply);
  static void ReceiveItems(const ServerObject& reply);

  Ref<Button> destroyBtn, equipBtn;

 private:
  void Confirm(std::string_view question, void (RolledItemWindow::*deed)());

  std::shared_ptr<BaseModelData> item;
  bool allowReroll = false;
  std::vector<Ref<Object>> lines;

  Ref<Text> topperTxt, nameTxt, rerollDescTxt, costTxt, rerollTxt;
  Ref<Button> unequipBtn, rerollBtn;
  Ref<ItemIcon> mainItemIcon;
  Ref<Image> rays, flash;
  Ref<Object> modifierList;
  Ref<RerollCost> costList;
  COMPONENT(RolledItemWindow, WindowsMain, destroyBtn, equipBtn, topperTxt, nameTxt, rerollDescTxt, costTxt,
            rerollTxt, unequipBtn, rerollBtn, mainItemIcon, rays, flash, modifierList, costList)
};

}  // namespace stelmaran

#pragma once
#include "admin/AdminBaseWindow.h"

namespace stelmaran {

// All that the server knows of one hero, and what the staff can do to it. Nothing that opens from here acts
// on the operator's own hero.
class AdminCharacterWindow : public AdminInspectorWindow {
 public:
  static AdminCharacterWindow* New(WindowGenerator& windows, const AdminCharacterData& character,
                                   WindowPlace place = {});
  void LoadDetails(const AdminCharacterData& character);
  void SetCharacterData(const AdminCharacterData& character);
  void DoRefresh() override;

 private:
  CharacterInfoData PlayerSection() const;
  void ConfirmBan(const std::string& title, Request (AdminDALC::*request)(AdminDALC::String player));
  void OnCharacterPayments(const ServerObject& reply);
  void OnCharacterOfferwalls(const ServerObject& reply);
  void ShowNumbered(const std::string& title,
                    const std::vector<Lines>& entries);  // the first has the highest number
  void OnKickBtn();
  void OnBanBtn();
  void OnUnbanBtn();
  void OnRenameBtn();
  void OnProfileBtn();
  void OnInventoryBtn();
  void OnPaymentsBtn();
  void OnOfferwallBtn();
  void OnPlatformsBtn();
  void OnPurchasesBtn();
  void OnItemsBtn();
  void OnFamiliarStableBtn();
  void OnEnchantsBtn();
  void OnMountBtn();
  void OnTradesBtn();

  Ref<Object> banBtn, unbanBtn;
  Ref<Button> enchantsBtn, mountsBtn;
  AdminCharacterData hero{};
  COMPONENT(AdminCharacterWindow, AdminInspectorWindow, banBtn, unbanBtn, enchantsBtn, mountsBtn, OnKickBtn,
            OnBanBtn, OnUnbanBtn, OnRenameBtn, OnProfileBtn, OnInventoryBtn, OnPaymentsBtn, OnOfferwallBtn,
            OnPlatformsBtn, OnPurchasesBtn, OnItemsBtn, OnFamiliarStableBtn, OnEnchantsBtn, OnMountBtn,
            OnTradesBtn)
};

}  // namespace stelmaran

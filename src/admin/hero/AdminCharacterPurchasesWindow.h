/*
 * Puts one hero's purchases in front of the staff as rows of a list. The window keeps a character
 * id, 0 until one is set, beside a limit field and a refresh button. A click on a row goes to the
 * list, which finds the purchase behind that row and raises SELECT with it.
 */
#pragma once
#include "admin/AdminBaseWindow.h"
#include "engine/ui/list/List.h"
#include "items/icon/ItemIcon.h"

namespace stelmaran {

struct AdminPurchaseRow : engine::ViewsHolder {
  Ref<ItemIcon> icon;
  Ref<Text> nameTxt, dateTxt, costTxt;
  Ref<Image> costIcon;
  MEMBERS(AdminPurchaseRow, (icon, "ItemIcon"), (nameTxt, "NameTxt"), (dateTxt, "DateTxt"),
          (costTxt, "CostTxt"), costIcon)
};

class AdminCharacterPurchasesList : public engine::List<CharacterPurchaseData, AdminPurchaseRow> {
 public:
  engine::Event<const CharacterPurchaseData&> SELECT;

 private:
  void UpdateViewsHolder(AdminPurchaseRow& row) override;
  // The row's holder knows its index, and the same index in Data leads to the purchase. SELECT
  // hands out a reference to it, so a handler that needs the purchase later must copy it.
  void OnRowBtn(Object* row) { SELECT.Raise(*Data[HolderOf(row)->itemIndex]); }
  COMPONENT(AdminCharacterPurchasesList, List, OnRowBtn)
};

// What a hero has bought in the game, up to a limit. It waits without the loading screen.
class AdminCharacterPurchasesWindow : public AdminBaseWindow {
 public:
  static constexpr int DEFAULT_LIMIT = 50;
  static AdminCharacterPurchasesWindow* New(WindowGenerator& windows, int charID, WindowPlace place = {});
  void LoadDetails(int charID);
  void CreateTiles(const std::vector<CharacterPurchaseData>& purchases);

 private:
  int GetLimit() const;
  void OnRefreshBtn();
  void DoCharacterPurchases();
  void SetWaiting(bool waits);
  void OnTileSelect(const CharacterPurchaseData& purchase);

  Ref<Object> loadingIcon;
  Ref<Button> refreshBtn;
  Ref<InputField> limitTxt;
  Ref<AdminCharacterPurchasesList> adminCharacterPurchasesList;
  int charID = 0;
  COMPONENT(AdminCharacterPurchasesWindow, AdminBaseWindow, loadingIcon, refreshBtn, limitTxt,
            adminCharacterPurchasesList, OnRefreshBtn)
};

}  // namespace stelmaran

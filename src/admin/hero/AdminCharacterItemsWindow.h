#pragma once
#include "admin/AdminBaseWindow.h"
#include "engine/ui/list/List.h"
#include "items/icon/ItemIcon.h"

namespace stelmaran {

struct AdminItemsItem {
  const ItemRef* itemRef;
  int qty = 1;  // below 0 it is taken away
};

struct AdminItemsRow : engine::ViewsHolder {
  Ref<ItemIcon> icon;
  Ref<Text> nameTxt;
  Ref<InputField> qtyTxt;
  MEMBERS(AdminItemsRow, (icon, "ItemIcon"), nameTxt, (qtyTxt, "qtyInput"))
};

class AdminItemsList : public engine::List<AdminItemsItem, AdminItemsRow> {
 public:
  static int ParseQty(std::string text);  // its first minus may stand anywhere; 0 for what is no number
  engine::Event<> REMOVED;

 private:
  std::unique_ptr<AdminItemsRow> CreateViewsHolder(int itemIndex) override;
  void UpdateViewsHolder(AdminItemsRow& row) override;
  void OnQtyChange(AdminItemsRow& row);
  void OnRemoveClick(Object* button);
  COMPONENT(AdminItemsList, List, OnRemoveClick)
};

// Gives a hero items and takes others, in one request.
class AdminCharacterItemsWindow : public AdminBaseWindow {
 public:
  static AdminCharacterItemsWindow* New(WindowGenerator& windows, int charID, WindowPlace place = {});
  void LoadDetails(int charID);
  void OnItemSelect(const ItemRef::Items& marked);  // the rows that stay keep their quantities

 private:
  void DoUpdate();
  void OnAddBtn();
  void OnSendBtn();

  Ref<Button> sendBtn;
  Ref<Object> emptyTxt;
  Ref<AdminItemsList> adminItemsList;
  int charID = 0;
  COMPONENT(AdminCharacterItemsWindow, AdminBaseWindow, sendBtn, emptyTxt, adminItemsList, OnAddBtn,
            OnSendBtn)
};

}  // namespace stelmaran

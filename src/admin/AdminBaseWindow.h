#pragma once
#include "admin/AdminDALC.h"
#include "admin/AdminRecords.h"
#include "character/model/others/CharacterInfoData.h"
#include "engine/text/InputField.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

using engine::InputField;

// What the windows of the staff's console share.
class AdminBaseWindow : public WindowsMain {
 public:
  static std::string Shown(const AdminDate& date);  // by this device's clock
  static std::string Grouped(int64_t number);       // never abbreviated

 protected:
  // One of each item that a hero can hold.
  static ItemData::List AllItems();
  void ShowTrades();  // what an item that the operator picks gives, or holds

 private:
  void OnTradedItem(const ItemRef& item);
  COMPONENT(AdminBaseWindow, WindowsMain)
};

// Sections of labels and values about a hero or a guild, beside the buttons that change it.
class AdminInspectorWindow : public AdminBaseWindow {
 public:
  virtual void DoRefresh() = 0;  // also while it is hidden behind a child
  // Of the open inspector of that class, if there is one.
  static void Refresh(std::string_view windowClass);

 protected:
  using Lines = std::vector<std::pair<std::string, std::string>>;
  static CharacterInfoData Section(const std::string& title,
                                   const Lines& lines);  // values show as they stand
  void Show(const std::string& name, const std::vector<CharacterInfoData>& sections);

 private:
  void OnRefreshBtn();
  Ref<Text> topperTxt;
  Ref<Object> infoListContent;
  COMPONENT(AdminInspectorWindow, AdminBaseWindow, topperTxt, (infoListContent, "content"), OnRefreshBtn)
};

}  // namespace stelmaran

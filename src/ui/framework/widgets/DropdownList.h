#pragma once
#include <any>

#include "data/GameModifier.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/list/List.h"

namespace stelmaran {

// A choice, filled by the screen that offers it.
struct MyDropdownItemModel {
  int id = 0;
  std::string title;
  std::optional<std::string> desc;  // a second line
  bool btnHelp = false;
  GameModifiers modifiers;  // what the help button lists; none: it does nothing
  bool locked = false;      // shown, but not to be chosen
  std::any data;            // the record behind it
};

struct DropdownRow : engine::ViewsHolder {
  engine::Ref<engine::Button> btn, btnHelp;
  engine::Ref<engine::Text> titleText, descText;
  engine::Vector3 titlePlace;
  void CollectViews() override { titlePlace = titleText->object()->localPosition(); }
  MEMBERS(DropdownRow, (btn, ""), (titleText, "LabelTxt"), (descText, "DescTxt"), (btnHelp, "HelpBtn"))
};

// Every choice from a list: the caller opens a drop-down window, starts the list in it and fills Data. The
// window stays until the caller's handler closes it.
class DropdownList : public engine::List<MyDropdownItemModel, DropdownRow> {
 public:
  using OnClick = std::function<void(const MyDropdownItemModel&)>;
  // Without a handler, the parent and all below it hear "ReloadList" with the id chosen.
  void StartList(engine::Object* parent, int selected = -1, OnClick handler = {});
  int currentSeleted = -1;

 protected:
  std::unique_ptr<DropdownRow> CreateViewsHolder(int itemIndex) override;
  void UpdateViewsHolder(DropdownRow& row) override;

 private:
  void Broad(int row);
  void ShowHelp(int row);
  engine::Ref<engine::Object> p;
  OnClick onClickDelegate;
  COMPONENT(DropdownList, List)
};

}  // namespace stelmaran

#pragma once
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
  bool btnHelp = false;             // lists the modifiers
  bool locked = false;              // shown, but not to be chosen
  const GameModifiers* modifiers = nullptr;
};

struct DropdownRow : engine::ViewsHolder {
  engine::Ref<engine::Button> btn, btnHelp;
  engine::Ref<engine::Text> titleText, descText;
  engine::Ref<engine::Object> mark;  // of the selected one
  engine::Vector3 titlePlace;
  void CollectViews() override { titlePlace = titleText->object()->localPosition(); }
  MEMBERS(DropdownRow, (btn, ""), (titleText, "LabelTxt"), (descText, "DescTxt"), (btnHelp, "HelpBtn"),
          (mark, "Mark?"))
};

// Every choice from a list: the caller opens a drop-down window, starts the list in it and fills Data. The
// window stays until the caller's handler closes it.
class DropdownList : public engine::List<MyDropdownItemModel, DropdownRow> {
 public:
  using OnClick = std::function<void(const MyDropdownItemModel&)>;
  // Without a handler, the parent and all below it hear "ReloadList" with the id chosen; a handler ends with
  // the parent.
  void StartList(engine::Object* parent, int selected = -1, OnClick handler = {});
  void Broad(const MyDropdownItemModel& item);  // as when its row is clicked
  int currentSeleted = -1;

 protected:
  std::unique_ptr<DropdownRow> CreateViewsHolder(int itemIndex) override;
  void UpdateViewsHolder(DropdownRow& row) override;

 private:
  void OnRowBtn(int row);
  void OnHelpBtn(int row);
  engine::Ref<engine::Object> p;
  OnClick onClickDelegate;
  COMPONENT(DropdownList, List)
};

}  // namespace stelmaran

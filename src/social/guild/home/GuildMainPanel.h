#pragma once
#include "engine/text/InputField.h"
#include "social/guild/GuildScreen.h"
#include "social/model/guild/GuildData.h"
#include "ui/framework/widgets/bars/RegularBarFill.h"

namespace stelmaran {

// The guild's message. What is typed into it stays a draft until it is saved.
class GuildMessageBox : public engine::Component {
 public:
  void LoadDetails(GuildScreen& window);
  void SetMessage(const std::string& stored);
  void DoUpdate();

 private:
  bool isDraft() const;  // not yet saved
  void OnSelect();
  void CheckButtons();
  void OnArrowBtn(int down);
  void OnSaveBtn();
  void OnClearBtn();
  void OnCancelBtn();

  Ref<GuildScreen> window;
  Ref<engine::InputField> contentTxt;
  Ref<Object> nameTxt, draftButtons;
  Ref<Text> emptyTxt;
  std::string message;  // as the field shows it

  COMPONENT(GuildMessageBox, Component, contentTxt, nameTxt, draftButtons, (emptyTxt, "hint"), DoUpdate,
            OnSelect, CheckButtons, OnArrowBtn, OnSaveBtn, OnClearBtn, OnCancelBtn)
};

// The first tab: banner, level, members and message, and the doors to everything else.
class GuildMainPanel : public engine::Component {
 public:
  void LoadDetails(GuildScreen& window);
  void SetData(std::shared_ptr<GuildData> data);  // none: nothing can be used
  void SetInventory(const Inventory& latest);

 private:
  void DoLoadData();
  void UpdateExp();
  void UpdateMembers();
  void UpdateButtons();
  void OnOptionsBtn();
  void OnInventoryBtn();
  void OnPerksBtn();
  void OnHallBtn();

  Ref<GuildScreen> window;
  Ref<Text> initialsTxt, levelTxt, expTxt, membersTxt, onlineMembersTxt, hallTxt;
  Ref<RegularBarFill> expBar;
  Ref<GuildMessageBox> guildMessageBox;
  Ref<Button> hallBtn;
  std::shared_ptr<GuildData> guildData;

  COMPONENT(GuildMainPanel, Component, initialsTxt, levelTxt, expTxt, membersTxt, onlineMembersTxt, expBar,
            guildMessageBox, hallBtn, (hallTxt, "hallBtn/label"), OnOptionsBtn, OnInventoryBtn, OnPerksBtn,
            OnHallBtn)
};

}  // namespace stelmaran

/*
 * Declares the admin console, whose buttons mostly differ in which part of a search they fill in.
 * Short handlers build a search from the shared text field and pass it to DoCharacterSearch or
 * DoGuildSearch, which send the request and handle the reply. Messages likewise meet in one
 * method. The field's text is read at the moment a button is pressed.
 */
#pragma once
#include "admin/AdminBaseWindow.h"

namespace stelmaran {

// The console: messages to all players, the search for heroes and guilds, and the way to the other tools.
class AdminWindow : public AdminBaseWindow {
 public:
  static AdminWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void DoInfoGeneral();
  void OnCheckInfoBtn();
  void OnServerDropdown();
  // This and the next button share one path and differ just in the instance flag handed to the
  // request.
  void OnMessageGlobalBtn() { SendGlobalMessage(false); }
  void OnMessageInstanceBtn() { SendGlobalMessage(true); }
  void SendGlobalMessage(bool instance);

  void OnPlayerMeBtn();
  // Text that is no number becomes charID 0, and the request is sent all the same.
  void OnPlayerIDBtn() { DoCharacterSearch({.charID = soughtID()}); }
  void OnPlayerNameBtn() { DoCharacterSearch({.name = searchNameTxt->text()}); }
  void OnPlayerPembIDBtn();
  void OnPlayerOrderIDBtn() { DoCharacterSearch({.orderID = searchNameTxt->text()}); }
  void DoCharacterSearch(const AdminDALC::CharacterSearch& search);
  void OnCharacterSearch(const ServerObject& reply);

  void OnGuildMineBtn();
  void OnGuildIDBtn() { DoGuildSearch({.guildID = soughtID()}); }
  void OnGuildNameBtn() { DoGuildSearch({.name = searchNameTxt->text()}); }
  void OnGuildInitialsBtn() { DoGuildSearch({.initials = searchNameTxt->text()}); }
  void DoGuildSearch(const AdminDALC::GuildSearch& search);
  // Parses the field anew on each call, for the ids of heroes and guilds alike.
  int soughtID() const;  // 0 for what is no number

  void OnToolsBtn();
  void OnWikiBtn();
  void OnItemsBtn();
  void OnZonesBtn();

  Ref<Text> serverSelectedText, charactersTxt;
  Ref<InputField> messageTxt, searchNameTxt;
  COMPONENT(AdminWindow, AdminBaseWindow, (serverSelectedText, "dropTxt"), charactersTxt, messageTxt,
            searchNameTxt, OnCheckInfoBtn, OnServerDropdown, OnMessageGlobalBtn, OnMessageInstanceBtn,
            OnPlayerMeBtn, OnPlayerIDBtn, OnPlayerNameBtn, OnPlayerPembIDBtn, OnPlayerOrderIDBtn,
            OnGuildMineBtn, OnGuildIDBtn, OnGuildNameBtn, OnGuildInitialsBtn, OnToolsBtn, OnWikiBtn,
            OnItemsBtn, OnZonesBtn)
};

}  // namespace stelmaran

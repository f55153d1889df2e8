/*
 * A window about one hero, made of an equipment panel, texts and buttons whose state follows from
 * characterData, online and the playing hero.
 */
#pragma once
#include "character/equipment/CharacterEquipmentPanel.h"
#include "character/model/others/CharacterData.h"

namespace stelmaran {

// Used only by reference here, so the declaration is enough.
struct DALCEvent;

// A player's hero as others see it, with all that one can do with it. The own hero's card is no exception.
class CharacterProfileWindow : public WindowsMain {
 public:
  static CharacterProfileWindow* New(WindowGenerator& windows, std::shared_ptr<CharacterData> hero,
                                     bool isOnline = false, WindowPlace place = {});
  void LoadDetails(std::shared_ptr<CharacterData> hero, bool isOnline = false);
  // Changes only what the panel shows. characterData stays as it is, so the abilities window still
  // reckons with the hero's own power.
  void OverrideCharacterStats(int power, int stamina, int agility) {
    equipmentPanel->SetStats(power, stamina, agility);
  }
  void DoGetOnline();  // it counts as away until the server says otherwise
  void UpdateSortingLayers(int order) override;

  // Set first in LoadDetails; the other methods use it without a check.
  std::shared_ptr<CharacterData> characterData;
  // The last known state, which UpdateButtons overwrites for friends and guild members.
  bool online = false;
  Ref<CharacterEquipmentPanel> equipmentPanel;

 private:
  void UpdateButtons();
  void UpdateGuildButtons();
  void OnGetOnline(const DALCEvent& event);

  // Each handler from here on is also named in COMPONENT below, so a new or renamed one has to be
  // changed in both places.
  void OnFriendAddBtn();
  void OnFriendRemoveBtn();
  void OnFriendAcceptBtn();
  void OnGuildApplyBtn();
  void OnGuildInviteBtn();
  void OnIgnoreBtn();
  void OnUnignoreBtn();
  void OnChatBtn();
  void OnDuelBtn();
  void OnAbilitiesBtn();
  void OnRunesBtn();
  void OnEnchantsBtn();
  void OnModeratorBtn();
  void OnHeroTagBtn();
  void OnHistoryNamesBtn();
  void OnArmoryBtn();

  Ref<Text> topperTxt, guildInitialsTxt, guildNameTxt, loginTxt;
  // These are only shown or hidden, while the Buttons below can also be switched on and off.
  Ref<Object> onlineIcon, offlineIcon, friendAddBtn, friendRemoveBtn, friendAcceptBtn, ignoreBtn, unignoreBtn,
      historyNamesBtn, moderatorBtn;
  Ref<Button> guildApplyBtn, guildInviteBtn, chatBtn, duelBtn, armoryBtn;

  COMPONENT(CharacterProfileWindow, WindowsMain, equipmentPanel, topperTxt, guildInitialsTxt, guildNameTxt,
            loginTxt, onlineIcon, offlineIcon, friendAddBtn, friendRemoveBtn, friendAcceptBtn, ignoreBtn,
            unignoreBtn, historyNamesBtn, moderatorBtn, guildApplyBtn, guildInviteBtn, chatBtn, duelBtn,
            armoryBtn, OnFriendAddBtn, OnFriendRemoveBtn, OnFriendAcceptBtn, OnGuildApplyBtn,
            OnGuildInviteBtn, OnIgnoreBtn, OnUnignoreBtn, OnChatBtn, OnDuelBtn, OnAbilitiesBtn, OnRunesBtn,
            OnEnchantsBtn, OnModeratorBtn, OnHeroTagBtn, OnHistoryNamesBtn, OnArmoryBtn)
};

}  // namespace stelmaran

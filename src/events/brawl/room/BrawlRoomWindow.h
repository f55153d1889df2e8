#pragma once
#include "engine/ui/Toggle.h"
#include "events/brawl/room/BrawlTeamList.h"
#include "net/areas/BrawlDALC.h"
#include "social/chat/ChatBox.h"

namespace stelmaran {

// The chat of a room. The own lines come back by push, like everybody's.
class BrawlRoomChatBox : public ChatBox {
 public:
  void Create();

 private:
  void DoMessage(const std::string& text) override;
  COMPONENT(BrawlRoomChatBox, ChatBox)
};

// The room that the hero is in. Replies change nothing here: what it shows follows the server's pushes.
// Closing it leaves the room; when all windows are cleared it just goes.
class BrawlRoomWindow : public WindowsMain {
 public:
  static BrawlRoomWindow* New(WindowGenerator& windows, std::shared_ptr<BrawlRoom> room,
                              WindowPlace place = {});
  // The room of that reply takes the place of all windows. One that the book doesn't know is left again.
  static void Enter(const ServerObject& reply, bool removeChat);
  void LoadDetails(std::shared_ptr<BrawlRoom> entered);
  void OnClose() override;

 private:
  bool ownHeroLeads() const;
  void ShowRoom();
  void UpdateButtons();
  void UpdateCheckbox();
  void ForceClose();

  void OnChange(const DALCEvent& push);
  void OnMessage(const DALCEvent& push);
  void OnRemoved(const DALCEvent& push);
  void OnBegin();

  void DoReady(bool ready);
  void OnReadyBtn() { DoReady(true); }
  void OnUnreadyBtn() { DoReady(false); }
  void OnStartBtn();
  void OnStatsBG();
  void OnPublicCheckBox(bool isPrivate);
  void OnKickConfirm(const BrawlPlayer& member);

  Ref<Text> topperTxt, statsTxt;
  Ref<BrawlPoster> poster;
  Ref<Button> startBtn, readyBtn, unreadyBtn;
  Ref<Object> startGlow;
  Ref<engine::Toggle> privateCheckBox;
  Ref<BrawlTeamList> brawlTeamList;
  Ref<BrawlRoomChatBox> chatBox;
  std::shared_ptr<BrawlRoom> room;

  COMPONENT(BrawlRoomWindow, WindowsMain, topperTxt, statsTxt, poster, startBtn, readyBtn, unreadyBtn,
            startGlow, privateCheckBox, brawlTeamList, chatBox, OnReadyBtn, OnUnreadyBtn, OnStartBtn,
            OnStatsBG, OnPublicCheckBox)
};

}  // namespace stelmaran

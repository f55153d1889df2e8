#pragma once
#include "events/brawl/room/BrawlInviteList.h"
#include "events/model/BrawlRoom.h"
#include "social/InviteByNameWindow.h"

namespace stelmaran {

// A tab of candidates under the headings of their numbers, or a word that there are none.
class BrawlRoomInvitePanel : public engine::Component {
 public:
  // Of these, who is online and not in the room; the strongest first.
  void CreateList(BrawlInviteList::Rows contacts, const BrawlRoom& room);

  Ref<BrawlInviteList> brawlInviteList;
  bool refreshPending = true;

 private:
  Ref<Object> headings, emptyText;
  COMPONENT(BrawlRoomInvitePanel, Component, brawlInviteList, headings, emptyText)
};

// Calls friends, guildmates or anybody by name into a room. It stays open, and who joins leaves its lists.
class BrawlRoomInviteWindow : public InviteByNameWindow {
 public:
  enum : int { TAB_FRIENDS, TAB_GUILDMATES, TAB_OTHER };
  static BrawlRoomInviteWindow* New(WindowGenerator& windows, std::shared_ptr<BrawlRoom> room,
                                    WindowPlace place = {});
  void LoadDetails(std::shared_ptr<BrawlRoom> invitedTo);
  void SetTab(int tab);

 private:
  void Invite(const std::string& name) override { DoInvite(0, name); }
  void DoInvite(int charID, const std::string& name);
  void OnTabBtn(int tab);
  void OnFriendChange();
  void OnGuildMemberChange();
  void RefreshShownList();  // the others wait until their tab is chosen

  Ref<Button> friendsBtn, guildmatesBtn, otherBtn;
  Ref<BrawlRoomInvitePanel> friendsPanel, guildmatesPanel;
  Ref<Object> otherPanel;
  std::shared_ptr<BrawlRoom> room;
  int currentTab = -1;

  COMPONENT(BrawlRoomInviteWindow, InviteByNameWindow, friendsBtn, guildmatesBtn, otherBtn, friendsPanel,
            guildmatesPanel, otherPanel, OnTabBtn)
};

}  // namespace stelmaran

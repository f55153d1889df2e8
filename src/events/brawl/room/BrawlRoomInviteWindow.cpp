/*
 * Keeps the lists of friends and guildmates in step with the hero and the room, and sends the
 * invitations. A change marks its panel as pending, and RefreshShownList rebuilds the panel only
 * if its tab is the current one; CreateList takes the mark away. Choosing a tab runs the same
 * check, so a list that went stale while hidden is rebuilt as it comes into view.
 */
#include "events/brawl/room/BrawlRoomInviteWindow.h"

#include "character/model/Character.h"
#include "core/util/Interface.h"
#include "net/CustomServerEvent.h"
#include "net/areas/BrawlDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void BrawlRoomInvitePanel::CreateList(BrawlInviteList::Rows contacts, const BrawlRoom& room) {
  refreshPending = false;
  // Filtering comes before the two SetActive calls below, so contacts who are all offline or
  // already in the room count as an empty list.
  std::erase_if(contacts, [&](auto& user) { return user->offline() || room.hasPlayer(user->id()); });
  // Level only breaks ties: stats 900 at level 20 come before 900 at level 15, and both before 800
  // at level 60.
  std::ranges::stable_sort(contacts, std::greater(),
                           [](auto& user) { return std::pair(user->stats(), user->level()); });
  headings->SetActive(!contacts.empty());
  emptyText->SetActive(contacts.empty());
  brawlInviteList->Start();
  brawlInviteList->SetItems(std::move(contacts));
}

BrawlRoomInviteWindow* BrawlRoomInviteWindow::New(WindowGenerator& windows, std::shared_ptr<BrawlRoom> room,
                                                  WindowPlace place) {
  return windows.Open<BrawlRoomInviteWindow>(windows.BRAWL, place, room);
}

void BrawlRoomInviteWindow::LoadDetails(std::shared_ptr<BrawlRoom> invitedTo) {
  room = std::move(invitedTo);
  for (auto& tab : {friendsPanel, guildmatesPanel})
    tab->brawlInviteList->onInvite = [this](auto& hero) { DoInvite(hero.charID, hero.name); };
  // The room has to be set by now: refreshPending starts as true, so this call builds the friends'
  // list at once and reads the room for it.
  SetTab(TAB_FRIENDS);

  Character& hero = *Character::Playing();
  hero.AddListener(CharacterEvent::FRIEND_CHANGE, this, &BrawlRoomInviteWindow::OnFriendChange);
  for (auto news : {CharacterEvent::GUILD_CHANGE, CharacterEvent::GUILD_MEMBER_CHANGE})
    hero.AddListener(news, this, &BrawlRoomInviteWindow::OnGuildMemberChange);
  // Who joins or leaves the room changes both lists, and each handler marks just one panel, so the
  // room gets both.
  room->AddListener(CustomServerEvent::CHANGE, this, &BrawlRoomInviteWindow::OnFriendChange);
  room->AddListener(CustomServerEvent::CHANGE, this, &BrawlRoomInviteWindow::OnGuildMemberChange);
  CreateForm();
}

void BrawlRoomInviteWindow::SetTab(int tab) {
  if (tab < TAB_FRIENDS || tab > TAB_OTHER) return;
  currentTab = tab;
  Util::SetTab(friendsBtn.get(), tab == TAB_FRIENDS, true);
  Util::SetTab(guildmatesBtn.get(), tab == TAB_GUILDMATES, true);
  Util::SetTab(otherBtn.get(), tab == TAB_OTHER, true);
  friendsPanel->object()->SetActive(tab == TAB_FRIENDS);
  guildmatesPanel->object()->SetActive(tab == TAB_GUILDMATES);
  otherPanel->SetActive(tab == TAB_OTHER);
  RefreshShownList();
}

void BrawlRoomInviteWindow::OnTabBtn(int tab) { SetTab(tab); }

void BrawlRoomInviteWindow::OnFriendChange() {
  friendsPanel->refreshPending = true;
  RefreshShownList();
}

void BrawlRoomInviteWindow::OnGuildMemberChange() {
  guildmatesPanel->refreshPending = true;
  RefreshShownList();
}

void BrawlRoomInviteWindow::RefreshShownList() {
  const Character& hero = *Character::Playing();
  auto rows = [](const auto& users) { return BrawlInviteList::Rows(users.begin(), users.end()); };
  if (currentTab == TAB_FRIENDS && friendsPanel->refreshPending)
    friendsPanel->CreateList(rows(hero.friends()), *room);
  // A hero without a guild gets an empty list here, which brings up the panel's emptyText.
  if (currentTab == TAB_GUILDMATES && guildmatesPanel->refreshPending)
    guildmatesPanel->CreateList(hero.guildData ? rows(hero.guildData->members) : BrawlInviteList::Rows(),
                                *room);
}

void BrawlRoomInviteWindow::DoInvite(int charID, const std::string& name) {
  Ask(BrawlDALC::instance().doInvite(charID, name),
      [this](auto& reply) { Current::project().ShowNamesakes(reply, this); });
}

}  // namespace stelmaran

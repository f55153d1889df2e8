/*
 * Runs the window of the room that the hero is in. Enter builds the room from a reply and opens
 * the window; LoadDetails connects the team list's callbacks and the server's pushes to it. What
 * the player does goes out as a request, and OnChange later merges the pushed room into the held
 * one, after which ShowRoom redraws the team, the buttons, the checkbox and the total from it.
 * ForceClose ends the window and brings back the lobby.
 */
#include "events/brawl/room/BrawlRoomWindow.h"

#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "core/util/Literal.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "events/brawl/room/BrawlRoomInviteWindow.h"
#include "events/model/BrawlBook.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void BrawlRoomChatBox::Create() {
  LoadDetails(VariableBook::Get().worldChatMessageLimit, VariableBook::Get().worldChatInputLength, false);
}

void BrawlRoomChatBox::DoMessage(const std::string& text) { BrawlDALC::instance().doMessage(text).Forget(); }

// ---- coming and going

BrawlRoomWindow* BrawlRoomWindow::New(WindowGenerator& windows, std::shared_ptr<BrawlRoom> room,
                                      WindowPlace place) {
  return windows.Open<BrawlRoomWindow>(windows.BRAWL, place, room);
}

void BrawlRoomWindow::Enter(const ServerObject& reply, bool removeChat) {
  auto room = BrawlRoom::fromServerObject(reply);
  if (!room) {
    // No window will open from which this room could be left, so the leave request goes out here.
    BrawlDALC::instance().doLeave().Forget();
    return windows().ShowError(Language::GetString(LanguageLink::ERROR_BRAWL_UNKNOWN));
  }
  // This has to come before the new window opens, since the search by class would find that one
  // too.
  for (auto* former : windows().GetDialogsByClass<BrawlRoomWindow>()) former->CloseWithoutConfirmation();
  windows().NewBrawlRoomWindow(room);  // before the others go, or what follows them would open
  windows().ClearAllWindows({.windows = "BrawlRoomWindow", .chat = !removeChat});
}

void BrawlRoomWindow::LoadDetails(std::shared_ptr<BrawlRoom> entered) {
  room = std::move(entered);
  topperTxt->SetText(room->difficultyRef->brawlRef->name());
  poster->Show(*room->difficultyRef);
  chatBox->Create();
  brawlTeamList->onAddButtonClicked = [this] {
    if (auto* invitations = windows().NewBrawlRoomInviteWindow(room, object())) invitations->GoWith(this);
  };
  brawlTeamList->onRemoveButtonClicked = [this](auto& member) { OnKickConfirm(member); };
  brawlTeamList->onOrderChanged = [this](auto& heroes) { Ask(BrawlDALC::instance().doOrder(heroes)); };

  // The listeners are in place before the room is first drawn, and each takes one kind of push.
  auto& area = BrawlDALC::instance();
  area.AddEventListener(BrawlDALC::CHANGE, this, &BrawlRoomWindow::OnChange);
  area.AddEventListener(BrawlDALC::MESSAGE, this, &BrawlRoomWindow::OnMessage);
  area.AddEventListener(BrawlDALC::REMOVED, this, &BrawlRoomWindow::OnRemoved);
  area.AddEventListener(BrawlDALC::BEGIN, this, &BrawlRoomWindow::OnBegin);

  // ShowRoom sets the checkbox from the room's rules, so it must run before the wish is compared
  // with it.
  ShowRoom();
  // The choice remembered when a battle began wins over the device's setting. With nothing
  // remembered and public saved as true, wanted is false.
  bool wanted =
      Character::Playing()->lastBrawlPrivateCheckbox.value_or(!Current::device().GetBrawlPublicSelected());
  // Only a leader may set the rules, and only a wish that differs from the room's is worth a
  // request. The box is set silently and its handler called by hand, so that the rules go out
  // once.
  if (ownHeroLeads() && wanted != privateCheckBox->isOn()) {
    privateCheckBox->SetSilently(wanted);
    OnPublicCheckBox(wanted);
  }
  CreateWindow();
}

// Closing only asks. The window stays until the server has replied to the leave request, and then
// goes by ForceClose.
void BrawlRoomWindow::OnClose() {
  Prompt(Language::GetString(LanguageLink::UI_EXIT), Language::GetString(LanguageLink::BATTLE_EXIT_CONFIRM),
         [this] {
           // Also after a refusal: nobody could leave a room that the server no longer knows.
           auto refused = [this](auto& reply) {
             ForceClose();
             windows().ShowErrorCode(reply.GetInt(ServerConstants::ERROR_CODE));
           };
           // The refusal handler shows the error itself, after the lobby has been called up, so
           // the usual display is turned off.
           Ask(BrawlDALC::instance().doLeave(), [this](auto&) { ForceClose(); },
               {.refused = refused, .showError = false});
         });
}

void BrawlRoomWindow::ForceClose() {
  // The base class's OnClose is called by name, because this class's own would ask the player
  // again.
  WindowsMain::OnClose();
  Current::project().ShowBrawlWindow();
}

// ---- what it shows

bool BrawlRoomWindow::ownHeroLeads() const { return room->leader == Character::Playing()->id; }

// Everything is derived anew from the room, so this can run after each push without knowing what
// has changed.
void BrawlRoomWindow::ShowRoom() {
  brawlTeamList->Show(*room);
  UpdateButtons();
  UpdateCheckbox();
  double stats = 0;
  for (const auto& member : room->getPlayers()) stats += member->characterData->getTotalStats();
  statsTxt->SetText(Util::NumberFormat(stats, false));
}

void BrawlRoomWindow::UpdateButtons() {
  auto own = room->getPlayer(Character::Playing()->id);
  // While the hero isn't among the members there is no ready state to go by, and the buttons stay
  // as they were.
  if (!own) return;
  bool leads = ownHeroLeads();
  startBtn->object()->SetActive(leads);
  Util::SetButton(startBtn.get(), room->getReady());
  // The glow points at the next step: for the leader when the room is ready to start, for another
  // member while he has yet to report ready.
  startGlow->SetActive(leads ? room->getReady() : !own->ready);
  readyBtn->object()->SetActive(!leads && !own->ready);
  unreadyBtn->object()->SetActive(!leads && own->ready);
  // A member who is ready has to take that back before he can close the window.
  Util::SetButton(closeBtn.get(), !own->ready);
}

void BrawlRoomWindow::UpdateCheckbox() {
  // The box means private, the rule means public, hence the negation. Set silently, it doesn't set
  // off OnPublicCheckBox, which would send the server's own rules back to it.
  privateCheckBox->SetSilently(!room->rules.isPublic);
  privateCheckBox->SetInteractable(ownHeroLeads());
  privateCheckBox->object()->GetOrAdd<engine::GroupAlpha>()->alpha = ownHeroLeads() ? 1 : 0.5f;
}

// ---- what the server tells

void BrawlRoomWindow::OnChange(const DALCEvent& push) {
  // The held room is updated, not replaced, because the invitation window shares the same object
  // and listens to it. A push that gives no room changes nothing, and the old state is drawn
  // again.
  if (auto changed = BrawlRoom::fromServerObject(push.serverObject)) room->checkChanges(*changed);
  ShowRoom();
}

void BrawlRoomWindow::OnMessage(const DALCEvent& push) { chatBox->ParseMessage(push.serverObject); }

void BrawlRoomWindow::OnRemoved(const DALCEvent&) {
  // The server has already ended the membership, so this skips the question and the leave request
  // of OnClose.
  ForceClose();
  windows().NewConfirmMessageWindow(Language::GetString(LanguageLink::UI_CONFIRM),
                                    Language::GetString(LanguageLink::UI_BRAWL_REMOVED_CONFIRM,
                                                        {Language::GetString(LanguageLink::UI_BRAWL)}));
}

// The battle's own push closes the window.
void BrawlRoomWindow::OnBegin() { Character::Playing()->lastBrawlPrivateCheckbox = privateCheckBox->isOn(); }

// ---- what the player asks

void BrawlRoomWindow::DoReady(bool ready) { Ask(BrawlDALC::instance().doReady(ready)); }

// A full room starts at once. Otherwise the same request is handed to the prompt and waits for the
// player's consent.
void BrawlRoomWindow::OnStartBtn() {
  auto start = [this] { Ask(BrawlDALC::instance().doStart()); };
  if (room->isFull()) return start();
  Prompt(Language::GetString(LanguageLink::UI_CONFIRM),
         Language::GetString(LanguageLink::UI_TEAM_NOT_FULL_CONFIRM), start);
}

void BrawlRoomWindow::OnStatsBG() {
  windows().NewConfirmMessageWindow(Language::GetString(LanguageLink::UI_STATS),
                                    Language::GetString(LanguageLink::UI_TOTAL_STATS));
}

void BrawlRoomWindow::OnPublicCheckBox(bool isPrivate) {
  // The choice is saved on the device as well, where LoadDetails finds it for a later room.
  // Ticking the box gives isPrivate = true and saves public as false.
  Current::device().SetBrawlPublicSelected(!isPrivate);
  Ask(BrawlDALC::instance().doRules(BrawlRules{.isPublic = !isPrivate}.toServerObject()));
}

void BrawlRoomWindow::OnKickConfirm(const BrawlPlayer& member) {
  const CharacterData& hero = *member.characterData;
  // The prompt's callback keeps a copy of the ID and not the member, since a push may change the
  // room while the question is open.
  Prompt(Language::GetString(LanguageLink::UI_KICK),
         Language::GetString(LanguageLink::UI_BRAWL_KICK_CONFIRM,
                             {Util::Literal(hero.name), Language::GetString(LanguageLink::UI_BRAWL)}),
         [this, id = hero.charID] { Ask(BrawlDALC::instance().doKick(id)); });
}

}  // namespace stelmaran

/*
 * Handles challenges to duels, the search for an opponent on another server instance, and the way
 * into brawl rooms. Pushes become banners, and the player's answers go out as requests. When
 * DoDuelSend learns that the opponent is elsewhere, it asks the player, looks up the instance and
 * reconnects there. That lookup is heard through a listener and bounded by a timer, so both must
 * be cleared together, which CancelDuelGetServerInstance does.
 */
#include "session/ProjectDuels.h"

#include "battle/Battle.h"
#include "character/profile/CharacterProfileWindow.h"
#include "core/ErrorCode.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "dungeon/Dungeon.h"
#include "events/brawl/room/BrawlRoomWindow.h"
#include "net/ServerConstants.h"
#include "net/areas/BrawlDALC.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/EventDALC.h"
#include "startup/GameData.h"
#include "startup/LoadingScreen.h"
#include "startup/Main.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/GameNotification.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

bool ProjectDuels::busy() const {
  return dungeon || battle || windows()->HasDialogByClass("BrawlRoomWindow");
}

// ---- challenges

void ProjectDuels::OnDuelTarget(const ServerObject& push) {
  auto other = CharacterData::fromServerObject(push);
  // A push without a character withdraws the banners of this kind.
  if (!other) return notification->RemoveNotificationType(GameNotification::TYPE_PVP_DUEL_TARGET);
  notification->AddToQueue(other->charID, other->name, GameNotification::TYPE_PVP_DUEL_TARGET);
}

void ProjectDuels::OnDuelSource(const ServerObject& push) {
  auto other = CharacterData::fromServerObject(push);
  if (!other) return notification->RemoveNotificationType(GameNotification::TYPE_PVP_DUEL_SOURCE);
  notification->AddToQueue(other->charID, other->name, GameNotification::TYPE_PVP_DUEL_SOURCE);
  // A player who is busy, or doesn't meet the requirement for PvP, declines at once. No cover is
  // shown, as he asked for nothing and may be in the middle of a fight.
  if (busy() || !VariableBook::GameRequirementMet(GameRequirement::TYPE_PVP))
    DoDuelDecline(other->charID, false);
}

void ProjectDuels::DoDuelSend(int charID, bool online) {
  // Sent raw because one of the errors is no failure but leads to a question.
  requestRaw(PvPDALC::instance().doDuelSend(charID, online), [this](auto& reply) {
    if (reply.GetInt(ERROR_CODE) == ErrorCode::DUEL_TARGET_ANOTHER_SERVER)
      return DoDuelServerChangeConfirm(reply.GetInt(CHARACTER_ID));
    // Reached after a yes as well, where it finds no error code and does nothing.
    refused(reply);
  });
}

void ProjectDuels::DoDuelAccept(int charID) { request(PvPDALC::instance().doDuelAccept(charID)); }
void ProjectDuels::DoDuelDecline(int charID, bool showOverlay) {
  request(PvPDALC::instance().doDuelDecline(charID), {}, showOverlay);
}
void ProjectDuels::DoDuelCancel(int charID) { request(PvPDALC::instance().doDuelCancel(charID)); }

// ---- an opponent on another instance of the server

void ProjectDuels::DoDuelServerChangeConfirm(int charID) {
  windows()->NewPromptMessageWindow(
      {.title = windows()->GetErrorName(),
       .description =
           Language::GetString(LanguageLink::UI_SERVER_CONFIRM, {Language::GetString(LanguageLink::UI_DUEL)}),
       .onConfirm = [this, charID] { DoDuelGetServerInstance(charID); },
       .asker = this,
       .layer = GameContainer::LAYER_ERROR});
}

void ProjectDuels::DoDuelGetServerInstance(int charID) {
  // Ends a lookup still running, so that timers and listeners don't pile up. It also hides the
  // loading screen, so it must come before ShowLoading.
  CancelDuelGetServerInstance();
  if (auto& main = GameData::instance().main)
    duelTimer = main->coroutineTimer->AddTimer(this, 10'000, [this] {
      CancelDuelGetServerInstance();
      ShowPlayerOffline();
    });
  ShowLoading();
  soughtCharID = charID;
  auto& characters = CharacterDALC::instance();
  // Listens before sending, so the reply can't be missed; it comes as an event, and the request
  // itself is forgotten.
  characters.AddEventListener(CharacterDALC::GET_SERVER_INSTANCE, this, &ProjectDuels::OnDuelGetServerInstance);
  characters.doGetServerInstance(charID).Forget();
}

// Ends the lookup for a new start, a timeout and a reply alike. The first start calls it with
// nothing running and the handle at 0.
void ProjectDuels::CancelDuelGetServerInstance() {
  if (auto& main = GameData::instance().main) main->coroutineTimer->StopTimer(duelTimer);
  duelTimer = 0;
  CharacterDALC::instance().RemoveEventListener(CharacterDALC::GET_SERVER_INSTANCE, this,
                                                &ProjectDuels::OnDuelGetServerInstance);
  HideLoading();
}

void ProjectDuels::OnDuelGetServerInstance(const DALCEvent& event) {
  const ServerObject& reply = event.serverObject;
  // Stands before the cancelling, so a stale reply leaves the current lookup and its timer alone:
  // while 12 is sought, a reply for 8 is ignored. A reply without an id counts as the current one,
  // so a refusal that names nobody still ends the wait.
  if (reply.Has(CHARACTER_ID) && reply.GetInt(CHARACTER_ID) != soughtCharID) return;  // of an earlier lookup
  CancelDuelGetServerInstance();
  if (refused(reply)) return;
  auto& server = ServerExtension::instance();
  auto id = reply.GetText(SERVER_ID);
  // The lookup names the instance we are on, so there is nowhere to change to, and the opponent is
  // reported as offline.
  if (id == server.serverInstanceID) return ShowPlayerOffline();
  server.Disconnect({.relog = true, .serverInstance = id, .duelCharID = soughtCharID});
}

void ProjectDuels::ShowPlayerOffline() {
  if (auto* profile = windows()->GetDialogByClass<CharacterProfileWindow>()) profile->DoGetOnline();
  windows()->ShowErrorCode(ErrorCode::PLAYER_OFFLINE);
}

// ---- brawls

void ProjectDuels::OnBrawlBegin(const ServerObject& push) { character->checkTimerChanges(push); }

void ProjectDuels::DoBrawlJoin(int index, bool invited) {
  // An open brawl room counts as busy, so joining again from inside one does nothing.
  if (busy()) return;
  request(BrawlDALC::instance().doJoin(index, invited), [this](auto& reply) { ShowRoom(reply); });
}

void ProjectDuels::DoBrawlRejoin() {
  if (busy()) return;
  request(BrawlDALC::instance().doRejoin(), [this](auto& reply) { ShowRoom(reply); });
}

void ProjectDuels::ShowRoom(const ServerObject& reply) { BrawlRoomWindow::Enter(reply, false); }

}  // namespace stelmaran

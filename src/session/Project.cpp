/*
 * Turns the server's pushes into calls on the game state, and brings the hero into it. The
 * constructor walks a table once and listens for each action in it; when a push arrives, IsReady
 * decides whether its handler may run. SetCharacter has to come before ContinueSetCharacter: the
 * first takes the hero and makes the banners, the second starts what needs them, such as replaying
 * early logins. Pushes can arrive before either, which is why the table states what each handler
 * needs.
 */
#include "session/Project.h"

#include "core/D.h"
#include "core/EventNames.h"
#include "core/analytics/PembroltAnalytics.h"
#include "dungeon/Dungeon.h"
#include "net/ServerConstants.h"
#include "net/areas/BrawlDALC.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/ChatDALC.h"
#include "net/areas/EventDALC.h"
#include "net/areas/FriendDALC.h"
#include "net/areas/GameDALC.h"
#include "net/areas/GuildDALC.h"
#include "startup/GameData.h"
#include "store/payments/Checkout.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/GameNotification.h"
#include "world/town/Instance.h"

namespace stelmaran {

namespace {

// What a handler can't do without: until it is there, the push is ignored. So is every refusal, but by the
// handlers of scenes, which look at it themselves, and of refusals.
enum Needs { NOTHING, HERO, BANNER, SCENES, REFUSAL };

// One row of the table. The area is a function, so it is looked up when the constructor runs and
// not when the table is filled. A row that names no need gets HERO.
struct Push {
  BaseDALC& (*area)();
  int action;
  void (*handle)(Project&, const ServerObject&);
  Needs needs = HERO;
};

// Gives the areas one common signature, so that rows for different areas fit in the same table.
template <class Area>
BaseDALC& In() {
  return Area::instance();
}
// The handler is a template argument, so each use is a plain function that fits Push::handle,
// whichever part of Project declares the method.
template <auto handler>
void By(Project& project, const ServerObject& message) {
  (project.*handler)(message);
}

// The listeners keep references to these rows, so the table must live as long as they do; at
// namespace scope it does. For the three gifts only the refusal is handled here.
const Push pushes[] = {
    {In<GameDALC>, GameDALC::ENTER_BATTLE, By<&Project::onEnterBattle>, SCENES},
    {In<GameDALC>, GameDALC::NOTIFICATION, By<&Project::onNotification>, BANNER},
    {In<GameDALC>, GameDALC::ENTER_DUNGEON, By<&Project::onEnterDungeon>, SCENES},
    {In<GameDALC>, GameDALC::ENTER_INSTANCE, By<&Project::OnEnterInstance>, SCENES},
    {In<GameDALC>, GameDALC::CHARACTER_ACHIEVEMENTS_UPDATE, By<&Project::OnCharacterAchievementUpdate>},
    {In<FriendDALC>, FriendDALC::RECEIVE_REQUEST, By<&Project::OnReceiveRequest>},
    {In<FriendDALC>, FriendDALC::FRIEND_ADDED, By<&Project::OnFriendAdded>},
    {In<FriendDALC>, FriendDALC::FRIEND_REMOVED, By<&Project::OnFriendRemoved>},
    {In<GameDALC>, GameDALC::PLAYER_UPDATE, By<&Project::OnPlayerUpdate>},
    {In<GameDALC>, GameDALC::PLAYER_LOGIN, By<&Project::OnPlayerLogin>, NOTHING},
    {In<GameDALC>, GameDALC::PLAYER_LOGOUT, By<&Project::OnPlayerLogout>},
    {In<GameDALC>, GameDALC::PLAYERS_ONLINE, By<&Project::OnPlayersOnline>},
    {In<GameDALC>, GameDALC::RECONNECT_DUNGEON, By<&Project::OnReconnectDungeon>, NOTHING},
    {In<GameDALC>, GameDALC::DAILY_QUESTS_UPDATE, By<&Project::OnDailyQuestsUpdate>},
    {In<CharacterDALC>, CharacterDALC::SAVE_TEAM, By<&Project::OnSaveTeam>},
    {In<CharacterDALC>, CharacterDALC::ADJUST_ITEMS, By<&Project::OnAdjustItems>},
    {In<CharacterDALC>, CharacterDALC::DAILY_REWARD, By<&Project::OnGiftRefused>, REFUSAL},
    {In<CharacterDALC>, CharacterDALC::DAILY_FISHING_REWARD, By<&Project::OnGiftRefused>, REFUSAL},
    {In<CharacterDALC>, CharacterDALC::ITEM_REWARD, By<&Project::OnGiftRefused>, REFUSAL},
    {In<GuildDALC>, GuildDALC::CHAT_MESSAGE, By<&Project::OnGuildChatMessage>},
    {In<GuildDALC>, GuildDALC::PLAYER_ADDED, By<&Project::OnGuildPlayerAdded>},
    {In<GuildDALC>, GuildDALC::PLAYER_REMOVED, By<&Project::OnGuildPlayerRemoved>},
    {In<GuildDALC>, GuildDALC::CHANGE, By<&Project::OnGuildChange>},
    {In<GuildDALC>, GuildDALC::UPDATE_RANK, By<&Project::OnGuildRankUpdate>},
    {In<GuildDALC>, GuildDALC::UPDATE_PERMISSIONS, By<&Project::OnGuildPermissionsUpdate>},
    {In<GuildDALC>, GuildDALC::UPDATE_PERKS, By<&Project::OnGuildPerksUpdate>},
    {In<ChatDALC>, ChatDALC::PRIVATE_MESSAGE, By<&Project::OnPrivateMessage>},
    {In<PvPDALC>, PvPDALC::DUEL_TARGET, By<&Project::OnDuelTarget>, BANNER},
    {In<PvPDALC>, PvPDALC::DUEL_SOURCE, By<&Project::OnDuelSource>, BANNER},
    {In<BrawlDALC>, BrawlDALC::BEGIN, By<&Project::OnBrawlBegin>},
};

// Example: FRIEND_ADDED with an error code is dropped, since true != false; DAILY_REWARD with one
// passes if there is a hero, and without one is dropped.
bool IsReady(const Project& project, Needs needs, const ServerObject& message) {
  // Comes before the look at the error code, so refusals reach the handlers of scenes. The hero is
  // not asked for either: such a handler may run while character is still empty.
  if (needs == SCENES) return bool(GameData::instance().windowGenerator);
  if (message.Has(ServerConstants::ERROR_CODE) != (needs == REFUSAL)) return false;
  return needs == HERO || needs == REFUSAL ? bool(project.character)
         : needs == BANNER                 ? bool(project.notification)
                                           : true;
}

}  // namespace

Project::Project() {
  for (const auto& push : pushes)
    push.area().AddEventListener(push.action, this, [this, &push](const DALCEvent& event) {
      // Asked anew at every push, not when listening begins, so a row starts to work as soon as
      // its need is met.
      if (IsReady(*this, push.needs, event.serverObject)) push.handle(*this, event.serverObject);
    });
  SetSpecialListeners();
}

void Project::clear() {
  if (dungeon) dungeon->DoDestroy();  // on the way home it outlives its scene
  Perish();
}

// Takes ownership. A second hero is logged and discarded, and the first stays with its listeners.
void Project::SetCharacter(std::unique_ptr<Character> hero) {
  if (!hero) return D::Log("CHARACTER NULL");
  if (character) return D::Log("CHARACTER WAS PREVIOUS SETTED");
  character = std::move(hero);
  auto& server = ServerExtension::instance();
  server.stopIdleTimer();
  server.stopIdleDisconnectTimer();
  character->AddListener(CharacterEvent::GUILD_CHANGE, this, &Project::OnCharacterGuildChange);
  character->AddListener(CharacterEvent::REQUEST_CHANGE, this, &Project::OnRequestsChange);
  // Without a window generator notification stays empty: BANNER pushes are then dropped, and the
  // handlers of friends skip their banners.
  if (auto* generator = windows()) notification = generator->AddNotificationObject();
}

void Project::ContinueSetCharacter() {
  GameDALC::instance().doPlayersOnline(true).Forget();
  ServerExtension::instance().startPreventIdleTimer(true);
  PembroltAnalytics::updateCommonFields();
  Instance::ResetForceOfferwall();
  Instance::ResetAutoTravelType();
  // What stands above runs even without a hero; all below needs one, UpdateFriendCharIDs too, as
  // OnPlayerLoginSuccess reads character unchecked.
  if (!character) return D::Log("_character NULL");
  character->updateAchievements();
  character->updateNotifications();
  character->TrackSetStats("set_character");
  UpdateFriendCharIDs();
  Checkout::CompleteAuthorisedOrder();
}

// Who came online before the hero did.
void Project::UpdateFriendCharIDs() {
  // Takes the list out before the loop, so a second call finds nothing and no login is announced
  // twice.
  auto early = std::exchange(GameData::instance().friendCharIDsToUpdate, {});
  if (!early) return;
  for (int id : *early) {
    OnPlayerLoginSuccess(id);
    D::Log(fmt::format("UpdateFriendCharIDs {}", id));
  }
}

void Project::doDayChange() {
  if (!character) return;
  CharacterDALC::instance().doDailyQuestCheck().Forget();
  character->updateDailyRewardNotification();
}

void Project::DoUpdateTimers() {
  if (!character) return;
  request(
      CharacterDALC::instance().doUpdateTimers(),
      [this](auto& reply) {
        // The reply comes later than the check above, so the hero is looked for again. The false
        // below leaves the screen uncovered, and play goes on meanwhile.
        if (character) character->checkTimerChanges(reply);
      },
      false);
}

void Project::ClearOfferwallChecked() {
  if (instance) instance->offerwallChecked = false;
}

}  // namespace stelmaran

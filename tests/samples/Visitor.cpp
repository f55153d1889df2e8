// A walk's second client, with a hero called Wanda. "The hero" is the one who plays in the game itself.
//   visitor comes        # until the hero sees her; "comes elsewhere": on the other instance; "goes"
//   visitor walks        # she comes over, until the hero has seen her arrive
//   visitor sees         # she has heard where he walked last; "admires": that he has a mount
//   visitor says Hi      # in the world's chat; "whispers" to him, "tells" her guild, "remarks" in a brawl
//   visitor hears Hi     # in any of these
//   visitor befriends    # asks for his friendship, or "accepts" it; she "mutes" him
//   visitor enlists      # in the guild that has invited her, and "improves" its first perk
//   visitor challenges   # him to a duel; his challenge she "takes" or "declines"
//   visitor joins 3      # that brawl's room; or she "follows" an invitation; "readies" there, or "leaves"
//   visitor hosts        # a brawl of her own, "calls" the hero into it and "kicks" him, or "starts" it
//   visitor expels       # him from their guild
//   visitor fights       # her turns, until she has the result; then she "has won" or "has lost"
#include "battle/model/BattleActionCodes.h"
#include "character/model/CharacterGuildData.h"
#include "core/EventNames.h"
#include "engine/system/Walk.h"
#include "net/ServerConstants.h"
#include "net/areas/BattleDALC.h"
#include "net/areas/BrawlDALC.h"
#include "net/areas/ChatDALC.h"
#include "net/areas/EventDALC.h"
#include "net/areas/FriendDALC.h"
#include "net/areas/GameDALC.h"
#include "net/areas/GuildDALC.h"
#include "net/areas/PlayerDALC.h"
#include "session/Project.h"
#include "startup/GameData.h"
#include "tests/samples/PracticeHost.h"
#include "ui/menu/GameNotification.h"
#include "world/town/Instance.h"
#include "world/town/InstancePlayer.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;

namespace {

// Logs in, makes a hero and enters, as any client does; the next time she has her hero already, and the
// server refuses another one. What she is told gives "", or what she waits for.
class Visitor : public engine::Mortal {
 public:
  explicit Visitor(int instance) : elsewhere(instance != 1) {
    link.connection.Add(this, [this](bool) { link.Login("", "", "Server", {}); });
    link.login.Add(this, [this](auto&) {
      for (int way : {PlayerDALC::CREATE_EMAIL, PlayerDALC::LOGIN_EMAIL})
        Ask(ServerExtension::PLAYER_DALC, way, {{CHARACTER_EMAIL, "wanda@example.org"}});
      Ask(ServerExtension::PLAYER_DALC, PlayerDALC::CREATE_CHARACTER, {{CHARACTER_NAME, "Wanda"}});
      Ask(ServerExtension::GAME_DALC, GameDALC::PLAYERS_ONLINE, {{ACTION_UPDATE, true}});
    });
    link.extensionResponse.Add(this, &Visitor::Hear);
    link.Connect({.host = "localhost", .port = PracticePort(instance), .useSSL = false});
  }

  std::string Do(const std::string& verb, const std::string& what) {
    link.ProcessEvents();
    if (!room) return "nobody has come";
    if (!Character::Playing()) return "no hero plays";
    int hero = Character::Playing()->id;
    if (verb == "comes") return elsewhere || Figure() ? "" : "the hero doesn't see her";
    if (verb == "walks") return ComeOver();
    if (verb == "sees") return Focus() && walks[hero] == Focus()->tile->id ? "" : "she hasn't heard";
    if (verb == "admires") return mounts[hero] ? "" : "she sees no mount";
    if (verb == "hears") return lines.contains(what) ? "" : "she hasn't heard that";
    if (verb == "fights") return outcome.empty() ? "she is fighting" : "";
    if (verb == "has") return outcome == what ? (outcome.clear(), "") : "that is not her result";
    if (verb == "follows" && !invitedToBrawl) return "nobody has called her";
    if (verb == "enlists" && !invitedToGuild) return "no guild has invited her";
    return Request(verb, what, hero);
  }

 private:
  // ---- what she does

  std::string Request(const std::string& verb, const std::string& text, int hero) {
    using Server = ServerExtension;
    ServerObject him{{CHARACTER_ID, hero}}, line{{CHARACTER_ID, hero}, {CHAT_MESSAGE, text}};
    ServerObject firstBrawl{{BRAWL_ID, 1}, {BRAWL_TIER_ID, 1}, {BRAWL_TIER_DIFFICULTY_ID, 1}};
    const std::map<std::string, std::tuple<int, int, ServerObject>> requests{
        {"says", {Server::CHAT_DALC, ChatDALC::CHAT_MESSAGE, line}},
        {"whispers", {Server::CHAT_DALC, ChatDALC::PRIVATE_MESSAGE, line}},
        {"mutes",
         {Server::CHAT_DALC, ChatDALC::MUTE, ServerObject(line).Put(CHARACTER_CHAT_MUTE_TIME, 3600)}},
        {"befriends", {Server::FRIEND_DALC, FriendDALC::SEND_REQUEST, him}},
        {"accepts", {Server::FRIEND_DALC, FriendDALC::ACCEPT_REQUEST, him}},
        {"enlists", {Server::GUILD_DALC, GuildDALC::INVITE_ACCEPT, {{GUILD_ID, invitedToGuild}}}},
        {"improves", {Server::GUILD_DALC, GuildDALC::PERK_UPGRADE, {{GUILD_PERK_ID, 0}}}},
        {"tells", {Server::GUILD_DALC, GuildDALC::CHAT_MESSAGE, line}},
        {"challenges", {Server::PVP_DALC, PvPDALC::DUEL_SEND, him}},
        {"takes", {Server::PVP_DALC, PvPDALC::DUEL_ACCEPT, him}},
        {"declines", {Server::PVP_DALC, PvPDALC::DUEL_DECLINE, him}},
        {"joins", {Server::BRAWL_DALC, BrawlDALC::JOIN, {{BRAWL_INDEX, std::atoi(text.c_str())}}}},
        {"follows",
         {Server::BRAWL_DALC, BrawlDALC::JOIN, {{BRAWL_INDEX, invitedToBrawl}, {BRAWL_INVITED, true}}}},
        {"leaves", {Server::BRAWL_DALC, BrawlDALC::LEAVE, {}}},
        {"readies", {Server::BRAWL_DALC, BrawlDALC::READY, {{BRAWL_READY, true}}}},
        {"remarks", {Server::BRAWL_DALC, BrawlDALC::MESSAGE, line}},
        {"hosts", {Server::BRAWL_DALC, BrawlDALC::CREATE, firstBrawl}},
        {"calls", {Server::BRAWL_DALC, BrawlDALC::INVITE, him}},
        {"kicks", {Server::BRAWL_DALC, BrawlDALC::KICK, him}},
        {"starts", {Server::BRAWL_DALC, BrawlDALC::START, {}}},
        {"expels", {Server::GUILD_DALC, GuildDALC::KICK, him}}};
    if (!requests.contains(verb)) return "she doesn't know how";
    auto& [area, action, keys] = requests.at(verb);
    Ask(area, action, keys);
    return "";
  }

  void Ask(int area, int action, ServerObject keys = {}) {
    link.Send(ServerExtension::SERVER_EXTENSION, keys.Put(DALC_ID, area).Put(ACTION_TYPE, action));
  }

  std::string ComeOver() {
    if (!Focus() || !Figure()) return "they aren't in one place";
    Tile* beside = HisPlace()->GetNearestWalkableTile(*Focus()->tile);
    if (!beside) return "there is no room beside the hero";
    if (!goal) {
      goal = beside->id;
      link.Send(ServerExtension::INSTANCE_EXTENSION,
                {{ACTION_TYPE, int(InstanceExtension::PLAYER_MOVEMENT)},
                 {INSTANCE_TILE_ID, *goal},
                 {INSTANCE_SPEED_MULT, 1.f}},
                link.GetRoom(room));
    }
    return !Figure()->moving() && Figure()->tile && Figure()->tile->id == goal ? "" : "she is on her way";
  }

  // ---- what the hero's client shows

  static Instance* HisPlace() {
    auto& project = GameData::instance().PROJECT;
    return project ? project->instance.get() : nullptr;
  }

  static GridObject* Focus() {
    return HisPlace() && HisPlace()->focus && HisPlace()->focus->tile ? HisPlace()->focus.get() : nullptr;
  }

  static InstancePlayer* Figure() {  // hers
    if (!Focus()) return nullptr;
    for (auto& player : HisPlace()->players)
      if (player && player->characterData->name == "Wanda") return player.get();
    return nullptr;
  }

  // ---- what she hears

  void Hear(const ServerObject& message) {
    auto news = message.GetObject("params");
    if (news.Has(ROOM_ID)) room = news.GetInt(ROOM_ID);
    if (news.Has(CHAT_MESSAGE)) lines.insert(news.GetText(CHAT_MESSAGE));
    if (news.Has(NOTIFICATION_TYPE))
      HearInvitation(news.GetInt(NOTIFICATION_TYPE), news.GetText(NOTIFICATION_DATA));
    if (news.Has(BATTLE_QUEUE)) HearFight(news);
    if (news.GetInt(DALC_ID) == ServerExtension::PLAYER_DALC && news.Has(CHARACTER_ID))
      Ask(ServerExtension::PLAYER_DALC, PlayerDALC::SELECT_CHARACTER,
          {{CHARACTER_ID, news.GetInt(CHARACTER_ID)}});
    if (message.GetText("cmd") != ServerExtension::INSTANCE_EXTENSION) return;
    int action = news.GetInt(ACTION_TYPE), hero = news.GetInt(CHARACTER_ID);
    if (action == InstanceExtension::PLAYER_MOVEMENT) walks[hero] = news.GetInt(INSTANCE_TILE_ID);
    if (action == InstanceExtension::PLAYER_UPDATE)
      mounts[hero] = news.GetObject(MOUNTS).GetLong(MOUNT_EQUIPPED);
  }

  void HearInvitation(int type, const std::string& data) {
    if (type == GameNotification::TYPE_BRAWL_INVITE) invitedToBrawl = std::stoi(data);
    if (type == GameNotification::TYPE_GUILD_INVITE)
      invitedToGuild = CharacterGuildData::fromJsonString(data)->id;
  }

  // She plays by auto-pilot, and takes every fighter of another player than the hero for her own.
  void HearFight(const ServerObject& news) {
    for (const auto& fighter : news.GetObjects(BATTLE_ENTITIES))
      if (int player = fighter.GetInt(BATTLE_ENTITY_CONTROLLER); player && player != Character::Playing()->id)
        herFighter = fighter.GetInt(BATTLE_ENTITY_INDEX);
    for (const auto& action : news.GetObjects(BATTLE_QUEUE)) {
      int code = action.GetInt(ACTION_TYPE);
      if (code == ACTION_TURN_START && action.GetInt(BATTLE_ENTITY_INDEX) == herFighter)
        Ask(ServerExtension::BATTLE_DALC, BattleDALC::AUTO);
      if (code == ACTION_COMPLETE) Ask(ServerExtension::BATTLE_DALC, BattleDALC::RESULTS);
      if (code == ACTION_VICTORY || code == ACTION_DEFEAT) outcome = code == ACTION_VICTORY ? "won" : "lost";
    }
  }

  LinkClient link;
  bool elsewhere;
  int room = 0;                   // of the place where she stands
  std::optional<int> goal;        // the tile to which she walks
  std::map<int, int> walks;       // the last tile of each hero who walked
  std::map<int, int64_t> mounts;  // what each hero who changed rides
  std::set<std::string> lines;    // of all chats
  int invitedToBrawl = 0, invitedToGuild = 0;
  int herFighter = -1;
  std::string outcome;  // of her last fight
};

std::string Visit(const std::vector<std::string>& words) {
  static std::unique_ptr<Visitor> visitor;
  if (words.at(1) == "goes") return visitor.reset(), "";
  if (!visitor) visitor = std::make_unique<Visitor>(words.back() == "elsewhere" ? 2 : 1);
  return visitor->Do(words[1], words.back());
}

const engine::Walk::Word visitorWord{"visitor", Visit};

}  // namespace

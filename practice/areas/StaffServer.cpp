/*
 * Guards the staff's area and keeps the server-wide settings. Two gates look at requests before
 * their handlers: one demands the rights and password of the staff, the other turns heroes away
 * from dungeons or battles that are switched off. The settings live together in one record,
 * written through KeepState and read back by TellState, so a switch set here is what the clients
 * are later told. The remaining handlers send banners, count heroes and tell exchange values.
 */
#include "admin/AdminDALC.h"
#include "net/areas/EventDALC.h"
#include "net/areas/GameDALC.h"
#include "practice/Banner.h"
#include "practice/Folk.h"
#include "practice/Ledger.h"
#include "practice/SampleAccounts.h"
#include "practice/SetUp.h"
#include "practice/Staff.h"
#include "practice/dungeon/Runs.h"

using namespace stelmaran::ServerConstants;
using stelmaran::AdminDALC;
using stelmaran::GameDALC;
using stelmaran::GvGDALC;
using stelmaran::PvPDALC;
using stelmaran::ServerExtension;

// The staff's console: who may use it, and the server's own switches.
namespace practice {

namespace {

constexpr auto consoleDigest = "_console", shutdownMoment = "shutdown";

// The client's flags only hide windows: every request of the area is decided here.
Reply CheckStaff(Session& s, const ServerObject& request) {
  // Requests of other areas pass, an empty reply meaning no objection. Without this line, players
  // without staff rights would be refused everywhere.
  if (request.GetInt(DALC_ID) != ServerExtension::ADMIN_DALC) return {};
  bool knowsPassword =
      s.hero.Has(consoleDigest) && request.GetText(USER_PASSWORD) == s.hero.GetText(consoleDigest);
  // Login is let through without an open console, since it is the request that opens one. Flag and
  // password are still asked for, then and on every later request.
  bool isIn = s.atConsole || request.GetInt(ACTION_TYPE) == AdminDALC::LOGIN;
  return s.hero.GetBool(CHARACTER_ADMIN) && knowsPassword && isIn ? Reply() : Refuse(ErrorCode::LOGIN_ERROR);
}

// Before an entry costs anything. Battles that begin elsewhere are refused where they begin.
Reply CheckSwitches(Session& s, const ServerObject& request) {
  using Way = std::pair<int, int>;
  using enum ServerExtension::Area;
  // A way is an area with an action, and both must match the request. Other actions of the same
  // area stay open while the switch is off.
  constexpr Way intoDungeons[] = {
      {GAME_DALC, GameDALC::ENTER_ZONE_NODE}, {GAME_DALC, GameDALC::ENTER_RAID}, {RIFT_DALC, 0}, {GVE_DALC, 0}};
  constexpr Way intoBattles[] = {{GAUNTLET_DALC, 0},
                                 {INVASION_DALC, 0},
                                 {PVP_DALC, PvPDALC::EVENT_ENTER},
                                 {PVP_DALC, PvPDALC::EVENT_BATTLE},
                                 {GVG_DALC, GvGDALC::EVENT_ENTER},
                                 {GVG_DALC, GvGDALC::EVENT_BATTLE}};
  // Takes the ways as auto so that both arrays fit, whatever their length.
  auto leads = [way = Way(request.GetInt(DALC_ID), request.GetInt(ACTION_TYPE))](auto& ways) {
    return std::ranges::count(ways, way) > 0;
  };
  if (leads(intoDungeons) && Staff::IsOff(s.world, DUNGEON_DISABLED)) return Refuse(Refusal::DUNGEONS_OFF);
  if (leads(intoBattles) && Staff::IsOff(s.world, BATTLE_DISABLED)) return Refuse(Refusal::BATTLES_OFF);
  return {};
}

Reply OpenConsole(Session& s, const ServerObject&) {
  // Needs no check of its own, because CheckStaff has already compared flag and password. From
  // here on this session passes the gate's console test.
  s.atConsole = true;
  return ServerObject();
}

Reply TellEverybody(Session& s, const ServerObject& request) {
  Banner message{Banner::Type::TYPE_GLOBAL_MESSAGE, 0, s.hero.GetText(CHARACTER_NAME),
                 request.GetText(NOTIFICATION_DATA)};
  // With NOTIFICATION_INSTANCE set, the banner reaches only sessions in the sender's instance.
  // Otherwise it goes to them all.
  for (Session* other : s.world.sessions)
    if (!request.GetBool(NOTIFICATION_INSTANCE) || other->instance == s.instance) message.ShowTo(other);
  return {};
}

Reply KeepState(Session& s, std::string_view key, const ServerObject::Value& value) {
  // Reads the whole record, changes one key and writes it back. Putting the key alone would lose
  // the other settings.
  s.world.records.Put(Staff::serverState, s.world.records.Get(Staff::serverState).Put(key, value));
  return ServerObject();
}

// The same key names the field in the request and the one in the record, so one handler serves all
// the switches.
Answer KeepSwitch(std::string_view key) {
  return [key](Session& s, const ServerObject& request) { return KeepState(s, key, request.GetBool(key)); };
}

Reply KeepProperties(Session& s, const ServerObject& request) {
  return KeepState(s, SERVER_PROPERTIES, request.GetText(SERVER_PROPERTIES));
}

Reply SetThreadPool(Session& s, const ServerObject& request) {
  int size = request.GetInt(SERVER_THREAD_POOL);
  // Sizes below 1 are refused, and the size kept before stays.
  return size > 0 ? KeepState(s, SERVER_THREAD_POOL, size) : Refuse(Refusal::NOT_ALLOWED);
}

// The countdown runs, but stops nothing.
Reply PlanShutdown(Session& s, const ServerObject& request) {
  // Five minutes in milliseconds, 300,000. What is kept is the moment of the end and not the time
  // left, so TellState can work out the rest at each call. Cancelling keeps 0.
  constexpr int warning = 5 * 60'000;
  return KeepState(s, shutdownMoment, request.GetBool(SERVER_SHUTDOWN) ? Moment() + warning : int64_t{0});
}

Reply TellState(Session& s, const ServerObject&) {
  auto state = s.world.records.Get(Staff::serverState);
  auto inDungeon = [](Session* other) { return IsInDungeon(*other); };
  ServerObject reply{{SERVER_BATTLES, int(s.world.fights.size())},
                     {SERVER_DUNGEONS, int(std::ranges::count_if(s.world.sessions, inDungeon))},
                     {SERVER_THREAD_POOL, std::max(state.GetInt(SERVER_THREAD_POOL), 1)},
                     {SERVER_SHUTDOWN, std::max<int64_t>(state.GetLong(shutdownMoment) - Moment(), 0)}};
  for (auto key : {BATTLE_DISABLED, DUNGEON_DISABLED, STATISTICS_DISABLED})
    reply.Put(key, state.GetBool(key));
  return reply;
}

Reply CountHeroes(Session& s, const ServerObject&) {
  // Sessions that haven't got a hero yet don't count. The folk do, as if they were playing.
  auto plays = [](Session* other) { return !other->hero.Empty(); };
  return ServerObject{
      {SERVER_CHARACTERS, int(std::ranges::count_if(s.world.sessions, plays) + Folk().size())}};
}

// A piece of the material of its rarity.
Reply TellExchange(Session& s, const ServerObject& request) {
  auto item = s.world.books.Item(request.GetInt(ITEM_ID), request.GetInt(ITEM_TYPE));
  if (!item) return Refuse(Refusal::NOT_ALLOWED);
  auto material =
      s.world.books["MaterialBook"].find_child_by_attribute("rarity", item.attribute("rarity").value());
  // If no material has the item's rarity, the missing id falls back to material 1.
  return ItemList({{material.attribute("id").as_int(1), ItemRef::ITEM_TYPE_MATERIAL}});
}

// Gates are given requests of other areas as well, which is why each check first looks at the
// area.
const Answers::Gate staffGates[] = {Answers::Gate(CheckStaff), Answers::Gate(CheckSwitches)};
const Answers staffServer(ServerExtension::ADMIN_DALC,
                          {{AdminDALC::LOGIN, OpenConsole},
                           {AdminDALC::GLOBAL_MESSAGE, TellEverybody},
                           {AdminDALC::DISABLE_BATTLES, KeepSwitch(BATTLE_DISABLED)},
                           {AdminDALC::DISABLE_DUNGEONS, KeepSwitch(DUNGEON_DISABLED)},
                           {AdminDALC::DISABLE_STATISTICS, KeepSwitch(STATISTICS_DISABLED)},
                           {AdminDALC::UPDATE_THREAD_POOL, SetThreadPool},
                           {AdminDALC::UPLOAD_PROPERTIES, KeepProperties},
                           {AdminDALC::SHUTDOWN, PlanShutdown},
                           {AdminDALC::INFO_SERVER, TellState},
                           {AdminDALC::INFO_GENERAL, CountHeroes},
                           {AdminDALC::INFO_EXCHANGE, TellExchange},
                           {AdminDALC::CLEAR_XMLS, [](auto&, auto&) { return ServerObject(); }},
                           {AdminDALC::CHECK_INFO, [](auto&, auto&) { return Reply(); }}});

// "console PASSWORD" makes an administrator.
const SetUp consoleWord{"console", [](World&, ServerObject& hero, SetUp::Words password) {
                          // Only the digest of the password is kept with the hero, under the key
                          // that CheckStaff reads.
                          hero.Put(CHARACTER_ADMIN, true).Put(consoleDigest, Digest(password.front()));
                        }};

}  // namespace

}  // namespace practice

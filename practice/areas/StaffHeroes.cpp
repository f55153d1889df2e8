/*
 * Answers the staff's requests about single heroes: searching for them, listing what they hold and
 * paid, kicking, banning, renaming, adjusting their items and managing their platform logins.
 * Searches work on copies of the folk and the recorded heroes, while changes go by id through the
 * world, so a name is first turned into an id that must be unambiguous. Logins are records of
 * their own, named after platform and user, that point to a hero. Two hooks keep the dates that a
 * search reports.
 */
#include "admin/AdminDALC.h"
#include "core/util/Parse.h"
#include "net/areas/CharacterDALC.h"
#include "practice/Folk.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/SampleAccounts.h"
#include "practice/SetUp.h"
#include "practice/Staff.h"

using namespace stelmaran::ServerConstants;
using stelmaran::AdminDALC;
using stelmaran::CharacterDALC;
using stelmaran::ServerExtension;

// The staff's console: finding heroes, and changing them. The folk are found, but never change.
namespace practice {

namespace {

constexpr auto purchaseList = "_purchases", paymentList = "_payments",
               offerwallList = "_offerwalls";  // oldest first

// The result holds copies: changing them changes no hero. Changes have to go through ChangeHero
// with the id found.
std::vector<ServerObject> HeroesWhere(World& world, const std::function<bool(const ServerObject&)>& fits) {
  MakeWholeCast(world);
  std::vector<ServerObject> heroes = Folk();
  for (const auto& name : world.records.Names("hero/")) heroes.push_back(world.records.Get(name));
  std::erase_if(heroes, std::not_fn(fits));
  return heroes;
}

// With or without its herotag, in any letter case.
std::vector<ServerObject> HeroesCalled(World& world, const std::string& player) {
  // For a hero Mira with the herotag 12, both "mira" and "MIRA#12" fit. Heroes without a name
  // never fit, so an empty search finds nobody.
  return HeroesWhere(world, [sought = stelmaran::Util::ToLower(player)](auto& hero) {
    auto name = stelmaran::Util::ToLower(hero.GetText(CHARACTER_NAME));
    return !name.empty() && (sought == name || sought == name + "#" + hero.GetText(CHARACTER_HEROTAG));
  });
}

// Gives 0 both when nobody fits and when several do, and the callers answer both as a hero that
// doesn't exist. Among namesakes the staff must therefore add the herotag.
int OnlyHeroCalled(World& world, const std::string& player) {
  auto heroes = HeroesCalled(world, player);
  return heroes.size() == 1 ? heroes.front().GetInt(CHARACTER_ID) : 0;
}

// ---- the logins of platforms. A link's id is its place among the hero's, from 1.

std::vector<std::string> LinksOf(World& world, int hero) {
  // The order of these names decides the ids that the client sees, so WithLinks and DisableLink
  // must both take them from here.
  auto names = world.records.Names("link/");
  std::erase_if(names, [&](auto& name) { return world.records.Get(name).GetInt(CHARACTER_ID) != hero; });
  return names;
}

// Disabled links are listed too. Leaving them out would shift the ids of those behind them, and
// DisableLink would then hit the wrong one.
ServerObject WithLinks(World& world, int hero, ServerObject reply = {}) {
  std::vector<ServerObject> links;
  for (const auto& name : LinksOf(world, hero)) {
    auto link = world.records.Get(name);
    // The size is read before the link is added, so the first gets id 1.
    links.push_back({{PLATFORM_ID, int(links.size()) + 1},
                     {PLATFORM_PLATFORM, link.GetInt(USER_PLATFORM)},
                     {PLATFORM_USER_ID, link.GetText(USER_ID)},
                     {PLATFORM_ACTIVE, !link.GetBool(Staff::linkDisabled)}});
  }
  return reply.Put(PLATFORMS, links);
}

struct Link {
  int platform;
  std::string userID;
  bool active = true;
};

// The record's name is made of platform and user, so a login belongs to one hero at a time.
// Putting it again for another hero moves it there.
void PutLink(World& world, int hero, const Link& link) {
  world.records.Put(Staff::LinkName(link.platform, link.userID), {{USER_PLATFORM, link.platform},
                                                                  {USER_ID, link.userID},
                                                                  {CHARACTER_ID, hero},
                                                                  {Staff::linkDisabled, !link.active}});
}

// Enabling a link is adding it again.
Reply AddLink(Session& s, const ServerObject& request) {
  int hero = request.GetInt(CHARACTER_ID), platform = request.GetInt(PLATFORM_PLATFORM);
  if (s.world.HeroRecord(hero).Empty()) return Refuse(ErrorCode::CHARACTER_DOESNT_EXIST);
  std::string name = Staff::LinkName(platform, request.GetText(PLATFORM_USER_ID));
  auto link = s.world.records.Get(name);
  // A link the hero already has is switched on again with the rest of its record kept. One that is
  // new, or disabled at another hero, is written for this hero. One that is active elsewhere is
  // refused, and the reply names the hero who holds it.
  if (link.GetInt(CHARACTER_ID) == hero)
    s.world.records.Put(name, link.Put(Staff::linkDisabled, false));
  else if (link.Empty() || link.GetBool(Staff::linkDisabled))
    PutLink(s.world, hero, {platform, request.GetText(PLATFORM_USER_ID)});
  else
    return Refuse(0)->Put(CHARACTER_ID, link.GetInt(CHARACTER_ID));
  return WithLinks(s.world, hero);
}

Reply DisableLink(Session& s, const ServerObject& request) {
  auto names = LinksOf(s.world, request.GetInt(CHARACTER_ID));
  int id = request.GetInt(PLATFORM_ID);
  // Ids count from 1 while the vector counts from 0: with three links, 1 to 3 are accepted, and id
  // 3 is names[2].
  if (id < 1 || id > int(names.size())) return Refuse(Refusal::NOT_ALLOWED);
  // The record is marked rather than removed. It keeps its place among the hero's links, and
  // AddLink can enable it again or give it to another hero.
  s.world.records.Put(names[id - 1], s.world.records.Get(names[id - 1]).Put(Staff::linkDisabled, true));
  return WithLinks(s.world, request.GetInt(CHARACTER_ID));
}

// ---- finding

std::vector<ServerObject> HeroesSought(World& world, const ServerObject& request) {
  // The first field present decides: name, payment order, platform user, and at last the hero's
  // id.
  if (request.Has(CHARACTER_NAME)) return HeroesCalled(world, request.GetText(CHARACTER_NAME));
  return HeroesWhere(world, [&](const ServerObject& hero) {
    auto isOrder = [&](auto& payment) {
      return payment.GetText(PAYMENT_ORDER_ID) == request.GetText(PAYMENT_ORDER_ID);
    };
    if (request.Has(PAYMENT_ORDER_ID)) return std::ranges::any_of(hero.GetObjects(paymentList), isOrder);
    // With a platform user, the link's record supplies the hero's id. Otherwise the request itself
    // does, so one comparison serves both.
    auto naming =
        request.Has(USER_ID)
            ? world.records.Get(Staff::LinkName(request.GetInt(USER_PLATFORM), request.GetText(USER_ID)))
            : request;
    return hero.GetInt(CHARACTER_ID) == naming.GetInt(CHARACTER_ID);
  });
}

Reply SearchHero(Session& s, const ServerObject& request) {
  auto heroes = HeroesSought(s.world, request);
  if (heroes.empty()) return Refuse(ErrorCode::CHARACTER_DOESNT_EXIST);
  // Several heroes can only be told apart by the staff, so they are sent as a list to choose from
  // instead of one full record.
  if (heroes.size() > 1) return Namesakes(heroes);
  auto& hero = heroes.front();
  auto record = Ledger(s.world, hero).WholeRecord().Put(USER_IP_ADDRESS, "127.0.0.1");
  // The hero's record keeps these under its own names with an underscore, and they are copied to
  // the keys of the reply.
  for (auto [key, kept] : {std::pair{USER_SYSTEM, "_system"},
                           {USER_LANGUAGE, "_language"},
                           {CHARACTER_CREATE_DATE, "_created"},
                           {CHARACTER_LOGIN_DATE, "_lastLogin"}})
    record.Put(key, hero.GetText(kept));
  return WithLinks(s.world, hero.GetInt(CHARACTER_ID), record);
}

// The newest first, and no more than the request's limit.
Answer TellList(std::string_view kept, std::string_view key, std::string_view limit = {}) {
  // The handler outlives this call and holds only views of the keys, so these must be constants
  // that last as long as the program.
  return [=](Session& s, const ServerObject& request) -> Reply {
    auto hero = s.world.HeroRecord(request.GetInt(CHARACTER_ID));
    if (hero.Empty()) return Refuse(ErrorCode::CHARACTER_DOESNT_EXIST);
    auto list = hero.GetObjects(kept);
    // The lists are kept oldest first. Turning the copy round before it is cut makes the cut drop
    // the oldest entries.
    std::ranges::reverse(list);
    // The clamp means that resize can only shorten: of 12 payments, a limit of 5 leaves the newest
    // 5, a limit of 50 leaves all 12, and a negative one leaves none. Without a limit key the
    // whole list is sent.
    if (!limit.empty()) list.resize(std::clamp<int>(request.GetInt(limit), 0, list.size()));
    return ServerObject{{key, list}};
  };
}

// ---- changing

Reply KickHero(Session& s, const ServerObject& request) {
  int id = OnlyHeroCalled(s.world, request.GetText(CHARACTER_NAME));
  if (!id) return Refuse(ErrorCode::CHARACTER_DOESNT_EXIST);
  if (!s.world.FindHero(id)) return Refuse(ErrorCode::PLAYER_OFFLINE);
  // The connection is closed after the reply, so that staff who kick themselves still get their
  // answer. The id is kept instead of the session, which may be gone by then, and is looked up
  // anew.
  s.AfterReply([&world = s.world, id] {
    if (Session* online = world.FindHero(id)) online->Hangup();
  });
  return ServerObject();
}

Answer SetBanned(bool banned) {
  return [banned](Session& s, const ServerObject& request) -> Reply {
    int id = OnlyHeroCalled(s.world, request.GetText(CHARACTER_NAME));
    // An id of 0 from OnlyHeroCalled ends here as well, as there is no such hero to change.
    if (!s.world.ChangeHero(id, [&](auto& hero) { hero.Put(CHARACTER_BANNED, banned); }))
      return Refuse(ErrorCode::CHARACTER_DOESNT_EXIST);
    // The ban is on record before the connection is closed. The kick's own reply is dropped,
    // because a hero who is offline can be banned too.
    if (banned) KickHero(s, request);
    return ServerObject();
  };
}

Reply RenameHero(Session& s, const ServerObject& request) {
  int id = OnlyHeroCalled(s.world, request.GetText(USER_NAME));
  std::string name = request.GetText(CHARACTER_NAME);
  // The hero itself doesn't count as a holder of the name, so "mira" may become "Mira".
  auto isOther = [id](auto& hero) { return hero.GetInt(CHARACTER_ID) != id; };
  // An unknown hero skips this test, so that the staff hear that the hero doesn't exist and not
  // that the name is taken. The folk's names count as taken too, since HeroesCalled searches them.
  if (id && (name.empty() || std::ranges::any_of(HeroesCalled(s.world, name), isOther)))
    return Refuse(Refusal::NAME_TAKEN);
  return s.world.ChangeHero(id, [&](auto& hero) { hero.Put(CHARACTER_NAME, name); })
             ? ServerObject()
             : Refuse(ErrorCode::CHARACTER_DOESNT_EXIST);
}

Reply AdjustItems(Session& s, const ServerObject& request) {
  int id = request.GetInt(CHARACTER_ID);
  auto added = FromList(request.GetObject(ITEM_ADDED).GetObjects(ITEM_LIST));
  auto removed = FromList(request.GetObject(ITEM_REMOVED).GetObjects(ITEM_LIST));
  auto isSound = [&](const Stack& stack) {
    return stack.qty >= 0 && s.world.books.Item(stack.id, stack.type);
  };
  bool done = false;
  auto adjust = [&](ServerObject& hero) {
    Ledger ledger(s.world, hero);
    // The order matters: the added stacks are checked before Pay takes anything, and Give only
    // follows a payment that went through. An unsound addition therefore leaves the hero
    // untouched.
    done = std::ranges::all_of(added, isSound) && !ledger.Pay(removed);
    if (done) ledger.Give(added);
  };
  // ChangeHero tells whether the hero exists, and done whether the adjustment was made. The two
  // give different errors.
  if (!s.world.ChangeHero(id, adjust)) return Refuse(ErrorCode::CHARACTER_DOESNT_EXIST);
  if (!done) return Refuse(Refusal::NOT_ALLOWED);
  // A hero who is playing is sent the same two lists, so that the client can follow the change.
  if (Session* online = s.world.FindHero(id))
    online->Push(ServerExtension::CHARACTER_DALC, CharacterDALC::ADJUST_ITEMS,
                 {{ITEM_ADDED, ItemList(added)}, {ITEM_REMOVED, ItemList(removed)}});
  return ServerObject();
}

const Answers staffHeroes(
    ServerExtension::ADMIN_DALC,
    {{AdminDALC::CHARACTER_SEARCH, SearchHero},
     {AdminDALC::CHARACTER_INVENTORY, TellList(CHARACTER_INVENTORY, CHARACTER_INVENTORY)},
     {AdminDALC::CHARACTER_PAYMENTS, TellList(paymentList, PAYMENTS, PAYMENT_LIMIT)},
     {AdminDALC::CHARACTER_PURCHASES, TellList(purchaseList, PURCHASES, PURCHASE_LIMIT)},
     {AdminDALC::CHARACTER_OFFERWALLS, TellList(offerwallList, OFFERWALLS)},
     {AdminDALC::KICK_PLAYER_NAME, KickHero},
     {AdminDALC::BAN_PLAYER_NAME, SetBanned(true)},
     {AdminDALC::UNBAN_PLAYER_NAME, SetBanned(false)},
     {AdminDALC::CHARACTER_RENAME, RenameHero},
     {AdminDALC::CHARACTER_ADJUST_ITEMS, AdjustItems},
     {AdminDALC::CHARACTER_PLATFORM_ADD, AddLink},
     {AdminDALC::CHARACTER_PLATFORM_ENABLE, AddLink},
     {AdminDALC::CHARACTER_PLATFORM_DISABLE, DisableLink}});

const HeroHook heroCreated{HeroHook::NewHero,
                           [](World&, ServerObject& hero) { hero.Put("_created", Date()); }};
const HeroHook heroLoggedIn{HeroHook::EachLogin,
                            [](World&, ServerObject& hero) { hero.Put("_lastLogin", Date()); }};

// "link 7 some-user on", or "off".
const SetUp linkWord{"link", [](World& world, ServerObject& hero, SetUp::Words words) {
                       PutLink(world, hero.GetInt(CHARACTER_ID),
                               {std::stoi(words.front()), words[words.size() / 2], words.back() == "on"});
                     }};

}  // namespace

}  // namespace practice

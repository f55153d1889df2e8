/*
 * Logs players in, lets them create, name and pick heroes, and ties accounts of platforms to
 * heroes. A login arrives through one of the Answers tables at the end, finds or makes an account
 * record, and passes to Enter, which fills s.account and s.hero. The other handlers start from
 * s.account and write the ids of heroes, the chosen one and the rival back to the account's
 * record. A choice made there takes effect when Enter next reads that record. ConfirmLinkage
 * relies on the rival that was stored in the account earlier.
 */
#include "character/model/IMXG0Data.h"
#include "data/AppInfo.h"
#include "net/ServerConstants.h"
#include "net/ServerExtension.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/PlayerDALC.h"
#include "net/areas/UserDALC.h"
#include "practice/Answers.h"
#include "practice/Banner.h"
#include "practice/Folk.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/SampleAccounts.h"
#include "practice/Staff.h"

using namespace stelmaran::ServerConstants;
using stelmaran::AppInfo;
using stelmaran::CharacterDALC;
using stelmaran::NFTState;
using stelmaran::PlayerDALC;
using stelmaran::ServerExtension;
using stelmaran::UserDALC;

// Accounts, their heroes, and the game data that each login loads.
namespace practice {

namespace {

constexpr auto heroes = "heroes", chosen = "chosen";  // of an account's record: its hero ids, the one to play
// The hero of a platform's account that the player has linked, until one of the two is kept.
constexpr auto rival = "rival";

NFTState StateOf(const ServerObject& hero) { return NFTState(hero.GetInt(NFT_CHARACTER_STATE)); }

// Gives the heroes in the order of the account's id list. Without a login or a hero the list is
// empty.
std::vector<ServerObject> HeroesOf(Session& s) {
  std::vector<ServerObject> list;
  for (int id : s.world.records.Get(s.account).GetInts(heroes))
    list.push_back(s.world.records.Get(HeroName(id)));
  return list;
}

// The account's hero that is meant, or an empty record.
ServerObject FindOwnHero(Session& s, const std::function<bool(const ServerObject&)>& isMeant) {
  // Searching just this account's heroes keeps an id or a token in a request from reaching a hero
  // of another account.
  auto own = HeroesOf(s);
  auto found = std::ranges::find_if(own, isMeant);
  return found == own.end() ? ServerObject() : *found;
}

// Looks through the stored heroes and compares names exactly, so "Ann" and "ann" are two names. An
// empty name counts as not free, and the callers answer it with NAME_TAKEN.
bool IsFreeName(World& world, const std::string& name) {
  return !name.empty() && std::ranges::none_of(world.records.Names("hero/"), [&](auto& record) {
    return world.records.Get(record).GetText(CHARACTER_NAME) == name;
  });
}

// The record that the client begins with.
ServerObject Play(Session& s, const ServerObject& hero) {
  // The hooks run on s.hero, so it is set first. WholeRecord comes last, for the client must get
  // the hero as the hooks leave it.
  s.hero = hero;
  HeroHook::Run(HeroHook::EachLogin, s.world, s.hero);
  return Ledger(s).WholeRecord();
}

// That hero plays from the next login on.
Reply Choose(Session& s, int id) {
  // Touches just the account's record. s.hero goes on as it is, and Enter picks up the new id at
  // the next login.
  s.world.records.Put(s.account, s.world.records.Get(s.account).Put(chosen, id));
  return ServerObject();
}

// The hero leaves the world, and the line stays.
void TakeHeroFrom(Session& s) {
  // The session is listed again after Forget, now without a hero. Replace counts on that, because
  // its delayed check looks for the session in world.sessions.
  s.world.Forget(s);
  s.hero = {};
  s.world.sessions.push_back(&s);
}

// The hero plays elsewhere now. The player reads so before the line goes dead.
void Replace(Session& former) {
  constexpr std::chrono::seconds toRead{6};
  // Held apart from former, since the delayed function needs the world before it knows whether
  // former still exists.
  World& world = former.world;
  // Must come before TakeHeroFrom, which empties the hero whose name the banner shows.
  Banner{Banner::Type::TYPE_GLOBAL_MESSAGE, 0, former.hero.GetText(CHARACTER_NAME), "notification_elsewhere"}
      .ShowTo(&former);
  TakeHeroFrom(former);
  former.replaced = true;
  // Runs later, when the player may have left already. The address is looked up in the list before
  // former.replaced is read; the other way round it could read a session that is gone. A session
  // whose flag has been cleared by then keeps its line.
  auto end = [&world, &former] {
    if (std::ranges::count(world.sessions, &former) && former.replaced) former.Hangup();
  };
  // A world without a timer ends the line at once, with no time to read.
  world.after ? world.after(toRead, end) : end();
}

// The reply to every login: the chosen hero, or the wish that the player chooses.
Reply Enter(Session& s, const std::string& name) {
  // A banned hero is refused before the session changes, so a failed login leaves s.account and
  // s.hero as they were.
  auto account = s.world.records.Get(name);
  int id = account.GetInt(chosen);
  if (s.world.HeroRecord(id).GetBool(CHARACTER_BANNED)) return Refuse(Refusal::HERO_BANNED);
  s.account = name;
  s.atConsole = false;
  // Emptied so that a second login over the same session doesn't meet its own old hero as the
  // former one. It also makes the hero selection show when nothing is chosen.
  s.hero = {};
  ServerObject reply;
  if (id) {
    // Looked up before Play gives this session the hero, so that the one found is the other
    // session and not this one.
    Session* former = s.world.FindHero(id);
    reply = Play(s, s.world.records.Get(HeroName(id)));
    if (former) Replace(*former);
  }
  // With a chosen hero these keys are added to his whole record. With a chosen id of 0 they are
  // the whole reply, and PLAYER_SHOW_HERO_SELECT is true.
  return reply.Put(USER_ID, name)
      .Put(PLAYER_ID, account.GetInt(PLAYER_ID))
      .Put(PLAYER_SHOW_HERO_SELECT, s.hero.Empty());
}

// The name must not be in use, because Put would write over that account; both callers look first.
// The new record has no chosen hero, so Enter asks the player to select one.
Reply Create(Session& s, const std::string& name, const std::string& password) {
  s.world.records.Put(name, {{PLAYER_ID, s.world.records.NextId()}, {PLAYER_PASSWORD, password}});
  return Enter(s, name);
}

// The prefix keeps these accounts apart from those under "device/", whose password is empty. A
// login by mail therefore can't end up at a device's account.
std::string MailAccount(const ServerObject& request) { return "account/" + request.GetText(CHARACTER_EMAIL); }

// A stored account goes before a sample one. LoginEmail goes on to Enter, which reads the account
// by its name, so a sample account has to be in the records under that name by then. CreateEmail
// refuses the address of a sample as taken.
ServerObject FindMailAccount(Session& s, const ServerObject& request) {
  auto account = s.world.records.Get(MailAccount(request));
  return account.Empty() ? SampleAccount(s.world, request.GetText(CHARACTER_EMAIL)) : account;
}

Reply LoginPlatform(Session& s, const ServerObject& request) {
  // The token of the pretend phone is the address of a sample account.
  ServerObject address{{CHARACTER_EMAIL, request.GetText(PLAYER_PEMB_TOKEN)}};
  // An address that leads to no account isn't refused; the login goes on with the device's account
  // below.
  if (address.GetText(CHARACTER_EMAIL).ends_with("@example.org") && !FindMailAccount(s, address).Empty())
    return Enter(s, MailAccount(address));
  // The same two ids lead to the same account again: device "d1" with anonymous id "7" gives
  // "device/d1/7". The first login with them creates it.
  auto name = "device/" + request.GetText(PLAYER_DEVICE_ID) + "/" + request.GetText(PLAYER_ANON_ID);
  return s.world.records.Get(name).Empty() ? Create(s, name, "") : Enter(s, name);
}

Reply LoginEmail(Session& s, const ServerObject& request) {
  auto account = FindMailAccount(s, request);
  // An unknown address and a wrong password get the same answer.
  if (account.Empty() || account.GetText(PLAYER_PASSWORD) != request.GetText(PLAYER_PASSWORD))
    return Refuse(ErrorCode::LOGIN_ERROR);
  return Enter(s, MailAccount(request));
}

Reply CreateEmail(Session& s, const ServerObject& request) {
  if (!FindMailAccount(s, request).Empty()) return Refuse(Refusal::NAME_TAKEN);
  return Create(s, MailAccount(request), request.GetText(PLAYER_PASSWORD));
}

// ---- the heroes of an account

// What the list tells of an avatar, which is no hero yet.
ServerObject Avatar(const ServerObject& hero) {
  // The hero's id is left out. NameCharacter finds an avatar by its token instead.
  return {{NFT_CHARACTER_RAW_DATA, hero.GetText(NFT_CHARACTER_RAW_DATA)},
          {NFT_CHARACTER_TOKEN, hero.GetText(NFT_CHARACTER_TOKEN)},
          {NFT_CHARACTER_STATE, hero.GetInt(NFT_CHARACTER_STATE)}};
}

// Shows the hero that the link points to, not the one that plays here. The link has to carry
// CHARACTER_ID and USER_PLATFORM.
ServerObject Conflict(Session& s, const ServerObject& link) {
  return PublicHero(s.world.records.Get(HeroName(link.GetInt(CHARACTER_ID))))
      .Put(LINKAGE_PLAYER_CONFLICT, true)
      .Put(USER_PLATFORM, link.GetInt(USER_PLATFORM));
}

// It tells of a rival once; whoever doesn't choose gets the list after that.
Reply GetCharacterList(Session& s, const ServerObject&) {
  auto account = s.world.records.Get(s.account);
  // Links written by PlatformLink carry no such flag. For them the list comes at once, as
  // PlatformLink has already answered with the conflict itself.
  if (auto link = account.GetObject(rival); link.GetBool(LINKAGE_PLAYER_CONFLICT)) {
    // Just the flag is cleared. The rival stays in the record, or ConfirmLinkage would have
    // nothing to compare the player's choice with.
    s.world.records.Put(s.account, account.Put(rival, link.Put(LINKAGE_PLAYER_CONFLICT, false)));
    return Conflict(s, link);
  }
  auto list = HeroesOf(s);
  for (auto& hero : list)
    if (StateOf(hero) == NFTState::dravolumAvatar) hero = Avatar(hero);
  std::ranges::transform(list, list.begin(), WithoutOwnKeys);
  list.push_back({});  // a free slot
  return ServerObject{{PLAYER_CHARACTERS, list}};
}

// Before the game it plays at once, but from the next login on only when the player has confirmed it. In
// place of a hero who plays it comes with a new login.
Reply CreateCharacter(Session& s, const ServerObject& request) {
  auto account = s.world.records.Get(s.account);
  // Reached without a login, and again after Logout, which clears s.account.
  if (account.Empty()) return Refuse(ErrorCode::LOGIN_ERROR);
  if (!IsFreeName(s.world, request.GetText(CHARACTER_NAME))) return Refuse(Refusal::NAME_TAKEN);
  auto hero = NewHero(s.world, account.GetInt(PLAYER_ID), request);
  auto ids = account.GetInts(heroes);
  ids.push_back(hero.GetInt(CHARACTER_ID));
  // The hero is stored before the account lists him, so that no listed id lacks its record.
  s.world.records.Put(HeroName(ids.back()), hero);
  s.world.records.Put(s.account, account.Put(heroes, ids));
  // Choose reads the account afresh, so the longer list must be stored by now. With heroes 4 and 9
  // and a new 12, the list is 4, 9, 12 and ids.back() is 12.
  if (!s.hero.Empty()) return Choose(s, ids.back());
  return Play(s, hero);
}

Reply ConfirmCharacter(Session& s, const ServerObject& request) {
  int id = request.GetInt(CHARACTER_ID);
  auto hero = FindOwnHero(s, [&](auto& own) { return own.GetInt(CHARACTER_ID) == id; });
  // An avatar has to be named first, which NameCharacter does. It chooses the hero as well.
  if (hero.Empty() || StateOf(hero) == NFTState::dravolumAvatar)
    return Refuse(ErrorCode::CHARACTER_DOESNT_EXIST);
  if (StateOf(hero) == NFTState::dravolumHeroFrozen) return Refuse(Refusal::HERO_FROZEN);
  return Choose(s, id);
}

Reply NameCharacter(Session& s, const ServerObject& request) {
  auto token = request.GetText(NFT_CHARACTER_TOKEN), name = request.GetText(CHARACTER_NAME);
  auto hero = FindOwnHero(s, [&](auto& own) { return own.GetText(NFT_CHARACTER_TOKEN) == token; });
  // One check for two cases: a token that fits no hero of the account, and a hero who has his name
  // already.
  if (StateOf(hero) != NFTState::dravolumAvatar) return Refuse(ErrorCode::CHARACTER_DOESNT_EXIST);
  if (!IsFreeName(s.world, name)) return Refuse(Refusal::NAME_TAKEN);
  int id = hero.GetInt(CHARACTER_ID);
  // Name and state change together. From then on the hero is no avatar, and a second naming is
  // refused.
  s.world.records.Put(HeroName(id),
                      hero.Put(CHARACTER_NAME, name).Put(NFT_CHARACTER_STATE, int(NFTState::dravolumHero)));
  return Choose(s, id);
}

// ---- the accounts of platforms: each belongs to one hero

std::string LinkName(const ServerObject& link) {
  return Staff::LinkName(link.GetInt(USER_PLATFORM), link.GetText(USER_ID));
}

// Links the account of a platform to the hero that plays now. A link of the player's own account,
// or a disabled one, is simply written anew, so linking again from another hero moves it to him.
Reply PlatformLink(Session& s, const ServerObject& request) {
  if (s.hero.Empty()) return Refuse(ErrorCode::LOGIN_ERROR);
  auto link = s.world.records.Get(LinkName(request));
  if (!link.Empty() && !link.GetBool(Staff::linkDisabled) && link.GetText("account") != s.account) {
    // The link itself stays with the other account until the player decides; this account just
    // remembers it as its rival. A later conflict takes the place of an earlier one.
    s.world.records.Put(s.account, s.world.records.Get(s.account).Put(rival, link));
    return Conflict(s, link);
  }
  int platform = request.GetInt(USER_PLATFORM);
  s.world.records.Put(LinkName(request), {{USER_PLATFORM, platform},
                                          {USER_ID, request.GetText(USER_ID)},
                                          {CHARACTER_ID, s.heroID()},
                                          {"account", s.account}});
  return ServerObject{{USER_PLATFORM, platform}, {CHARACTER_PLATFORMS, std::vector{platform}}};
}

// Takes the hero off the account's list but leaves the hero's own record alone. If he was the
// chosen one, the next login asks for a selection. An id of -1, for no hero, changes nothing.
void Disown(World& world, const std::string& name, int id) {
  auto account = world.records.Get(name);
  if (account.Empty()) return;
  auto ids = account.GetInts(heroes);
  std::erase(ids, id);
  if (account.GetInt(chosen) == id) account.Put(chosen, 0);
  world.records.Put(name, account.Put(heroes, ids));
}

// The hero that is kept is this account's from now on. Where none was given up, the player chooses among all.
Reply ConfirmLinkage(Session& s, const ServerObject& request) {
  auto link = s.world.records.Get(s.account).GetObject(rival);
  int kept = request.GetInt(LINKAGE_SELECTED_CHARACTER_ID),
      lost = request.GetInt(LINKAGE_IGNORED_CHARACTER_ID);
  // -1 stands for no hero in play, and the client must name that side as -1 too.
  int linked = link.GetInt(CHARACTER_ID), playing = s.hero.Empty() ? -1 : s.heroID();
  // The two ids of the request must be the two of the conflict, in either order. With 9 linked and
  // 4 playing, kept 4 and lost 9 both sort to (4, 9) and pass; kept 4 and lost 7 give (4, 7) and
  // are refused.
  if (link.Empty() || kept == -1 || std::minmax(kept, lost) != std::minmax(linked, playing))
    return Refuse(ErrorCode::CHARACTER_DOESNT_EXIST);
  // Both accounts lose their hero first, whichever is kept. The kept one is then added here, so he
  // can't be listed twice or in two accounts.
  Disown(s.world, link.GetText("account"), linked);
  Disown(s.world, s.account, playing);

  // Read only after Disown has stored its changes, or the old list would be written back.
  auto account = s.world.records.Get(s.account), hero = s.world.records.Get(HeroName(kept));
  auto ids = account.GetInts(heroes);
  ids.push_back(kept);
  // Once the rival is removed, the same confirmation sent again is refused.
  s.world.records.Put(s.account, account.Put(heroes, ids).Put(rival, nullptr));
  s.world.records.Put(HeroName(kept), hero.Put(PLAYER_ID, account.GetInt(PLAYER_ID)));
  // The link follows the kept hero into this account, so PlatformLink sees no conflict here any
  // more.
  s.world.records.Put(LinkName(link), link.Put(CHARACTER_ID, kept).Put("account", s.account));
  // Here the kept hero is the linked one, since -1 can't be kept.
  if (playing == -1) return ServerObject{{PLAYER_SHOW_HERO_SELECT, true}};
  return Choose(s, kept);
}

// The connection stays open, and another login may follow on it.
Reply Logout(Session& s, const ServerObject&) {
  s.account.clear();
  TakeHeroFrom(s);
  return ServerObject();
}

Reply LoadXMLs(Session& s, const ServerObject&) {
  std::vector<ServerObject> documents;
  for (const auto& [name, text] : s.world.books.Texts())
    documents.push_back({{XML_NAME, name}, {XML_DATA, s.Packed(text)}});
  return ServerObject{{XMLS, documents}};
}

// The client also tells where it runs.
Answer Login(Reply (*login)(Session&, const ServerObject&)) {
  // Notes the platform before the login runs. The range takes in both of its ends and rests on the
  // numeric order of the constants.
  return [login](Session& s, const ServerObject& request) {
    int platform = request.GetInt(PLAYER_PLATFORM);
    s.inBrowser = AppInfo::PLATFORM_STANDALONE <= platform && platform <= AppInfo::PLATFORM_FACEBOOK;
    return login(s, request);
  };
}

// The older logins give the same things under other keys.
Answer Older(Reply (*login)(Session&, const ServerObject&)) {
  // Takes its own copy of the request, because Put changes it. These logins don't pass through
  // Login, so s.inBrowser stays as it was.
  return [login](Session& s, ServerObject request) {
    return login(s, request.Put(PLAYER_PASSWORD, request.GetText(USER_PASSWORD))
                        .Put(PLAYER_DEVICE_ID, request.GetText(USER_ID))
                        .Put(PLAYER_PEMB_TOKEN, request.GetText(USER_TOKEN)));
  };
}

// Nothing here calls these tables by name. Their constructors, run when the program starts, make
// the handlers known.
const Answers player(ServerExtension::PLAYER_DALC, {{PlayerDALC::LOGIN_PLATFORM, Login(LoginPlatform)},
                                                    {PlayerDALC::LOGIN_EMAIL, Login(LoginEmail)},
                                                    {PlayerDALC::CREATE_EMAIL, Login(CreateEmail)},
                                                    {PlayerDALC::GET_CHARACTER_LIST, GetCharacterList},
                                                    {PlayerDALC::CREATE_CHARACTER, CreateCharacter},
                                                    {PlayerDALC::SELECT_CHARACTER, ConfirmCharacter},
                                                    {PlayerDALC::NAME_CHARACTER, NameCharacter},
                                                    {PlayerDALC::CONFIRM_LINKAGE, ConfirmLinkage}});
const Answers links(ServerExtension::CHARACTER_DALC, {{CharacterDALC::PLATFORM_LINK, PlatformLink}});
const Answers user(ServerExtension::USER_DALC, {{UserDALC::LOGIN_EMAIL, Older(LoginEmail)},
                                                {UserDALC::CREATE, Older(CreateEmail)},
                                                {UserDALC::LOGIN_PLATFORM_AGNOSTIC, Older(LoginPlatform)},
                                                {UserDALC::LOGOUT, Logout},
                                                {UserDALC::LOAD_XMLS, LoadXMLs}});

}  // namespace

}  // namespace practice

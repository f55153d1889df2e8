#include <fstream>

#include "core/util/Zlib.h"
#include "net/ServerConstants.h"
#include "net/ServerExtension.h"
#include "practice/Answers.h"
#include "practice/GameData.h"
#include "practice/Hero.h"
#include "practice/SampleAccounts.h"

using namespace stelmaran::ServerConstants;
using stelmaran::ServerExtension;

// Accounts, their heroes, and the game data that each login loads.
namespace practice {

namespace {

constexpr int loginError = 2, nameTaken = 3;
constexpr auto heroes = "heroes", chosen = "chosen";  // of an account's record: its hero ids, the one to play

std::string HeroName(int id) { return "hero/" + std::to_string(id); }

// The reply to every login: the chosen hero, or the wish that the player chooses.
Reply Enter(Session& s, const std::string& name) {
  auto account = s.world.records.Get(name);
  s.account = name;
  s.hero = {};
  ServerObject reply;
  if (int id = account.GetInt(chosen)) {
    if (Session* other = s.world.FindHero(id)) other->Hangup();
    reply = s.hero = s.world.records.Get(HeroName(id));
  }
  return reply.Put(USER_ID, name)
      .Put(PLAYER_ID, account.GetInt(PLAYER_ID))
      .Put(PLAYER_SHOW_HERO_SELECT, s.hero.Empty());
}

Reply Create(Session& s, const std::string& name, const std::string& password) {
  s.world.records.Put(name, {{PLAYER_ID, s.world.records.NextId()}, {PLAYER_PASSWORD, password}});
  return Enter(s, name);
}

std::string MailAccount(const ServerObject& request) { return "account/" + request.GetText(CHARACTER_EMAIL); }

ServerObject FindMailAccount(Session& s, const ServerObject& request) {
  auto account = s.world.records.Get(MailAccount(request));
  return account.Empty() ? SampleAccount(s.world, request.GetText(CHARACTER_EMAIL)) : account;
}

Reply LoginPlatform(Session& s, const ServerObject& request) {
  auto name = "device/" + request.GetText(PLAYER_DEVICE_ID) + "/" + request.GetText(PLAYER_ANON_ID);
  return s.world.records.Get(name).Empty() ? Create(s, name, "") : Enter(s, name);
}

Reply LoginEmail(Session& s, const ServerObject& request) {
  auto account = FindMailAccount(s, request);
  if (account.Empty() || account.GetText(PLAYER_PASSWORD) != request.GetText(PLAYER_PASSWORD))
    return Refuse(loginError);
  return Enter(s, MailAccount(request));
}

Reply CreateEmail(Session& s, const ServerObject& request) {
  if (!FindMailAccount(s, request).Empty()) return Refuse(nameTaken);
  return Create(s, MailAccount(request), request.GetText(PLAYER_PASSWORD));
}

Reply GetCharacterList(Session& s, const ServerObject&) {
  std::vector<ServerObject> list;
  for (int id : s.world.records.Get(s.account).GetInts(heroes))
    list.push_back(s.world.records.Get(HeroName(id)));
  list.push_back({});  // a free slot
  return ServerObject{{PLAYER_CHARACTERS, list}};
}

// It plays at once, but from the next login on only when the player has confirmed it.
Reply CreateCharacter(Session& s, const ServerObject& request) {
  auto account = s.world.records.Get(s.account);
  if (account.Empty()) return Refuse(loginError);
  if (request.GetText(CHARACTER_NAME).empty()) return Refuse(nameTaken);
  for (const auto& name : s.world.records.Names("hero/"))
    if (s.world.records.Get(name).GetText(CHARACTER_NAME) == request.GetText(CHARACTER_NAME))
      return Refuse(nameTaken);
  s.hero = NewHero(s.world, account.GetInt(PLAYER_ID), request);
  auto ids = account.GetInts(heroes);
  ids.push_back(s.hero.GetInt(CHARACTER_ID));
  s.world.records.Put(HeroName(ids.back()), s.hero);
  s.world.records.Put(s.account, account.Put(heroes, ids));
  return s.hero;
}

Reply ConfirmCharacter(Session& s, const ServerObject& request) {
  auto account = s.world.records.Get(s.account);
  auto ids = account.GetInts(heroes);
  if (std::find(ids.begin(), ids.end(), request.GetInt(CHARACTER_ID)) == ids.end()) return Refuse(loginError);
  s.world.records.Put(s.account, account.Put(chosen, request.GetInt(CHARACTER_ID)));
  return ServerObject();
}

Reply Logout(Session& s, const ServerObject&) {
  s.account.clear();
  s.hero = {};
  return ServerObject();
}

Reply LoadXMLs(Session& s, const ServerObject&) {
  std::vector<ServerObject> documents;
  for (const auto& [name, text] : GameData(s.world.root / "books"))
    documents.push_back({{XML_NAME, name}, {XML_DATA, ServerObject::Value::Bytes(stelmaran::Deflate(text))}});
  return ServerObject{{XMLS, documents}};
}

const Answers player(ServerExtension::PLAYER_DALC, {{1, LoginPlatform},
                                                    {2, LoginEmail},
                                                    {3, CreateEmail},
                                                    {4, GetCharacterList},
                                                    {5, CreateCharacter},
                                                    {6, ConfirmCharacter}});
const Answers user(ServerExtension::USER_DALC, {{4, Logout}, {5, LoadXMLs}});

}  // namespace

}  // namespace practice

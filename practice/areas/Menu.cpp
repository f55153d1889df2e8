/*
 * Keeps the hero's settings and tutorial progress as they are sent, and hands out the daily
 * rewards. The settings are copied from the request to the hero with little or no checking, and
 * the reply is empty or repeats what was set. A reward is checked against the books, the hero and
 * the Ledger, then marked as taken and given.
 */
#include "net/areas/CharacterDALC.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"

using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;
using stelmaran::ServerExtension;

// What the tutorial and the settings keep with a hero, and the gifts of the town.
namespace practice {

namespace {

Reply SaveTutorial(Session& s, const ServerObject& request) {
  s.hero.Put(CHARACTER_TUTORIAL, request.GetBools(CHARACTER_TUTORIAL));
  return ServerObject();
}

Reply SaveConfig(Session& s, const ServerObject& request) {
  // Each of these flags is written at every save, so a request has to carry them all and not just
  // the one that was changed.
  for (auto flag : {CHARACTER_AUTO_PILOT, CHARACTER_CHAT_ENABLED, CHARACTER_FRIEND_REQUESTS_ENABLED,
                    CHARACTER_DUEL_REQUESTS_ENABLED, CHARACTER_SHOW_HELM, CHARACTER_SHOW_MOUNT,
                    CHARACTER_SHOW_BODY, CHARACTER_SHOW_ACCESSORY})
    s.hero.Put(flag, request.GetBool(flag));
  s.hero.Put(CHARACTER_CHAT_CHANNEL, request.GetInt(CHARACTER_CHAT_CHANNEL));
  // The list replaces the former one; nothing is merged.
  s.hero.Put(CHARACTER_LOCKED_ITEMS, request.GetObjects(CHARACTER_LOCKED_ITEMS));
  return ServerObject();
}

Reply ShowNameplate(Session& s, const ServerObject& request) {
  constexpr int nameplate = 2;
  // Doubled braces are how fmt writes a single one, so this gives {"showNameplate":true} or the
  // same with false.
  std::string json = fmt::format(R"({{"showNameplate":{}}})", request.GetBool(SHOW_NAMEPLATE));
  std::vector<ServerObject> infos = s.hero.GetObjects(CHARACTER_EXTRAINFO);
  // Entries with other keys stay. Without this step each change would add one more entry for the
  // nameplate.
  std::erase_if(infos, [](auto& info) { return info.GetInt(CEID_KEY) == nameplate; });
  infos.push_back({{CHARACTER_ID, s.heroID()}, {CEID_KEY, nameplate}, {CEID_DATA, json}});
  s.hero.Put(CHARACTER_EXTRAINFO, infos);
  return ServerObject{{CHANGE_NAMEPLATE, json}};
}

// A reward goes by its place in the list. Each is there once a day; a unique one, once.
Reply ItemReward(Session& s, const ServerObject& request) {
  int id = request.GetInt(ITEM_REWARD_ID);
  Stacks rewards = Documents::StacksIn(s.world.books.Variable("rewards"));
  if (id < 0 || id >= std::ssize(rewards)) return Refuse(ErrorCode::ALREADY_PURCHASED);
  const Stack& reward = rewards[size_t(id)];
  Ledger ledger(s);
  // The mark is kept by place, as _reward3 for id 3, so a new order of the list moves the marks to
  // other rewards. The part of Date() before the first space serves as the day.
  std::string taken = fmt::format("_reward{}", id), today = Date().substr(0, Date().find(' '));
  bool isUnique = s.world.books.Item(reward.id, reward.type).attribute("unique").as_bool();
  // The mark holds for its day only, as another day gives another text. What is unique is refused
  // on later days too, once the ledger knows it.
  if (s.hero.GetText(taken) == today || (isUnique && ledger.Knows(reward.id, reward.type)))
    return Refuse(ErrorCode::ALREADY_PURCHASED);
  s.hero.Put(taken, today);
  ledger.Give({reward});
  return ItemList({reward});
}

Reply NoOfferwallCredits(Session&, const ServerObject&) { return ServerObject{{OFFERWALL_CREDITS, 0}}; }

const Answers menu(ServerExtension::CHARACTER_DALC, {{CharacterDALC::SAVE_TUTORIAL, SaveTutorial},
                                                     {CharacterDALC::SAVE_CONFIG, SaveConfig},
                                                     {CharacterDALC::SHOW_NAMEPLATE, ShowNameplate},
                                                     {CharacterDALC::ITEM_REWARD, ItemReward},
                                                     {CharacterDALC::CHECK_OFFERWALL, NoOfferwallCredits}});

}  // namespace

}  // namespace practice

/*
 * Tells who heroes are and lets a player change his name or the list of those he ignores. Requests
 * about another hero go through HeroesMeant, which may find several; those that need a single one
 * refuse any other number. Former names lie in a record of their own under the hero's id, which
 * RenameHero writes and GetFormerNames reads. The cooldown of a renaming is kept in that record
 * too, while the mark that the free change is gone is on the hero.
 */
#include <fmt/chrono.h>

#include "core/util/Parse.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/ChatDALC.h"
#include "practice/Answers.h"
#include "practice/Folk.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/Presence.h"
#include "practice/Statistics.h"

using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;
using stelmaran::ChatDALC;
using stelmaran::ServerExtension;

// Who heroes are: their cards, their figures and their names.
namespace practice {

namespace {

// ---- finding heroes

Reply GetProfile(Session& s, const ServerObject& request) {
  auto heroes = HeroesMeant(s.world, request);
  // Several heroes can share a name, and none is picked by chance. GetNamesakes gives the list of
  // them.
  if (heroes.size() != 1) return Refuse(ErrorCode::UNKNOWN_HERO);
  return PublicHero(heroes[0]).Put(USER_ONLINE, Presence::IsOnline(s.world, heroes[0].GetInt(CHARACTER_ID)));
}

Reply GetNamesakes(Session& s, const ServerObject& request) {
  return Namesakes(HeroesMeant(s.world, request));
}

Reply GetOnline(Session& s, const ServerObject& request) {
  int id = request.GetInt(CHARACTER_ID);
  // An empty object means offline or unknown; neither is refused.
  return Presence::IsOnline(s.world, id) ? ServerObject{{CHARACTER_ID, id}} : ServerObject();
}

// ---- figures

Reply GetCounters(Session& s, const ServerObject&) {
  ServerObject reply;
  // The sums are read as 64-bit numbers, the counts as plain ones. A figure in the wrong list
  // could be cut off.
  for (auto key : statistics::sums) reply.Put(key, s.hero.GetLong(key));
  for (auto key : statistics::counts) reply.Put(key, s.hero.GetInt(key));
  // This is added to the reply and not to the hero, or each request would count the same seconds
  // again.
  CountUp(reply, CHARACTER_LOGIN_SECONDS, Presence::SecondsOnline(s.world, s.heroID()));
  return reply;
}

// ---- names

std::string NamesRecord(const ServerObject& hero) {
  // The id stays when the name changes, so all former names of hero 42 are found under names/42.
  return fmt::format("names/{}", hero.GetInt(CHARACTER_ID));
}

Reply RenameHero(Session& s, const ServerObject& request) {
  // The same item that Serve in Shop.cpp hands out for a changename service; the two ids have to
  // agree.
  constexpr int quill = 20, consumable = ItemRef::ITEM_TYPE_CONSUMABLE;
  constexpr std::chrono::milliseconds cooldown = std::chrono::hours(24);
  auto name = request.GetText(CHARACTER_NAME);
  if (name.empty()) return Refuse(Refusal::NOT_ALLOWED);

  // Nobody buys a quill only to hear that he has to wait.
  auto former = s.world.records.Get(NamesRecord(s.hero));
  int64_t now = Moment();
  // In milliseconds: 23 hours after a change the wait is 3600000, and from 24 hours on it is 0 or
  // less and the change may go on.
  if (int64_t wait = former.GetLong("nextChange") - now; wait > 0)
    return Refuse(ErrorCode::CHANGENAME_COOLDOWN)->Put(CHARACTER_CHANGENAME_COOLDOWN, wait);
  // It has to be read before the flag is set below, since the reply depends on it once more. When
  // the change is free, Pay isn't even called.
  bool isFree = !s.hero.GetBool(CHARACTER_NAMEHASCHANGED);
  if (!isFree && Ledger(s).Pay({{quill, consumable, 1}})) return Refuse(ErrorCode::NOT_ENOUGH_CHANGENAME);

  // The two lists run side by side: a date belongs to the name at the same place, so both must
  // grow together. The date is the day on which that name was given up.
  auto names = former.GetTexts("names"), dates = former.GetTexts("dates");
  names.push_back(s.hero.GetText(CHARACTER_NAME));
  dates.push_back(fmt::format("{:%m/%d/%Y}", fmt::gmtime(time_t(now / 1000))));  // shown as it is sent
  // This must happen before the hero gets his new name, because the old one is taken from him for
  // the list. The record is written anew as a whole, so a further field would have to be carried
  // over here.
  s.world.records.Put(NamesRecord(s.hero),
                      {{"names", names}, {"dates", dates}, {"nextChange", now + cooldown.count()}});
  s.hero.Put(CHARACTER_NAME, name).Put(CHARACTER_NAMEHASCHANGED, true);
  ServerObject reply{{CHARACTER_NAME, name}};
  return isFree ? reply : reply.Put(ITEM_ID, quill).Put(ITEM_TYPE, consumable).Put(ITEM_QTY, 1);
}

Reply GetFormerNames(Session& s, const ServerObject& request) {
  auto heroes = HeroesMeant(s.world, request);
  if (heroes.size() != 1) return Refuse(ErrorCode::UNKNOWN_HERO);
  auto name = heroes[0].GetText(CHARACTER_NAME);
  auto former = s.world.records.Get(NamesRecord(heroes[0]));
  // RenameHero writes the flag and the record together, so a flag without a record isn't from
  // there. An earlier name is made up for it: Rowan was once YoungRowan.
  if (former.Empty() && heroes[0].GetBool(CHARACTER_NAMEHASCHANGED))  // one of the folk
    former = {{"names", std::vector{"Young" + name}}, {"dates", std::vector<std::string>{"03/21/2025"}}};
  // The wait is blanked, as it concerns only the hero himself, and the name of today goes along
  // with the old ones.
  return former.Put("nextChange", {}).Put("characterName", name);
}

// ---- whom the hero doesn't want to hear

Answer Ignoring(bool ignores) {
  // One procedure serves both requests. The flag is captured by value because the parameter is
  // gone when the answer is called.
  return [ignores](Session& s, const ServerObject& request) -> Reply {
    auto heroes = HeroesMeant(s.world, request);
    if (heroes.size() != 1) return Refuse(ErrorCode::UNKNOWN_HERO);
    // Taking oneself off the list is let through, as it does no more than clear an entry.
    if (ignores && heroes[0].GetInt(CHARACTER_ID) == s.heroID()) return Refuse(Refusal::ONESELF);
    ServerObject entry{{CHARACTER_ID, heroes[0].GetInt(CHARACTER_ID)},
                       {CHARACTER_NAME, heroes[0].GetText(CHARACTER_NAME)}};
    auto ignored = s.hero.GetObjects(CHARACTER_CHAT_IGNORES);
    // Erasing first keeps one entry for each hero and renews his name if he is ignored again after
    // a renaming. Unignoring somebody who isn't on the list changes nothing and still gets his
    // entry as the reply.
    std::erase_if(ignored,
                  [&](auto& other) { return other.GetInt(CHARACTER_ID) == entry.GetInt(CHARACTER_ID); });
    if (ignores) ignored.push_back(entry);
    s.hero.Put(CHARACTER_CHAT_IGNORES, ignored);
    return entry;
  };
}

const Answers profileAnswers(ServerExtension::CHARACTER_DALC,
                             {{CharacterDALC::GET_PROFILE, GetProfile},
                              {CharacterDALC::GET_PROFILESPOSIBLES, GetNamesakes},
                              {CharacterDALC::GET_ONLINE, GetOnline},
                              {CharacterDALC::GET_STATS, GetCounters},
                              {CharacterDALC::CHANGE_HEROTAG_NAME, RenameHero},
                              {CharacterDALC::GET_PROFILE_NAME_HISTORY, GetFormerNames}});
const Answers ignoreAnswers(ServerExtension::CHAT_DALC,
                            {{ChatDALC::IGNORE, Ignoring(true)}, {ChatDALC::UNIGNORE, Ignoring(false)}});

}  // namespace

}  // namespace practice

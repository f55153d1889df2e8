/*
 * Hands out the calendar's daily rewards and keeps track of quests and achievements. Both kinds of
 * goal run through the one struct Goals, which differs between them only in its book and keys. A
 * deed reaches CountDeed, which moves the goals that name it and, if the hero has a session,
 * queues pushes until after the reply; later the hero collects the reward through Loot. Logging in
 * deals new quests, at most once a day, and a new hero starts with every achievement at zero. All
 * progress is kept in the hero's record.
 */
#include "net/areas/CharacterDALC.h"
#include "net/areas/GameDALC.h"
#include "practice/Banner.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/SetUp.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;

namespace {

// The first ten characters of a date such as "0001-01-01 00:00:00" are its day, which makes it
// comparable with stored dates by their beginning.
std::string Today() { return Date().substr(0, 10); }

// The reply always holds an object, and callers rely on it when they add their own keys with an
// arrow.
Reply Reward(Session& s, pugi::xml_node record) {
  Stacks items = Documents::StacksIn(record);
  Ledger(s).Give(items);
  return ItemList(items);
}

// ---- the calendar

constexpr auto calendarKey = "first_days";

Reply ClaimDay(Session& s, const ServerObject&) {
  // The calendar counts claims and not days gone by: after day 4 comes day 5, however long the
  // hero stayed away. Past the last day there is no record, and the claim is refused.
  int day = s.hero.GetInt(CHARACTER_DAILY_ID) + 1;
  auto reward = s.world.books["DailyRewardBook"]
                    .find_child_by_attribute("link", calendarKey)
                    .find_child_by_attribute("day", std::to_string(day).c_str());
  if (!reward || s.hero.GetText(CHARACTER_DAILY_DATE).starts_with(Today()))
    return Refuse(Refusal::NOT_ALLOWED);
  // The date is stored so that a second claim on the same day is refused above.
  s.hero.Put(CHARACTER_DAILY_ID, day).Put(CHARACTER_DAILY_DATE, Date());
  return Reward(s, reward.child("items"))->Put(CHARACTER_DAILY_ID, day).Put(CHARACTER_DAILY_DATE, Date());
}

void GiveCalendar(ServerObject& hero) {
  constexpr int calendar = 3;
  auto infos = hero.GetObjects(CHARACTER_EXTRAINFO);
  // This runs at each login, so a hero who already has the calendar must not get another.
  if (std::ranges::any_of(infos, [](auto& info) { return info.GetInt(CEID_KEY) == calendar; })) return;
  infos.push_back(
      {{CHARACTER_ID, hero.GetInt(CHARACTER_ID)}, {CEID_KEY, calendar}, {CEID_DATA, calendarKey}});
  hero.Put(CHARACTER_EXTRAINFO, infos);
}

// ---- goals: quests and achievements, whose records name the deed that counts for them

struct Goals {
  const char *book, *path;
  std::string_view list, id, progress, completed, looted;

  pugi::xml_node All(World& world) const { return world.books[book].first_element_by_path(path); }
  pugi::xml_node Find(World& world, int number) const { return WithID(All(world), number); }
  // Builds the entry anew from a count. With an amount of 20, a count of 23 becomes progress 20
  // and completed. A record without an amount needs 100. The looted mark starts out false, so this
  // must not be used to update a goal that was already collected.
  ServerObject Entry(World& world, int number, int count) const {
    int amount = Find(world, number).attribute("amount").as_int(100);
    return {{id, number}, {progress, std::min(count, amount)}, {completed, count >= amount}, {looted, false}};
  }
  ServerObject Of(const ServerObject& hero) const { return {{list, hero.GetObjects(list)}}; }

  // Those that have moved.
  std::vector<ServerObject> Count(World& world, ServerObject& hero, std::string_view deed, int amount) const {
    std::vector<ServerObject> moved;
    auto goals = hero.GetObjects(list);
    for (auto& goal : goals) {
      // Completed goals are left alone. That keeps their looted mark, which Entry would reset, and
      // means that a goal is reported as completed only once.
      if (goal.GetBool(completed) || Find(world, goal.GetInt(id)).attribute("deed").value() != deed) continue;
      goal = Entry(world, goal.GetInt(id), goal.GetInt(progress) + amount);
      moved.push_back(goal);
    }
    hero.Put(list, goals);
    return moved;
  }

  // An entry of the same number is replaced, so a goal is held once at most; it moves to the end
  // of the list.
  void Set(World& world, ServerObject& hero, int number, int count) const {
    auto goals = hero.GetObjects(list);
    std::erase_if(goals, [&](auto& goal) { return goal.GetInt(id) == number; });
    goals.push_back(Entry(world, number, count));
    hero.Put(list, goals);
  }

  Reply Loot(Session& s, int number, bool stays) const {
    auto goals = s.hero.GetObjects(list);
    auto goal = std::ranges::find_if(goals, [&](auto& each) { return each.GetInt(id) == number; });
    // Refuses what the hero doesn't have, what isn't finished and what was already collected, so a
    // reward is paid once per goal.
    if (goal == goals.end() || !goal->GetBool(completed) || goal->GetBool(looted))
      return Refuse(Refusal::NOT_ALLOWED);
    goal->Put(looted, true);
    // Achievements stay in the list, marked as looted. Quests go, which frees their place and lets
    // DealQuests hand out the same one again later.
    if (!stays) goals.erase(goal);
    s.hero.Put(list, goals);
    return Reward(s, Find(s.world, number))->Put(list, goals);
  }
};

// The path "." stays at the book's own node, since the quests aren't wrapped in a further element
// as the achievements are.
constexpr Goals quests{
    "DailyQuestBook",  ".", DAILY_QUESTS, DAILY_QUEST_ID, DAILY_QUEST_PROGRESS, DAILY_QUEST_COMPLETED,
    DAILY_QUEST_LOOTED};
constexpr Goals achievements{"CharacterAchievementBook", "achievements",
                             CHAR_ACHIEVEMENT,           CHAR_ACHIEVEMENT_ID,
                             CHAR_ACHIEVEMENT_PROGRESS,  CHAR_ACHIEVEMENT_COMPLETED,
                             CHAR_ACHIEVEMENT_LOOTED};

// Each day brings the next ones of the book that the hero doesn't have, while there is room.
void DealQuests(World& world, ServerObject& hero) {
  if (hero.GetText("_questDay") == Today()) return;
  // The day is marked even if there turns out to be no room. A place that frees up later today is
  // filled on the next day, not by asking again.
  hero.Put("_questDay", Today());
  int kinds = int(quests.All(world).select_nodes("quest").size()),
      gain = world.books.Variable("dailyQuestGain").text().as_int();
  size_t limit = world.books.Variable("dailyQuestLimit").text().as_int();
  // Ends when the day's share is dealt, the hero is at the limit, or each kind was tried once.
  // Without the last, a hero who holds every quest would keep this going forever.
  for (int tried = 0; tried < kinds && gain > 0 && hero.GetObjects(DAILY_QUESTS).size() < limit; ++tried) {
    int next = hero.GetInt("_nextQuest");
    // The place in the book is kept with the hero and wraps around. With five kinds and 3 next, a
    // hero who holds quest 3 skips it and gets 4, then 0. This counts on the quests being numbered
    // from 0 without gaps.
    hero.Put("_nextQuest", (next + 1) % kinds);
    if (std::ranges::any_of(hero.GetObjects(DAILY_QUESTS),
                            [&](auto& held) { return held.GetInt(DAILY_QUEST_ID) == next; }))
      continue;
    quests.Set(world, hero, next, 0);
    --gain;
  }
}

void PushQuests(Session& s) {
  s.Push(stelmaran::ServerExtension::GAME_DALC, stelmaran::GameDALC::DAILY_QUESTS_UPDATE, quests.Of(s.hero));
}

Reply CheckQuests(Session& s, const ServerObject&) {
  DealQuests(s.world, s.hero);
  PushQuests(s);
  // An empty reply: the push has already brought the quests.
  return {};
}

// Of several at once, those that are due.
Reply LootAchievements(Session& s, const ServerObject& request) {
  Stacks all;
  // Each goal is looted on its own, so one that isn't due doesn't hold up the others. Its refusal
  // is expected to carry no item list and so adds nothing.
  for (int number : request.GetInts(CHAR_ACHIEVEMENT_MULTIPLE_IDS))
    for (const auto& stack : FromList(achievements.Loot(s, number, true)->GetObjects(ITEM_LIST)))
      all.push_back(stack);
  return all.empty() ? Refuse(Refusal::NOT_ALLOWED)
                     : ItemList(all).Put(achievements.list, s.hero.GetObjects(achievements.list));
}

// Shows what the reward would be without giving it or marking anything.
Reply PreviewAchievement(Session& s, const ServerObject& request) {
  auto record = achievements.Find(s.world, request.GetInt(CHAR_ACHIEVEMENT_ID));
  return record ? ItemList(Documents::StacksIn(record)) : Refuse(Refusal::NOT_ALLOWED);
}

void PushAchievements(Session& s, const std::vector<ServerObject>& moved) {
  s.Push(stelmaran::ServerExtension::GAME_DALC, stelmaran::GameDALC::CHARACTER_ACHIEVEMENTS_UPDATE,
         achievements.Of(s.hero));
  for (const auto& goal : moved) {
    // The push above carries the whole list, but a banner is only for goals that this deed
    // finished.
    if (!goal.GetBool(achievements.completed)) continue;
    auto record = achievements.Find(s.world, goal.GetInt(achievements.id));
    Banner{.type = Banner::Type::TYPE_CHARACTER_ACHIEVEMENT_COMPLETED,
           .name = record.attribute("name").value()}
        .ShowTo(&s);
  }
}

void CountDeed(World& world, ServerObject& hero, std::string_view deed, int amount) {
  auto questsMoved = quests.Count(world, hero, deed, amount),
       achievementsMoved = achievements.Count(world, hero, deed, amount);
  // Counting is done by now, so a hero without a session still makes progress; only the pushes are
  // left out.
  Session* s = world.FindHero(hero.GetInt(CHARACTER_ID));
  if (!s) return;
  // Pushing waits until the reply to the request that caused the deed is out. The callback for
  // achievements takes a copy of those that moved, as the local list is gone by then.
  if (!questsMoved.empty()) s->AfterReply([s] { PushQuests(*s); });
  if (!achievementsMoved.empty())
    s->AfterReply([s, achievementsMoved] { PushAchievements(*s, achievementsMoved); });
}

const Deed goalsCount{CountDeed};
// Entering every achievement now is what lets Count work later, for it moves only goals that are
// in the list.
const HeroHook goalsOfNewHero{HeroHook::NewHero, [](World& world, ServerObject& hero) {
                                for (auto record : achievements.All(world).children("achievement"))
                                  achievements.Set(world, hero, record.attribute("id").as_int(), 0);
                              }};
const HeroHook goalsOfTheDay{HeroHook::EachLogin, [](World& world, ServerObject& hero) {
                               GiveCalendar(hero);
                               DealQuests(world, hero);
                             }};

const Answers daily(stelmaran::ServerExtension::CHARACTER_DALC,
                    {{CharacterDALC::DAILY_REWARD, ClaimDay},
                     {CharacterDALC::DAILY_QUEST_CHECK, CheckQuests},
                     {CharacterDALC::DAILY_QUEST_LOOT,
                      [](Session& s, auto& request) {
                        // False takes the quest off the list once it is collected.
                        return quests.Loot(s, request.GetInt(DAILY_QUEST_ID), false);
                      }},
                     {CharacterDALC::CHARACTER_ACHIEVEMENT_LOOT,
                      [](Session& s, auto& request) {
                        // True keeps the achievement, so it can't be earned a second time.
                        return achievements.Loot(s, request.GetInt(CHAR_ACHIEVEMENT_ID), true);
                      }},
                     {CharacterDALC::CHARACTER_ACHIEVEMENTS_MULTIPLE_LOOT, LootAchievements},
                     {CharacterDALC::CHARACTER_ACHIEVEMENT_CHECK_LOOT, PreviewAchievement}});
const Answers questsAnew(stelmaran::ServerExtension::GAME_DALC,
                         {{stelmaran::GameDALC::DAILY_QUESTS_UPDATE,
                           [](Session& s, auto&) -> Reply { return quests.Of(s.hero); }}});

//   calendar 7 1      it has claimed seven days, the last of them one day ago; `calendar 0`: never any
//   quest 3 2         that quest, and how far it has come; `achievement` likewise
const SetUp calendarWord{"calendar", [](World&, ServerObject& hero, SetUp::Words words) {
                           auto numbers = SetUp::Numbers(words);
                           // With one number the date lies in the year 1, so the next day can be
                           // claimed at once. `calendar 7 1` gives yesterday's date, so day 8 is
                           // due; `calendar 7 0` counts as claimed today and has to wait.
                           hero.Put(CHARACTER_DAILY_ID, numbers.at(0))
                               .Put(CHARACTER_DAILY_DATE,
                                    numbers.size() < 2
                                        ? "0001-01-01 00:00:00"
                                        : Date(engine::WallClock::Now() - std::chrono::days(numbers[1])));
                         }};

SetUp::Change GoalWord(const Goals& goals) {
  // The goals are held by reference, which works for the two constants above because they last as
  // long as the program. A local one would be gone before the word is used.
  return [&goals](World& world, ServerObject& hero, SetUp::Words words) {
    auto numbers = SetUp::Numbers(words);
    goals.Set(world, hero, numbers.at(0), numbers.at(1));
  };
}
const SetUp questWord{"quest", GoalWord(quests)}, achievementWord{"achievement", GoalWord(achievements)};

}  // namespace

}  // namespace practice

/*
 * Builds the hero from the server's record and keeps its belongings and acquaintances up to date.
 * A change of items, friends, requests, guild or daily state is made first and then broadcast as a
 * CharacterEvent, so a listener that reads the hero back finds the new state. The lookups of other
 * players return null for an unknown id, which the add methods use to refuse doubles.
 */
#include "character/Character.h"

#include "data/AppInfo.h"
#include "data/Language.h"
#include "items/ItemRef.h"
#include "items/ServiceRef.h"
#include "net/CharacterDALC.h"
#include "net/EventNames.h"

namespace stelmaran {

namespace {

template <class User>
User* Find(const std::vector<std::shared_ptr<User>>& users, int charID) {
  // The list keeps the ownership, so the plain pointer should not be held past a removal.
  auto found = std::ranges::find(users, charID, [](auto& user) { return user->id(); });
  return found == users.end() ? nullptr : found->get();
}

template <class User>
bool Remove(std::vector<std::shared_ptr<User>>& users, int charID) {
  // True only when something went, so that the callers stay silent over an unknown id.
  return std::erase_if(users, [&](auto& user) { return user->id() == charID; }) > 0;
}

}  // namespace

std::unique_ptr<Character> Character::fromServerObject(const ServerObject& params) {
  using namespace ServerConstants;
  if (!params.Has(CHARACTER_ID)) return nullptr;
  auto hero = std::make_unique<Character>();
  hero->id = params.GetInt(CHARACTER_ID);
  hero->name = params.GetText(CHARACTER_NAME);
  hero->level = params.GetInt(CHARACTER_LEVEL);
  hero->admin = params.GetBool(CHARACTER_ADMIN);
  return hero;
}

bool Character::getForceCharacterCustomize() const {
  return name.empty() || std::ranges::any_of(inventory, [](const ItemData& stack) {
           // Items of other kinds come out of the cast as null and don't count.
           auto* service = dynamic_cast<const ServiceRef*>(stack.itemRef());
           return service && service->serviceType == ServiceRef::SERVICE_TYPE_CUSTOMIZE;
         });
}

void Character::GetCurrentBoosters() { CharacterDALC::instance().getCurrentBoosters(); }

// Half an hour after the server's day has ended.
void Character::updateDailyRewardNotification() {
  AppInfo::doScheduleLocalNotification(AppInfo::NOTIFICATION_DAILY_REWARD,
                                       ServerExtension::instance().getSecondsTillDayEnds() + 1800,
                                       Language::GetString("notification_daily_reward_name"),
                                       Language::GetString("notification_daily_reward_desc"));
}

// ---- items

void Character::addItems(const std::vector<ItemData>& stacks) {
  if (stacks.empty()) return;
  for (const auto& added : stacks) {
    // Stacks are matched by the ItemRef itself, so 3 held and 2 added make one stack of 5.
    auto same = std::ranges::find(inventory, added.itemRef(), &ItemData::itemRef);
    same == inventory.end() ? inventory.push_back(added) : same->setQty(same->qty() + added.qty());
  }
  Broadcast(CharacterEvent::INVENTORY_CHANGE);
}

void Character::removeItems(const std::vector<ItemData>& stacks) {
  if (stacks.empty()) return;
  for (const auto& removed : stacks) {
    auto same = std::ranges::find(inventory, removed.itemRef(), &ItemData::itemRef);
    if (same == inventory.end()) continue;
    same->setQty(same->qty() - removed.qty());
    // Taking 5 from a stack of 3 leaves -2, and the stack goes just as it would at 0. The erased
    // iterator is not used again, as each round searches anew.
    if (same->qty() <= 0) inventory.erase(same);
  }
  Broadcast(CharacterEvent::INVENTORY_CHANGE);
}

// ---- other players

FriendData* Character::getFriendData(int charID) const { return Find(friends, charID); }
void Character::addFriendData(std::shared_ptr<FriendData> added) {
  // A known friend keeps the entry it has; the new one is dropped without an event.
  if (getFriendData(added->id())) return;
  friends.push_back(std::move(added));
  Broadcast(CharacterEvent::FRIEND_CHANGE);
}
void Character::removeFriendData(int charID) {
  if (Remove(friends, charID)) Broadcast(CharacterEvent::FRIEND_CHANGE);
}

RequestData* Character::getRequestData(int charID) const { return Find(requests, charID); }
void Character::addRequestData(std::shared_ptr<RequestData> added) {
  if (getRequestData(added->id())) return;
  requests.push_back(std::move(added));
  Broadcast(CharacterEvent::REQUEST_CHANGE);
}
void Character::removeRequestData(int charID) {
  if (Remove(requests, charID)) Broadcast(CharacterEvent::REQUEST_CHANGE);
}
void Character::setRequests(std::vector<std::shared_ptr<RequestData>> all) {
  requests = std::move(all);
  Broadcast(CharacterEvent::REQUEST_CHANGE);
}

// Friends and guild members are looked up apart, so one who is both is updated in both places,
// with an event for each.
void Character::setPlayerOnline(int charID, bool online) {
  if (auto* known = getFriendData(charID)) {
    known->SetOnline(online);
    Broadcast(CharacterEvent::FRIEND_CHANGE);
  }
  if (auto* member = getGuildMember(charID)) {
    member->SetOnline(online);
    Broadcast(CharacterEvent::GUILD_MEMBER_CHANGE);
  }
}

Conversation& Character::conversationWith(int charID, const std::string& withName) {
  auto found = std::ranges::find(conversations, charID, &Conversation::charID);
  // A deque keeps references to its elements valid when one is added at the end, so the returned
  // one survives later conversations. The name counts only for a new one.
  return found == conversations.end() ? conversations.emplace_back(Conversation{charID, withName, {}})
                                      : *found;
}

// ---- what it holds

void Character::setGuildData(std::unique_ptr<CharacterGuildData> guild) {
  guildData = std::move(guild);
  Broadcast(CharacterEvent::GUILD_CHANGE);
}
void Character::RemoveGuildInvite(int guildID) {
  std::erase(guildInvites, guildID);
  // Sent even if the guild was not on the list, unlike the removal of a friend or a request.
  Broadcast(CharacterEvent::GUILD_INVITE_CHANGE);
}
void Character::setDailyQuests(DailyQuests quests) {
  dailyQuests = std::move(quests);
  Broadcast(CharacterEvent::DAILY_QUEST_CHANGE);
}
void Character::setDailyFishingDate(std::optional<Util::DateTime> date) {
  dailyFishingDate = date;
  Broadcast(CharacterEvent::DAILY_FISHING_DATE_CHANGE);
}

}  // namespace stelmaran

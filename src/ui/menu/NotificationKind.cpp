/*
 * Describes each kind of notification in one constant table: who wants it, its text, its icon,
 * what fills the text and which answers it has. The banner finds a row with Of and lets Compose
 * write the text and the duration into the entry. Compose asks the row's filter first and then its
 * filler; either can reject the entry, which then never reaches the queue. The answers run later,
 * from a copy of the entry, so what they need must have been stored in it by then.
 */
#include "ui/menu/NotificationKind.h"

#include "character/profile/CharacterProfileWindow.h"
#include "core/util/Literal.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "items/model/ItemBook.h"
#include "items/model/RarityRef.h"
#include "net/ServerExtension.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace notifications {
namespace {

using Banner = GameNotification;
using Entry = NotificationKind::Entry;
using Values = NotificationKind::Values;
using Answer = NotificationKind::Answer;

// ---- who wants to hear it

bool Always(int) { return true; }
bool UnlessOff(int) { return !Current::device().notificationsDisabled; }

// A sender who is both friend and guild mate needs both switches: friends on and guild off means
// unheard. The switch for others counts only for someone who is neither, or when no hero is
// playing.
bool IsHeard(int sender, bool friends, bool guild, bool others) {
  auto* hero = Character::Playing();
  bool isFriend = hero && hero->getFriendData(sender), isMate = hero && hero->getGuildMember(sender);
  return isFriend || isMate ? (!isFriend || friends) && (!isMate || guild) : others;
}

bool FindsAreHeard(int sender) {
  return UnlessOff(sender) &&
         IsHeard(sender, Current::device().notificationsFriend, Current::device().notificationsGuild,
                 Current::device().notificationsOther);
}

bool MayJoinGuild(int sender) {
  return UnlessOff(sender) && VariableBook::GameRequirementMet(GameRequirement::TYPE_GUILD);
}

bool MayJoinBrawl(int sender) {
  return !Current::project().busy() && Current::device().brawlRequests &&
         IsHeard(sender, Current::device().brawlRequestsFriend, Current::device().brawlRequestsGuild,
                 Current::device().brawlRequestsOther);
}

// ---- what fills its text

std::string Green(std::string_view text) { return Util::ParseString(Util::NumberColor(text)); }
// Literal is applied to the name before Green, so that it covers the name alone and not the colour
// around it.
std::string Sender(const Entry& entry) { return Green(Util::Literal(entry.name)); }

std::optional<int> DataNumber(const Entry& entry) { return Util::ToNumber<int>(entry.data); }

// Reads an id and a type: "12,3" looks up item 12 of type 3. Any other number of parts, or a part
// that is no number, gives null.
const ItemRef* FoundItem(const Entry& entry) {
  auto parts = Util::Split(entry.data, ',');
  if (parts.size() != 2) return nullptr;
  auto id = Util::ToNumber<int>(parts[0]), type = Util::ToNumber<int>(parts[1]);
  return id && type ? ItemBook::Lookup(*id, *type) : nullptr;
}

// A present but empty list, for texts without gaps. A plain {} would be nullopt, which Compose
// takes as a rejection.
Values Nothing(Entry&) { return Values(std::in_place); }
Values Name(Entry& entry) { return {{Sender(entry)}}; }
// The quest's name goes in as it came, without colour, while an achievement's name is a key that
// is looked up first.
Values QuestName(Entry& entry) { return {{entry.name}}; }
Values AchievementName(Entry& entry) { return {{Green(Language::GetString(entry.name))}}; }
Values GuildName(Entry& entry) { return {{Green(Util::Literal(entry.data))}}; }
Values NameAndBrawl(Entry& entry) { return {{Sender(entry), Language::GetString(LanguageLink::UI_BRAWL)}}; }

Values NameAndItem(Entry& entry) {
  auto* item = FoundItem(entry);
  return item ? Values({Sender(entry), item->coloredName()}) : std::nullopt;
}

// The sign comes from the kind, not from the data: "25" shows as 25 in the high colour for a win,
// and as -25 in the low colour for a loss.
template <int sign>
Values NameAndPoints(Entry& entry) {
  auto points = DataNumber(entry);
  if (!points) return std::nullopt;
  auto color = sign > 0 ? Util::COLOR_HIGH : Util::COLOR_LOW;
  // Widened before the multiplication, since the negative of the smallest int doesn't fit an int.
  return {{Sender(entry), Util::colorString(Util::NumberFormat(sign * int64_t(*points)), color)}};
}

Values Level(Entry& entry) {
  auto level = DataNumber(entry);
  return level ? Values({Green(Util::NumberFormat(*level))}) : std::nullopt;
}

Values NameAndGuild(Entry& entry) {
  auto guild = CharacterGuildData::fromJsonString(entry.data);
  if (!guild) return std::nullopt;
  // Kept in the entry for later: the banner registers the invitation under this id, and the accept
  // and decline answers send it.
  entry.guildID = guild->id;
  return {{Sender(entry), Util::Literal(guild->name)}};
}

Values Stack(Entry& entry) {
  auto& stack = entry.stack;
  // A stack whose item can't be found rejects the entry, as there would be no name to show.
  if (!stack || !stack->itemRef()) return std::nullopt;
  return {{Language::GetString(LanguageLink::UI_NUMBER_MULTIPLIER, {Util::NumberFormat(stack->qty())}),
           stack->itemRef()->coloredName()}};
}

// ---- what its buttons do

void View(const Entry& entry) {
  // If this hero's profile is already open, a second one is not put on top of it.
  for (auto* profile : Current::windows().GetDialogsByClass<CharacterProfileWindow>())
    if (profile->characterData && profile->characterData->charID == entry.charID) return;
  Current::windows().ShowPlayer(entry.charID, GameContainer::LAYER_NOTIFICATION);
}

void JoinBrawl(const Entry& entry) {
  auto parts = Util::Split(entry.data, ',');
  // The data holds the brawl's index and then the server: "4,x" means brawl 4 on server x. Without
  // a server or a readable index the answer does nothing more.
  auto index = parts.size() >= 2 && !parts[1].empty() ? Util::ToNumber<int>(parts[0]) : std::nullopt;
  if (!index) return;
  if (parts[1] == ServerExtension::instance().serverInstanceID) {
    Current::project().DoBrawlJoin(*index, true);
    // Joining settles the matter, so the other brawl invitations still in the queue go too.
    return Current::project().notification->RemoveNotificationType(Banner::TYPE_BRAWL_INVITE);
  }
  Current::windows().NewPromptMessageWindow(
      {.title = Current::windows().GetErrorName(),
       .description =
           Language::GetString(LanguageLink::UI_SERVER_CONFIRM, {Language::GetString(LanguageLink::UI_JOIN)}),
       .onConfirm =
           [server = parts[1], index] {
             ServerExtension::instance().Disconnect(
                 {.relog = true, .serverInstance = server, .brawlIndex = *index});
           },
       .layer = GameContainer::LAYER_ERROR});
}

// An answer without an action only ends its entry. The false on view keeps the entry, so the
// player can look at the sender and still answer.
constexpr Answer ignore{LanguageLink::UI_IGNORE}, view{LanguageLink::UI_VIEW, View, false};
constexpr std::array toFriend{
    Answer{LanguageLink::UI_ACCEPT, [](auto& e) { Current::project().DoAcceptRequest(e.charID); }},
    Answer{LanguageLink::UI_DECLINE, [](auto& e) { Current::project().DoDenyRequest(e.charID); }}, ignore};
constexpr std::array toGuild{
    Answer{LanguageLink::UI_ACCEPT, [](auto& e) { Current::project().DoGuildInviteAccept(e.guildID); }},
    Answer{LanguageLink::UI_DECLINE, [](auto& e) { Current::project().DoGuildInviteDecline(e.guildID); }},
    ignore};
// The empty answers hold the left and right places, so that Cancel sits in the middle; the banner
// hides a button without a label.
constexpr std::array toOwnDuel{
    Answer{}, Answer{LanguageLink::UI_CANCEL, [](auto& e) { Current::project().DoDuelCancel(e.charID); }},
    Answer{}};
constexpr std::array toDuel{
    Answer{LanguageLink::UI_ACCEPT, [](auto& e) { Current::project().DoDuelAccept(e.charID); }},
    Answer{LanguageLink::UI_DECLINE, [](auto& e) { Current::project().DoDuelDecline(e.charID); }}, view};
// Decline has no action here, so no message goes out and the invitation simply leaves the banner.
constexpr std::array toBrawl{Answer{LanguageLink::UI_ACCEPT, JoinBrawl}, Answer{LanguageLink::UI_DECLINE},
                             view};

// clang-format off
constexpr NotificationKind kinds[] = {
    {Banner::TYPE_GLOBAL_MESSAGE, Always, {}, "horn", Name},
    {Banner::TYPE_PLAYER_LOGIN, UnlessOff, LanguageLink::NOTIFICATION_PLAYER_LOGIN, "friends", Name, true},
    {Banner::TYPE_FRIEND_REQUEST, UnlessOff, LanguageLink::NOTIFICATION_FRIEND_REQUEST, "friends", Name, true, toFriend},
    {Banner::TYPE_FRIEND_ACCEPT, UnlessOff, LanguageLink::NOTIFICATION_FRIEND_ACCEPT, "friends", Name, true},
    {Banner::TYPE_ITEM_OBTAIN, FindsAreHeard, LanguageLink::NOTIFICATION_ITEM_OBTAIN, "chest", NameAndItem, true},
    {Banner::TYPE_PVP_EVENT_WIN, UnlessOff, LanguageLink::NOTIFICATION_PVP_EVENT_WIN, "pvp", NameAndPoints<1>},
    {Banner::TYPE_PVP_EVENT_LOSE, UnlessOff, LanguageLink::NOTIFICATION_PVP_EVENT_LOSE, "pvp", NameAndPoints<-1>},
    {Banner::TYPE_GUILD_LEVEL, UnlessOff, LanguageLink::NOTIFICATION_GUILD_LEVEL, "guild", Level},
    {Banner::TYPE_GUILD_INVITE, MayJoinGuild, LanguageLink::NOTIFICATION_GUILD_INVITE, "guild", NameAndGuild, true, toGuild},
    {Banner::TYPE_GUILD_PLAYER_ADDED, UnlessOff, LanguageLink::NOTIFICATION_GUILD_PLAYER_ADDED, "guild", Name, true},
    {Banner::TYPE_GUILD_PLAYER_REMOVED, UnlessOff, LanguageLink::NOTIFICATION_GUILD_PLAYER_REMOVED, "guild", Name, true},
    {Banner::TYPE_GUILD_JOIN, UnlessOff, LanguageLink::NOTIFICATION_GUILD_JOIN, "guild", GuildName},
    {Banner::TYPE_GUILD_LEAVE, UnlessOff, LanguageLink::NOTIFICATION_GUILD_LEAVE, "guild", Nothing},
    {Banner::TYPE_DAILY_QUEST_COMPLETE, Always, LanguageLink::NOTIFICATION_DAILY_QUEST_COMPLETE, "daily", QuestName},
    {Banner::TYPE_DAILY_QUEST_NEW, Always, LanguageLink::NOTIFICATION_DAILY_QUEST_NEW, "daily", Nothing},
    {Banner::TYPE_PVP_DUEL_TARGET, Always, LanguageLink::NOTIFICATION_PVP_DUEL_TARGET, "pvp", Name, true, toOwnDuel},
    {Banner::TYPE_PVP_DUEL_SOURCE, Always, LanguageLink::NOTIFICATION_PVP_DUEL_SOURCE, "pvp", Name, true, toDuel},
    {Banner::TYPE_ITEM_ADDED, Always, LanguageLink::NOTIFICATION_ITEM_ADDED, "chest", Stack},
    {Banner::TYPE_ITEM_REMOVED, Always, LanguageLink::NOTIFICATION_ITEM_REMOVED, "chest", Stack},
    {Banner::TYPE_BRAWL_INVITE, MayJoinBrawl, LanguageLink::NOTIFICATION_BRAWL_INVITE, "brawl", NameAndBrawl, false, toBrawl},
    {Banner::TYPE_CHARACTER_ACHIEVEMENT_COMPLETED, UnlessOff, LanguageLink::UI_NOTIFICATION_CHARACTER_ACHIEVEMENT_COMPLETE, "trophy", AchievementName},
};
// clang-format on
constexpr NotificationKind unknown{-1, UnlessOff, {}, "horn", Name};

}  // namespace
}  // namespace notifications

// Searches by the type field, so the order of the rows is free. An unlisted type gets the unknown
// row, which shows just the sender's name. Both are constants, so callers may keep the reference.
const NotificationKind& NotificationKind::Of(int type) {
  auto found = std::ranges::find(notifications::kinds, type, &NotificationKind::type);
  return found != std::end(notifications::kinds) ? *found : notifications::unknown;
}

bool NotificationKind::Compose(Entry& entry) const {
  // The filler runs only for a wanted entry, and may write to it, as NameAndGuild does.
  auto filling = wanted(entry.charID) ? values(entry) : std::nullopt;
  if (!filling) return false;
  std::optional<std::string_view> says = link.empty() ? std::nullopt : std::optional(link);
  // A global message may bring its own text in its data, which then takes the place of the link.
  if (type == GameNotification::TYPE_GLOBAL_MESSAGE && !entry.data.empty()) says = entry.data;
  // With no text to fill, the first value stands alone, so a row without a link needs a filler
  // that gives at least one.
  entry.text = Util::ParseString(says ? Language::GetString(*says, *filling) : filling->front() + " ");
  // The duration stays 0, which the banner takes as no timer.
  if (isQuestion()) return true;

  constexpr float perCharacter = 0.03f, atLeast = GameNotification::ANIMATION_SPEED + 1.5f;
  // A text of 30 characters gets 0.9 seconds on top of the fixed 2, so 2.9.
  entry.duration = float(Util::Length(entry.text)) * perCharacter + atLeast;
  if (type != GameNotification::TYPE_ITEM_OBTAIN) return true;
  // The item can't be null here, since NameAndItem has already rejected entries without one. A
  // rarity with a factor of 2 turns 2.9 seconds into 5.8; without a rarity the time stays as it
  // is.
  if (auto* rarity = notifications::FoundItem(entry)->rarityRef()) entry.duration *= rarity->notifyDuration;
  return true;
}

}  // namespace stelmaran

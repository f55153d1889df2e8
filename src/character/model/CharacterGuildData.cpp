/*
 * Builds the hero's guild membership from a server reply or from JSON, and keeps it current
 * afterwards. Changes of rank, permissions and perks are broadcast, while those to members and
 * messages are made silently. The chat log doesn't exist until setMessages begins it, and until
 * then addMessage discards what it is given.
 */
#include "character/model/CharacterGuildData.h"

#include "character/model/Character.h"
#include "core/EventNames.h"
#include "core/Lookups.h"
#include "data/VariableBook.h"
#include "net/ServerConstants.h"
#include "social/model/guild/Guild.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::unique_ptr<CharacterGuildData> CharacterGuildData::fromServerObject(const ServerObject& params) {
  if (!params.Has(GUILD_ID)) return nullptr;
  auto guild = std::make_unique<CharacterGuildData>();
  guild->id = params.GetInt(GUILD_ID);
  guild->rank = params.GetInt(GUILD_RANK);
  guild->name = params.GetText(GUILD_NAME);
  guild->initials = params.GetText(GUILD_INITIALS);
  for (const auto& member : params.GetObjects(GUILD_MEMBERS))
    guild->members.push_back(std::make_shared<GuildMemberData>(member));
  guild->permissions = params.GetBools(GUILD_PERMISSIONS);
  guild->perks = {params.GetInts(GUILD_PERKS)};
  return guild;
}

bool CharacterGuildData::hasPermission(int permission) const {
  return rank == Guild::RANK_LEADER || Guild::hasPermission(permission, permissions);
}

GuildMemberData* CharacterGuildData::getMember(int charID) const {
  auto found = std::ranges::find(members, charID, [](const auto& member) { return member->id(); });
  return found == members.end() ? nullptr : found->get();
}

void CharacterGuildData::addMember(std::shared_ptr<GuildMemberData> member) {
  if (!getMember(member->id())) members.push_back(std::move(member));
}

void CharacterGuildData::removeMember(int charID) {
  std::erase_if(members, [&](const auto& member) { return member->id() == charID; });
}

void CharacterGuildData::UpdateMemberDataRank(int charID, int newRank) {
  // Touches the member list only; the hero's own rank is changed by setRank.
  if (auto* member = getMember(charID)) member->rank = newRank;
}

void CharacterGuildData::addMessage(ChatData message) {
  if (!messages) return;
  messages->push_back(std::move(message));
  // A negative limit is raised to 0 before it becomes unsigned, where it would turn into a huge
  // number. With a limit of 100 and 101 messages the oldest one goes; a limit of 0 empties the
  // log.
  size_t limit = std::max(Lookups::Get().gameVariable("guildChatMessageLimit"), 0);
  if (messages->size() > limit) messages->erase(messages->begin(), messages->end() - limit);
}

void CharacterGuildData::setRank(int newRank) {
  rank = newRank;
  Broadcast(CharacterEvent::GUILD_RANK_CHANGE);
}
void CharacterGuildData::setPermissions(std::vector<bool> flags) {
  permissions = std::move(flags);
  Broadcast(CharacterEvent::GUILD_PERMISSIONS_CHANGE);
}
void CharacterGuildData::setPerks(GuildPerks newPerks) {
  perks = std::move(newPerks);
  Broadcast(CharacterEvent::GUILD_PERKS_CHANGE);
}

std::unique_ptr<CharacterGuildData> CharacterGuildData::fromJsonString(std::string_view text) {
  // Text that can't be read becomes an empty object, which has no guild id and so gives null.
  return fromServerObject(ServerObject::FromJson(text).value_or(ServerObject()));
}

void CharacterGuildData::setMessages(const std::vector<ChatData>& log) {
  // An existing log is added to, not replaced. Going through addMessage keeps the limit in force.
  if (!messages) messages.emplace();
  for (const auto& message : log) addMessage(message);
}

std::vector<std::shared_ptr<GuildMemberData>> CharacterGuildData::getOnlineMembers(bool withoutSelf) const {
  auto* hero = Character::Playing();
  auto online = members;
  std::erase_if(online, [&](const auto& member) {
    // The hero's own entry is judged by withoutSelf alone, whatever its online flag says. When no
    // hero is playing, the flag decides for everybody.
    return hero && member->id() == hero->id ? withoutSelf : !member->online();
  });
  return online;
}

int64_t CharacterGuildData::getMutinyMilliseconds() const {
  const auto& game = VariableBook::Get();
  // Indexed by rank, so the order matters: rank 2 gets the member's time. The leader, and a rank
  // outside 0 to 3, get 0.
  const int64_t byRank[] = {0, game.guildMutinyOfficerMilliseconds, game.guildMutinyMemberMilliseconds,
                            game.guildMutinyRecruitMilliseconds};
  return rank >= 0 && rank < std::ssize(byRank) ? byRank[rank] : 0;
}

}  // namespace stelmaran

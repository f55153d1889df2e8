// Into a guild and out of it.
#include "core/util/Parse.h"
#include "practice/Folk.h"
#include "practice/Hero.h"
#include "practice/Presence.h"
#include "practice/areas/GuildAnswers.h"

using namespace stelmaran::ServerConstants;

namespace practice::GuildAnswers {

using stelmaran::GuildDALC;
using stelmaran::ServerExtension;
using Rules = stelmaran::Guild;

namespace {

bool IsFull(World& world, const Guild& guild) {
  return std::ssize(guild.members) >= guild.MemberLimit(world);
}

// A hero who hasn't asked for it learns of its new guild, or that it has none.
void TellChange(World& world, int hero, const ServerObject& membership) {
  // Only a hero who is online gets this. An empty membership means that the hero has no guild now,
  // as Kick sends it.
  if (Session* online = world.FindHero(hero))
    online->Push(ServerExtension::GUILD_DALC, GuildDALC::CHANGE, membership);
}

// All that was open between the hero and any guild ends.
ServerObject Admit(World& world, Guild guild, int hero, int rank = Rules::RANK_RECRUIT) {
  // The two counts are added rather than joined with a logical or, which would skip the second
  // erase once the first had found the hero. Only guilds that listed the hero are saved.
  for (auto& other : Guild::All(world))
    if (std::erase(other.applicants, hero) + std::erase(other.invited, hero)) other.Save(world);
  // The loop above has cleaned the saved record of this guild, but `guild` is a copy taken
  // earlier. Without erasing here too, the Save below would bring the old application or
  // invitation back.
  std::erase(guild.applicants, hero);
  std::erase(guild.invited, hero);
  // Has to come before the Save and before the Entry, which is built from the last member.
  guild.members.push_back({hero, rank});
  guild.Save(world);
  guild.Tell(world, GuildDALC::PLAYER_ADDED, guild.Entry(world, guild.members.back()), hero);
  return guild.Membership(world, hero);
}

// Doesn't inform the hero who goes. Leave answers him with its reply, and Kick sends him a change
// of his own.
void Dismiss(World& world, Guild& guild, int hero) {
  guild.Remove(world, hero);
  guild.Tell(world, GuildDALC::PLAYER_REMOVED, {{CHARACTER_ID, hero}});
}

// ---- heroes without a guild

Reply Create(Session& s, const ServerObject& request) {
  auto name = request.GetText(GUILD_NAME), initials = request.GetText(GUILD_INITIALS);
  if (Guild::Of(s.world, s.hero)) return Refuse(Refusal::HAS_GUILD);
  if (name.empty() || initials.empty()) return Refuse(Refusal::NOT_ALLOWED);
  if (Guild::Named(s.world, name) || Guild::WithInitials(s.world, initials))
    return Refuse(Refusal::NAME_TAKEN);
  auto charter = s.world.books["ServiceBook"].select_node(".//service[@type='guildcreate']").node();
  Ledger ledger(s);
  // Everything that can refuse stands above or in this payment, so gold is never taken for a guild
  // that isn't founded.
  if (auto refusal = ledger.Pay({Money(CurrencyRef::CURRENCY_GOLD, charter.attribute("costGold").as_int())}))
    return refusal;
  // If NextId gives 7, the new guild has the id 1007.
  auto guild = Guild::Founded(1000 + s.world.records.NextId(), name, initials);
  // The founder joins by the same way as anyone else, only as leader, so his open applications and
  // invitations elsewhere end too.
  return ledger.WithTotals(Admit(s.world, guild, s.heroID(), Rules::RANK_LEADER));
}

Reply ListOf(World& world, const std::function<bool(const Guild&)>& wanted) {
  std::vector<ServerObject> list;
  for (const auto& guild : Guild::All(world))
    if (wanted(guild)) list.push_back(guild.Info());
  return ServerObject{{GUILD_LIST, list}};
}

Reply Search(Session& s, const ServerObject& request) {
  // The text is sought anywhere in the initials and name joined by a space, without regard to
  // case. Initials "AB" and name "Red Fox" become "ab red fox", which "b red" finds. An empty text
  // finds every guild.
  auto sought = stelmaran::Util::ToLower(request.GetText(GUILD_NAME));
  return ListOf(s.world, [&](const Guild& guild) {
    return stelmaran::Util::ToLower(guild.initials + " " + guild.name).find(sought) != std::string::npos;
  });
}

// Invitations stand in the records of the guilds, not in that of the hero, so all guilds are
// searched.
Reply LoadInvitations(Session& s, const ServerObject&) {
  return ListOf(s.world,
                [&](const Guild& guild) { return std::ranges::count(guild.invited, s.heroID()) > 0; });
}

// The folk make up their minds in half a minute.
void LetFolkDecide(World& world, int guildID, int hero) {
  // Only these two guilds decide by themselves. In any other, or without a timer, the application
  // waits for a member to answer it.
  if (!world.after || (guildID != Guild::NIGHT_OWLS && guildID != Guild::BAKERS)) return;
  world.after(std::chrono::seconds(30), [&world, guildID, hero] {
    // The guild is loaded again because half a minute has passed. The application may have been
    // declined, the guild may be full, or the hero may have joined another, in which case Admit
    // has erased the application.
    auto guild = Guild::Find(world, guildID);
    if (guild && std::ranges::count(guild->applicants, hero) && !IsFull(world, *guild))
      TellChange(world, hero, Admit(world, *guild, hero));
  });
}

Reply Apply(Session& s, const ServerObject& request) {
  auto guild = Guild::Find(s.world, request.GetInt(GUILD_ID));
  if (!guild) return Refuse(Refusal::NOBODY_ASKED);
  if (Guild::Of(s.world, s.hero)) return Refuse(Refusal::HAS_GUILD);
  if (IsFull(s.world, *guild)) return Refuse(Refusal::GUILD_FULL);
  // An open guild takes the hero at once and keeps no application. The limit is tested before
  // this, so being open doesn't let anyone into a full guild.
  if (guild->open) return Admit(s.world, *guild, s.heroID());
  if (std::ranges::count(guild->applicants, s.heroID())) return Refuse(Refusal::ALREADY_ASKED);
  guild->applicants.push_back(s.heroID());
  // The application must be saved before the timer starts, since the callback looks for it in the
  // stored guild.
  guild->Save(s.world);
  LetFolkDecide(s.world, guild->id, s.heroID());
  return ServerObject();
}

Reply AcceptInvitation(Session& s, const ServerObject& request) {
  auto guild = Guild::Find(s.world, request.GetInt(GUILD_ID));
  if (!guild || !std::ranges::count(guild->invited, s.heroID())) return Refuse(Refusal::NOBODY_ASKED);
  if (Guild::Of(s.world, s.hero)) return Refuse(Refusal::HAS_GUILD);
  // Places may have been taken since the invitation was sent, so the limit is tested again.
  if (IsFull(s.world, *guild)) return Refuse(Refusal::GUILD_FULL);
  return Admit(s.world, *guild, s.heroID());
}

// That of one guild, or without one all.
Reply DeclineInvitations(Session& s, const ServerObject& request) {
  for (auto& guild : Guild::All(s.world)) {
    // A request without a guild id means every guild, which is why one handler serves both
    // INVITE_DECLINE and INVITE_DECLINE_ALL.
    bool meant = !request.Has(GUILD_ID) || request.GetInt(GUILD_ID) == guild.id;
    if (meant && std::erase(guild.invited, s.heroID())) guild.Save(s.world);
  }
  return request;
}

// ---- members

// The folk say yes after a moment.
void AwaitFolk(Asker& a, int hero) {
  // A hero with a stored record of its own has to answer the invitation itself; only one without
  // such a record is answered for here.
  if (!a.world.after || !a.world.records.Get(HeroName(hero)).Empty()) return;
  // The callback keeps the guild's id, not the Asker, whose references end with the request. The
  // invitation is looked up again, as it may be gone by then.
  a.world.after(std::chrono::seconds(4), [&world = a.world, id = a.guild.id, hero] {
    auto inviting = Guild::Find(world, id);
    if (inviting && std::ranges::count(inviting->invited, hero)) Admit(world, *inviting, hero);
  });
}

Reply Invite(Asker& a, const ServerObject& request) {
  auto heroes = HeroesMeant(a.world, request);
  if (heroes.empty()) return Refuse(ErrorCode::CHARACTER_DOESNT_EXIST);
  // Cuts the records down to their public part before Namesakes can send them to the asker. The
  // checks below work on this public part too.
  std::ranges::transform(heroes, heroes.begin(), PublicHero);
  if (heroes.size() > 1) return Namesakes(heroes);
  int hero = heroes[0].GetInt(CHARACTER_ID);
  if (Guild::Of(a.world, heroes[0])) return Refuse(Refusal::HAS_GUILD);
  if (heroes[0].GetInt(CHARACTER_LEVEL) < a.world.books.OpeningLevel("guild"))
    return Refuse(Refusal::TOO_NEW_FOR_GUILDS);
  if (std::ranges::count(a.guild.invited, hero)) return Refuse(Refusal::ALREADY_ASKED);
  if (IsFull(a.world, a.guild)) return Refuse(Refusal::GUILD_FULL);
  a.guild.Invite(a.world, hero, a.session.hero);
  // Must follow Invite, because the callback admits only a hero whom it finds among the invited.
  AwaitFolk(a, hero);
  return ServerObject();
}

Reply LoadApplicants(Asker& a, const ServerObject&) {
  std::vector<ServerObject> heroes;
  // The guild keeps only the ids of its applicants, so name, level and presence are read at the
  // time of asking.
  for (int id : a.guild.applicants)
    heroes.push_back(PublicHero(a.world.HeroRecord(id)).Put(USER_ONLINE, Presence::IsOnline(a.world, id)));
  return ServerObject{{USERS, heroes}};
}

Reply AcceptApplicant(Asker& a, const ServerObject& request) {
  int hero = request.GetInt(CHARACTER_ID);
  if (!std::ranges::count(a.guild.applicants, hero)) return Refuse(Refusal::NOBODY_ASKED);
  if (IsFull(a.world, a.guild)) return Refuse(Refusal::GUILD_FULL);
  // The applicant isn't the one who sent this request, so he learns of his new guild by a push and
  // the asker gets an empty reply.
  TellChange(a.world, hero, Admit(a.world, a.guild, hero));
  return ServerObject();
}

// One, or without a hero all.
Reply DeclineApplicants(Asker& a, const ServerObject& request) {
  // Without a hero in the request the test holds for every applicant and the list is emptied.
  std::erase_if(a.guild.applicants,
                [&](int id) { return !request.Has(CHARACTER_ID) || request.GetInt(CHARACTER_ID) == id; });
  a.guild.Save(a.world);
  return ServerObject();
}

Reply Leave(Asker& a, const ServerObject&) {
  if (a.rank == Rules::RANK_LEADER) return Refuse(Refusal::LEADER_STAYS);
  Dismiss(a.world, a.guild, a.id);
  return ServerObject();
}

Reply Kick(Asker& a, const ServerObject& request) {
  int hero = request.GetInt(CHARACTER_ID);
  auto* member = a.guild.Get(hero);
  // A smaller number is a higher rank. Rank 1 can remove ranks 2 and 3, but neither an equal nor
  // himself.
  if (!member || member->rank <= a.rank) return Refuse(ErrorCode::INVALID_GUILD_PERMISSIONS);
  Dismiss(a.world, a.guild, hero);
  TellChange(a.world, hero, {});
  return ServerObject();
}

Reply Disband(Asker& a, const ServerObject&) {
  // The guild is copied before Disband and the copy is told after the reply, because the list of
  // members is needed once the guild itself is gone.
  a.session.AfterReply([&world = a.world, former = a.guild] { former.Tell(world, GuildDALC::CHANGE, {}); });
  a.guild.Disband(a.world);
  return ServerObject();
}

// Requests from heroes without a guild are answered directly. Those wrapped in For get the asker's
// guild and rank and are refused if the permission is lacking.
const Answers joining(
    ServerExtension::GUILD_DALC,
    {{GuildDALC::CREATE, Create},
     {GuildDALC::LIST, Search},
     {GuildDALC::APPLICATION_SEND, Apply},
     {GuildDALC::INVITES_LOAD, LoadInvitations},
     {GuildDALC::INVITE_ACCEPT, AcceptInvitation},
     {GuildDALC::INVITE_DECLINE, DeclineInvitations},
     {GuildDALC::INVITE_DECLINE_ALL, DeclineInvitations},
     {GuildDALC::INVITE_SEND, For(Rules::PERMISSION_INVITE, Invite)},
     {GuildDALC::APPLICATIONS_LOAD, For(Rules::PERMISSION_APPLICATIONS, LoadApplicants)},
     {GuildDALC::APPLICATION_ACCEPT, For(Rules::PERMISSION_APPLICATIONS, AcceptApplicant)},
     {GuildDALC::APPLICATION_DECLINE, For(Rules::PERMISSION_APPLICATIONS, DeclineApplicants)},
     {GuildDALC::APPLICATION_DECLINE_ALL, For(Rules::PERMISSION_APPLICATIONS, DeclineApplicants)},
     {GuildDALC::LEAVE, For(anyMember, Leave)},
     {GuildDALC::KICK, For(Rules::PERMISSION_KICK, Kick)},
     {GuildDALC::DISBAND, For(leaderOnly, Disband)}});

}  // namespace

}  // namespace practice::GuildAnswers

// Life in a guild: ranks, permissions, perks, the shop and the hall.
#include "practice/Scenes.h"
#include "practice/areas/GuildAnswers.h"

using namespace stelmaran::ServerConstants;

namespace practice::GuildAnswers {

using stelmaran::GuildDALC;
using Rules = stelmaran::Guild;

// Wraps an answer so that it runs only for a member with the permission. The guild is looked up
// for each request and lives only until the answer returns, so an answer that changes it must call
// Save itself.
Answer For(int permission, std::function<Reply(Asker&, const ServerObject&)> answer) {
  return [=](Session& s, const ServerObject& request) -> Reply {
    auto guild = Guild::Of(s.world, s.hero);
    if (!guild) return Refuse(ErrorCode::NOT_IN_A_GUILD);
    int id = s.heroID();
    // Counts on Guild::Of returning only a guild that has the hero among its members, since the
    // result of Get is used without a test.
    Asker asker{s, s.world, *guild, id, guild->Get(id)->rank};
    if (permission != anyMember && !guild->Allows(asker.rank, permission))
      return Refuse(ErrorCode::INVALID_GUILD_PERMISSIONS);
    return answer(asker, request);
  };
}

// An empty reply means that nothing speaks against the purchase. The price isn't looked at here.
Reply RefusePurchase(Session& s, const Stack& ware) {
  auto guild = Guild::Of(s.world, s.hero);
  if (!guild) return Refuse(ErrorCode::NOT_IN_A_GUILD);
  for (auto offer : s.world.books["GuildShopBook"].children("item")) {
    Stack sold = Documents::StackOf(offer);
    if (sold.id == ware.id && sold.type == ware.type &&
        offer.attribute("guildLvlReq").as_int() > guild->level())
      return Refuse(Refusal::GUILD_LEVEL_TOO_LOW);
  }
  // The guild keeps one of each piece of furniture, so asking for two at once is refused just like
  // asking for one that it already has.
  if (ware.type == ItemRef::ITEM_TYPE_GUILD &&
      (ware.qty > 1 || std::ranges::count(guild->items, ware.id, &Stack::id)))
    return Refuse(ErrorCode::ALREADY_PURCHASED);
  return {};
}

void Store(Session& s, const Stack& furniture) {
  // Throws if the hero has no guild. RefusePurchase tests for that, so it has to be asked first.
  auto guild = Guild::Of(s.world, s.hero).value();
  guild.items.push_back(furniture);
  guild.Save(s.world);
}

namespace {

Reply LoadState(Asker& a, const ServerObject&) {
  // Honor belongs to the hero and not to the guild, so it is added to the guild's state for
  // whoever asks.
  int honor = Ledger(a.session).Count(CurrencyRef::CURRENCY_HONOR, ItemRef::ITEM_TYPE_CURRENCY);
  return a.guild.State().Put(GUILD_HONOR, honor);
}

Reply SaveMessage(Asker& a, const ServerObject& request) {
  a.guild.message = request.GetText(GUILD_MESSAGE);
  a.guild.Save(a.world);
  return request;
}

Reply SetOpen(Asker& a, const ServerObject& request) {
  a.guild.open = request.GetBool(GUILD_OPEN);
  a.guild.Save(a.world);
  return request;
}

Reply Contributions(Asker& a, const ServerObject&) {
  // Members with equal exp keep their order. Only this request's guild is sorted; as it isn't
  // saved, the stored order stays.
  std::ranges::stable_sort(a.guild.members, std::greater(), &Guild::Member::exp);
  std::vector<ServerObject> rows;
  for (const auto& member : a.guild.members)
    rows.push_back({{CHARACTER_ID, member.id},
                    {GUILD_ID, a.guild.id},
                    {CHARACTER_NAME, a.world.HeroRecord(member.id).GetText(CHARACTER_NAME)},
                    {GUILD_EXP, member.exp}});
  return ServerObject{{GUILD_MEMBERS, rows}};
}

// ---- ranks

Guild::Member& LeaderOf(Guild& guild) {
  // The leader is the member with the smallest rank number. The list must not be empty, or there
  // would be nothing to refer to.
  return *std::ranges::min_element(guild.members, {}, &Guild::Member::rank);
}

// A new leader makes the old one an officer.
void SetRank(Asker& a, Guild::Member& member, int rank) {
  // The old leader has to step down before the new rank is set. Afterwards two members would share
  // the smallest number and LeaderOf could pick the new one. The inner call sets the officer's
  // rank, so it goes no deeper.
  if (rank == Rules::RANK_LEADER) SetRank(a, LeaderOf(a.guild), Rules::RANK_OFFICER);
  member.rank = rank;
  a.guild.Save(a.world);
  // The permissions of the new rank go along with it. A change of leader sends this twice, first
  // for the old leader and then for the new one.
  a.guild.Tell(
      a.world, GuildDALC::UPDATE_RANK,
      {{CHARACTER_ID, member.id}, {GUILD_RANK, rank}, {GUILD_PERMISSIONS, a.guild.permissions.at(rank)}});
}

// A step of -1 promotes and 1 demotes, as small numbers are high ranks. Rank 1 may move a 3 up to
// 2, but can't touch another 1.
auto MoveBy(int step) {
  return [step](Asker& a, const ServerObject& request) -> Reply {
    auto* member = a.guild.Get(request.GetInt(CHARACTER_ID));
    // The last test keeps a demotion from going past the lowest rank. A promotion needs no such
    // test: whoever is moved stands below the asker, so one step up reaches the asker's rank at
    // most.
    if (!member || member->rank <= a.rank || member->rank + step >= Rules::RANKS)
      return Refuse(ErrorCode::INVALID_GUILD_PERMISSIONS);
    SetRank(a, *member, member->rank + step);
    return ServerObject{{GUILD_RANK_UPDATED, member->rank}};
  };
}

Reply Mutiny(Asker& a, const ServerObject&) {
  // The rank is the index, so each rank has a waiting time of its own: rank 2 reads
  // guildMutinyMemberMilliseconds.
  constexpr const char* waits[] = {"", "guildMutinyOfficerMilliseconds", "guildMutinyMemberMilliseconds",
                                   "guildMutinyRecruitMilliseconds"};
  int64_t wait = a.world.books.Variable(waits[a.rank]).text().as_llong();
  auto leader = a.guild.Entry(a.world, LeaderOf(a.guild));
  // A wait below 1 refuses, so a variable without a number can't make the mutiny immediate.
  // Otherwise the leader must be offline and his login time at least as long as the wait.
  if (wait < 1 || leader.GetBool(USER_ONLINE) || leader.GetLong(CHARACTER_LOGIN_MILLISECONDS) < wait)
    return Refuse(Refusal::LEADER_IS_AROUND);
  SetRank(a, *a.guild.Get(a.id), Rules::RANK_LEADER);
  return ServerObject();
}

Reply LoadPermissions(Asker& a, const ServerObject&) {
  std::vector<ServerObject> ranks;
  // The rows stand in the order of the ranks, and SavePermissions reads them by the same
  // positions.
  for (const auto& flags : a.guild.permissions) ranks.push_back({{GUILD_RANK_PERMISSIONS, flags}});
  return ServerObject{{GUILD_PERMISSIONS, ranks}};
}

Reply SavePermissions(Asker& a, const ServerObject& request) {
  auto ranks = request.GetObjects(GUILD_PERMISSIONS);
  if (ranks.size() != Rules::RANKS) return Refuse(Refusal::NOT_ALLOWED);
  // Only the ranks below the asker are taken over. Rank 1 changes 2 and 3, while the rows sent for
  // 0 and 1 are ignored, so nobody widens his own rights.
  for (int rank = a.rank + 1; rank < Rules::RANKS; ++rank)
    a.guild.permissions[rank] = ranks[rank].GetBools(GUILD_RANK_PERMISSIONS);
  a.guild.Save(a.world);
  // Each member who is online gets the row of his own rank, so one message for the whole guild
  // wouldn't do.
  for (const auto& member : a.guild.members)
    if (Session* online = a.world.FindHero(member.id))
      online->Push(stelmaran::ServerExtension::GUILD_DALC, GuildDALC::UPDATE_PERMISSIONS,
                   {{GUILD_PERMISSIONS, a.guild.permissions[member.rank]}});
  return ServerObject();
}

// ---- perks and the hall

Reply UpgradePerk(Asker& a, const ServerObject& request) {
  int id = request.GetInt(GUILD_PERK_ID);
  auto perk = WithID(a.world.books["GuildBook"].child("perks"), id);
  if (!perk) return Refuse(Refusal::NOT_ALLOWED);
  // The level of a perk stands at the position of its id. Perk 4 in a list of three makes it grow
  // to five, with level 0 for the new ones.
  if (std::ssize(a.guild.perks) <= id) a.guild.perks.resize(id + 1);
  // Raises the level first and then looks for its entry: from level 2 it needs the entry with id
  // 3, and past the last level there is none. A refusal here or below returns before Save, so the
  // raised level and the lowered points aren't stored.
  auto next = WithID(perk, ++a.guild.perks[id]);
  if (!next) return Refuse(Refusal::NOT_ALLOWED);
  a.guild.points -= next.attribute("cost").as_int();
  if (a.guild.points < 0) return Refuse(Refusal::TOO_FEW_GUILD_POINTS);
  a.guild.Save(a.world);
  a.guild.Tell(a.world, GuildDALC::UPDATE_PERKS, {{GUILD_PERKS, a.guild.perks}}, a.id);
  return a.guild.State();
}

Reply SaveCosmetics(Asker& a, const ServerObject& request) {
  auto book = a.world.books["GuildHallBook"].child("cosmetics");
  auto typeOf = [&](pugi::xml_attribute link) {
    return book.find_child_by_attribute("type", "link", link.value()).attribute("id").as_uint();
  };
  auto chosen = request.GetInts(GUILD_HALL_COSMETICS);
  // There is one choice for each type, at the position of the type's id. Types that the request
  // leaves out get 0 and surplus numbers are cut off.
  chosen.resize(book.select_nodes("type").size());
  for (auto cosmetic : book.children("cosmetic")) {
    int& choice = chosen.at(typeOf(cosmetic.attribute("type")));
    // A type whose cosmetic names a parent follows the choice made for the parent type, whatever
    // the request says.
    if (auto parent = cosmetic.attribute("parent")) choice = chosen.at(typeOf(parent));
    // The level counts only for a cosmetic that is chosen, so those out of reach don't stand in
    // the way of the others.
    if (choice == cosmetic.attribute("id").as_int() &&
        cosmetic.attribute("guildLvlReq").as_int() > a.guild.level())
      return Refuse(Refusal::GUILD_LEVEL_TOO_LOW);
  }
  a.guild.cosmetics = chosen;
  a.guild.Save(a.world);
  ShowHall(a.world, a.guild, a.id);
  return ServerObject();
}

Reply PlaceItem(Asker& a, const ServerObject& request) {
  constexpr std::string_view places[] = {"throne", "leftroom", "rightroom"};
  int item = request.GetInt(ITEM_ID);
  // Types 1 to 3 become positions 0 to 2. A type of 0 or less wraps round to a huge unsigned
  // number, so the one comparison below refuses it too.
  auto place = size_t(request.GetInt(ITEM_TYPE) - 1);
  if (place >= std::size(places)) return Refuse(Refusal::NOT_ALLOWED);
  // Item 0 clears the place, so it needs neither to be owned nor to fit.
  if (item && !std::ranges::count(a.guild.items, item, &Stack::id)) return Refuse(Refusal::GUILD_LACKS_IT);
  // Furniture fits only the place that its type in the book names; a throne can't stand in a side
  // room.
  if (item &&
      WithID(a.world.books["GuildBook"].child("items"), item).attribute("type").value() != places[place])
    return Refuse(Refusal::NOT_ALLOWED);
  a.guild.placed[place] = item;
  a.guild.Save(a.world);
  ShowHall(a.world, a.guild, -1);
  return a.guild.State();
}

// LOAD_DATA and LOAD_SHOP share one answer, as both need the guild's state and the asker's honor.
// MUTINY is open to any member because Mutiny itself decides who has waited long enough.
const Answers running(stelmaran::ServerExtension::GUILD_DALC,
                      {{GuildDALC::LOAD_DATA, For(anyMember, LoadState)},
                       {GuildDALC::LOAD_SHOP, For(anyMember, LoadState)},
                       {GuildDALC::CONTRIBUTION, For(anyMember, Contributions)},
                       {GuildDALC::MUTINY, For(anyMember, Mutiny)},
                       {GuildDALC::OPEN, For(leaderOnly, SetOpen)},
                       {GuildDALC::SAVE_MESSAGE, For(Rules::PERMISSION_MESSAGE, SaveMessage)},
                       {GuildDALC::PROMOTE, For(Rules::PERMISSION_PROMOTE, MoveBy(-1))},
                       {GuildDALC::DEMOTE, For(Rules::PERMISSION_DEMOTE, MoveBy(1))},
                       {GuildDALC::GET_PERMISSIONS, For(Rules::PERMISSION_PERMISSIONS, LoadPermissions)},
                       {GuildDALC::SAVE_PERMISSIONS, For(Rules::PERMISSION_PERMISSIONS, SavePermissions)},
                       {GuildDALC::PERK_UPGRADE, For(Rules::PERMISSION_PERK_UPGRADE, UpgradePerk)},
                       {GuildDALC::UPDATE_HALL_COSMETICS,
                        For(Rules::PERMISSION_HALL_COSMETICS, SaveCosmetics)},
                       {GuildDALC::UPDATE_HALL_ITEM_TYPE, For(Rules::PERMISSION_HALL_COSMETICS, PlaceItem)}});

}  // namespace

}  // namespace practice::GuildAnswers

/*
 * Lets the staff look up a guild and change its name or its initials. Relabel builds the handler
 * for either change from the field to write and the lookup that tells whether a label is in use,
 * so both follow the same steps: find the guild, test the new label, store it and save.
 */
#include "admin/AdminDALC.h"
#include "practice/Answers.h"
#include "practice/Guilds.h"

using namespace stelmaran::ServerConstants;
using stelmaran::AdminDALC;

// The staff's console finds guilds and gives them other names.
namespace practice {

namespace {

// The first filled field decides: the name, then the initials, then the id.
Reply FindGuild(Session& s, const ServerObject& request) {
  auto guild = !request.GetText(GUILD_NAME).empty() ? Guild::Named(s.world, request.GetText(GUILD_NAME))
               : !request.GetText(GUILD_INITIALS).empty()
                   ? Guild::WithInitials(s.world, request.GetText(GUILD_INITIALS))
                   : Guild::Find(s.world, request.GetInt(GUILD_ID));
  if (!guild) return Refuse(Refusal::NOT_ALLOWED);
  return guild->State()
      .Put(GUILD_MEMBERS, guild->Members(s.world))
      .Put(CHARACTER_CREATE_DATE, guild->created)
      .Put(CHARACTER_LOGIN_DATE, guild->created);
}

// Of its name or its initials, neither of which two guilds may share.
Answer Relabel(std::string_view key, std::string Guild::* label, decltype(&Guild::Named) holderOf) {
  // Captures by value, because the handler is called long after Relabel has returned.
  return [=](Session& s, const ServerObject& request) -> Reply {
    // USER_NAME carries the guild's present name, even when it is the initials that change. The
    // new label comes under key.
    auto guild = Guild::Named(s.world, request.GetText(USER_NAME));
    if (!guild) return Refuse(ErrorCode::CHARACTER_DOESNT_EXIST);
    auto wanted = request.GetText(key);
    // The lookup doesn't leave out the guild itself, so asking for the label it already bears is
    // refused as well.
    if (wanted.empty() || holderOf(s.world, wanted)) return Refuse(Refusal::NAME_TAKEN);
    (*guild).*label = wanted;
    guild->Save(s.world);
    return ServerObject();
  };
}

const Answers staffGuilds(stelmaran::ServerExtension::ADMIN_DALC,
                          {{AdminDALC::GUILD_SEARCH, FindGuild},
                           {AdminDALC::GUILD_RENAME, Relabel(GUILD_NAME, &Guild::name, Guild::Named)},
                           {AdminDALC::GUILD_REINITIALS,
                            Relabel(GUILD_INITIALS, &Guild::initials, Guild::WithInitials)}});

}  // namespace

}  // namespace practice

/*
 * Lets HeroRow fill the row first, then rewrites the name text with the guild's initials if there
 * is a guild.
 */
#include "social/friends/FriendRow.h"

#include "core/util/Literal.h"
#include "core/util/Markup.h"
#include "social/model/UserData.h"

namespace stelmaran {

void FriendRow::Show(const UserData& user) {
  HeroRow::Show(user);
  if (auto& guild = user.characterData()->guildInfo)
    nameTxt->SetText(Util::ParseName(nameTxt->text, Util::Literal(guild->initials), true));
}

}  // namespace stelmaran

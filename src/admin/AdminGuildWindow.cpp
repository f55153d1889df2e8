#include "admin/AdminGuildWindow.h"

#include "admin/AdminRenameWindow.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "core/util/Literal.h"
#include "data/VariableBook.h"
#include "social/model/guild/Guild.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

AdminGuildData AdminGuildData::fromServerObject(const ServerObject& reply) {
  return {.id = reply.GetInt(GUILD_ID),
          .name = reply.GetText(GUILD_NAME),
          .initials = reply.GetText(GUILD_INITIALS),
          .level = reply.GetInt(GUILD_LEVEL),
          .exp = reply.GetLong(GUILD_EXP),
          .points = reply.GetInt(GUILD_POINTS),
          .perks{reply.GetInts(GUILD_PERKS)},
          .members = GuildMemberData::listFromServerObject(reply),
          .createDate = Util::GetDateFromString(reply.GetText(CHARACTER_CREATE_DATE)),
          .loginDate = Util::GetDateFromString(reply.GetText(CHARACTER_LOGIN_DATE))};
}

int AdminGuildData::getMemberLimit() const {
  float more = GameModifier::getTypeTotal(perks.getModifiers(), GameModifier::TYPE_GUILD_MEMBERS);
  return VariableBook::Get().guildMemberLimit + int(std::nearbyint(more));
}

AdminGuildWindow* AdminGuildWindow::New(WindowGenerator& windows, const AdminGuildData& guild,
                                        WindowPlace place) {
  return windows.Open<AdminGuildWindow>(windows.ADMIN, place, guild);
}

void AdminGuildWindow::LoadDetails(const AdminGuildData& shown) {
  Util::SetButton(inventoryBtn.get(), false);
  SetGuildData(shown);
  CreateWindow();
}

void AdminGuildWindow::DoRefresh() {
  auto show = [this](auto& reply) { SetGuildData(AdminGuildData::fromServerObject(reply)); };
  Ask(AdminDALC::instance().doGuildSearch({.guildID = guild.id}), show);
}

void AdminGuildWindow::SetGuildData(const AdminGuildData& shown) {
  guild = shown;
  std::vector sections{
      Section("Guild", {{"ID", std::to_string(guild.id)},
                        {"Name", guild.name},
                        {"Initials", guild.initials},
                        {"Level", Grouped(guild.level)},
                        {"Exp", Grouped(guild.exp)},
                        {"Points", Grouped(guild.points)},
                        {"Members", Grouped(guild.members.size()) + "/" + Grouped(guild.getMemberLimit())},
                        {"Create Date", Shown(guild.createDate)},
                        {"Login Date", Shown(guild.loginDate)}})};
  if (!guild.members.empty()) sections.push_back(MembersSection());
  Show(guild.name, sections);
}

CharacterInfoData AdminGuildWindow::MembersSection() const {
  auto members = guild.members;
  std::ranges::stable_sort(members, {},
                           [](auto& member) { return std::pair(member->rank, member->loginMilliseconds()); });
  auto section = Section("Members", {});
  for (const auto& member : members)
    section.addValue(Util::Literal(member->characterData()->name), Guild::getRankColoredName(member->rank));
  return section;
}

void AdminGuildWindow::OnRenameBtn() {
  windows().NewAdminRenameWindow(Renaming{.name = guild.name, .type = AdminRenameWindow::TYPE_GUILD_NAME},
                                 object());
}

void AdminGuildWindow::OnReinitialsBtn() {
  windows().NewAdminRenameWindow(Renaming{.name = guild.name, .type = AdminRenameWindow::TYPE_GUILD_INITIALS},
                                 object());
}

}  // namespace stelmaran

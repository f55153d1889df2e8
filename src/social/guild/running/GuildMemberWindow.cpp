#include "social/guild/running/GuildMemberWindow.h"

#include "character/drawing/CharacterDisplay.h"
#include "character/model/Character.h"
#include "core/util/Interface.h"
#include "core/util/Literal.h"
#include "data/language/LanguageLink.h"
#include "net/areas/GuildDALC.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

GuildMemberWindow* GuildMemberWindow::New(WindowGenerator& windows, std::shared_ptr<GuildMemberData> member,
                                          WindowPlace place) {
  return windows.Open<GuildMemberWindow>(windows.GUILD, place, member);
}

void GuildMemberWindow::LoadDetails(std::shared_ptr<GuildMemberData> member) {
  memberData = std::move(member);
  playerNameTxt->SetText(name());
  if (auto* figure = memberData->characterData()->toCharacterDisplay({.scale = 2.25f, .displayMount = false})) {
    figure->object()->SetParent(placeholderAsset.get());
    figure->object()->SetLocalPosition({0, 0, 0});
    Util::ChangeLayer(figure->object(), "UI");
  }
  auto& hero = *Character::Playing();
  hero.AddListener(CharacterEvent::GUILD_PERMISSIONS_CHANGE, this, &GuildMemberWindow::DoUpdate);
  hero.AddListener(CharacterEvent::GUILD_MEMBER_CHANGE, this, &GuildMemberWindow::OnGuildMemberChange);
  DoUpdate();
  CreateForMembers();
}

std::string GuildMemberWindow::name() const { return Util::Literal(memberData->characterData()->name); }

void GuildMemberWindow::DoUpdate() {
  int rank = memberData->rank;
  bool isBelow = OwnRank() < rank;
  playerRankTxt->SetText(Guild::getRankColoredName(rank));
  Util::SetButton(promoteBtn.get(), May(Guild::PERMISSION_PROMOTE) && isBelow);
  Util::SetButton(demoteBtn.get(), May(Guild::PERMISSION_DEMOTE) && isBelow && rank < Guild::RANK_RECRUIT);
  kickBtn->object()->SetActive(May(Guild::PERMISSION_KICK));
  Util::SetButton(kickBtn.get(), isBelow);
}

void GuildMemberWindow::OnGuildMemberChange() {
  DoUpdate();
  if (!guild() || !guild()->getMember(memberData->id())) OnClose();
}

void GuildMemberWindow::OnViewBtn() { windows().ShowPlayer(memberData->id()); }

void GuildMemberWindow::OnPromoteBtn() {
  Confirm(LanguageLink::UI_PROMOTE, LanguageLink::UI_GUILD_PROMOTE_CONFIRM,
          {name(), Guild::getRankColoredName(memberData->rank - 1)}, [this] { ChangeRank(true); });
}

void GuildMemberWindow::OnDemoteBtn() {
  Confirm(LanguageLink::UI_DEMOTE, LanguageLink::UI_GUILD_DEMOTE_CONFIRM,
          {name(), Guild::getRankColoredName(memberData->rank + 1)}, [this] { ChangeRank(false); });
}

void GuildMemberWindow::ChangeRank(bool rises) {
  auto onRanked = [this, rises](const ServerObject& reply) {
    if (reply.Has(Keys::GUILD_RANK_UPDATED)) memberData->rank = reply.GetInt(Keys::GUILD_RANK_UPDATED);
    Enable();
    DoUpdate();
    if (rises) Flourish(placeholderAsset->parent(), "levelup");
  };
  auto& area = GuildDALC::instance();
  Disable();
  Ask(rises ? area.doPromote(memberData->id()) : area.doDemote(memberData->id()), onRanked);
}

// The push that the member is gone closes this window.
void GuildMemberWindow::OnKickBtn() {
  Confirm(LanguageLink::UI_KICK, LanguageLink::UI_GUILD_KICK_CONFIRM, {name()}, [this] {
    Disable();
    Ask(GuildDALC::instance().doKick(memberData->id()), [this](auto&) { Enable(); });
  });
}

}  // namespace stelmaran

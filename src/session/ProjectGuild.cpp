#include "session/ProjectGuild.h"

#include "core/EventNames.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/ServerConstants.h"
#include "net/areas/GameDALC.h"
#include "net/areas/GuildDALC.h"
#include "session/Project.h"
#include "social/InviteByNameWindow.h"
#include "social/guild/home/GuildWindow.h"
#include "social/guild/joining/GuildListWindows.h"
#include "social/guild/joining/GuildlessWindow.h"
#include "social/model/guild/Guild.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/GameNotification.h"
#include "world/town/Instance.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

// ---- what the server tells

void ProjectGuild::OnGuildChatMessage(const ServerObject& push) {
  if (auto message = ChatData::fromServerObject(push); message && guild())
    guild()->addMessage(*std::move(message));
}

void ProjectGuild::OnGuildPlayerAdded(const ServerObject& push) {
  if (!guild()) return;
  auto member = std::make_shared<GuildMemberData>(push);
  if (member->id() == character->id) return;
  guild()->addMember(member);
  character->Broadcast(CharacterEvent::GUILD_MEMBER_CHANGE);
  if (notification)
    notification->AddToQueue(member->id(), member->characterData()->name,
                             GameNotification::TYPE_GUILD_PLAYER_ADDED);
}

void ProjectGuild::OnGuildPlayerRemoved(const ServerObject& push) {
  int id = push.GetInt(CHARACTER_ID);
  auto* member = guild() && id != character->id ? guild()->getMember(id) : nullptr;
  if (!member) return;
  auto name = member->characterData()->name;
  guild()->removeMember(id);
  character->Broadcast(CharacterEvent::GUILD_MEMBER_CHANGE);
  if (notification) notification->AddToQueue(id, name, GameNotification::TYPE_GUILD_PLAYER_REMOVED);
}

void ProjectGuild::OnGuildChange(const ServerObject& push) {
  auto now = CharacterGuildData::fromServerObject(push);
  if (now) return Join(std::move(now));
  character->guildData = nullptr;
}

void ProjectGuild::Join(std::unique_ptr<CharacterGuildData> joined) {
  character->guildData = std::move(joined);
  character->updateAchievements();
  GameDALC::instance().doPlayersOnline(false).Forget();
  PembroltAnalytics::TrackCPEEvent(AnalyticsTerms::CPE_EVENT_PEMB_JOIN_GUILD);
}

void ProjectGuild::OnGuildRankUpdate(const ServerObject& push) {
  if (!guild()) return;
  int id = push.GetInt(CHARACTER_ID), rank = push.GetInt(GUILD_RANK);
  guild()->UpdateMemberDataRank(id, rank);
  if (id == character->id) {
    guild()->setRank(rank);
    OnGuildPermissionsUpdate(push);
  }
  character->Broadcast(CharacterEvent::GUILD_MEMBER_CHANGE);
}

void ProjectGuild::OnGuildPermissionsUpdate(const ServerObject& push) {
  if (!guild()) return;
  guild()->setPermissions(push.GetBools(GUILD_PERMISSIONS));
  if (instance) instance->UpdateUIButtons();
  if (project().guildHallEditMode() && !guild()->hasPermission(Guild::PERMISSION_HALL_COSMETICS))
    project().ToggleGuildHallEditMode();
  character->Broadcast(CharacterEvent::GUILD_PERMISSIONS_CHANGE);
}

void ProjectGuild::OnGuildPerksUpdate(const ServerObject& push) {
  if (guild()) guild()->setPerks({push.GetInts(GUILD_PERKS)});
  character->Broadcast(CharacterEvent::GUILD_PERKS_CHANGE);
  project().DoUpdateTimers();
}

void ProjectGuild::OnCharacterGuildChange() {
  bool joined = guild();
  if (!joined && project().guildHallEditMode()) project().ToggleGuildHallEditMode();
  if (notification)
    notification->AddToQueue(character->id, character->name,
                             joined ? GameNotification::TYPE_GUILD_JOIN : GameNotification::TYPE_GUILD_LEAVE,
                             joined ? guild()->name : "");
  if (!joined && project().isIn(InstanceRef::INSTANCE_TYPE_GUILD))
    project().DoEnterInstance(InstanceBook::GetFirstInstanceByType(InstanceRef::INSTANCE_TYPE_TOWN));
  if (auto* open = windows()) {
    for (auto name : {"GuildWindow", "GuildlessWindow", "GvGEventWindow"}) {
      if (!open->HasDialogByClass(name)) continue;
      open->ClearAllWindows({.chat = true});
      if (!joined)
        open->NewGuildlessWindow();
      else if (auto* home = open->NewGuildWindow())
        home->Welcome();
      break;
    }
    open->UpdateChatWindow();
  }
  project().DoUpdateTimers();
}

// ---- what the player asks

void ProjectGuild::SetCurrentGuildInviteWindow(InviteByNameWindow* window) {
  currentGuildInviteWindow = window;
}

void ProjectGuild::DoGuildInviteAccept(int guildID) {
  request(GuildDALC::instance().doInviteAccept(guildID), [this, guildID](auto& reply) {
    auto joined = CharacterGuildData::fromServerObject(reply);
    if (!joined || !character) return;
    Join(std::move(joined));
    character->RemoveGuildInvite(guildID);
  });
}

void ProjectGuild::DoGuildInviteDecline(int guildID) {
  request(GuildDALC::instance().doInviteDecline(guildID), [this](auto& reply) {
    int declined = reply.GetInt(GUILD_ID);
    if (auto* invites = windows()->GetDialogByClass<GuildInvitesWindow>()) invites->RemoveGuild(declined);
    if (character) character->RemoveGuildInvite(declined);
  });
}

void ProjectGuild::DoGuildInviteByID(int charID) {
  request(GuildDALC::instance().doInviteSendByID(charID), [this](auto& reply) { OnGuildInvite(reply); });
}

void ProjectGuild::DoGuildInviteByName(const std::string& name) {
  request(GuildDALC::instance().doInviteSendByName(name), [this](auto& reply) { OnGuildInvite(reply); });
}

void ProjectGuild::OnGuildInvite(const ServerObject& reply) {
  if (project().ShowNamesakes(reply, currentGuildInviteWindow)) return;
  windows()->NewConfirmMessageWindow(Language::GetString(LanguageLink::UI_SUCCESS),
                                     Language::GetString(LanguageLink::UI_GUILD_INVITE_SUCCESS));
}

void ProjectGuild::DoGuildApply(int guildID) {
  request(GuildDALC::instance().doApplicationSend(guildID), [this, guildID](auto& reply) {
    auto joined = CharacterGuildData::fromServerObject(reply);  // of a guild that takes everybody
    if (joined && character) return Join(std::move(joined));
    if (auto* search = windows()->GetDialogByClass<GuildApplicationWindow>())
      return search->OnApplied(guildID);
    windows()->NewConfirmMessageWindow(Language::GetString(LanguageLink::UI_SUCCESS),
                                       Language::GetString(LanguageLink::UI_GUILD_APPLY_SUCCESS));
  });
}

}  // namespace stelmaran

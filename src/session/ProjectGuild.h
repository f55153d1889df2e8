#pragma once
#include "session/ProjectContext.h"

namespace stelmaran {

class InviteByNameWindow;

// The hero's guild, as it changes while the player does something else; invitations and applications.
class ProjectGuild : public virtual ProjectContext {
 public:
  void OnGuildChatMessage(const ServerObject& push);
  void OnGuildPlayerAdded(const ServerObject& push);
  void OnGuildPlayerRemoved(const ServerObject& push);
  void OnGuildChange(const ServerObject& push);
  void OnGuildRankUpdate(const ServerObject& push);
  void OnGuildPermissionsUpdate(const ServerObject& push);
  void OnGuildPerksUpdate(const ServerObject& push);
  void OnCharacterGuildChange();  // the hero's own announcement

  void DoGuildInviteAccept(int guildID);
  void DoGuildInviteDecline(int guildID);
  void DoGuildInviteByID(int charID);
  void DoGuildInviteByName(const std::string& name);
  void DoGuildApply(int guildID);
  void SetCurrentGuildInviteWindow(InviteByNameWindow* window);

 private:
  CharacterGuildData* guild() const { return character ? character->guildData().get() : nullptr; }
  void Join(std::unique_ptr<CharacterGuildData> guild);
  void OnGuildInvite(const ServerObject& reply);
  engine::Ref<InviteByNameWindow> currentGuildInviteWindow;
};

}  // namespace stelmaran

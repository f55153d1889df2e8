#pragma once
#include "admin/AdminBaseWindow.h"
#include "social/model/UserData.h"
#include "social/model/guild/GuildPerks.h"

namespace stelmaran {

// A guild as the staff sees it.
struct AdminGuildData {
  static AdminGuildData fromServerObject(const ServerObject& reply);
  int getMemberLimit() const;

  int id;
  std::string name, initials;
  int level;
  int64_t exp;
  int points;
  GuildPerks perks;
  std::vector<std::shared_ptr<GuildMemberData>> members;
  AdminDate createDate, loginDate;
};

class AdminGuildWindow : public AdminInspectorWindow {
 public:
  static AdminGuildWindow* New(WindowGenerator& windows, const AdminGuildData& guild, WindowPlace place = {});
  void LoadDetails(const AdminGuildData& guild);
  void SetGuildData(const AdminGuildData& guild);
  void DoRefresh() override;

 private:
  CharacterInfoData MembersSection() const;
  void OnRenameBtn();
  void OnReinitialsBtn();

  Ref<Button> inventoryBtn;  // leads nowhere
  AdminGuildData guild{};
  COMPONENT(AdminGuildWindow, AdminInspectorWindow, inventoryBtn, OnRenameBtn, OnReinitialsBtn)
};

}  // namespace stelmaran

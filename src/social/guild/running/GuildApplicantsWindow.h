#pragma once
#include "social/HeroRow.h"
#include "social/guild/GuildScreen.h"

namespace stelmaran {

class GuildDALC;

struct GuildApplicantItem {
  std::shared_ptr<UserData> userData;
  bool actionDone = false;  // answered; it stays in the list until the next load
};

struct GuildApplicantRow : HeroRow {
  Ref<Button> acceptBtn, declineBtn;
  MEMBERS_OF(GuildApplicantRow, HeroRow, (acceptBtn, "AcceptBtn"), (declineBtn, "DeclineBtn"))
};

class GuildApplicantsList : public engine::List<GuildApplicantItem, GuildApplicantRow> {
 public:
  Ref<GuildScreen> window;

 private:
  void UpdateViewsHolder(GuildApplicantRow& row) override;
  void Answer(Object* button, Request (GuildDALC::*answer)(int charID));
  void OnRowBtn(Object* button);
  void OnAcceptBtn(Object* button);
  void OnDeclineBtn(Object* button);
  COMPONENT(GuildApplicantsList, List, OnRowBtn, OnAcceptBtn, OnDeclineBtn)
};

// The heroes who want to join. The device keeps their order for each hero.
class GuildApplicantsWindow : public GuildScreen {
 public:
  enum : int { SORT_LOGIN, SORT_LEVEL, SORT_STATS, SORT_POWER, SORT_STAMINA, SORT_AGILITY, SORT_NAME };
  using Users = std::vector<std::shared_ptr<UserData>>;

  static GuildApplicantsWindow* New(WindowGenerator& windows, WindowPlace place = {});
  static Users Sorted(const Users& users, int order);  // always downwards, names too
  void LoadDetails();

 private:
  void DoApplicationsLoad();
  void CreateList(const ServerObject& reply);
  void SetLoading(bool loading);
  void OnChange();
  void OnSortDropdownBtn();
  void OnRefreshBtn();
  void OnDeclineAllBtn();
  void OnApplicationDeclineAllYes();

  Ref<GuildApplicantsList> guildApplicantsList;
  Ref<Button> declineAllBtn, refreshBtn;
  Ref<Object> loadingIcon, emptyTxt;
  Ref<Text> sortTxt;

  COMPONENT(GuildApplicantsWindow, GuildScreen, guildApplicantsList, declineAllBtn, refreshBtn, loadingIcon,
            emptyTxt, (sortTxt, "dropTxt"), OnSortDropdownBtn, OnRefreshBtn, OnDeclineAllBtn)
};

}  // namespace stelmaran

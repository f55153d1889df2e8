#pragma once
#include "engine/ui/list/List.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

struct CandidateRef;

struct PlayerVotingRow : engine::ViewsHolder {
  Ref<Text> name;
  MEMBERS(PlayerVotingRow, (name, "NameTxt"))
};

// The ballot's rows, which are still blank.
class PlayerVotingList : public engine::List<CandidateRef, PlayerVotingRow> {
 public:
  void InitList();

 private:
  void UpdateViewsHolder(PlayerVotingRow& row) override;
  COMPONENT(PlayerVotingList, List)
};

// The frame of a ballot: it learns how the player has voted, but lists no candidates and casts no vote yet.
// The back key works once the votes are there.
class PlayerVotingWindow : public WindowsMain {
 public:
  static PlayerVotingWindow* New(WindowGenerator& windows, WindowPlace place = {});
  static void OpenIfActive(WindowGenerator& windows);  // else it says that no vote is running
  void LoadDetails();

  std::map<int, int> votesCasted;  // the candidate, by position

 private:
  void OnGetMyVotes(const ServerObject& reply);
  void OnViewDropdown();

  Ref<Text> topperTxt;
  Ref<PlayerVotingList> votingList;

  COMPONENT(PlayerVotingWindow, WindowsMain, topperTxt, votingList, OnViewDropdown)
};

}  // namespace stelmaran

/*
 * Defines the team list of a room and the row it fills, where a null BrawlPlayer means a free
 * slot. Show brings in the room, and the private handlers react to the rows' buttons. Inviting,
 * removing and reordering are passed to the owner through the three callbacks; a profile is opened
 * by the list itself.
 */
#pragma once
#include "engine/ui/list/List.h"
#include "events/brawl/BrawlViews.h"
#include "events/model/BrawlRoom.h"

namespace stelmaran {

// A row carries both faces of a slot, freeObject and teamObject, and binding turns on one and
// hides the other. The paths name the parts below them and must match the layout; statsTxt, for
// one, sits at totalTxt.
struct BrawlTeamRow : engine::ViewsHolder {
  Ref<Object> freeObject, teamObject, leaderIcon, readyIcon, unreadyIcon, frameGreen, avatarFrameGreen;
  Ref<Text> numberTxt, nameTxt, statsTxt;
  Ref<Button> addBtn, upBtn, downBtn, removeBtn;
  Ref<BrawlHeroCard> card;
  MEMBERS(BrawlTeamRow, freeObject, (numberTxt, "freeObject/numberTxt"), (addBtn, "freeObject/addBtn"),
          teamObject, (card, "teamObject/card"), (nameTxt, "teamObject/nameTxt"),
          (statsTxt, "teamObject/totalTxt"), (leaderIcon, "teamObject/leaderIcon"),
          (readyIcon, "teamObject/readyIcon"), (unreadyIcon, "teamObject/unreadyIcon"),
          (frameGreen, "teamObject/frameGreen"), (avatarFrameGreen, "teamObject/avatarFrameGreen"),
          (upBtn, "teamObject/upBtn"), (downBtn, "teamObject/downBtn"), (removeBtn, "teamObject/removeBtn"))
};

// The slots of a room, a row for each. Its leader moves members, sends them away and fills free slots. A move
// shows at once; the room's own order comes back with its next change.
class BrawlTeamList : public engine::List<BrawlPlayer, BrawlTeamRow> {
 public:
  void Show(const BrawlRoom& room);

  // The owner sets all three callbacks before the buttons can be used, since calling an empty
  // std::function throws.
  std::function<void()> onAddButtonClicked;
  std::function<void(const BrawlPlayer&)> onRemoveButtonClicked;
  std::function<void(const std::vector<int>& order)> onOrderChanged;

 private:
  void UpdateViewsHolder(BrawlTeamRow& views) override;
  void OnBeforeRecycleOrDisableViewsHolder(BrawlTeamRow& views, int) override { views.card->Clear(); }
  void ShowMember(BrawlTeamRow& views, const BrawlPlayer& player);
  bool ownHeroLeads() const;
  std::shared_ptr<BrawlPlayer> MemberAt(Object* control);

  void Swap(Object* control, int step);
  void SwapUp(Object* control) { Swap(control, -1); }
  void SwapDown(Object* control) { Swap(control, 1); }
  void OnAddBtn();
  void OnRemoveBtn(Object* control);
  void OnProfileBtn(Object* control);

  // A character ID, compared with the hero's own and each member's. It stays 0 until the first
  // Show.
  int leader = 0;
  COMPONENT(BrawlTeamList, List, SwapUp, SwapDown, OnAddBtn, OnRemoveBtn, OnProfileBtn)
};

}  // namespace stelmaran

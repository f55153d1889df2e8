/*
 * Draws the slots of a room as rows, free or taken, and turns their buttons into callbacks. Show
 * takes over the leader and the slots, and the leader decides which buttons respond. Handlers that
 * are given a control look up its row first and do nothing if there is none.
 */
#include "events/brawl/room/BrawlTeamList.h"

#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "core/Util.h"
#include "core/util/Literal.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

// It fades with its arrow, and still keeps a click from the row below it.
static void AllowSlotButton(Button& button, bool allowed) {
  button.SetInteractable(allowed);
  button.object()->GetOrAdd<engine::GroupAlpha>()->alpha = allowed ? 1 : 0.4f;
}

void BrawlTeamList::Show(const BrawlRoom& room) {
  // The leader is set before any row is bound, because binding reads it to allow or dim the
  // buttons.
  leader = room.leader;
  Start();
  // Rows can be replaced one by one only while their number stays the same; otherwise the list is
  // filled anew.
  if (Data.Count() != std::ssize(room.slots)) return SetItems(room.slots);
  for (int slot = 0; slot < Data.Count(); ++slot) Data.Replace(slot, room.slots[slot]);  // and stay scrolled
}

bool BrawlTeamList::ownHeroLeads() const { return leader == Character::Playing()->id; }

void BrawlTeamList::UpdateViewsHolder(BrawlTeamRow& views) {
  auto player = Data[views.itemIndex];
  views.freeObject->SetActive(!player);
  views.teamObject->SetActive(bool(player));
  // A null entry is a free slot. The rest of this method is for those, and numbers them from 1:
  // index 0 shows as 1.
  if (player) return ShowMember(views, *player);
  views.numberTxt->SetText(std::to_string(views.itemIndex + 1));
  AllowSlotButton(*views.addBtn, ownHeroLeads());
  views.freeObject->Get<Button>()->SetEnabled(ownHeroLeads());
}

void BrawlTeamList::ShowMember(BrawlTeamRow& views, const BrawlPlayer& player) {
  CharacterData& hero = *player.characterData;
  views.card->Show(hero);
  views.nameTxt->SetText(Util::Literal(hero.name));
  views.statsTxt->SetText(Util::NumberFormat(hero.getTotalStats()));

  // The leader doesn't count as ready here, whatever his flag says, so exactly one of the three
  // icons below is on.
  bool leads = hero.charID == leader, ready = player.ready && !leads;
  views.leaderIcon->SetActive(leads);
  views.readyIcon->SetActive(ready);
  views.unreadyIcon->SetActive(!ready && !leads);
  // A ready member gets one of two green frames, and isIMXG0 decides which.
  views.frameGreen->SetActive(ready && !hero.isIMXG0());
  views.avatarFrameGreen->SetActive(ready && hero.isIMXG0());

  // The ends of the list have nowhere to go: of 4 rows, row 0 can't move up and row 3 can't move
  // down.
  AllowSlotButton(*views.upBtn, ownHeroLeads() && views.itemIndex > 0);
  AllowSlotButton(*views.downBtn, ownHeroLeads() && views.itemIndex + 1 < Data.Count());
  AllowSlotButton(*views.removeBtn, ownHeroLeads() && !leads);
}

// ---- the rows' buttons

std::shared_ptr<BrawlPlayer> BrawlTeamList::MemberAt(Object* control) {
  auto* views = HolderOf(control);
  return views ? Data[views->itemIndex] : nullptr;
}

void BrawlTeamList::Swap(Object* control, int step) {
  auto* views = HolderOf(control);
  if (!views) return;
  // Clamping keeps the target inside the list: in 4 rows, a step of 1 from row 3 stays at 3.
  Data.Swap(views->itemIndex, std::clamp(views->itemIndex + step, 0, Data.Count() - 1));
  onOrderChanged(BrawlRoom::OrderOf(Data.rows));
}

void BrawlTeamList::OnAddBtn() { onAddButtonClicked(); }

void BrawlTeamList::OnRemoveBtn(Object* control) {
  if (auto member = MemberAt(control)) onRemoveButtonClicked(*member);
}

void BrawlTeamList::OnProfileBtn(Object* control) {
  if (auto member = MemberAt(control)) Current::windows().ShowPlayer(member->characterData->charID);
}

}  // namespace stelmaran

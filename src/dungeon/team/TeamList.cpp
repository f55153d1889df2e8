/*
 * Presents a TeamLineup as list rows and turns clicks on them into changes of that lineup.
 * InitList comes first, since it stores the pointer the other methods work through and builds the
 * rows. Rows carry slot numbers rather than members, so a change needs no new rows: a handler that
 * alters the lineup calls UpdateTiles, which redraws the tiles and raises CHANGE.
 */
#include "dungeon/team/TeamList.h"

#include "character/armory/TeammateArmoryWindow.h"
#include "character/model/others/CharacterData.h"
#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/armory/Armory.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// A private loadout counts only for the player's own hero, a locked one for nobody. Without an
// armory the answer is false.
bool HasLoadoutToOffer(const TeammateData& member) {
  const auto& armory = member.characterData()->armory;
  return armory && std::ranges::any_of(armory->armoryEquipmentSlots, [&](const auto& loadout) {
           return loadout->unlocked && (!loadout->pprivate || member.isOwnHero());
         });
}

}  // namespace

void TeamList::InitList(TeamLineup& shown, bool offersLoadouts) {
  lineup = &shown;
  showArmoryButton = offersLoadouts;
  Rows rows;
  // With 10 slots in groups of 5, headers precede slots 0 and 5, making 12 rows. Row and slot
  // numbers thus differ, which is why each row keeps its slot.
  for (int slot = 0; slot < lineup->size(); ++slot) {
    if (lineup->grouped() && slot % lineup->rules().size == 0)
      rows.push_back(std::make_shared<TeamListItemModel>(TeamListItemModel{slot, true}));
    rows.push_back(std::make_shared<TeamListItemModel>(TeamListItemModel{slot, false}));
  }
  Start();
  SetItems(std::move(rows));
  for (int row = 0; row < Data.Count(); ++row)
    if (Data[row]->isHeader) SetRowSize(row, headerSize);
  UpdateTiles();
}

void TeamList::UpdateTiles() {
  // Starts from nothing, because a member who has left may have held the highest or lowest value.
  reference = {};
  for (const auto& member : lineup->slots())
    if (member) reference.Include(member->statsUnder(lineup->rules()));
  Refresh();
  CHANGE.Raise();
}

Button* TeamList::FirstAddButton() {
  for (TeamTile* tile : VisibleHolders())
    if (tile->emptyObject->activeSelf()) return tile->addBtn.get();
  return nullptr;
}

// ---- a tile

void TeamList::UpdateViewsHolder(TeamTile& tile) {
  auto [slot, isHeader] = *Data[tile.itemIndex];
  const auto& member = lineup->slots()[slot];
  tile.groupTxt->object()->SetActive(isHeader);
  tile.emptyObject->SetActive(!isHeader && !member);
  tile.teamObject->SetActive(!isHeader && member);
  // A header carries the first slot of its group: slot 5 in groups of 5 gives 5 / 5 + 1, so group
  // 2.
  if (isHeader)
    return tile.groupTxt->SetText(
        Language::GetString(LanguageLink::UI_GROUP_COUNT, {std::to_string(slot / lineup->rules().size + 1)}));
  if (!member) return tile.numberTxt->SetText(std::to_string(slot + 1));
  tile.Show(*member, lineup->rules(), reference);
  ShowButtons(tile, slot, *member);
}

// A team in groups offers loadouts to every player, whatever its level and the kind of battle.
void TeamList::ShowButtons(TeamTile& tile, int slot, const TeammateData& member) {
  // The first slot has nothing above it and the last nothing below: the limits Move relies on, as
  // it checks no range itself.
  Util::SetButton(tile.upBtn.get(), slot > 0, true);
  Util::SetButton(tile.downBtn.get(), slot + 1 < lineup->size(), true);
  Util::SetButton(tile.removeBtn.get(), !member.isOwnHero(), true);
  bool isPlayer = member.characterData() != nullptr;
  tile.armoryBtn->object()->SetActive(lineup->grouped() || (isPlayer && showArmoryButton));
  Util::SetButton(tile.armoryBtn.get(),
                  isPlayer && (lineup->grouped() || member.level() >= Project::armoryMinLevelRequired), true);
}

// ---- its buttons

int TeamList::Pressed(Object* button) { return Data[HolderOf(button)->itemIndex]->slot; }

void TeamList::Move(int slot, int by) {
  lineup->Swap(slot, slot + by);
  UpdateTiles();
}

void TeamList::OnRemoveBtn(Object* button) {
  lineup->Remove(Pressed(button));
  UpdateTiles();
}

void TeamList::OnArmoryBtn(Object* button) {
  int slot = Pressed(button);
  // The button lies inside teamObject, which is active only for a filled slot, so there is a
  // member to read here.
  const TeammateData& member = *lineup->slots()[slot];
  auto& windows = Current::windows();
  if (!HasLoadoutToOffer(member))
    return windows.ShowDialogMessage(Language::GetString(LanguageLink::UI_MESSAGE),
                                     Language::GetString(LanguageLink::UI_ARMORY_NOT_SET));
  auto* loadouts = windows.NewTeammateArmoryWindow(member.characterData(), 0, true);
  if (!loadouts) return;
  // The choice comes later, so the handler keeps the slot number and not the reference to the
  // member, which a change of the lineup could leave stale.
  loadouts->ARMORY_TEAMMATE_SELECT.Add(this, [this, slot](int64_t loadoutID) {
    lineup->SetLoadout(slot, loadoutID);
    UpdateTiles();
  });
}

void TeamList::OnMemberClick(Object* button) {
  const TeammateData& member = *lineup->slots()[Pressed(button)];
  auto& windows = Current::windows();
  member.familiarRef() ? windows.ShowFamiliar(member.id) : windows.ShowTeammate(member);
}

}  // namespace stelmaran

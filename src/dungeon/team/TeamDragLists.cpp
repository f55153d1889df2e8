/*
 * Shows a team as rows that are headers, members or numbered empty slots. The state of a member's
 * arrows and the move they make both come from SlotBeside, so the two agree. A move swaps two
 * entries of Data, and headers stay where they are.
 */
#include "dungeon/team/TeamDragLists.h"

#include "core/util/Interface.h"
#include "core/util/Random.h"

namespace stelmaran {

void DungeonEntitiesList::UpdateViewsHolder(TeamDragRow& row) {
  DragList::UpdateViewsHolder(row);
  if (IsGap(row)) return;
  auto item = Data[row.itemIndex];
  row.teamGroupTile->SetActive(item && item->divisor);
  row.teamObject->SetActive(item && !item->divisor);
  row.numberTxt->object()->SetActive(!item);
  row.numberTxt->SetText(std::to_string(row.itemIndex));
  if (!item) return;
  row.nameTxt->SetText(item->title);
  row.avatar->color = item->color;
  Util::SetButton(row.upBtn.get(), SlotBeside(row.itemIndex, -1).has_value(), true);
  Util::SetButton(row.downBtn.get(), SlotBeside(row.itemIndex, 1).has_value(), true);
}

std::optional<int> DungeonEntitiesList::SlotBeside(int row, int direction) const {
  // Headers are passed over, while an empty slot counts as a place. With headers at 0 and 4, down
  // from 3 gives 5, and up from 1 runs off the list and gives nothing.
  for (row += direction; row >= 0 && row < Data.Count(); row += direction)
    if (!Data[row] || !Data[row]->divisor) return row;
  return {};
}

void DungeonEntitiesList::Move(Object* item, int direction) {
  int row = HolderOf(item)->itemIndex;
  if (auto other = SlotBeside(row, direction)) Data.Swap(row, *other);
}

void TeamGroupList::OnFirstFrame() {
  auto channel = [] { return float(Util::randomInt(0, 255)) / 255; };
  Rows rows;
  // A group is one header and its players: 3 groups of 3 make 12 rows, with headers at 0, 4 and 8.
  for (int row = 0; row < GroupsCount * (1 + playersByGroup); ++row)
    rows.push_back(std::make_shared<TeamDragItem>(TeamDragItem{
        std::to_string(row), {channel(), channel(), channel(), 1}, row % (1 + playersByGroup) == 0}));
  InitList();
  SetItems(std::move(rows));
}

void TeamTempList::OnFirstFrame() {
  Start();
  RetrieveDataAndUpdate(15);
}

}  // namespace stelmaran

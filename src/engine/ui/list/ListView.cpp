/*
 * Shows a long list with few row objects by handing them on from row to row. Changes of the data
 * first correct count, lines and each holder's itemIndex, then Changed sizes the content and
 * Settle lets AssignRows match holders to the lines in view; scrolling gets there through OnMoved.
 * Filling waits until Arrange or VisibleHolders calls FillRows. Callbacks run with busy set: what
 * they change is recorded at once, but only marks the list unsettled, and the outermost Settle
 * catches up afterwards.
 */
#include "engine/ui/list/ListView.h"

#include "engine/motion/Clock.h"
#include "engine/scene/Away.h"
#include "engine/scene/Lifecycle.h"

namespace engine {

template <class Callback>
void ListView::Undisturbed(Callback callback) {
  // The former value is put back rather than false, so a nested callback doesn't end the
  // protection of the outer one.
  bool before = std::exchange(busy, true);
  Lifecycle::Guard(callback);
  busy = before;
}

void ListView::OnCreated() { Prepare(); }

void ListView::Prepare() {
  if (store || !content) return;
  vertical = !horizontal;
  store = Object::New("Spare rows", object());
  store->SetActive(false);
  for (Object* layout : content->childList())
    layout->SetParent(layout->name == "emptyText" ? view() : store.get());
  // It hangs on the start of the view and grows away from it.
  Vector2 corner = {0, 1}, end = horizontal ? Vector2(0, 0) : Vector2(1, 1);
  // A vertical list spans the top edge of the view, a horizontal one the left edge. With the pivot
  // in the top left corner, a new size leaves the first row where it is.
  content->SetBox(
      {.anchorMin = horizontal ? end : corner, .anchorMax = horizontal ? corner : end, .pivot = corner});
}

bool ListView::Start() {
  if (started) return false;
  Prepare();
  started = true;
  // Until now Changed did nothing, though rows were counted. Measuring them all again uses the row
  // size as it is at the start.
  RowsReset(count);
  return true;
}

float ListView::defaultRowSize() const {
  if (rowSize > 0 || !row) return rowSize;
  const Box& box = row->box();
  // A row stretched over the whole view with a sizeDelta of -20 is 580 long in a view of 600.
  return Along(box.sizeDelta + (box.anchorMax - box.anchorMin) * view()->size(), along());
}

// ---- how many rows there are, and how long

void ListView::RowsInserted(int at, int number) {
  if (number <= 0) return;
  int linesBefore = lineCount();
  count += number;
  // In a grid only whole lines are added: with 3 columns, going from 7 to 9 cells keeps 3 lines
  // and inserts none.
  lines.Insert(std::min(at / across(), linesBefore), lineCount() - linesBefore);
  for (auto& holder : holders)
    if (holder->itemIndex >= at) holder->itemIndex += number;
  CollectSizes(at, number, false);
  Changed();
}

void ListView::RowsRemoved(int at, int number) {
  if (number <= 0) return;
  int linesBefore = lineCount();
  count -= number;
  int gone = linesBefore - lineCount();
  lines.Remove(std::min(at / across(), linesBefore - gone), gone);
  // Removing 2 rows at 3 leaves the holders of 3 and 4 without a row, and that of 5 gets 3. Its
  // knownIndex is still 5, which AssignRows later passes to HolderMoved.
  for (auto& holder : holders)
    if (int& row = holder->itemIndex; row >= at) row = row < at + number ? -1 : row - number;
  Changed();
}

void ListView::RowsReset(int number) {
  count = number;
  lines.Reset(lineCount(), defaultRowSize(), spacing);
  // The holders lose their rows but remain filled, so AssignRows still leaves each one properly
  // before it is reused or put away.
  for (auto& holder : holders) holder->itemIndex = -1;
  CollectSizes(0, count, true);
  Changed();
}

void ListView::RowReplaced(int row) {
  // The old size belonged to the old model. In a grid the line is shared with other cells, so its
  // size stays.
  if (across() == 1) lines.Set(row, lines.usual());
  Unassign(row);
  CollectSizes(row, 1, false);
  Changed();
}

void ListView::RowMoved(int from, int to) {
  if (across() == 1) lines.Move(from, to);
  // Moving 1 to 4 turns 1 into 4, while 2, 3 and 4 each go down by one.
  for (auto& holder : holders) {
    int& row = holder->itemIndex;
    if (row == from) {
      row = to;
    } else if (row >= std::min(from, to) && row <= std::max(from, to)) {
      row += from < to ? -1 : 1;
    }
  }
  Changed();
}

void ListView::CollectSizes(int from, int number, bool reset) {
  // While this is set, SetRowSize only records sizes; the caller runs Changed once after all of
  // them.
  bool before = std::exchange(collecting, true);
  if (number > 0) Undisturbed([&] { CollectItemsSizes(from, number, reset); });
  collecting = before;
}

void ListView::SetRowSize(int row, float size) {
  if (row < 0 || row >= count) return;
  lines.Set(row / across(), size);
  if (!collecting) Changed();
}

void ListView::Refresh() {
  for (auto& holder : holders) holder->stale = true;
  Changed();  // another kind of row may need other views
}

void ListView::Changed() {
  if (!started || !content) return;
  Vector2 size = content->size();
  Along(size, along()) =
      lines.Total() + (horizontal ? padding.left + padding.right : padding.top + padding.bottom);
  if (size != content->size()) content->SetSize(size);
  if (Object* word = view()->child("emptyText")) word->SetActive(count == 0);
  // Set before the position is corrected, so that if the move leads to OnMoved, it already settles
  // with the new rows. If nothing moves, the Settle below does it.
  unsettled = true;
  if (!isDragged()) SetPosition(std::clamp(position(), 0.f, Along(range(), along())));
  Settle();
}

// ---- holders

bool ListView::IsInView(int row) const {
  int line = row / across();
  return row >= 0 && line >= firstLine && line < lastLine;
}

void ListView::OnMoved() {
  if (!started) return;
  float from = position() - before(), end = from + Along(viewSize, along());
  unsettled = unsettled || lastLine <= firstLine || lines.At(from) != firstLine ||
              lines.StartOf(lastLine) < end || lines.StartOf(lastLine - 1) >= end;
  Settle();
}

void ListView::Settle() {
  while (!busy && content && std::exchange(unsettled, false)) Undisturbed([this] { AssignRows(); });
}

// As many lines as can ever be in view together, so that the number of children stays.
std::pair<int, int> ListView::FindRowsToKeep() {
  viewSize = view()->size();
  float length = Along(viewSize, along()), from = position() - before();
  firstLine = lines.At(from);
  lastLine = std::min(firstLine + 1, lines.count());
  while (lastLine < lines.count() && lines.StartOf(lastLine) < from + length) ++lastLine;
  int most = int(std::ceil(length / std::max(1.f, lines.usual() + spacing))) + 1;
  int last = std::max(lastLine, std::min(lines.count(), firstLine + most));
  return {std::clamp(last - most, 0, firstLine) * across(), std::min(count, last * across())};
}

// Any callback may change the list or end it: then the plan is dropped, and Settle makes a new one.
void ListView::AssignRows() {
  // The new row numbers are written only after the last callback. If one changes the list earlier,
  // the holders still have their old numbers, corrected by that change, and the next round can
  // start from them. The plan's pointers mustn't be used after that, as a holder may have been
  // taken away.
  auto [firstRow, lastRow] = FindRowsToKeep();
  std::vector<ViewsHolder*> plan(lastRow - firstRow), free;
  for (auto& holder : holders) {
    int row = holder->itemIndex;
    if (row >= firstRow && row < lastRow && (!holder->stale || MayReuse(*holder, row))) {
      plan[row - firstRow] = holder.get();
    } else {
      free.push_back(holder.get());
    }
  }
  for (int row = firstRow; row < lastRow; ++row) {
    ViewsHolder*& holder = plan[row - firstRow];
    if (!holder) {
      holder = FindHolder(row, free);
    } else if (!IsInView(row)) {
      // This row is kept only to make up the number, so it is left like one that goes, but keeps
      // its object.
      Leave(*holder, -1);
    } else if (holder->filled && holder->knownIndex != row) {
      HolderMoved(*holder, std::exchange(holder->knownIndex, row));
    }
    if (isDisturbed()) return;
  }
  for (ViewsHolder* holder : free) {
    Leave(*holder, -1);
    if (isDisturbed()) return;
  }
  for (ViewsHolder* holder : free) holder->itemIndex = -1;
  for (int row = firstRow; row < lastRow; ++row) plan[row - firstRow]->itemIndex = row;
  PlaceHolders();
}

ViewsHolder* ListView::FindHolder(int row, std::vector<ViewsHolder*>& free) {
  auto found = std::ranges::find_if(free, [&](ViewsHolder* holder) { return MayReuse(*holder, row); });
  // A holder made here has no row until the plan is complete, so it counts as spare if the plan is
  // dropped. Growing holders doesn't invalidate the plan, which points to the holders themselves.
  if (found == free.end()) return holders.emplace_back(MakeHolder(row)).get();
  ViewsHolder* holder = *found;
  free.erase(found);
  Leave(*holder, row);
  return holder;
}

void ListView::PlaceHolders() {
  // As unsigned, -1 is the greatest number, so spare holders go last and i is also the place among
  // the content's children.
  std::ranges::sort(holders, {}, [](auto& holder) { return unsigned(holder->itemIndex); });
  for (int i = 0; i < std::ssize(holders); ++i) {
    ViewsHolder& holder = *holders[i];
    holder.root->SetParent(holder.itemIndex < 0 ? store.get() : content.get());
    if (isDisturbed()) return;
    if (holder.itemIndex < 0) continue;
    Place(holder);
    if (content->child(i) != holder.root.get()) holder.root->SetSiblingIndex(i);
  }
}

void ListView::Unassign(int row) {
  for (auto& holder : holders)
    if (holder->itemIndex == row) holder->itemIndex = -1;
}

void ListView::Leave(ViewsHolder& holder, int nextRow) {
  holder.stale = true;
  // The flag is cleared before the callback, so leaving the same holder again from within it does
  // nothing.
  if (std::exchange(holder.filled, false)) Undisturbed([&] { LeaveHolder(holder, nextRow); });
}

// Leaving and filling may change the list, so look again after each.
void ListView::FillRows() {
  auto waits = [this](auto& holder) { return holder->stale && IsInView(holder->itemIndex); };
  while (running() && !busy) {
    auto next = std::ranges::find_if(holders, waits);
    if (next == holders.end()) return;
    // A refreshed row takes two rounds: it is left here with its own number as the next, then
    // found again and filled.
    if (ViewsHolder& holder = **next; holder.filled) {
      Leave(holder, holder.itemIndex);
    } else {
      // The flags are set before the callback, so a Refresh from within it isn't lost.
      holder.stale = false;
      holder.filled = true;
      holder.knownIndex = holder.itemIndex;
      Undisturbed([&] { FillHolder(holder); });
    }
    Settle();
  }
}

void ListView::Place(ViewsHolder& holder) {
  Object* root = holder.root.get();
  int line = holder.itemIndex / across(), column = holder.itemIndex % across();
  float length = lines.Of(line), start = before() + lines.StartOf(line);
  // Heights count upwards: a row of length 50 that starts 120 down has its lower edge at -170.
  Layouts::Put(root, along(), horizontal ? start : -start - length, length);

  // Across, cells keep their size or share the room, and stand in the middle.
  Axis side = horizontal ? Axis::Height : Axis::Width;
  Rect inside = padding.Inside(content->localBox());
  float room = Along(inside.Size(), side) - spacing * (across() - 1);
  bool fills = Along(root->box().anchorMin, side) != Along(root->box().anchorMax, side);
  float width = fills ? room / across() : Along(root->size(), side);
  // Three cells of 80 with a spacing of 10 in a width of 300 start at 20, 110 and 200, which
  // leaves 20 on either side.
  float at = (room - width * across()) / 2 + column * (width + spacing);
  Layouts::Put(root, side, horizontal ? inside.Top() - at - width : inside.x + at, width);
}

Object* ListView::Clone(const Object& layout) {
  Object* root = layout.Copy(content.get());
  // However long the content grows, it stays where it is put.
  Box box = root->box();
  Along(box.anchorMin, along()) = Along(box.anchorMax, along()) = horizontal ? 0 : 1;
  root->SetBox(box);
  root->SetActive(true);
  return root;
}

std::unique_ptr<ViewsHolder> ListView::TakeViews(int row) {
  auto found = std::ranges::find(holders, row, &ViewsHolder::itemIndex);
  if (found == holders.end()) return nullptr;
  auto holder = std::move(*found);
  holders.erase(found);
  // The holder goes to the caller without being left, so it keeps its contents. Changed finds
  // other views for the row.
  holder->itemIndex = -1;
  Changed();
  return holder;
}

void ListView::GiveViews(int row, std::unique_ptr<ViewsHolder> holder) {
  // No two holders may have the same row; the former one becomes spare.
  Unassign(row);
  holder->itemIndex = row;
  holders.push_back(std::move(holder));
  Changed();
}

std::vector<ViewsHolder*> ListView::VisibleHolders() {
  FillRows();
  std::vector<ViewsHolder*> visible;
  for (auto& holder : holders)
    if (holder->filled && holder->itemIndex >= 0 && holder->root) visible.push_back(holder.get());
  return visible;
}
ViewsHolder* ListView::HolderOf(int row) {
  for (auto* holder : VisibleHolders())
    if (holder->itemIndex == row) return holder;
  return nullptr;
}
ViewsHolder* ListView::HolderOf(const Object* object) {
  for (auto* holder : VisibleHolders())
    if (object->IsBelow(holder->root.get())) return holder;
  // An object may be away from its row; then its home tells which row it belongs to.
  auto* away = object->GetAbove<Away>();
  return away && away->home ? HolderOf(away->home.get()) : nullptr;
}
ViewsHolder* ListView::NearestHolder(Vector2 world) {
  ViewsHolder* nearest = nullptr;
  float least = 0;
  for (auto* holder : VisibleHolders()) {
    Rect box = holder->root->localBox();
    Vector2 point = holder->root->ToLocal(world);
    // The nearest point of the row's box. It equals the point itself when that lies inside, which
    // gives distance 0; on a tie the earlier row wins.
    Vector2 inside = {std::clamp(point.x, box.x, box.Right()), std::clamp(point.y, box.y, box.Top())};
    float distance = Vector2::Distance(point, inside);
    if (nearest && distance >= least) continue;
    nearest = holder;
    least = distance;
  }
  return nearest;
}

// ---- scrolling

void ListView::SetPosition(float position) {
  Vector2 to = offset();
  Along(to, along()) = position;
  SetOffset(to);
}

float ListView::PositionOf(int row, float partOfView, float partOfRow) const {
  int line = std::clamp(row, 0, std::max(0, count - 1)) / across();
  // To centre row 5 with lines of 100 in a view of 400, both parts are 0.5: 500 + 50 - 200 = 350.
  float at = before() + lines.StartOf(line) + partOfRow * lines.Of(line) -
             partOfView * Along(view()->size(), along());
  return std::clamp(at, 0.f, Along(range(), along()));
}

void ListView::ScrollBy(float distance) {
  if (!started || !content) return;
  SetPosition(std::clamp(position() - distance, 0.f, Along(range(), along())));
}

void ListView::ScrollTo(int row, float partOfView, float partOfRow) {
  if (!count || !started || !content) return;
  velocity = {};
  SetPosition(PositionOf(row, partOfView, partOfRow));
}

bool ListView::Shows(Vector2 world) const { return view()->localBox().Contains(view()->ToLocal(world)); }

float ListView::PartAlong(Vector2 world) const {
  Rect box = view()->localBox();
  Vector2 point = view()->ToLocal(world);
  float part = horizontal ? (point.x - box.x) / box.width : (box.Top() - point.y) / box.height;
  return std::clamp(part, 0.f, 1.f);
}

void ListView::Arrange(Axis axis) {
  FollowView();
  ScrollView::Arrange(axis);
  FollowView();  // the bar may have come or gone
  FillRows();
}

void ListView::FollowView() {
  if (!started || !content) return;
  // A differing default size makes all rows new, sizes set by SetRowSize included. A differing
  // view alone keeps them.
  if (defaultRowSize() != lines.usual()) {
    RowsReset(count);  // rows that fill the view follow its size
  } else if (view()->size() != viewSize) {
    Changed();
  }
}

}  // namespace engine

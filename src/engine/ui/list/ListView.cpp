#include "engine/ui/list/ListView.h"

#include "engine/motion/Clock.h"
#include "engine/scene/Lifecycle.h"

namespace engine {

void ListView::Prepare() {
  if (store || !content) return;
  vertical = !horizontal;
  store = Object::New("Spare rows", object());
  store->SetActive(false);
  for (Object* layout : content->childList()) layout->SetParent(store.get());
  // It hangs on the start of the view and grows away from it.
  Vector2 corner = {0, 1}, end = horizontal ? Vector2(0, 0) : Vector2(1, 1);
  content->SetBox(
      {.anchorMin = horizontal ? end : corner, .anchorMax = horizontal ? corner : end, .pivot = corner});
}

bool ListView::Start() {
  if (started) return false;
  Prepare();
  started = true;
  RowsReset(count);
  return true;
}

float ListView::defaultRowSize() const {
  if (rowSize > 0 || !row) return rowSize;
  const Box& box = row->box();
  return Along(box.sizeDelta + (box.anchorMax - box.anchorMin) * view()->size(), along());
}

// ---- how many rows there are, and how long

void ListView::MakeRoom(int at, int number) {
  int lineBefore = lineCount();
  count += number;
  lines.Insert(std::min(at / across(), lineBefore), lineCount() - lineBefore);
  for (auto& holder : shown)
    if (holder->itemIndex >= at)
      RowMoved(*holder, std::exchange(holder->itemIndex, holder->itemIndex + number));
}

void ListView::RowsInserted(int at, int number) {
  if (number <= 0) return;
  MakeRoom(at, number);
  CollectSizes(at, number, false);
  Changed();
  OnCountChanged();
}

void ListView::RowsRemoved(int at, int number) {
  if (number <= 0) return;
  int linesBefore = lineCount();
  count -= number;
  int gone = linesBefore - lineCount();
  lines.Remove(std::min(at / across(), linesBefore - gone), gone);
  for (auto& holder : shown) {
    if (holder->itemIndex >= at + number) {
      RowMoved(*holder, std::exchange(holder->itemIndex, holder->itemIndex - number));
    } else if (holder->itemIndex >= at) {
      holder->itemIndex = -1;
    }
  }
  Changed();
  OnCountChanged();
}

void ListView::RowsReset(int number) {
  count = number;
  lines.Reset(lineCount(), defaultRowSize(), spacing);
  CollectSizes(0, count, true);
  RowsReplaced(0, count);
  OnCountChanged();
}

void ListView::CollectSizes(int from, int number, bool reset) {
  collecting = true;
  if (number > 0) Lifecycle::Guard([&] { CollectItemsSizes(from, number, reset); });
  collecting = false;
}

void ListView::SetRowSize(int row, float size) {
  lines.Set(row / across(), size);
  if (!collecting) Changed();
}

// Another kind of row may need other views.
void ListView::RowsReplaced(int from, int number) {
  for (auto& holder : shown)
    if (holder->itemIndex >= from && holder->itemIndex < from + number) holder->stale = true;
  Changed();
}

void ListView::Changed() {
  if (!started) return;
  Vector2 size = content->size();
  Along(size, along()) =
      lines.Total() + (horizontal ? padding.left + padding.right : padding.top + padding.bottom);
  if (size != content->size()) content->SetSize(size);
  if (!isDragged()) SetPosition(std::clamp(position(), 0.f, Along(range(), along())));
  AssignRows();
}

// ---- holders

bool ListView::IsInView(int row) const {
  int line = row / across();
  return line >= firstLine && line < lastLine;
}

void ListView::OnMoved() {
  if (!started) return;
  float from = position() - before(), length = Along(viewSize, along());
  bool same = lastLine > firstLine && lines.At(from) == firstLine &&
              lines.StartOf(lastLine) >= from + length && lines.StartOf(lastLine - 1) < from + length;
  if (!same) AssignRows();
}

void ListView::AssignRows() {
  viewSize = view()->size();
  float length = Along(viewSize, along()), from = position() - before();
  firstLine = lines.At(from);
  lastLine = std::min(firstLine + 1, lines.count());
  while (lastLine < lines.count() && lines.StartOf(lastLine) < from + length) ++lastLine;
  // As many lines as can ever be in view together, so that the number of children stays.
  int most = int(std::ceil(length / std::max(1.f, lines.usual() + spacing))) + 1;
  int last = std::max(lastLine, std::min(lines.count(), firstLine + most));
  int first = std::clamp(last - most, 0, firstLine);
  int firstRow = first * across(), lastRow = std::min(count, last * across());

  std::vector<std::unique_ptr<ViewsHolder>> free, now(lastRow - firstRow);
  for (auto& holder : std::exchange(shown, {})) {
    int row = holder->itemIndex;
    if (row < firstRow || row >= lastRow || (holder->stale && !MayReuse(*holder, row))) {
      free.push_back(std::move(holder));
    } else {
      if (!IsInView(row)) Leave(*holder, -1);
      now[row - firstRow] = std::move(holder);
    }
  }
  for (int row = firstRow; row < lastRow; ++row) {
    auto& holder = now[row - firstRow];
    for (auto* source : {&free, &spare}) {
      if (holder) break;
      auto found = std::find_if(source->begin(), source->end(), [&](auto& h) { return MayReuse(*h, row); });
      if (found == source->end()) continue;
      Leave(**found, row);
      holder = std::move(*found);
      source->erase(found);
      holder->root->SetParent(content.get());
    }
    if (!holder) holder = MakeHolder(row);
    holder->itemIndex = row;
  }
  for (auto& holder : free) {
    Leave(*holder, -1);
    holder->root->SetParent(store.get());
    spare.push_back(std::move(holder));
  }
  shown = std::move(now);
  for (size_t i = 0; i < shown.size(); ++i) {
    Place(*shown[i]);
    if (content->child(int(i)) != shown[i]->root.get()) shown[i]->root->SetSiblingIndex(int(i));
  }
}

void ListView::Leave(ViewsHolder& holder, int nextRow) {
  holder.stale = true;
  if (std::exchange(holder.filled, false)) Lifecycle::Guard([&] { LeaveHolder(holder, nextRow); });
}

// Filling may change the list, so look again after each.
void ListView::FillRows() {
  if (!running()) return;
  auto waits = [this](auto& holder) { return holder->stale && IsInView(holder->itemIndex); };
  for (auto next = shown.begin(); (next = std::find_if(shown.begin(), shown.end(), waits)) != shown.end();) {
    ViewsHolder& holder = **next;
    holder.stale = false;
    holder.filled = true;
    Lifecycle::Guard([&] { FillHolder(holder); });
  }
}

void ListView::Place(ViewsHolder& holder) {
  Object* root = holder.root.get();
  int line = holder.itemIndex / across(), column = holder.itemIndex % across();
  float length = lines.Of(line), start = before() + lines.StartOf(line);
  Layouts::Put(root, along(), horizontal ? start : -start - length, length);

  // Across, cells keep their size or share the room, and stand in the middle.
  Axis side = horizontal ? Axis::Height : Axis::Width;
  Rect inside = padding.Inside(content->localBox());
  float room = Along(inside.Size(), side) - spacing * (across() - 1);
  bool fills = Along(root->box().anchorMin, side) != Along(root->box().anchorMax, side);
  float width = fills ? room / across() : Along(root->size(), side);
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

std::unique_ptr<ViewsHolder> ListView::TakeOut(int row) {
  auto found =
      std::find_if(shown.begin(), shown.end(), [&](auto& holder) { return holder->itemIndex == row; });
  if (found == shown.end()) return nullptr;
  auto holder = std::move(*found);
  shown.erase(found);
  RowsRemoved(row, 1);
  return holder;
}

void ListView::PutIn(int row, std::unique_ptr<ViewsHolder> holder, float size) {
  MakeRoom(row, 1);
  holder->root->SetParent(content.get());
  holder->itemIndex = row;
  shown.push_back(std::move(holder));
  lines.Set(row / across(), size);
  Changed();
  OnCountChanged();
}

std::vector<ViewsHolder*> ListView::VisibleHolders() {
  FillRows();
  std::vector<ViewsHolder*> visible;
  for (auto& holder : shown)
    if (holder->filled) visible.push_back(holder.get());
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
  return nullptr;
}
ViewsHolder* ListView::NearestHolder(Vector2 world) {
  ViewsHolder* nearest = nullptr;
  float least = 0;
  for (auto* holder : VisibleHolders()) {
    Rect box = holder->root->localBox();
    Vector2 point = holder->root->ToLocal(world);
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
  float at = before() + lines.StartOf(line) + partOfRow * lines.Of(line) -
             partOfView * Along(view()->size(), along());
  return std::clamp(at, 0.f, Along(range(), along()));
}

void ListView::ScrollBy(float distance) {
  if (!started) return;
  glide.reset();
  SetPosition(std::clamp(position() - distance, 0.f, Along(range(), along())));
}

void ListView::ScrollTo(int row, float partOfView, float partOfRow) {
  if (!count || !started) return;
  glide.reset();
  velocity = {};
  SetPosition(PositionOf(row, partOfView, partOfRow));
}

void ListView::SmoothScrollTo(int row, float seconds, float partOfView, float partOfRow) {
  if (!count || !started) return;
  velocity = {};
  glide = {row, seconds, partOfView, partOfRow, position()};
}

void ListView::OnLateFrame() {
  if (!glide) return ScrollView::OnLateFrame();
  glide->passed += Clock::RealDelta();
  float left = 1 - std::min(1.f, glide->seconds > 0 ? glide->passed / glide->seconds : 1);
  float target = PositionOf(glide->row, glide->partOfView, glide->partOfRow);
  SetPosition(Lerp(target, glide->from, left * left));
  if (left == 0) glide.reset();
}

void ListView::OnPrepareDrag(const PointerEvent& event) {
  glide.reset();
  ScrollView::OnPrepareDrag(event);
}
void ListView::OnWheel(const PointerEvent& event) {
  glide.reset();
  ScrollView::OnWheel(event);
}

bool ListView::Shows(Vector2 world) const { return view()->localBox().Contains(view()->ToLocal(world)); }

float ListView::PartAlong(Vector2 world) const {
  Rect box = view()->localBox();
  Vector2 point = view()->ToLocal(world);
  float part = horizontal ? (point.x - box.x) / box.width : (box.Top() - point.y) / box.height;
  return std::clamp(part, 0.f, 1.f);
}

void ListView::Arrange(Axis axis) {
  if (started) {
    if (defaultRowSize() != lines.usual()) {
      RowsReset(count);  // rows that fill the view follow its size
    } else if (view()->size() != viewSize) {
      Changed();
    }
    FillRows();
  }
  ScrollView::Arrange(axis);
}

}  // namespace engine

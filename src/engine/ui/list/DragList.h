#pragma once
#include "engine/motion/Clock.h"
#include "engine/ui/list/DraggableItem.h"
#include "engine/ui/list/List.h"

namespace engine {

enum class DragState { NONE, PREPARING_FOR_DRAG, DRAGGING };

// What a list knows of the row that is carried. Meanwhile its data has the placeholder instead of the model.
template <class Model>
struct DragStateManager {
  DragState State = DragState::NONE;
  std::unique_ptr<ViewsHolder> Dragged;
  std::shared_ptr<Model> ModelOfDragged, PlaceholderModel;

  void EnterState_None() { *this = {}; }
  void EnterState_PreparingForDrag(std::unique_ptr<ViewsHolder> dragged, std::shared_ptr<Model> model,
                                   std::shared_ptr<Model> placeholder) {
    *this = {DragState::PREPARING_FOR_DRAG, std::move(dragged), std::move(model), std::move(placeholder)};
  }
  void EnterState_Dragging() { State = DragState::DRAGGING; }
};

// A row that lists of that model take.
template <class Model>
struct OrphanedRow : OrphanedItem {
  OrphanedRow(std::shared_ptr<Model> model, float size) : OrphanedItem(size), model(std::move(model)) {}
  std::shared_ptr<Model> model;
};

// A list whose rows can be carried to another place, or to another list of the same model. A gap of the row's
// size shows where it will land, and the list scrolls by itself near its ends.
template <class Model, class Holder = ViewsHolder>
class DragList : public List<Model, Holder>, public DragListener {
  using Base = List<Model, Holder>;

 public:
  using typename Base::Rows;
  float minDistFromEdgeToBeginScroll01 = 0.2f;  // part of the view where it begins to scroll
  float maxScrollSpeedOnBoundary = 3000;        // units a second at the very end

  DragState dragState() const { return drag.State; }

  // What is carried stays in the hand, and its gap where it is.
  void SetItems(Rows rows) {
    auto gap = placeholderForIndex();
    auto carried = std::ranges::find_if(
        rows, [&](auto& row) { return gap && row && IsSame(*row, *drag.ModelOfDragged); });
    if (carried != rows.end()) {
      drag.ModelOfDragged = *carried;
      rows.erase(carried);
      rows.insert(rows.begin() + std::min(*gap, int(rows.size())), drag.PlaceholderModel);
    }
    Base::SetItems(std::move(rows));
  }

  bool OnPrepareToDragItem(DraggableItem& item) override {
    Holder* holder = this->HolderOf(item.object());
    if (!holder || drag.State != DragState::NONE) return false;
    pickedUpAt = holder->itemIndex;
    carriedSize = Along(holder->root->size(), this->along());
    auto placeholder = MakePlaceholder();
    auto model = std::exchange(this->Data.rows[pickedUpAt], placeholder);
    drag.EnterState_PreparingForDrag(this->TakeViews(pickedUpAt), std::move(model), std::move(placeholder));
    return true;
  }

  void OnBeginDragItem(const PointerEvent& event) override {
    drag.EnterState_Dragging();
    pointer = event.world;
  }

  void OnDraggedItem(const PointerEvent& event) override {
    pointer = event.world;
    FollowPointer();
  }

  std::unique_ptr<OrphanedItem> OnDroppedItem(const PointerEvent& event) override {
    auto gap = placeholderForIndex();
    if (!gap || this->Shows(event.world)) return DropDraggedVHAndEnterNoneState(), nullptr;
    auto orphan = std::make_unique<OrphanedRow<Model>>(drag.ModelOfDragged, carriedSize);
    this->Data.Remove(*gap);
    DropDraggedVHAndEnterNoneState();
    return orphan;
  }

  void OnCancel() override {
    if (drag.State == DragState::NONE) return;
    if (auto& root = drag.Dragged->root) root->template Get<DraggableItem>()->CancelSilently();
    InsertPlaceholderAtNewIndex(pickedUpAt);
    DropDraggedVHAndEnterNoneState();
  }

  bool OnDroppedExternalItem(const PointerEvent& event, const OrphanedItem& item) override {
    if (!this->Shows(event.world)) return false;
    Holder* closest = this->NearestHolder(event.world);
    return TryGrabOrphanedItemVH(item, closest ? closest->itemIndex : 0);
  }
  void TakeBack(const OrphanedItem& item) override { TryGrabOrphanedItemVH(item, pickedUpAt); }

 protected:
  // The gap's row. Derived lists fill only others.
  bool IsGap(const Holder& row) const {
    return drag.PlaceholderModel && this->Data[row.itemIndex] == drag.PlaceholderModel;
  }
  // Where the gap is; none without one, also when the list was filled anew during a drag.
  std::optional<int> placeholderForIndex() const {
    auto& rows = this->Data.rows;
    auto gap = drag.PlaceholderModel ? std::ranges::find(rows, drag.PlaceholderModel) : rows.end();
    return gap == rows.end() ? std::nullopt : std::optional(int(gap - rows.begin()));
  }
  virtual std::shared_ptr<Model> MakePlaceholder() { return std::make_shared<Model>(); }
  // A row was dropped in this list, or went back where it was.
  virtual void OnRowLanded() {}
  // Nothing is carried any more, wherever it went. This comes first.
  virtual void OnDragEnded() {}
  // Whether a row that the list is filled with anew is the one that is carried.
  virtual bool IsSame(const Model& a, const Model& b) const { return &a == &b; }
  // All that is to be seen of a row: what shrinks under the pointer, and hides in the gap.
  virtual Object* ScalableViews(const Holder& row) const { return row.root->child("ScalableViews"); }

  std::unique_ptr<Holder> CreateViewsHolder(int itemIndex) override {
    auto holder = Base::CreateViewsHolder(itemIndex);
    holder->root->template GetOrAdd<DraggableItem>()->SetListener(this);
    return holder;
  }
  void UpdateViewsHolder(Holder& row) override {
    Object* views = ScalableViews(row);
    if (!views) return;
    views->SetActive(!IsGap(row));
    views->SetLocalScale(1);
  }

  void OnLateFrame() override {
    Base::OnLateFrame();
    if (drag.State != DragState::DRAGGING || !this->running() || !this->Shows(pointer)) return;
    float edge = minDistFromEdgeToBeginScroll01, part = this->PartAlong(pointer);
    float depth = std::clamp(part, edge, std::max(edge, 1 - edge)) - part;  // into the zone at the start
    if (depth == 0) return;
    this->ScrollBy(maxScrollSpeedOnBoundary * Clock::Delta() * depth / edge);
    FollowPointer();
  }

 private:
  Holder* GetClosestVHAtScreenPoint(Vector2 world) {
    return this->running() && this->Shows(world) ? this->NearestHolder(world) : nullptr;
  }

  // The gap passes a longer row only when that brings it under the pointer; else the two would flicker.
  void FollowPointer() {
    Holder* closest = GetClosestVHAtScreenPoint(pointer);
    UpdateScaleOfVisibleItems(closest);
    auto gap = placeholderForIndex();
    if (!closest || !gap) return;
    Rect box = closest->root->localBox();
    Vector2 point = closest->root->ToLocal(pointer);
    float into = this->horizontal ? point.x - box.x : box.Top() - point.y;
    int to = closest->itemIndex;
    if (to > *gap && into < Along(box.Size(), this->along()) - carriedSize) --to;
    if (to < *gap && into > carriedSize) ++to;
    InsertPlaceholderAtNewIndex(to);
  }

  void InsertPlaceholderAtNewIndex(int index) {
    if (auto gap = placeholderForIndex(); gap && *gap != index) this->Data.Move(*gap, index);
  }

  // Into the gap. Without one, only its views stay, as spare ones.
  void DropDraggedVHAndEnterNoneState() {
    auto gap = placeholderForIndex();
    if (gap) this->Data.rows[*gap] = drag.ModelOfDragged;
    auto views = std::move(drag.Dragged);
    drag.EnterState_None();
    if (views && views->root) this->GiveViews(gap.value_or(-1), std::move(views));
    UpdateScaleOfVisibleItems(nullptr);
    OnDragEnded();
    if (gap) OnRowLanded();
  }

  bool TryGrabOrphanedItemVH(const OrphanedItem& item, int at) {
    auto* row = dynamic_cast<const OrphanedRow<Model>*>(&item);
    if (!row) return false;
    at = std::min(at, this->Data.Count());
    this->Data.Insert(at, {row->model});
    this->SetRowSize(at, row->size);
    OnRowLanded();
    return true;
  }

  void UpdateScaleOfVisibleItems(Holder* closest) {
    for (Holder* row : this->VisibleHolders())
      if (Object* views = ScalableViews(*row)) views->SetLocalScale(row == closest ? 0.98f : 1.f);
  }

  DragStateManager<Model> drag;
  int pickedUpAt = 0;
  float carriedSize = 0;
  Vector2 pointer;

  COMPONENT(DragList, Base, minDistFromEdgeToBeginScroll01, maxScrollSpeedOnBoundary)
};

}  // namespace engine

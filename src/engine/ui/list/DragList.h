#pragma once
#include "engine/motion/Clock.h"
#include "engine/ui/list/DraggableItem.h"
#include "engine/ui/list/List.h"

namespace engine {

enum class DragState { NONE, PREPARING_FOR_DRAG, DRAGGING };

// A list whose rows can be carried to another place or list. A gap of the row's size shows where it will
// land, and the list scrolls by itself near its ends. The roots of its rows have a DraggableItem.
template <class Model, class Holder = ViewsHolder>
class DragList : public List<Model, Holder>, public DragListener {
  using Base = List<Model, Holder>;

 public:
  float minDistFromEdgeToBeginScroll01 = 0.2f;  // part of the view where it begins to scroll
  float maxScrollSpeedOnBoundary = 3000;        // units a second at the very end

  DragState dragState() const { return state; }

  bool OnPrepareToDragItem(DraggableItem& item) override {
    Holder* holder = this->HolderOf(item.object());
    if (!holder || state != DragState::NONE) return false;
    pickedUpAt = holder->itemIndex;
    carriedModel = this->Data[pickedUpAt];
    carriedSize = Along(holder->root->size(), this->along());
    this->Data.rows.erase(this->Data.rows.begin() + pickedUpAt);
    carried = this->TakeOut(pickedUpAt);
    carriedItem = &item;
    state = DragState::PREPARING_FOR_DRAG;
    placeholder = MakePlaceholder();
    PutGap(pickedUpAt);
    return true;
  }

  void OnBeginDragItem(const PointerEvent& event) override {
    state = DragState::DRAGGING;
    pointer = event.world;
  }

  void OnDraggedItem(const PointerEvent& event) override {
    pointer = event.world;
    Holder* closest = this->Shows(pointer) ? this->NearestHolder(pointer) : nullptr;
    UpdateScaleOfVisibleItems(closest);
    if (!closest || IsGap(*closest)) return;
    int to = closest->itemIndex;
    if (CloseGap()) PutGap(to);
  }

  // Outside of the view it leaves the list, with its views.
  void OnDroppedItem(const PointerEvent& event) override {
    auto gap = CloseGap();
    if (!gap || this->Shows(event.world)) return Land(gap);
    carriedItem->orphan = {std::move(carried), std::exchange(carriedModel, nullptr)};
    Finish();
  }

  void OnCancel() override {
    if (state == DragState::NONE) return;
    if (carriedItem) carriedItem->CancelSilently();
    Land(CloseGap() ? std::optional(pickedUpAt) : std::nullopt);
  }

  bool OnDroppedExternalItem(const PointerEvent& event, DraggableItem& item) override {
    if (!this->Shows(event.world)) return false;
    Holder* closest = this->NearestHolder(event.world);
    return Adopt(item, closest ? closest->itemIndex : 0);
  }
  void TakeBack(DraggableItem& item) override { Adopt(item, pickedUpAt); }

 protected:
  // The gap's row. Derived lists fill only others.
  bool IsGap(const Holder& row) const {
    return state != DragState::NONE && this->Data[row.itemIndex] == placeholder;
  }
  virtual std::shared_ptr<Model> MakePlaceholder() { return std::make_shared<Model>(); }
  // A row was dropped in this list, or went back where it was.
  virtual void OnRowLanded() {}
  // All that is to be seen of a row: what shrinks under the pointer, and hides in the gap.
  virtual Object* ScalableViews(const Holder& row) const { return row.root->child("ScalableViews"); }

  std::unique_ptr<Holder> CreateViewsHolder(int itemIndex) override {
    auto holder = Base::CreateViewsHolder(itemIndex);
    holder->root->template GetOrAdd<DraggableItem>()->SetListener(this);
    return holder;
  }
  void UpdateViewsHolder(Holder& row) override {
    if (Object* views = ScalableViews(row)) views->SetActive(!IsGap(row));
  }

  void OnLateFrame() override {
    Base::OnLateFrame();
    if (state != DragState::DRAGGING || !this->Shows(pointer)) return;
    float edge = minDistFromEdgeToBeginScroll01, part = this->PartAlong(pointer);
    float most = maxScrollSpeedOnBoundary * Clock::Delta();
    if (part < edge) this->ScrollBy(most * (edge - part) / edge);
    if (part > 1 - edge) this->ScrollBy(-most * (part - (1 - edge)) / edge);
  }

 private:
  void PutGap(int at) {
    this->Data.Insert(at, {placeholder});
    this->SetRowSize(at, carriedSize);
  }
  // Where it was; none when the list was filled anew meanwhile, without it.
  std::optional<int> CloseGap() {
    auto& rows = this->Data.rows;
    auto gap = std::find(rows.begin(), rows.end(), placeholder);
    if (gap == rows.end()) return {};
    int at = int(gap - rows.begin());
    this->Data.Remove(at);
    return at;
  }
  void Land(std::optional<int> place) {
    if (!place) {  // what is carried belongs to the old rows
      carried->root->Destroy();
      carried = nullptr;
      return Finish();
    }
    int at = std::min(*place, this->Data.Count());
    this->Data.rows.insert(this->Data.rows.begin() + at, std::exchange(carriedModel, nullptr));
    this->PutIn(at, std::move(carried), carriedSize);
    Finish();
    OnRowLanded();
  }
  void Finish() {
    state = DragState::NONE;
    carriedModel = placeholder = nullptr;
    carriedItem = nullptr;
    UpdateScaleOfVisibleItems(nullptr);
  }
  bool Adopt(DraggableItem& item, int at) {
    auto* model = std::any_cast<std::shared_ptr<Model>>(&item.orphan.model);
    if (!model || !dynamic_cast<Holder*>(item.orphan.views.get())) return false;
    at = std::min(at, this->Data.Count());
    this->Data.rows.insert(this->Data.rows.begin() + at, std::move(*model));
    float size = Along(item.object()->size(), this->along());
    item.SetListener(this);
    this->PutIn(at, std::move(item.orphan.views), size);
    item.orphan = {};
    return true;
  }
  void UpdateScaleOfVisibleItems(Holder* closest) {
    for (Holder* row : this->VisibleHolders())
      if (Object* views = ScalableViews(*row)) views->SetLocalScale(row == closest ? 0.98f : 1.f);
  }

  DragState state = DragState::NONE;
  int pickedUpAt = 0;
  std::unique_ptr<ViewsHolder> carried;
  std::shared_ptr<Model> carriedModel, placeholder;
  Ref<DraggableItem> carriedItem;
  float carriedSize = 0;
  Vector2 pointer;

  COMPONENT(DragList, Base, minDistFromEdgeToBeginScroll01, maxScrollSpeedOnBoundary)
};

}  // namespace engine

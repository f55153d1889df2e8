#pragma once
#include "engine/ui/list/ListView.h"

namespace engine {

// The data of a list's rows, in order. What changes here shows in the list.
template <class Model>
class ListData {
 public:
  using Row = std::shared_ptr<Model>;  // none: an empty slot
  using Rows = std::vector<Row>;
  explicit ListData(ListView* view) : view(view) {}

  Rows rows;                                    // after a change by hand,
  void Changed() { view->RowsReset(Count()); }  // tell the list

  int Count() const { return int(rows.size()); }
  Row operator[](int row) const { return row >= 0 && row < Count() ? rows[row] : nullptr; }

  void Insert(int at, const Rows& more) {
    at = std::clamp(at, 0, Count());
    rows.insert(rows.begin() + at, more.begin(), more.end());
    view->RowsInserted(at, int(more.size()));
  }
  void InsertAtEnd(const Rows& more) { Insert(Count(), more); }
  void Remove(int at, int number = 1) {
    at = std::clamp(at, 0, Count());
    number = std::clamp(number, 0, Count() - at);
    rows.erase(rows.begin() + at, rows.begin() + at + number);
    view->RowsRemoved(at, number);
  }
  void Reset(Rows all) {
    rows = std::move(all);
    Changed();
  }
  void Replace(int at, Row row) {
    rows.at(at) = std::move(row);
    view->RowReplaced(at);
  }
  void Swap(int a, int b) {
    std::swap(rows.at(a), rows.at(b));
    for (int at : {a, b})
      if (at < Count()) view->RowReplaced(at);
  }
  // With its views and its size.
  void Move(int from, int to) {
    Row row = rows.at(from);
    to = std::clamp(to, 0, Count() - 1);
    rows.erase(rows.begin() + from);
    rows.insert(rows.begin() + to, std::move(row));
    view->RowMoved(from, to);
  }

 private:
  ListView* view;
};

// The base of the game's lists and grids. One names its model and its row, and fills the row:
//   class ShopList : public List<ShopItem, ShopRow> {
//     void UpdateViewsHolder(ShopRow& row) override { row.nameText->SetText(Data[row.itemIndex]->name); }
//     COMPONENT(ShopList, List)
//   };
// Callers start it once and fill Data.
template <class Model, class Holder = ViewsHolder>
class List : public ListView {
 public:
  using Rows = typename ListData<Model>::Rows;
  ListData<Model> Data{this};

  void ClearList() { Data.Remove(0, Data.Count()); }
  void SetItems(Rows items) { Data.Reset(std::move(items)); }
  void OnDataRetrieved(const Rows& items) { Data.InsertAtEnd(items); }
  // Appends so many empty rows.
  void RetrieveDataAndUpdate(int number) {
    Rows empty(std::max(0, number));
    for (auto& row : empty) row = std::make_shared<Model>();
    OnDataRetrieved(empty);
  }

  std::vector<Holder*> VisibleHolders() {
    std::vector<Holder*> visible;
    for (ViewsHolder* holder : ListView::VisibleHolders()) visible.push_back(static_cast<Holder*>(holder));
    return visible;
  }
  // By its row, or by its root or anything in it; none when it isn't in view.
  Holder* HolderOf(int row) { return static_cast<Holder*>(ListView::HolderOf(row)); }
  Holder* HolderOf(const Object* object) { return static_cast<Holder*>(ListView::HolderOf(object)); }
  Holder* NearestHolder(Vector2 world) { return static_cast<Holder*>(ListView::NearestHolder(world)); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void AddItemsAt(int index, const Rows& items) { Data.Insert(index, items); }
  void RemoveItemsFrom(int index, int number) { Data.Remove(index, number); }
  // Appends so many empty rows after half a second.
  Routine FetchMoreItemsFromDataSourceAndUpdate(int number) {
    co_await Seconds(0.5);
    RetrieveDataAndUpdate(number);
  }

 protected:
  virtual void UpdateViewsHolder(Holder& /*row*/) {}
  // Before it is filled again, or shows nothing for a while (-1). Its own index is -1 when its model is gone.
  virtual void OnBeforeRecycleOrDisableViewsHolder(Holder& /*row*/, int /*newItemIndex*/) {}
  // Lists with several kinds of rows choose the kind here, and say whether one can serve for another row.
  virtual std::unique_ptr<Holder> CreateViewsHolder(int /*itemIndex*/) {
    if constexpr (std::is_abstract_v<Holder>) {
      throw std::logic_error("a list with several kinds of rows creates them itself");
    } else {
      return Create<Holder>(row.get());
    }
  }
  virtual bool IsRecyclable(const Holder& /*row*/, int /*itemIndex*/) const { return true; }
  virtual void OnItemIndexChangedDueInsertOrRemove(Holder& /*row*/, int /*oldIndex*/) {}

  template <class Kind>
  std::unique_ptr<Kind> Create(const Object* layout) {
    auto holder = std::make_unique<Kind>();
    holder->root = Clone(*layout);
    Kind::Members(ViewsCollector<Kind>{*holder});
    holder->CollectViews();
    return holder;
  }

 private:
  std::unique_ptr<ViewsHolder> MakeHolder(int row) final { return CreateViewsHolder(row); }
  bool MayReuse(const ViewsHolder& holder, int row) const final {
    return IsRecyclable(static_cast<const Holder&>(holder), row);
  }
  void FillHolder(ViewsHolder& holder) final { UpdateViewsHolder(static_cast<Holder&>(holder)); }
  void LeaveHolder(ViewsHolder& holder, int next) final {
    OnBeforeRecycleOrDisableViewsHolder(static_cast<Holder&>(holder), next);
  }
  void HolderMoved(ViewsHolder& holder, int before) final {
    OnItemIndexChangedDueInsertOrRemove(static_cast<Holder&>(holder), before);
  }

  COMPONENT(List, ListView)
};

}  // namespace engine

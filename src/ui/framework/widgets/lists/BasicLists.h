#pragma once
#include <typeindex>

#include "engine/ui/list/List.h"

namespace stelmaran {

// For rows and cells that show what their layout has.
struct MyListItemModel {};
struct MyListItemViewsHolder : engine::ViewsHolder {};
struct MyGridItemModel {};
struct MyGridItemViewsHolder : engine::ViewsHolder {};
struct MyEmptyItemModel {};
struct MyEmptyItemViewsHolder : engine::ViewsHolder {};

// Holds a list's place in a layout and never shows a row.
class EmptyList : public engine::List<MyListItemModel, MyListItemViewsHolder> {
  COMPONENT(EmptyList, List)
};

// Fifty cells as they were laid out.
class QolList : public engine::List<MyGridItemModel, MyGridItemViewsHolder> {
 protected:
  void OnFirstFrame() override {
    Start();
    RetrieveDataAndUpdate(50);
  }
  COMPONENT(QolList, List)
};

// A row of a list that has rows of several kinds: each kind is a class of models.
class BaseModel {
 public:
  virtual ~BaseModel() = default;
  int id = 0;
  std::type_index CachedType() const { return typeid(*this); }
};

// The views of one kind or of several.
struct BaseVH : engine::ViewsHolder {
  virtual bool CanPresentModelType(std::type_index) const = 0;
  virtual void UpdateViews(BaseModel&) {}
};

// Those lists say which views a new row gets, and all else follows:
//   std::unique_ptr<BaseVH> CreateViewsHolder(int row) override {
//     if (Data[row]->CachedType() == typeid(Header)) return Create<HeaderRow>(header.get());
//     return Create<FriendRow>(friendRow.get());
//   }
class MixedList : public engine::List<BaseModel, BaseVH> {
 protected:
  std::unique_ptr<BaseVH> CreateViewsHolder(int row) override = 0;
  bool IsRecyclable(const BaseVH& views, int row) const override {
    return Data[row] && views.CanPresentModelType(Data[row]->CachedType());
  }
  void UpdateViewsHolder(BaseVH& views) override { views.UpdateViews(*Data[views.itemIndex]); }
  COMPONENT(MixedList, List)
};

}  // namespace stelmaran

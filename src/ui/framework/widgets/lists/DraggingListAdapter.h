#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/list/DragList.h"

namespace stelmaran {

struct MyViewsHolder : engine::ViewsHolder {
  engine::Ref<engine::Object> scalableViews;
  engine::Ref<engine::Image> background;
  MEMBERS(MyViewsHolder, (scalableViews, "ScalableViews"), (background, "ScalableViews/Background"))
};
struct MyModel {};

// Fifteen rows for the player to put in order, of all sizes after a reset: a demonstration of lists whose
// rows can be carried.
class DraggingListAdapter : public engine::DragList<MyModel, MyViewsHolder> {
 protected:
  void OnFirstFrame() override;
  void CollectItemsSizes(int from, int number, bool reset) override;
  COMPONENT(DraggingListAdapter, DragList)
};

}  // namespace stelmaran

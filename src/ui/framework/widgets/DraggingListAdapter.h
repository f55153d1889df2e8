#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/list/DragList.h"

namespace stelmaran {

struct DraggingRow : engine::ViewsHolder {
  engine::Ref<engine::Object> scalableViews;
  engine::Ref<engine::Image> background;
  MEMBERS(DraggingRow, (scalableViews, "ScalableViews"), (background, "ScalableViews/Background"))
};
struct DraggingModel {};

// Fifteen rows of all sizes, for the player to put in order: a demonstration of lists whose rows can be
// carried.
class DraggingListAdapter : public engine::DragList<DraggingModel, DraggingRow> {
 protected:
  void OnFirstFrame() override;
  void CollectItemsSizes(int from, int number, bool reset) override;
  COMPONENT(DraggingListAdapter, DragList)
};

}  // namespace stelmaran

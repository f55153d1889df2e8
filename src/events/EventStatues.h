#pragma once
#include "engine/scene/Component.h"
#include "events/model/LeaderboardData.h"

namespace stelmaran {

class EventRef;
class GridObject;

// The winner of the last event, in stone. Without one the plinth stays empty.
class EventStatues : public engine::Component {
 public:
  void LoadDetails(GridObject& instanceObject, const std::vector<LeaderboardData>& leaders,
                   const EventRef* event);

 private:
  engine::Ref<engine::Object> placeholderFirst;

  COMPONENT(EventStatues, Component, placeholderFirst)
};

}  // namespace stelmaran

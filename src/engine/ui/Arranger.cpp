#include "engine/ui/Arranger.h"

#include "engine/scene/Lifecycle.h"
#include "engine/scene/Loop.h"

namespace engine {

namespace {

std::vector<Arranger*> arrangers;  // newcomers at the end, gaps where one left

int DepthOf(const Object* object) {
  int depth = 0;
  while ((object = object->parent())) ++depth;
  return depth;
}

void ArrangeAll(const std::vector<Ref<Arranger>>& ordered) {
  for (Axis axis : {Axis::Width, Axis::Height})
    for (auto& arranger : ordered)
      if (arranger && arranger->running()) Lifecycle::Guard([&] { arranger->Arrange(axis); });
}

// Lists make rows while they are arranged; what is in those gets its turn in the same frame.
void Step() {
  std::erase(arrangers, nullptr);
  for (size_t done = 0; done < arrangers.size();) {
    std::vector<std::pair<int, Arranger*>> byDepth;
    for (; done < arrangers.size(); ++done)
      if (arrangers[done]) byDepth.emplace_back(DepthOf(arrangers[done]->object()), arrangers[done]);
    std::stable_sort(byDepth.begin(), byDepth.end(), [](auto& a, auto& b) { return a.first < b.first; });
    std::vector<Ref<Arranger>> ordered;
    for (auto& [depth, arranger] : byDepth) ordered.push_back(arranger);
    ArrangeAll(ordered);
  }
}

[[maybe_unused]] const bool joined = (Loop::Layout().Add(&forever, Step), true);

}  // namespace

void Arranger::OnEnabled() { arrangers.push_back(this); }
void Arranger::OnDisabled() {
  std::replace(arrangers.begin(), arrangers.end(), this, static_cast<Arranger*>(nullptr));
}

void Layouts::RebuildNow(Object* object) {
  auto found = object->GetAllBelow<Arranger>();
  ArrangeAll({found.begin(), found.end()});
}

}  // namespace engine

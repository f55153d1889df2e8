/*
 * Keeps the enabled arrangers in a list and gives them their turns in the loop's layout phase.
 * Each step works in batches, so arrangers that join while one batch is at work get their turn in
 * the next, within the same frame. Layouts does the writing for them and leaves alone what differs
 * by no more than a rounding error.
 */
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

// Outer objects first.
void ArrangeAll(std::span<Arranger* const> batch) {
  // Refs, because arranging one object may end another whose turn is still to come; each is asked
  // again before its call.
  std::vector<std::tuple<int, bool, Ref<Arranger>>> turns;
  for (Arranger* arranger : batch)
    if (arranger) turns.emplace_back(DepthOf(arranger->object()), !arranger->sizesItsObject(), arranger);
  // False sorts before true, hence the negated flag above; equals keep the order in which they
  // joined.
  std::stable_sort(turns.begin(), turns.end(), [](auto& a, auto& b) {
    return std::pair(std::get<0>(a), std::get<1>(a)) < std::pair(std::get<0>(b), std::get<1>(b));
  });
  for (Axis axis : {Axis::Width, Axis::Height})
    for (auto& [depth, later, arranger] : turns)
      if (arranger && arranger->running()) Lifecycle::Guard([&] { arranger->Arrange(axis); });
}

// Lists make rows while they are arranged: what is in those has its first frame and its turn before it is
// drawn.
void Step() {
  // Gaps are closed only here: within the loop `done` counts places, and closing one would shift
  // newcomers below it.
  std::erase(arrangers, nullptr);
  for (size_t done = 0; Lifecycle::FirstFrames(), done < arrangers.size();) {
    // A copy, since arranging may enable others and so make the list grow.
    std::vector<Arranger*> batch(arrangers.begin() + done, arrangers.end());
    done = arrangers.size();
    ArrangeAll(batch);
  }
}

bool Differs(float a, float b) { return std::abs(a - b) > 0.001f; }

[[maybe_unused]] const bool arrangerJoined = (Loop::Layout().Add(&forever, Step), true);

}  // namespace

void Arranger::OnEnabled() { arrangers.push_back(this); }
void Arranger::OnDisabled() {
  std::replace(arrangers.begin(), arrangers.end(), this, static_cast<Arranger*>(nullptr));
}

void Layouts::RebuildNow(Object* object) { ArrangeAll(object->GetAllBelow<Arranger>()); }

void Layouts::Resize(Object* object, Axis axis, float length) {
  Vector2 size = object->size();
  if (!Differs(Along(size, axis), length)) return;
  Along(size, axis) = length;
  object->SetSize(size);
}

void Layouts::Put(Object* object, Axis axis, float start, float length) {
  Resize(object, axis, length);
  Vector3 at = object->localPosition();
  float& now = axis == Axis::Width ? at.x : at.y;
  // Positions mean the pivot: start 10, length 100 and pivot 0.5 give 60.
  float wanted = start + length * Along(object->box().pivot, axis);
  if (!Differs(now, wanted)) return;
  now = wanted;
  object->SetLocalPosition(at);
}

}  // namespace engine

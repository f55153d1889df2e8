// Words for walks over the two map prototypes:
//   behind hero tree    # the first is hidden by the second, at least in part
//   goal house          # the hero is on his way there; "goal none" once he has arrived
//   cell 9 21           # the test grid's target, by column and row
#include "engine/draw/Camera.h"
#include "engine/system/Walk.h"
#include "world/grid/prototypes/FreeMap.h"
#include "world/grid/prototypes/TestGrid.h"

using namespace stelmaran;
using engine::Walk;

namespace {

engine::Object* Prototype() { return engine::Camera::Main()->object()->root(); }

const Walk::Word standsBehind{
    "behind", [](auto& words) {
      auto picture = [](auto& name) {
        return Prototype()->FindBelow(name)->template GetBelow<engine::SpriteRenderer>();
      };
      auto *back = picture(words.at(1)), *front = picture(words.at(2));
      if (!back->bounds().Overlaps(front->bounds())) return "they are apart";
      return back->sortingOrder < front->sortingOrder ? "" : "it is in front";
    }};

const Walk::Word hasGoal{"goal", [](auto& words) -> std::string {
                           std::string goals;
                           for (auto* place : Prototype()->GetAllBelow<MapDestination>())
                             if (place->isDestination) goals += place->object()->name;
                           if (goals.empty()) goals = "none";
                           return goals == words.at(1) ? "" : "the goal is " + goals;
                         }};

const Walk::Word targetsCell{"cell", [](auto& words) -> std::string {
                               auto* target = Prototype()->GetBelow<Grid2>()->target;
                               if (!target) return "there is no target";
                               if (target->x == std::stoi(words.at(1)) && target->y == std::stoi(words.at(2)))
                                 return "";
                               return fmt::format("the target is {} {}", target->x, target->y);
                             }};

}  // namespace

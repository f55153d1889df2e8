#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/motion/Clip.h"

namespace engine {

// The clips of an animator, which begins with the first, and when to go from one to another by itself:
//   <component class="Animator">
//     <clip name="rest"> … </clip>
//     <clip name="down"> … </clip>
//     <go to="down" when="onDown"/>
//     <go from="down" to="rest" when="!onDown"/>
//   </component>
// Without `from` it goes from any clip. `when` names bools and triggers that all must be set, or not with
// "!"; without it the clip plays to its end.
struct AnimatorController {
  struct Condition {
    std::string name;
    bool set = true;
  };
  struct Change {
    std::string from, to;
    std::vector<Condition> when;
  };
  std::vector<ClipRef> clips;
  std::vector<Change> changes;  // the first that fits is taken

  ClipRef Find(std::string_view name) const;  // none when missing
  static std::shared_ptr<const AnimatorController> Read(const pugi::xml_node& xml);
};
using AnimatorControllerRef = std::shared_ptr<const AnimatorController>;

}  // namespace engine

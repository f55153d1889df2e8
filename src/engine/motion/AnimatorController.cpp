/*
 * Reads an animator's clips and changes from XML and refuses a change that names a missing clip,
 * so that Animator can start what Find returns for it without asking.
 */
#include "engine/motion/AnimatorController.h"

#include <pugixml.hpp>

namespace engine {

ClipRef AnimatorController::Find(std::string_view name) const {
  auto found = std::find_if(clips.begin(), clips.end(), [&](auto& clip) { return clip->name == name; });
  return found == clips.end() ? nullptr : *found;
}

AnimatorControllerRef AnimatorController::Read(const pugi::xml_node& xml) {
  auto controller = std::make_shared<AnimatorController>();
  // All clips come before the changes, wherever they stand in the XML, because the names are
  // checked against them.
  for (auto clip : xml.children("clip")) controller->clips.push_back(Clip::Read(clip));
  for (auto go : xml.children("go")) {
    Change change{go.attribute("from").value(), go.attribute("to").value()};
    if (change.to.empty()) throw std::runtime_error("a <go> says not where to");
    for (const std::string& name : {change.from, change.to})
      if (!name.empty() && !controller->Find(name))
        throw std::runtime_error(fmt::format("the animator has no clip \"{}\"", name));
    std::istringstream conditions(go.attribute("when").value());
    for (std::string name; conditions >> name;) {
      // "onDown !busy" gives two conditions: onDown must be set, busy must not.
      bool set = !name.starts_with('!');
      change.when.push_back({set ? name : name.substr(1), set});
    }
    controller->changes.push_back(std::move(change));
  }
  return controller;
}

}  // namespace engine

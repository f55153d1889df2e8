/*
 * Builds one text from an object's component list, or from a JSON value, and logs it as a single
 * entry.
 */
#include "core/DebugUtil.h"

#include "core/util/Json.h"
#include "engine/scene/Object.h"

namespace stelmaran {

void DebugUtil::LogComponents(const engine::Object* object) {
  if (!object) return engine::Log::Warning("LogComponents: the object is missing");
  std::string text = "Object: " + object->name;
  // Numbered from 1: the first component's line starts with "1: ".
  int place = 0;
  for (auto* component : object->components())
    text += fmt::format("\n{}: {}", ++place, component->type().name);
  engine::Log::Info(text);
}

void DebugUtil::LogObject(const Json& object) { engine::Log::Info(JsonText(object, 2)); }

}  // namespace stelmaran

#pragma once
#include <nlohmann/json_fwd.hpp>

namespace engine {
class Object;
}

namespace stelmaran {

// Writes to the log what something is made of, for whoever looks for a fault.
struct DebugUtil {
  // ---- The game's own interface names these too, but nobody in the game calls them.
  static void LogComponents(const engine::Object* object);
  static void LogObject(const nlohmann::ordered_json& object);
};

}  // namespace stelmaran

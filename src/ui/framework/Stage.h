#pragma once
#include <string>

namespace engine {
class Object;
}

namespace stelmaran {

// Moves an object into the scene of that name, which is loaded beside the others if need be.
void PutOnStage(engine::Object* object, const std::string& scene);

}  // namespace stelmaran

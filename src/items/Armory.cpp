#include "items/Armory.h"

namespace stelmaran {

std::shared_ptr<Armory> Armory::FromServerObject(const ServerObject&) { return std::make_shared<Armory>(); }

}  // namespace stelmaran

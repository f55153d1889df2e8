/*
 * Hands out a new, empty set of augments on each call.
 */
#include "character/Augments.h"

namespace stelmaran {

std::shared_ptr<Augments> Augments::fromServerObject(const ServerObject&) {
  return std::make_shared<Augments>();
}

}  // namespace stelmaran

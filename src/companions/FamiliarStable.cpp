#include "companions/FamiliarStable.h"

#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::shared_ptr<FamiliarStable> FamiliarStable::fromServerObject(const ServerObject& params) {
  auto stable = std::make_shared<FamiliarStable>();
  for (const auto& familiar : params.GetObjects(FAMILIARS))
    stable->familiars[familiar.GetInt(FAMILIAR_ID)] = familiar.GetInt(FAMILIAR_QTY);
  return stable;
}

}  // namespace stelmaran

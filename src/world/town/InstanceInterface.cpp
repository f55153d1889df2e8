#include "world/town/InstanceInterface.h"

#include "world/town/Instance.h"

namespace stelmaran {

void InstanceInterface::LoadDetails(Instance* instance) {
  this->instance = instance;
  UpdateUIButtons();
}

}  // namespace stelmaran

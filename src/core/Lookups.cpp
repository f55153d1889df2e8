#include "core/Lookups.h"

namespace stelmaran {

Lookups& Lookups::Get() {
  static Lookups lookups;
  return lookups;
}

}  // namespace stelmaran

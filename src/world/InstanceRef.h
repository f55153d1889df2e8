#pragma once

namespace stelmaran {

// A town-type scene: town, guild hall, fishing spot or armory.
struct InstanceRef {
  int id = 0;
};

}  // namespace stelmaran

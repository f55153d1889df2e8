#pragma once
#include <string>

#include "data/Catalogue.h"
#include "data/XMLBook.h"

namespace stelmaran {

class MusicRef;

// A place to walk in: the town, a guild hall, a fishing spot, an armory.
struct InstanceRef {
  enum Type {
    INSTANCE_TYPE_TOWN = 1,
    INSTANCE_TYPE_GUILD,
    INSTANCE_TYPE_FISHING,
    INSTANCE_TYPE_ARMORY,
    INSTANCE_TYPE_PLAYER_ARMORY,
  };
  static int getInstanceType(std::string_view name);  // 0 for no place

  int id = 0, type = 0;
  std::string typeName;  // also of the scene in which it stands
  const MusicRef* musicRef = nullptr;
};

class InstanceBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static const InstanceRef* Lookup(int id) { return instances.Find(id); }
  static const InstanceRef* GetFirstInstanceByType(int type);
  static inline Catalogue<InstanceRef> instances;
};

}  // namespace stelmaran

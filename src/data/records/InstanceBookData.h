#pragma once
#include "data/records/AssetDisplayData.h"

namespace stelmaran {

// "InstanceBook.xml": the town and the other places to walk in. Tile texts hold one character for each tile.
struct InstanceBookData : BaseBook {
  struct Offset {
    int x = 0, y = 0;
    RawText tiles;
    MEMBERS(Offset, x, y, tiles)
  };

  struct Transition : BaseBookItem {
    RawText instance, tiles;
    MEMBERS_OF(Transition, BaseBookItem, instance, tiles)
  };

  struct Instance : BaseBookItem {
    int players = 0, size = 0, width = 0, height = 0;
    RawText asset, music, spawns, walkable, footsteps, footstepsDefault;
    RawList<AssetDisplayData> lstObject;
    RawList<Offset> lstOffset;
    RawList<Transition> lstTransition;
    MEMBERS_OF(Instance, BaseBookItem, players, size, width, height, asset, music, spawns, walkable,
               footsteps, footstepsDefault, (lstObject, "objects/object"), (lstOffset, "offsets/offset"),
               (lstTransition, "transitions/transition"))
  };

  RawList<Instance> lstInstance;
  MEMBERS(InstanceBookData, lstInstance)
};

}  // namespace stelmaran

#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// Whatever the game draws on a map or in a scene: town objects, treasures and shrines, NPCs, familiars.
struct AssetDisplayData : BaseBookItem {
  struct Action {
    int id = 0;
    RawText type, values;
    MEMBERS(Action, id, type, values)
  };

  int spread = 0, distance = 0, hair = 0, hairColor = 0, skinColor = 0, order = 0;
  RawText asset, animation, collision, instant, clickable, rewards, tileText, display, gender, speed, flipped,
      dialog, blockedDialog, offset, value, definition, hidden, startDate, endDate, scale, itemType,
      itemIDText, point, position;
  RawList<RawItem> lstEquipment, lstMount;  // what a drawn hero wears and rides, by id
  RawList<Action> lstAction;                // what a town object does when touched

  int tile() const;    // -1 without one
  int itemID() const;  // likewise

  MEMBERS_OF(AssetDisplayData, BaseBookItem, spread, distance, hair, hairColor, skinColor, order, asset,
             animation, collision, instant, clickable, rewards, (tileText, "tile"), display, gender, speed,
             flipped, dialog, blockedDialog, offset, value, definition, hidden, startDate, endDate, scale,
             itemType, (itemIDText, "itemID"), point, position, lstEquipment, lstMount, lstAction)
};

}  // namespace stelmaran

/*
 * Deals the available tiles out to the slots in list order, without holes for hidden ones.
 */
#include "ui/menu/tiles/TileSlots.h"

#include "startup/GameData.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

engine::Object* TileSlots::Fill(const Tiles& tiles) {
  auto& tutorial = GameData::instance().tutorialManager;
  engine::Object* gap = nullptr;
  int next = 0;
  for (auto& tile : tiles) {
    // A hidden tile takes no slot, an empty entry does: shown, hidden, empty use slots 0 and 1,
    // and slot 1 is returned.
    if (tile && !tile->available()) continue;
    engine::Object* slot = object()->child(next++);
    assert(slot && "the layout has too few slots");
    if (!tile) {
      gap = slot;
    } else if (!tile->object()->IsBelow(slot) &&
               !(tutorial && tutorial->TargetObjectEquals(tile->object()))) {
      tile->object()->SetParent(slot);
      tile->object()->SetAnchoredPosition({});
    }
  }
  return gap;
}

}  // namespace stelmaran

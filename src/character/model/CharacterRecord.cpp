/*
 * Raises the level one by one to what the experience gives.
 */
#include "character/model/CharacterRecord.h"

#include "character/model/Levels.h"

namespace stelmaran {

void CharacterRecord::LevelUp() {
  for (int reached = Levels::getExpLevel(exp); level < reached;) level += 1;
}

}  // namespace stelmaran

#include "net/Project.h"

#include "net/CharacterDALC.h"

namespace stelmaran {

void Project::doDayChange() {
  if (character) CharacterDALC::instance().doDailyQuestCheck();
}

}  // namespace stelmaran

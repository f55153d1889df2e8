/*
 * Starts the list of rows as the first frame comes.
 */
#include "companions/familiars/FamiliarSkillsList.h"

namespace stelmaran {

void FamiliarSkillsList::OnFirstFrame() { Start(); }

}  // namespace stelmaran

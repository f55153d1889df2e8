/*
 * Sends the dot's page number to its list, if set.
 */
#include "ui/framework/widgets/lists/RaidDotClick.h"

namespace stelmaran {

void RaidDotClick::Click() {
  if (raidList) raidList->Send("ScrollToPage", id);
}

}  // namespace stelmaran

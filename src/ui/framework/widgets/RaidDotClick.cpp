/*
 * A click on a dot sends its page to the list.
 */
#include "ui/framework/widgets/RaidDotClick.h"

namespace stelmaran {

void RaidDotClick::Click() {
  if (raidList) raidList->Send("ScrollToPage", id);
}

}  // namespace stelmaran

/*
 * Starts the list before asking it for its fifteen rows.
 */
#include "social/friends/FriendList.h"

namespace stelmaran {

void FriendList::OnFirstFrame() {
  Start();
  RetrieveDataAndUpdate(15);
}

}  // namespace stelmaran

#pragma once
#include "social/HeroRow.h"

namespace stelmaran {

// A hero in the lists about friends, where its name has the initials of its guild.
struct FriendRow : HeroRow {
  void Show(const UserData& user);
};

}  // namespace stelmaran

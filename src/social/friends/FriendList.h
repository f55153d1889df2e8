#pragma once
#include "engine/ui/list/List.h"

namespace stelmaran {

// Fifteen blank rows, to see a layout for friends before there are any.
class FriendList : public engine::List<std::monostate> {
  void OnFirstFrame() override;
  COMPONENT(FriendList, List)
};

}  // namespace stelmaran

#pragma once
#include "net/ServerConstants.h"
#include "net/ServerObject.h"

namespace stelmaran {

// Where players gather for a brawl.
struct BrawlRoom {
  static BrawlRoom fromServerObject(const ServerObject& params) {
    return {params.GetInt(ServerConstants::BRAWL_INDEX), params.GetInt(ServerConstants::BRAWL_ID)};
  }
  int index, brawlID;
};

}  // namespace stelmaran

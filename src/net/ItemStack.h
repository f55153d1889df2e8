#pragma once
#include "net/ServerConstants.h"
#include "net/ServerObject.h"

namespace stelmaran {

// Items of one kind, as the server and the device keep them.
struct ItemStack {
  int id, type, qty = 1;
  friend bool operator==(const ItemStack&, const ItemStack&) = default;

  ServerObject toServerObject() const {
    return {
        {ServerConstants::ITEM_ID, id}, {ServerConstants::ITEM_TYPE, type}, {ServerConstants::ITEM_QTY, qty}};
  }
};

}  // namespace stelmaran

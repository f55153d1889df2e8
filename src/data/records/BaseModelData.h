#pragma once

namespace stelmaran {

class ItemRef;

// A row of the item lists: what the shared item icon shows, be it an owned item, a mount or an offer of a
// shop.
class BaseModelData {
 public:
  virtual ~BaseModelData() = default;

  virtual const ItemRef* itemRef() const = 0;
  virtual int type() const;  // of the item
  virtual int power() const { return 0; }
  virtual int stamina() const { return 0; }
  virtual int agility() const { return 0; }
  virtual int qty() const { return 1; }
  virtual void setQty(int) {}  // most rows keep theirs
};

}  // namespace stelmaran

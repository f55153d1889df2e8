#pragma once
#include "data/BaseRef.h"
#include "data/DateRef.h"
#include "data/records/VariableBookData.h"
#include "items/model/ItemData.h"

namespace stelmaran {

// An item that the game gives away, such as at login.
class ItemRewardRef : public BaseRef {
 public:
  enum : int { REWARD_TYPE_NONE, REWARD_TYPE_LOGIN };

  ItemRewardRef(int id, const VariableBookData::Item& raw);
  const std::string& name() const override;  // of the item
  bool isActive() const { return dateRef.getActive(); }
  bool isAvailable() const;  // now, and unless the hero has the only one that it may have

  int type;
  std::string dialog;  // link of the story dialog before it
  ItemData itemData;
  DateRef dateRef;
};

}  // namespace stelmaran

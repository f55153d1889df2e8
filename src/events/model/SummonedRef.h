#pragma once
#include "data/BaseRef.h"
#include "data/records/SummonedData.h"
#include "store/model/PromoRef.h"

namespace stelmaran {

class DialogRef;

// A raid or a brawl, as the player is shown it when he may summon it.
class SummonedRef : public BaseRef {
 public:
  explicit SummonedRef(const SummonedData& raw);
  const DialogRef* getDialogEnter() const;  // the story before the first summoning; there may be none
  std::string ConvertString(std::string_view text) const;  // in its colour
  std::string coloredName() const { return ConvertString(name()); }

  PromoRef promoRef;

 private:
  std::string textColor, dialogEnter;
};

}  // namespace stelmaran

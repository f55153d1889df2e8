#pragma once
#include "core/util/Format.h"
#include "data/records/ShopBookData.h"
#include "engine/core/Math.h"

namespace stelmaran {

// A line of text on the picture of a promotion, in that picture's pixels from its upper left corner.
struct GameTextRef {
  explicit GameTextRef(const ShopBookData::Text& raw);

  std::string content, color, align, autoSize;
  int size, width;
  bool multiline, center;
  engine::Vector2 position;
  float rotation;
  std::optional<Util::DateTime> date;  // the time until then follows the text
};

}  // namespace stelmaran

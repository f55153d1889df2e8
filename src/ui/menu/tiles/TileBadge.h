#pragma once
#include "engine/text/Text.h"

namespace stelmaran {

// A number or a mark at the corner of a tile. It pops when it appears and when its number grows.
class TileBadge : public engine::Component {
 public:
  void Show(bool show);
  void SetCount(int count);  // it keeps its text also while it is hidden
  void SetCount(int count, const std::string& text);

 private:
  void Pop();

  engine::Ref<engine::Text> countTxt;
  int shownCount = 0;
  COMPONENT(TileBadge, Component, (countTxt, "countTxt?"))
};

}  // namespace stelmaran

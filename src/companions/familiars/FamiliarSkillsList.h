#pragma once
#include "engine/ui/list/List.h"

namespace stelmaran {

struct SkillListItem {};

// Blank rows in the size of a familiar's abilities. Its window lists the real ones in an AbilityList.
class FamiliarSkillsList : public engine::List<SkillListItem> {
  void OnFirstFrame() override;
  COMPONENT(FamiliarSkillsList, List)
};

}  // namespace stelmaran

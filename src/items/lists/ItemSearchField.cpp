#include "items/lists/ItemSearchField.h"

#include "core/Util.h"
#include "core/util/Interface.h"
#include "items/ItemRef.h"

namespace stelmaran {

bool ItemSearchField::Matches(const ItemRef& item) const {
  const std::string& wanted = Get<engine::InputField>()->text();
  return Util::Trim(wanted).empty() ||
         Util::ToLower(item.name()).find(Util::ToLower(wanted)) != std::string::npos;
}

void ItemSearchField::OnSearchChange() {
  CancelCalls("DoSearch");
  CallLater("DoSearch", Util::SEARCHBOX_ACTION_DELAY);
}

}  // namespace stelmaran

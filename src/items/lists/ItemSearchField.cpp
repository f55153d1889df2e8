#include "items/lists/ItemSearchField.h"

#include "core/Util.h"
#include "core/util/Interface.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

bool ItemSearchField::isEmpty() const { return Util::Trim(Get<engine::InputField>()->text()).empty(); }

bool ItemSearchField::Matches(const ItemRef& item) const { return Matches(item.name()); }
bool ItemSearchField::Matches(const std::string& name) const {
  const std::string& wanted = Get<engine::InputField>()->text();  // " axe" is an axe of some kind
  return isEmpty() || Util::ToLower(name).find(Util::ToLower(wanted)) != std::string::npos;
}

void ItemSearchField::OnSearchChange() {
  CancelCalls("DoSearch");
  CallLater("DoSearch", Util::SEARCHBOX_ACTION_DELAY);
}

}  // namespace stelmaran

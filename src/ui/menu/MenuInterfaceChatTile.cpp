#include "ui/menu/MenuInterfaceChatTile.h"

#include "data/Language.h"
#include "data/VariableBook.h"

namespace stelmaran {

void MenuInterfaceChatTile::Create() {
  LoadDetails(Language::GetString("ui_chat"), VariableBook::GetGameRequirement(GameRequirement::TYPE_CHAT));
}

}  // namespace stelmaran

#include "ui/framework/DialogBook.h"

#include "net/store/PersistentPlayerData.h"
#include "startup/GameData.h"

namespace stelmaran {

bool DialogRef::seen() const { return GameData::instance().SAVE_STATE->GetDialogSeen(heroID(), link); }

}  // namespace stelmaran

/*
 * Binds a dialog to one object of a dungeon and carries the player's answer back to it. A derived
 * window fills its own widgets first and then calls LoadObject, which ends by creating the window.
 * Each answer, a refusal included, passes through Activate to the dungeon.
 */
#include "dungeon/dialogs/DungeonObjectWindow.h"

#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "dungeon/map/DungeonObject.h"
#include "startup/LoadingScreen.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void DungeonObjectWindow::LoadObject(Dungeon& dungeon, DungeonObject& object) {
  this->dungeon = &dungeon;
  subject = &object;
  GoWith(&dungeon);
  placeholderAsset->sprite = object.objectRef->GetSpriteIcon();
  placeholderAsset->SetEnabled(bool(placeholderAsset->sprite));
  ListenForBack([this] { DoDecline(); });
  CreateWindow();
}

// Does nothing once the dungeon or the object is gone, so a late answer is dropped.
void DungeonObjectWindow::Activate(bool wait, Dungeon::Payment payment) {
  if (dungeon && subject) dungeon->ActivateObject(*subject, wait, payment);
}

// Nobody would answer for an object that has gone meanwhile.
void DungeonObjectWindow::ActivateBehindLoading(bool wait, Dungeon::Payment payment) {
  if (!subject) return OnClose();
  ShowLoading();
  Activate(wait, payment);
}

void DungeonObjectWindow::OnDeclineBtn() { DoDecline(); }

void DungeonObjectWindow::DoDecline() {
  Prompt(Language::GetString(LanguageLink::UI_CONFIRM), Language::GetString(LanguageLink::UI_DECLINE_CONFIRM),
         [this] {
           // A refusal is sent as a payment too, and before OnClose, while the dungeon and the
           // object are still at hand.
           Activate(true, Dungeon::DECLINED);
           OnClose();
         });
}

// The run goes on, unless there is loot to collect first.
void DungeonObjectWindow::DoDestroy() {
  if (dungeon && !windows().HasDialogByClass("ItemListWindow")) dungeon->CheckAutoPilot();
  WindowsMain::DoDestroy();
}

}  // namespace stelmaran

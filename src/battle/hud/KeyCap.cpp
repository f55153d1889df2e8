#include "battle/hud/KeyCap.h"

#include "engine/draw/Canvas.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

void KeyCap::OnLateFrame() {
  object()->GetOrAdd<engine::GroupAlpha>()->alpha = TutorialManager::IsShowing() ? 0 : 1;
}

}  // namespace stelmaran

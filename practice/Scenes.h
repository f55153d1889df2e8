#pragma once
#include "practice/World.h"

namespace practice {

// The places on foot: whoever is there hears of everybody's coming, walking, changing and going.
ServerObject EnterScene(Session& session, int scene, int shownHero = -1);  // out of the old one, into this
void LeaveScene(Session& session);
void ShowNewLook(Session& session);

}  // namespace practice

#pragma once
#include "practice/World.h"

namespace practice {

// The places on foot: whoever is there hears of everybody's coming, walking, changing and going.

constexpr int TOWN = 2;  // in InstanceBook.xml

// Out of the old one and into this, or a refusal when there is no such scene.
ServerObject EnterScene(Session& session, int scene, int shownHero = -1);
void LeaveScene(Session& session);
void ShowNewLook(Session& session);
// Its new furniture, to those who are in it; the hero named knows it already.
void ShowHall(World& world, const struct Guild& guild, int changedBy);
void TellScene(Session& about, int message, ServerObject news = {});  // everybody there, also itself

}  // namespace practice

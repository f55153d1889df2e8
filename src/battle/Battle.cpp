#include "battle/Battle.h"

#include "net/ServerConstants.h"
#include "ui/framework/Stage.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

Battle* Battle::fromServerObject(const ServerObject& push) {
  auto* battle = engine::Object::New("Battle")->Add<Battle>();
  battle->battleType = push.GetInt(BATTLE_TYPE);
  battle->music = MusicBook::Lookup(battle->battleType == TYPE_PVP_DUEL ? "duel" : "battle");
  return battle;
}

void Battle::MoveToScene() { PutOnStage(object(), "Battle"); }

}  // namespace stelmaran

#include "battle/Battle.h"

#include "data/VariableBook.h"
#include "net/ServerConstants.h"
#include "ui/framework/Stage.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

Battle* Battle::fromServerObject(const ServerObject& push) {
  auto* battle = engine::Object::New("Battle")->Add<Battle>();
  battle->battleType = push.GetInt(BATTLE_TYPE);
  bool duel = battle->battleType == TYPE_PVP_DUEL;
  battle->music = duel ? VariableBook::Get().pvpDuelBattleMusic : MusicBook::Lookup(MusicRef::LINK_BATTLE);
  return battle;
}

void Battle::MoveToScene() { PutOnStage(object(), "Battle"); }

}  // namespace stelmaran

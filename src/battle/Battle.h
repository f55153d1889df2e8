#pragma once
#include "engine/scene/Component.h"
#include "net/ServerObject.h"
#include "startup/audio/MusicBook.h"

namespace stelmaran {

// A fight, which the server has decided and the client replays.
class Battle : public engine::Component {
 public:
  enum Type {
    TYPE_NONE,
    TYPE_ZONE,
    TYPE_PVP_EVENT,
    TYPE_PVP_DUEL,
    TYPE_RAID,
    TYPE_RIFT_EVENT,
    TYPE_GAUNTLET_EVENT,
    TYPE_GVG_EVENT,
    TYPE_INVASION_EVENT,
    TYPE_BRAWL,
    TYPE_TEST,
    TYPE_GVE_EVENT,
  };

  static Battle* fromServerObject(const ServerObject& push);
  void MoveToScene();
  void DoStart() { complete.Raise(); }  // there is no replay yet: the fight is over at once
  bool DoBack() { return false; }       // whether it used the key
  bool DoForward() { return false; }
  void Clear() { object()->Destroy(); }

  engine::Event<> complete;
  int battleType = TYPE_NONE;
  bool defeated = false;
  const MusicRef* music = nullptr;

  COMPONENT(Battle, engine::Component)
};

}  // namespace stelmaran

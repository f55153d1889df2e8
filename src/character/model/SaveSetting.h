#pragma once
#include "character/model/Character.h"
#include "net/areas/CharacterDALC.h"

namespace stelmaran {

// Changes one of the settings that the server keeps for the hero. If it refuses, the former value returns.
//   SaveSetting(hero, hero.autoPilot, false);
template <class Value>
void SaveSetting(Character& hero, Property<Value>& setting, std::type_identity_t<Value> changed) {
  auto takeBack = [&setting, former = setting()] { setting = former; };
  setting = std::move(changed);
  CharacterDALC::instance().doSaveConfig(hero).OrElse(engine::WhileAlive(&hero, takeBack));
}

}  // namespace stelmaran

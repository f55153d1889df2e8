#pragma once
#include "character/model/others/CharacterInfoData.h"

namespace stelmaran {

class ArmoryEquipment;
class Character;
class ServerObject;

// All the figures of a hero, as it stands or in a saved set of gear. `counters` is what the server has
// counted for it.
std::vector<CharacterInfoData> HeroStatistics(const Character& hero, const ArmoryEquipment* set,
                                              const ServerObject& counters);

}  // namespace stelmaran

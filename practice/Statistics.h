#pragma once
#include "net/ServerConstants.h"
#include "practice/World.h"

// The figures of a hero's life, which its "Info" shows to nobody else.
namespace practice {

namespace statistics {
using namespace stelmaran::ServerConstants;
inline constexpr std::string_view sums[] = {CHARACTER_LOGIN_SECONDS, CHARACTER_DAMAGE_GIVEN,
                                            CHARACTER_DAMAGE_RECEIVED, CHARACTER_HEALING_GIVEN,
                                            CHARACTER_HEALING_RECEIVED};  // of 64 bits
inline constexpr std::string_view counts[] = {CHARACTER_PVE_WINS,
                                              CHARACTER_PVE_LOSSES,
                                              CHARACTER_PVP_WINS,
                                              CHARACTER_PVP_LOSSES,
                                              CHARACTER_GVG_WINS,
                                              CHARACTER_GVG_LOSSES,
                                              CHARACTER_DUEL_WINS,
                                              CHARACTER_DUEL_LOSSES,
                                              CHARACTER_DUNGEONS_COMPLETED,
                                              CHARACTER_RAIDS_COMPLETED,
                                              CHARACTER_GAUNTLETS_COMPLETED,
                                              CHARACTER_RIFTS_COMPLETED,
                                              CHARACTER_CONSUMABLES_USED,
                                              CHARACTER_ENEMIES_KILLED};
}  // namespace statistics

// The figure is as wide as the amount.
template <std::integral Number = int>
void CountUp(ServerObject& hero, std::string_view key, Number amount = 1) {
  hero.Put(key, Number(hero.GetLong(key) + amount));
}

}  // namespace practice

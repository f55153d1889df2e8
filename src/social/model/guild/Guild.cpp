/*
 * Works out the experience, rank names and cloth colors that guilds share.
 */
#include "social/model/guild/Guild.h"

#include "character/model/Levels.h"
#include "data/RarityBook.h"
#include "data/language/Language.h"
#include "items/model/RarityRef.h"

namespace stelmaran {

int64_t Guild::getLevelExp(int level) {
  return int64_t(float(Levels::getLevelExp(level)) * LEVEL_MULTIPLIER);
}

std::string Guild::getRankName(int rank) {
  return Language::GetString(fmt::format("guild_rank_{}_name", rank));
}

std::string Guild::getRankColoredName(int rank) {
  // The subtraction reverses the order: the leader, 0, takes rarity 3 and a recruit, 3, takes
  // rarity 0.
  auto* rarity = rank >= RANK_LEADER ? RarityBook::LookupID(RANK_RECRUIT - rank) : nullptr;
  return rarity ? rarity->ConvertString(getRankName(rank)) : getRankName(rank);
}

std::string_view Guild::GetClothColor(int guildID) {
  constexpr std::string_view cloths[] = {"#d85444", "#5474e4", "#dc8430", "#4ca854", "#a460d8"};
  // Guild 7 gets 7 % 5 = 2, the third color.
  return cloths[size_t(guildID) % std::size(cloths)];
}

}  // namespace stelmaran

#include "startup/BookConversions.h"

#include "data/DailyRewardBook.h"
#include "data/FilterBook.h"
#include "data/LanguageBook.h"
#include "data/ProbabilityBook.h"
#include "data/RarityBook.h"
#include "data/ServiceBook.h"
#include "data/VariableBook.h"
#include "world/InstanceRef.h"

namespace stelmaran {

namespace {

// The order in which the game data is made. Whoever adds a book puts its row in the place that this list
// names: Language Music Sound Battle Filter Rarity Probability Ability Equipment Rune Material Fish Bait
// Bobber Currency Consumable Service Augment Familiar Enchant Mount Fusion Guild GuildShop GuildHall Variable
// Ad Fishing DailyReward DailyBonus DailyQuest CharacterAchievement Craft NPC Encounter Dungeon Zone Shop
// FishingShop Reward EventReward PvPEvent RiftEvent GauntletEvent GvGEvent GvEEvent InvasionEvent
// FishingEvent Raid Brawl Instance Payment Leaderboard News Dialog Achievement PlayerVoting Booster Wallet
// EventSalesShop
constexpr BookConversion inOrder[] = {
    LanguageBook::Init, FilterBook::Init,   RarityBook::Init,      ProbabilityBook::Init,
    ServiceBook::Init,  VariableBook::Init, DailyRewardBook::Init, InstanceBook::Init,
};

}  // namespace

const std::span<const BookConversion> bookConversions = inOrder;

}  // namespace stelmaran

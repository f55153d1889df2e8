#include "startup/BookConversions.h"

#include "battle/AbilityBook.h"
#include "battle/BattleBook.h"
#include "character/AchievementBook.h"
#include "character/AugmentBook.h"
#include "character/EnchantBook.h"
#include "character/RuneBook.h"
#include "companions/FamiliarBook.h"
#include "companions/FusionBook.h"
#include "companions/MountBook.h"
#include "crafting/CraftBook.h"
#include "data/DailyRewardBook.h"
#include "data/FilterBook.h"
#include "data/LanguageBook.h"
#include "data/ProbabilityBook.h"
#include "data/RarityBook.h"
#include "data/ServiceBook.h"
#include "data/VariableBook.h"
#include "dungeon/DungeonBook.h"
#include "dungeon/EncounterBook.h"
#include "events/model/BrawlBook.h"
#include "events/model/EventBooks.h"
#include "events/model/LeaderboardBook.h"
#include "events/model/PlayerVotingBook.h"
#include "events/model/RaidBook.h"
#include "events/model/RewardBooks.h"
#include "items/BoosterBook.h"
#include "items/ConsumableBook.h"
#include "items/CurrencyBook.h"
#include "items/EquipmentBook.h"
#include "items/MaterialBook.h"
#include "items/WalletBook.h"
#include "social/guild/GuildBook.h"
#include "social/guild/GuildHallBook.h"
#include "social/guild/GuildShopBook.h"
#include "startup/audio/MusicBook.h"
#include "startup/audio/SoundBook.h"
#include "store/AdBook.h"
#include "store/DailyBonusBook.h"
#include "store/DailyQuests.h"
#include "store/EventSalesShopBook.h"
#include "store/NewsBook.h"
#include "store/PaymentBook.h"
#include "store/ShopBook.h"
#include "ui/framework/DialogBook.h"
#include "world/NPCBook.h"
#include "world/fishing/books/BaitBook.h"
#include "world/fishing/books/BobberBook.h"
#include "world/fishing/books/FishBook.h"
#include "world/fishing/books/FishingBook.h"
#include "world/fishing/books/FishingShopBook.h"
#include "world/town/InstanceBook.h"
#include "world/zones/ZoneBook.h"

namespace stelmaran {

namespace {

// The order in which the game data is made: a book may point into those before it.
// clang-format off
constexpr BookConversion inOrder[] = {
    LanguageBook::Init,
    MusicBook::Init,
    SoundBook::Init,
    BattleBook::Init,
    FilterBook::Init,
    RarityBook::Init,
    ProbabilityBook::Init,
    AbilityBook::Init,
    EquipmentBook::Init,
    RuneBook::Init,
    MaterialBook::Init,
    FishBook::Init,
    BaitBook::Init,
    BobberBook::Init,
    CurrencyBook::Init,
    ConsumableBook::Init,
    ServiceBook::Init,
    AugmentBook::Init,
    FamiliarBook::Init,
    EnchantBook::Init,
    MountBook::Init,
    FusionBook::Init,
    GuildBook::Init,
    GuildShopBook::Init,
    GuildHallBook::Init,
    VariableBook::Init,
    AdBook::Init,
    FishingBook::Init,
    DailyRewardBook::Init,
    DailyBonusBook::Init,
    DailyQuestBook::Init,
    CharacterAchievementBook::Init,
    CraftBook::Init,
    NPCBook::Init,
    EncounterBook::Init,
    DungeonBook::Init,
    ZoneBook::Init,
    ShopBook::Init,
    FishingShopBook::Init,
    RewardBook::Init,
    EventRewardBook::Init,
    PvPEventBook::Init,
    RiftEventBook::Init,
    GauntletEventBook::Init,
    GvGEventBook::Init,
    GvEEventBook::Init,
    InvasionEventBook::Init,
    FishingEventBook::Init,
    RaidBook::Init,
    BrawlBook::Init,
    InstanceBook::Init,
    PaymentBook::Init,
    LeaderboardBook::Init,
    NewsBook::Init,
    DialogBook::Init,
    AchievementBook::Init,
    PlayerVotingBook::Init,
    BoosterBook::Init,
    WalletBook::Init,
    EventSalesShopBook::Init,
};
// clang-format on

}  // namespace

const std::span<const BookConversion> bookConversions = inOrder;

}  // namespace stelmaran

#include "startup/BookConversions.h"

#include "audio/MusicBook.h"
#include "audio/SoundBook.h"
#include "battle/model/AbilityBook.h"
#include "battle/model/BattleBook.h"
#include "character/model/AchievementBook.h"
#include "character/model/slots/AugmentBook.h"
#include "character/model/slots/EnchantBook.h"
#include "character/model/slots/RuneBook.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/FusionBook.h"
#include "companions/model/MountBook.h"
#include "crafting/model/CraftBook.h"
#include "data/DailyRewardBook.h"
#include "data/FilterBook.h"
#include "data/ProbabilityBook.h"
#include "data/RarityBook.h"
#include "data/ServiceBook.h"
#include "data/TimeSlice.h"
#include "data/VariableBook.h"
#include "data/language/LanguageBook.h"
#include "dungeon/model/DungeonBook.h"
#include "dungeon/model/EncounterBook.h"
#include "events/model/BrawlBook.h"
#include "events/model/EventBooks.h"
#include "events/model/LeaderboardBook.h"
#include "events/model/PlayerVotingBook.h"
#include "events/model/RaidBook.h"
#include "events/model/RewardBooks.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/goods/BoosterBook.h"
#include "items/model/goods/ConsumableBook.h"
#include "items/model/goods/CurrencyBook.h"
#include "items/model/goods/MaterialBook.h"
#include "items/model/goods/WalletBook.h"
#include "social/model/guild/GuildBook.h"
#include "social/model/guild/GuildHallBook.h"
#include "social/model/guild/GuildShopBook.h"
#include "store/model/AdBook.h"
#include "store/model/DailyBonusBook.h"
#include "store/model/DailyQuests.h"
#include "store/model/EventSalesShopBook.h"
#include "store/model/NewsBook.h"
#include "store/model/PaymentBook.h"
#include "store/model/ShopBook.h"
#include "ui/model/DialogBook.h"
#include "world/model/InstanceBook.h"
#include "world/model/NPCBook.h"
#include "world/model/ZoneBook.h"
#include "world/model/fishing/BaitBook.h"
#include "world/model/fishing/BobberBook.h"
#include "world/model/fishing/FishBook.h"
#include "world/model/fishing/FishingBook.h"
#include "world/model/fishing/FishingShopBook.h"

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

// A book goes as a whole, and the next may be a long one: so a frame ends well before its slice is used up.
engine::Routine UnmakeBooks() {
  using Clock = std::chrono::steady_clock;
  auto begun = Clock::now();
  for (size_t place = bookConversions.size(); place-- > 0;) {
    XMLBook::Unmake(bookConversions.subspan(place, 1));
    if (Clock::now() - begun < bookTimeSlice / 4) continue;
    co_await engine::NextFrame();
    begun = Clock::now();
  }
}

}  // namespace stelmaran

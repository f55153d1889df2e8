#include "startup/BookConversions.h"

#include "battle/abilities/AbilityBook.h"
#include "battle/catalogue/BattleBook.h"
#include "character/achievements/AchievementBook.h"
#include "character/augments/AugmentBook.h"
#include "character/enchants/EnchantBook.h"
#include "character/runes/RuneBook.h"
#include "companions/familiars/FamiliarBook.h"
#include "companions/fusion/FusionBook.h"
#include "companions/mounts/MountBook.h"
#include "crafting/CraftBook.h"
#include "data/DailyRewardBook.h"
#include "data/FilterBook.h"
#include "data/ProbabilityBook.h"
#include "data/RarityBook.h"
#include "data/ServiceBook.h"
#include "data/TimeSlice.h"
#include "data/VariableBook.h"
#include "data/language/LanguageBook.h"
#include "dungeon/DungeonBook.h"
#include "dungeon/EncounterBook.h"
#include "events/model/BrawlBook.h"
#include "events/model/EventBooks.h"
#include "events/model/LeaderboardBook.h"
#include "events/model/PlayerVotingBook.h"
#include "events/model/RaidBook.h"
#include "events/model/RewardBooks.h"
#include "items/consumables/BoosterBook.h"
#include "items/consumables/ConsumableBook.h"
#include "items/equipment/EquipmentBook.h"
#include "items/goods/CurrencyBook.h"
#include "items/goods/MaterialBook.h"
#include "items/goods/WalletBook.h"
#include "social/guild/GuildBook.h"
#include "social/guild/GuildHallBook.h"
#include "social/guild/GuildShopBook.h"
#include "startup/audio/MusicBook.h"
#include "startup/audio/SoundBook.h"
#include "store/daily/DailyBonusBook.h"
#include "store/daily/DailyQuests.h"
#include "store/payments/PaymentBook.h"
#include "store/promo/NewsBook.h"
#include "store/shop/EventSalesShopBook.h"
#include "store/shop/ShopBook.h"
#include "store/videos/AdBook.h"
#include "ui/framework/story/DialogBook.h"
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

/*
 * Fixes the order in which the game data is built, pairing for each book the routine that makes it
 * with the function that frees it. GameEntry walks the table forwards and awaits one Init before
 * it starts the next, while UnmakeBooks walks it backwards through the Clear functions. Both
 * directions follow from one rule: a book may point into books above it, so those have to exist
 * before it is made and have to outlast it. A new book therefore belongs below the books it looks
 * into. The number of rows is also the total for the loading bar.
 */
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
    {LanguageBook::Init, LanguageBook::Clear},
    {MusicBook::Init, MusicBook::Clear},
    {SoundBook::Init, SoundBook::Clear},
    {BattleBook::Init, BattleBook::Clear},
    {FilterBook::Init, FilterBook::Clear},
    {RarityBook::Init, RarityBook::Clear},
    {ProbabilityBook::Init, ProbabilityBook::Clear},
    {AbilityBook::Init, AbilityBook::Clear},
    {EquipmentBook::Init, EquipmentBook::Clear},
    {RuneBook::Init, RuneBook::Clear},
    {MaterialBook::Init, MaterialBook::Clear},
    {FishBook::Init, FishBook::Clear},
    {BaitBook::Init, BaitBook::Clear},
    {BobberBook::Init, BobberBook::Clear},
    {CurrencyBook::Init, CurrencyBook::Clear},
    {ConsumableBook::Init, ConsumableBook::Clear},
    {ServiceBook::Init, ServiceBook::Clear},
    {AugmentBook::Init, AugmentBook::Clear},
    {FamiliarBook::Init, FamiliarBook::Clear},
    {EnchantBook::Init, EnchantBook::Clear},
    {MountBook::Init, MountBook::Clear},
    {FusionBook::Init, FusionBook::Clear},
    {GuildBook::Init, GuildBook::Clear},
    {GuildShopBook::Init, GuildShopBook::Clear},
    {GuildHallBook::Init, GuildHallBook::Clear},
    {VariableBook::Init, VariableBook::Clear},
    {AdBook::Init, AdBook::Clear},
    {FishingBook::Init, FishingBook::Clear},
    {DailyRewardBook::Init, DailyRewardBook::Clear},
    {DailyBonusBook::Init, DailyBonusBook::Clear},
    {DailyQuestBook::Init, DailyQuestBook::Clear},
    {CharacterAchievementBook::Init, CharacterAchievementBook::Clear},
    {CraftBook::Init, CraftBook::Clear},
    {NPCBook::Init, NPCBook::Clear},
    {EncounterBook::Init, EncounterBook::Clear},
    {DungeonBook::Init, DungeonBook::Clear},
    {ZoneBook::Init, ZoneBook::Clear},
    {ShopBook::Init, ShopBook::Clear},
    {FishingShopBook::Init, FishingShopBook::Clear},
    {RewardBook::Init, RewardBook::Clear},
    {EventRewardBook::Init, EventRewardBook::Clear},
    {EventBook::Init, EventBook::Clear},
    {RaidBook::Init, RaidBook::Clear},
    {BrawlBook::Init, BrawlBook::Clear},
    {InstanceBook::Init, InstanceBook::Clear},
    {PaymentBook::Init, PaymentBook::Clear},
    {LeaderboardBook::Init, LeaderboardBook::Clear},
    {NewsBook::Init, NewsBook::Clear},
    {DialogBook::Init, DialogBook::Clear},
    {AchievementBook::Init, AchievementBook::Clear},
    {PlayerVotingBook::Init, PlayerVotingBook::Clear},
    {BoosterBook::Init, BoosterBook::Clear},
    {WalletBook::Init, WalletBook::Clear},
    {EventSalesShopBook::Init, EventSalesShopBook::Clear},
};
// clang-format on

}  // namespace

// A view of the table and no copy, so size and order are those of inOrder. The array lives as long
// as the program, which keeps the span valid.
const std::span<const BookConversion> bookConversions = inOrder;

// A book goes as a whole, and the next may be a long one: so a frame ends well before its slice is used up.
engine::Routine UnmakeBooks() {
  using Clock = std::chrono::steady_clock;
  // Measured from here and again after each wait, so that only the clearing counts and not the
  // frames in between.
  auto begun = Clock::now();
  // The test comes before the decrement: with 54 rows the body sees 53 down to 0. A condition of
  // place >= 0 would not end the loop, as size_t has no negative values.
  for (size_t place = bookConversions.size(); place-- > 0;) {
    // Cleared before the clock is asked, so each turn frees a book even when the time is already
    // used up.
    bookConversions[place].Clear();
    // Were the slice 8 ms, clearing would go on until 2 ms have passed. A book begun at 1.9 ms
    // that takes 3 ms then ends at 4.9 ms, still within the slice.
    if (Clock::now() - begun < bookTimeSlice / 4) continue;
    // During this wait the remaining books are still whole, since whatever they point into stands
    // above them and goes later.
    co_await engine::NextFrame();
    // Without a new start the limit would stay exceeded, and each remaining book would cost a
    // frame of its own.
    begun = Clock::now();
  }
}

}  // namespace stelmaran

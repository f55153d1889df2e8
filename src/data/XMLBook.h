#pragma once
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/motion/Routine.h"

namespace stelmaran {

struct AbilityBookData;
struct AchievementBookData;
struct AdBookData;
struct AsianLanguageBookData;
struct AugmentBookData;
struct BaitBookData;
struct BaseEventBookData;
struct BattleBookData;
struct BobberBookData;
struct BoosterBookData;
struct BrawlBookData;
struct CharacterAchievementBookData;
struct ConsumableBookData;
struct CraftBookData;
struct CurrencyBookData;
struct DailyBonusBookData;
struct DailyQuestBookData;
struct DailyRewardBookData;
struct DialogBookData;
struct DungeonBookData;
struct EnchantBookData;
struct EncounterBookData;
struct EquipmentBookData;
struct EventRewardBookData;
struct EventSalesShopBookData;
struct FamiliarBookData;
struct FilterBookData;
struct FishBookData;
struct FishingBookData;
struct FishingShopBookData;
struct ForbiddenCharacterName;
struct FusionBookData;
struct GuildBookData;
struct GuildHallBookData;
struct GuildShopBookData;
struct InstanceBookData;
struct LanguageBookData;
struct LeaderboardBookData;
struct MaterialBookData;
struct MountBookData;
struct MusicBookData;
struct NPCBookData;
struct NewsBookData;
struct PaymentBookData;
struct ProbabilityBookData;
struct RaidBookData;
struct RarityBookData;
struct RewardBookData;
struct RuneBookData;
struct ServiceBookData;
struct ShopBookData;
struct SoundBookData;
struct VariableBookData;
struct WalletBookData;
struct ZoneBookData;
struct ZoneXMLData;

template <class T>
using Book = std::shared_ptr<const T>;

// The raw records of every document of the game data. Once loaded none is missing; a document that didn't
// come is an empty one.
struct Books {
  Book<AsianLanguageBookData> asianLanguageBook;
  Book<LanguageBookData> languageBook;
  Book<MusicBookData> musicBook;
  Book<SoundBookData> soundBook;
  Book<BattleBookData> battleBook;
  Book<FilterBookData> filterBook;
  Book<RarityBookData> rarityBook;
  Book<ProbabilityBookData> probabilityBook;
  Book<AbilityBookData> abilityBook;
  Book<EquipmentBookData> equipmentBookData;
  Book<RuneBookData> runeBookData;
  Book<MaterialBookData> materialBook;
  Book<FishingBookData> fishingBook;
  Book<EventSalesShopBookData> eventSalesShopBook;
  Book<BaitBookData> baitBook;
  Book<BobberBookData> bobberBook;
  Book<CurrencyBookData> currencyBook;
  Book<ConsumableBookData> consumableBook;
  Book<ServiceBookData> serviceBook;
  Book<AugmentBookData> augmentBookData;
  Book<FamiliarBookData> familiarBook;
  Book<EnchantBookData> enchantBookData;
  Book<MountBookData> mountBook;
  Book<FusionBookData> fusionBook;
  Book<GuildBookData> guildBook;
  Book<GuildShopBookData> guildShopBook;
  Book<GuildHallBookData> guildHallBook;
  Book<VariableBookData> variableBook;
  Book<AdBookData> adBook;
  Book<FishBookData> fishBook;
  Book<DailyRewardBookData> dailyRewardBook;
  Book<DailyBonusBookData> dailyBonusBook;
  Book<DailyQuestBookData> dailyQuestBook;
  Book<CharacterAchievementBookData> characterAchievementBook;
  Book<CraftBookData> craftBook;
  Book<NPCBookData> NPCBook;
  Book<EncounterBookData> encounterBook;
  Book<DungeonBookData> dungeonBook;
  Book<ZoneBookData> zoneBook;
  Book<ShopBookData> shopBook;
  Book<FishingShopBookData> fishingShopBook;
  Book<BaseEventBookData> PVPEventBook;
  Book<BaseEventBookData> riftEventBook;
  Book<BaseEventBookData> gauntletEventBook;
  Book<BaseEventBookData> GVEEventBook;
  Book<BaseEventBookData> GVGEventBook;
  Book<BaseEventBookData> invasionEventBook;
  Book<BaseEventBookData> fishingEventBook;
  Book<RaidBookData> raidBook;
  Book<BrawlBookData> brawlBook;
  Book<InstanceBookData> instanceBook;
  Book<PaymentBookData> paymentBook;
  Book<LeaderboardBookData> leaderboardBook;
  Book<NewsBookData> newsBook;
  Book<DialogBookData> dialogBook;
  Book<AchievementBookData> achievementBook;
  Book<RewardBookData> rewardBook;
  Book<EventRewardBookData> eventRewardBook;
  Book<ForbiddenCharacterName> forbiddenCharacterName;
  Book<BoosterBookData> boosterBook;
  Book<WalletBookData> walletBookData;

  struct Zone {
    int id;
    Book<ZoneXMLData> document;
  };
  std::vector<Zone> dictZones;  // in the order of the zone book
  int booksTotal = 0;           // how many came; the language counts as one
};

// Reads the game data into raw records and holds them until every book is converted.
class XMLBook : public Books, public engine::Mortal {
 public:
  static XMLBook& instance();
  static void Clear();  // forgets the books, and who listened for them

  struct Document {
    std::string name, text;
    bool packed = true;
  };
  // The documents of the server's reply, then those of the asset bundles, then the language. Exactly one of
  // the two events follows.
  void LoadFromServerObject(std::vector<Document> documents);
  engine::Event<> OnProcessXMLComplete, OnProcessXMLError;

  // How a conversion ends: it may let a frame pass, then reports the progress of all in percent.
  using Progress = std::function<void(float percent)>;
  static engine::Routine Converted(Progress onUpdatedProgress);
  float UpdateProgress();
  // Once for each record of a long conversion: true when it is time for a frame.
  bool UpdateProcessingCount();

  static constexpr int processingBeforeYield = 30;

 private:
  engine::Routine Load(std::vector<Document> documents);

  int steps = 0, currentProcessingCount = 0;
};

}  // namespace stelmaran

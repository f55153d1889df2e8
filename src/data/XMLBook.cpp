#include "data/XMLBook.h"

#include <atomic>
#include <future>

#include "core/D.h"
#include "core/Lookups.h"
#include "core/Util.h"
#include "data/AppInfo.h"
#include "data/ReadBooks.h"
#include "data/TimeSlice.h"
#include "data/XMLDLCConfig.h"
#include "data/language/Language.h"
#include "data/records/AbilityBookData.h"
#include "data/records/AchievementBookData.h"
#include "data/records/AdBookData.h"
#include "data/records/AugmentBookData.h"
#include "data/records/BaseEventBookData.h"
#include "data/records/BattleBookData.h"
#include "data/records/BoosterBookData.h"
#include "data/records/BrawlBookData.h"
#include "data/records/ConsumableBookData.h"
#include "data/records/CraftBookData.h"
#include "data/records/DailyBonusBookData.h"
#include "data/records/DailyRewardBookData.h"
#include "data/records/DialogBookData.h"
#include "data/records/DungeonBookData.h"
#include "data/records/EnchantBookData.h"
#include "data/records/EquipmentBookData.h"
#include "data/records/EventSalesShopBookData.h"
#include "data/records/FamiliarBookData.h"
#include "data/records/FilterBookData.h"
#include "data/records/FishingBookData.h"
#include "data/records/GuildBookData.h"
#include "data/records/InstanceBookData.h"
#include "data/records/LanguageBookData.h"
#include "data/records/MaterialBookData.h"
#include "data/records/MountBookData.h"
#include "data/records/NPCBookData.h"
#include "data/records/NewsBookData.h"
#include "data/records/PaymentBookData.h"
#include "data/records/ProbabilityBookData.h"
#include "data/records/RaidBookData.h"
#include "data/records/RarityBookData.h"
#include "data/records/RecordReader.h"
#include "data/records/RewardBookData.h"
#include "data/records/ServiceBookData.h"
#include "data/records/ShopBookData.h"
#include "data/records/SoundBookData.h"
#include "data/records/VariableBookData.h"
#include "data/records/ZoneBookData.h"
#include "engine/system/WallClock.h"

namespace stelmaran {

namespace {

template <auto book>
void Into(Books& books, std::string xml) {
  using Root = std::decay_t<decltype(*(books.*book))>;
  books.*book = RecordReader::Read<Root>(std::move(xml));
}

const std::unordered_map<std::string_view, void (*)(Books&, std::string)> readers = {
    {"AsianLanguagesBook.xml", Into<&Books::asianLanguageBook>},
    {"LanguageBook.xml", Into<&Books::languageBook>},
    {"MusicBook.xml", Into<&Books::musicBook>},
    {"SoundBook.xml", Into<&Books::soundBook>},
    {"BattleBook.xml", Into<&Books::battleBook>},
    {"FilterBook.xml", Into<&Books::filterBook>},
    {"RarityBook.xml", Into<&Books::rarityBook>},
    {"ProbabilityBook.xml", Into<&Books::probabilityBook>},
    {"AbilityBook.xml", Into<&Books::abilityBook>},
    {"EquipmentBook.xml", Into<&Books::equipmentBookData>},
    {"RuneBook.xml", Into<&Books::runeBookData>},
    {"MaterialBook.xml", Into<&Books::materialBook>},
    {"FishingBook.xml", Into<&Books::fishingBook>},
    {"EventSalesShopBook.xml", Into<&Books::eventSalesShopBook>},
    {"BaitBook.xml", Into<&Books::baitBook>},
    {"BobberBook.xml", Into<&Books::bobberBook>},
    {"CurrencyBook.xml", Into<&Books::currencyBook>},
    {"ConsumableBook.xml", Into<&Books::consumableBook>},
    {"ServiceBook.xml", Into<&Books::serviceBook>},
    {"AugmentBook.xml", Into<&Books::augmentBookData>},
    {"FamiliarBook.xml", Into<&Books::familiarBook>},
    {"EnchantBook.xml", Into<&Books::enchantBookData>},
    {"MountBook.xml", Into<&Books::mountBook>},
    {"FusionBook.xml", Into<&Books::fusionBook>},
    {"GuildBook.xml", Into<&Books::guildBook>},
    {"GuildShopBook.xml", Into<&Books::guildShopBook>},
    {"GuildHallBook.xml", Into<&Books::guildHallBook>},
    {"VariableBook.xml", Into<&Books::variableBook>},
    {"AdBook.xml", Into<&Books::adBook>},
    {"FishBook.xml", Into<&Books::fishBook>},
    {"DailyRewardBook.xml", Into<&Books::dailyRewardBook>},
    {"DailyBonusBook.xml", Into<&Books::dailyBonusBook>},
    {"DailyQuestBook.xml", Into<&Books::dailyQuestBook>},
    {"CharacterAchievementBook.xml", Into<&Books::characterAchievementBook>},
    {"CraftBook.xml", Into<&Books::craftBook>},
    {"NPCBook.xml", Into<&Books::NPCBook>},
    {"EncounterBook.xml", Into<&Books::encounterBook>},
    {"DungeonBook.xml", Into<&Books::dungeonBook>},
    {"ZoneBook.xml", Into<&Books::zoneBook>},
    {"ShopBook.xml", Into<&Books::shopBook>},
    {"FishingShopBook.xml", Into<&Books::fishingShopBook>},
    {"PvPEventBook.xml", Into<&Books::PVPEventBook>},
    {"RiftEventBook.xml", Into<&Books::riftEventBook>},
    {"GauntletEventBook.xml", Into<&Books::gauntletEventBook>},
    {"GvEEventBook.xml", Into<&Books::GVEEventBook>},
    {"GvGEventBook.xml", Into<&Books::GVGEventBook>},
    {"InvasionEventBook.xml", Into<&Books::invasionEventBook>},
    {"FishingEventBook.xml", Into<&Books::fishingEventBook>},
    {"RaidBook.xml", Into<&Books::raidBook>},
    {"BrawlBook.xml", Into<&Books::brawlBook>},
    {"InstanceBook.xml", Into<&Books::instanceBook>},
    {"PaymentBook.xml", Into<&Books::paymentBook>},
    {"LeaderboardBook.xml", Into<&Books::leaderboardBook>},
    {"NewsBook.xml", Into<&Books::newsBook>},
    {"DialogBook.xml", Into<&Books::dialogBook>},
    {"AchievementBook.xml", Into<&Books::achievementBook>},
    {"RewardBook.xml", Into<&Books::rewardBook>},
    {"EventRewardBook.xml", Into<&Books::eventRewardBook>},
    {"ForbiddenCharacterName.xml", Into<&Books::forbiddenCharacterName>},
    {"BoosterBook.xml", Into<&Books::boosterBook>},
    {"WalletBook.xml", Into<&Books::walletBookData>},
};

constexpr char emptyDocument[] = "<data/>";
constexpr int64_t largestGameData = 64 << 20;  // in bytes; more than twice what the game has

// Unpacks documents until there is no more room: a few kilobytes can grow beyond any device's memory.
class Unpacker {
 public:
  std::string operator()(const XMLBook::Document& document) {
    std::string text = !document.packed   ? document.text
                       : AppInfo::IsWeb() ? Util::Base64Decode(document.text, true)
                                          : Util::UncompressString(document.text, true);
    if ((room -= int64_t(text.size())) < 0) throw DataError("with it, the documents are too large");
    return text;
  }

 private:
  std::atomic<int64_t> room = largestGameData;
};

// Does the work for every number below `count`, on a few threads at once. Throws what one of them threw.
void ForEach(size_t count, const std::function<void(size_t)>& work) {
  std::atomic<size_t> next = 0;
  auto some = [&] {
    for (size_t i; (i = next++) < count;) work(i);
  };
  std::future<void> helpers[3];
  for (auto& helper : helpers) helper = std::async(std::launch::async, some);
  some();
  for (auto& helper : helpers) helper.get();
}

}  // namespace

// The game runs it on a thread, so that no frame waits for it.
Books ReadAll(std::vector<XMLBook::Document> documents) {
  Books books;
  std::unordered_map<std::string_view, XMLBook::Document> byName;
  for (auto& document : documents)
    byName[document.name] = {document.name, std::move(document.text), document.packed};
  auto read = [](const std::string& name, auto reader) {
    try {
      return reader();
    } catch (const DataError& error) {
      throw DataError(fmt::format("{}: {}", name, error.what()));
    }
  };

  std::vector<std::pair<void (*)(Books&, std::string), XMLBook::Document*>> known;
  for (const auto& [name, reader] : readers) {
    auto [document, isMissing] =
        byName.try_emplace(name, XMLBook::Document{std::string(name), emptyDocument, false});
    books.booksTotal += !isMissing;
    known.push_back({reader, &document->second});
  }
  Unpacker unpack;
  ForEach(known.size(), [&](size_t i) {
    auto [reader, document] = known[i];
    read(document->name, [&] { reader(books, unpack(*document)); });
  });

  std::vector<const XMLBook::Document*> zones;
  for (const auto& file : books.zoneBook->zones) {
    auto found = byName.find(file.xml.value_or(""));
    if (found == byName.end()) continue;
    books.dictZones.push_back({file.id, nullptr});
    zones.push_back(&found->second);
  }
  ForEach(zones.size(), [&](size_t i) {
    read(zones[i]->name,
         [&] { books.dictZones[i].document = RecordReader::Read<ZoneXMLData>(unpack(*zones[i])); });
  });
  return books;
}

namespace {

template <class T>
engine::Until Finished(const std::future<T>& work) {
  return {[&work] { return engine::IsFinished(work); }};
}

std::unique_ptr<XMLBook> current;

// Where nobody watches, no book waits for a frame.
bool allAtOnce() { return bookTimeSlice >= std::chrono::seconds(1); }

}  // namespace

XMLBook& XMLBook::instance() {
  if (!current) current = std::make_unique<XMLBook>();
  return *current;
}

void XMLBook::Clear() { current.reset(); }

void XMLBook::LoadFromServerObject(std::vector<Document> documents) {
  engine::Routines::Start(this, Load(std::move(documents)));
}

engine::Routine XMLBook::Load(std::vector<Document> documents) {
  steps = currentProcessingCount = 0;
  std::erase_if(documents, [](auto& document) {
    bool bundled =
        XMLDLCConfig::ContainsKey(document.name) || XMLDLCConfig::ContainsKey("zones/" + document.name);
    D::Log(D::DATA, (bundled ? "Skipping: " : "Adding: ") + document.name);
    return bundled;
  });

  bool assetBundles = Lookups::Get().configText("EnableAssetBundles") == "true";
  for (std::string entry : std::vector(XMLDLCConfig::GetWhitelist())) {
    std::string name = entry.substr(entry.rfind('/') + 1);
    auto text = XMLDLCConfig::Load(name, assetBundles);
    if (!text) {
      D::LogError(D::DATA, "Error loading " + name.substr(0, name.rfind('.')));
      co_return OnProcessXMLError.Raise();
    }
    documents.push_back({name, std::move(*text), false});
    co_await engine::NextFrame();
  }

  for (std::string_view name : std::views::keys(readers))
    if (!std::ranges::count(documents, name, &Document::name))
      D::LogWarning(D::DATA, fmt::format("{} is missing", name));

  try {
    auto language = Language::LoadLangFromDLC(assetBundles);
    if (!language) throw DataError("no texts for the language " + AppInfo::GetLanguage());
    auto books = std::async(std::launch::async, ReadAll, std::move(documents));
    auto texts = std::async(std::launch::async, Language::Read, std::move(*language));
    co_await Finished(books);
    co_await Finished(texts);
    static_cast<Books&>(*this) = books.get();
    Language::Use(texts.get());
    D::Log(D::DATA, fmt::format("ZoneBook files count {}", zoneBook->zones.size()));
  } catch (const std::exception& error) {
    D::LogError(fmt::format("Game data: {}", error.what()));
    co_return OnProcessXMLError.Raise();
  }
  ++booksTotal;
  OnProcessXMLComplete.Raise();
}

// Short books share a frame.
engine::Routine XMLBook::Converted(Progress onUpdatedProgress) {
  static engine::WallClock::Duration pause;
  if (!allAtOnce() && engine::WallClock::Elapsed() - pause > std::chrono::milliseconds(4)) {
    co_await engine::NextFrame();
    pause = engine::WallClock::Elapsed();
  }
  if (onUpdatedProgress) onUpdatedProgress(instance().UpdateProgress());
}

float XMLBook::UpdateProgress() {
  steps = std::min(steps + 1, booksTotal);
  return booksTotal ? 100.f * steps / booksTotal : 100;
}

bool XMLBook::UpdateProcessingCount() {
  currentProcessingCount = (currentProcessingCount + 1) % processingBeforeYield;
  return currentProcessingCount == 0 && !allAtOnce();
}

}  // namespace stelmaran

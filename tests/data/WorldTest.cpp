#include <gtest/gtest.h>

#include <fstream>
#include <mutex>
#include <pugixml.hpp>

#include "assets/AssetLoader.h"
#include "core/Util.h"
#include "core/util/Zlib.h"
#include "data/GameModifier.h"
#include "data/GameRequirement.h"
#include "data/XMLBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "data/records/ConsumableBookData.h"
#include "data/records/RecordReader.h"
#include "engine/core/Log.h"
#include "engine/scene/Loop.h"
#include "engine/system/Resources.h"
#include "items/model/goods/ConsumableRef.h"
#include "practice/GameData.h"
#include "session/Feature.h"

using namespace stelmaran;

namespace {

// The sample world's documents as text and as trees, those that the client packs among them.
class World : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    texts = practice::GameData("practice/world/books");
    texts["SoundBook.xml"] = Packed("xml-resources/SoundBook");
    for (auto& [name, text] : texts) {
      auto result = trees[name].load_string(text.c_str());
      EXPECT_TRUE(result) << name << ":" << Line(name, result.offset) << ": " << result.description();
    }
    Language::Init(Packed("xml-resources/languages/en"));
  }

  static std::string Packed(const char* path) {
    return engine::Resources::Instance().Read(engine::ResourceType::Text, path).value_or("");
  }

  static long Line(const std::string& document, ptrdiff_t offset) {
    const auto& text = texts.at(document);
    return 1 + std::count(text.begin(), text.begin() + offset, '\n');
  }

  // Every value that XPaths find, with where it stands. "Book: path" looks into that document only.
  struct Value {
    std::string text, place;
  };
  static std::vector<Value> Find(std::string_view paths) {
    std::vector<Value> values;
    for (size_t end; !paths.empty(); paths.remove_prefix(end == paths.npos ? paths.size() : end + 3)) {
      end = paths.find(" | ");
      std::string path(paths.substr(0, end));
      size_t colon = path.find(": ");
      std::string document = colon == path.npos ? "" : path.substr(0, colon) + ".xml";
      if (colon != path.npos) path.erase(0, colon + 2);
      for (auto& [name, tree] : trees) {
        if (!document.empty() && name != document) continue;
        for (auto& found : tree.select_nodes(path.c_str())) {
          auto element = found.attribute() ? found.parent() : found.node();
          std::string text = found.attribute() ? found.attribute().value() : element.text().get();
          values.push_back({text, fmt::format("{}:{}", name, Line(name, element.offset_debug()))});
        }
      }
    }
    return values;
  }
  static std::set<std::string> Keys(std::string_view where) {
    std::set<std::string> keys;
    for (auto& value : Find(where)) keys.insert(value.text);
    return keys;
  }

  // What the texts and attributes on the left name must be among those on the right. Commas separate several.
  static void ExpectOnly(std::string_view names, std::string_view known) {
    auto keys = Keys(known);
    EXPECT_FALSE(keys.empty()) << known;
    auto values = Find(names);
    EXPECT_FALSE(values.empty()) << names;
    for (auto& [text, place] : values) {
      std::istringstream list(text);
      for (std::string name; std::getline(list, name, ',');)
        EXPECT_TRUE(keys.count(name)) << place << ": " << name << " is none of " << known;
    }
  }

  static inline std::map<std::string, std::string> texts;
  static inline std::map<std::string, pugi::xml_document> trees;
};

TEST_F(World, LoadsLikeAnyGameData) {
  struct Outcome : engine::Mortal {
    void OnComplete() { text = "complete"; }
    void OnError() { text = "error"; }
    void OnLog(const engine::LogEntry& entry) { log += entry.text + "\n"; }
    std::string text, log;
  } outcome;
  std::vector<XMLBook::Document> documents;
  for (auto& [name, text] : texts) documents.push_back({name, Deflate(text)});
  XMLBook::Clear();
  XMLBook::instance().OnProcessXMLComplete.Add(&outcome, &Outcome::OnComplete);
  XMLBook::instance().OnProcessXMLError.Add(&outcome, &Outcome::OnError);
  engine::Log::Received().Add(&outcome, &Outcome::OnLog);
  // What the records of the documents have no member for: "npc/@captureSucessPerc" is misspelled.
  static std::set<std::string> unknown;
  static std::mutex reading;
  unknown.clear();
  RecordTable::unknown = [](std::string_view element, std::string_view name) {
    std::lock_guard lock(reading);
    unknown.insert(fmt::format("{}/{}", element, name));
  };
  XMLBook::instance().LoadFromServerObject(std::move(documents));
  for (int frame = 0; frame < 20'000 && outcome.text.empty(); ++frame) {
    engine::Loop::Frame(1 / 60.);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  EXPECT_EQ(outcome.text, "complete");
  EXPECT_EQ(outcome.log.find("is missing"), std::string::npos) << outcome.log;
  EXPECT_EQ(XMLBook::instance().booksTotal, 62);
  EXPECT_GE(XMLBook::instance().dictZones.size(), 2u);
  RecordTable::unknown = nullptr;
  // What only the practice server reads, and the number of a language.
  constexpr std::string_view servers[] = {
      "achievement/@deed", "achievement/item", "quest/@deed",   "dungeon/@haunted", "dungeon/@strength",
      "boss/@gold",        "dungeon/trophy",   "enemy/@always", "event/@encounter", "lootable/@always",
      "treasure/@always",  "item/@id",         "item/@qty",     "item/@type",       "item/@shells",
      "item/@weight",      "data/@id"};
  for (const auto& path : unknown)
    EXPECT_TRUE(std::ranges::count(servers, path)) << "neither the client nor the practice server reads " << path;
  for (const auto& raw : XMLBook::instance().consumableBook->lstConsumable)
    EXPECT_NE(ConsumableRef(raw.id, raw).consumableType, -1) << raw.type.value_or("") << " is no kind of consumables";
  XMLBook::Clear();
}

TEST_F(World, NamesOnlyWhatExists) {
  constexpr std::pair<std::string_view, std::string_view> references[] = {
      {"//@rarity", "RarityBook: //rarity/@link"},
      {"//@probability", "ProbabilityBook: //probability/@link"},
      {"//@abilities | VariableBook: //abilitiesDefault", "AbilityBook: //abilities/@link"},
      {"AbilityBook: //@links", "AbilityBook: //ability/@link"},
      {"AbilityBook: //@position", "AbilityBook: //position/@link"},
      {"AbilityBook: //@projectile", "BattleBook: //projectile/@link"},
      {"//@effectEnd | //@effectStart | //@trailEffect", "BattleBook: //effect/@link"},
      {"AbilityBook: //@sound", "SoundBook: //sound/@link"},
      {"SoundBook: //@sounds", "SoundBook: //sound/@link"},
      {"//@music | //@battleMusic | //@bossMusic | //pvpDuelBattleMusic", "MusicBook: //music/@link"},
      {"DungeonBook: //@footstepsDefault", "SoundBook: //pool/@link"},
      {"InstanceBook: //@footstepsDefault", "SoundBook: //pool/@id"},
      {"EquipmentBook: //@subtypes | //fishingEquipmentSubtype", "EquipmentBook: //subtype/@link"},
      {"EquipmentBook: //equipmentset/equipment/@id | //equipment/upgrade/@id | //equipment/reforge/@id",
       "EquipmentBook: /data/equipment/@id"},
      {"EquipmentBook: //upgrade/@link", "CraftBook: //upgrade/@link"},
      {"EquipmentBook: //reforge/@link", "CraftBook: //reforge/@link"},
      {"MountBook: //rank/@upgrade", "CraftBook: //upgrade/@link"},
      {"MountBook: //mount/@rarity", "MountBook: //rarity/@link"},
      {"AugmentBook: //slot/@type | //augment/@type", "AugmentBook: /data/types/type/@link"},
      {"EncounterBook: //npc/@link | FamiliarBook: //@npc", "NPCBook: //npc/@link"},
      {"NPCBook: //@familiar", "FamiliarBook: //familiar/@id"},
      {"DungeonBook: //@encounter | InvasionEventBook: //@encounter", "EncounterBook: //encounter/@link"},
      {"//@dungeon | //@dungeons", "DungeonBook: //dungeon/@link"},
      {"DungeonBook: //@path", "DungeonBook: //path/@link"},
      {"DungeonBook: //@size", "DungeonBook: //size/@link"},
      {"DungeonBook: //@counts", "DungeonBook: //count/@link"},
      {"/data/zone//difficulty/@type | RaidBook: //difficulty/@type | //@requiredDifficulties",
       "ZoneBook: //difficulty/@link"},
      {"ZoneBook: //@requiredZones | //@requiredZone | //@zoneCompleteReq", "ZoneBook: //zone/@id"},
      {"//@dialog | //@dialogEnter | //@dialogStart | //@dialogLocked | //@blockedDialog | //dialogVictory"
       " | //dialogDefeat | //variables/*[contains(name(), 'ialog')]",
       "DialogBook: //dialog/@link"},
      {"DialogBook: //frame/@asset", "DialogBook: /data/asset/@link"},
      {"/data/zone//payment/@id | VariableBook: //payment/@id", "PaymentBook: //@paymentID"},
      {"GuildHallBook: //cosmetic/@type | //@parent", "GuildHallBook: //type/@link"},
      {"InstanceBook: //object[@type='guildhallcosmetic']/@value", "GuildHallBook: //type/@link"},
      {"InstanceBook: //object[@type='instance']/@value", "InstanceBook: //instance/@id"},
      {"InstanceBook: //@rewards", "VariableBook: //rewards/item/@link"},
      {"FishingBook: //@bar", "FishingBook: //bar/@link"},
      {"BrawlBook: //tier/difficulty/@link", "BrawlBook: /data/difficulties/difficulty/@link"},
      {"RewardBook: //zonecomplete/pool/@link", "RewardBook: /data/pools/pool/@link"},
      {"EventRewardBook: //rank/pool/@link", "EventRewardBook: /data/pools/pool/@link"},
      {"RiftEventBook: //segmented/*/@pool", "RewardBook: //reward/@link"},
      {"GauntletEventBook: //segmented/*/@pool", "EventRewardBook: //reward/@link"},
      {"InvasionEventBook: //levels/@pool", "InvasionEventBook: //pool/@link"},
      {"GvEEventBook: //@zoneID", "GvEEventBook: //zone/@id"},
      {"EventSalesShopBook: //@material", "MaterialBook: //material/@id"},
      {"//@requirement", "VariableBook: //requirement/@type"},
      {"VariableBook: //excludedBoostWindow/*/@id | //adgor/item/@id | //characterBaseForceConsumableIds",
       "ConsumableBook: //consumable/@id"},
  };
  for (auto [names, known] : references) ExpectOnly(names, known);
  std::set<std::string> kinds;  // of what stands in dungeons
  for (auto& thing : trees["DungeonBook.xml"].select_nodes("/data/*[@asset][not(self::dungeon)]"))
    kinds.insert(thing.node().name());
  for (auto& kind : kinds) {
    ExpectOnly(fmt::format("DungeonBook: //@{}Pool", kind), fmt::format("DungeonBook: //{}Pool/@link", kind));
    ExpectOnly(fmt::format("DungeonBook: //{}Pool/*/@link", kind),
               fmt::format("DungeonBook: /data/{}/@link", kind));
  }
}

TEST_F(World, KnowsEveryItemByItsType) {
  constexpr std::pair<const char*, const char*> books[] = {
      {"equipment", "EquipmentBook: /data/equipment/@id"},
      {"material", "MaterialBook: //material/@id"},
      {"currency", "CurrencyBook: //currency/@id"},
      {"consumable", "ConsumableBook: //consumable/@id"},
      {"service", "ServiceBook: //service/@id"},
      {"familiar", "FamiliarBook: //familiar/@id"},
      {"fusion", "FusionBook: //fusion/@id"},
      {"mount", "MountBook: //mount/@id"},
      {"rune", "RuneBook: //rune/@id"},
      {"guild", "GuildBook: //items/item/@id"},
      {"enchant", "EnchantBook: //enchant/@id"},
      {"fish", "FishBook: //fish/@id"},
      {"bait", "BaitBook: //bait/@id"},
      {"bobber", "BobberBook: //bobber/@id"},
      {"augment", "AugmentBook: //augment/@id"}};
  for (auto [type, known] : books) {
    auto ids = Keys(known);
    EXPECT_FALSE(ids.empty()) << known;
    for (auto& [id, place] : Find(fmt::format("//*[@type='{}'][self::item or self::reveal or self::cosmetic "
                                              "or self::promo or self::trophy]/@id",
                                              type)))
      EXPECT_TRUE(ids.count(id)) << place << ": there is no " << type << " " << id;
  }
  for (auto& [type, place] : Find("//item[@id][not(ancestor::adgor)]/@type | //reveal/@type | //trophy/@type"))
    EXPECT_TRUE(std::ranges::any_of(books, [&](auto& book) { return type == book.first; }) ||
                place.starts_with("GuildBook"))
        << place << ": " << type << " is no type of items";
}

TEST_F(World, NumbersWhatTheGameFindsByPlace) {
  constexpr std::pair<const char*, int> lists[] = {
      {"ZoneBook: //difficulty/@id", 0},         {"CurrencyBook: //currency/@id", 1},
      {"FusionBook: //fusion/@id", 0},           {"DailyQuestBook: //quest/@id", 0},
      {"AchievementBook: //achievement/@id", 0}, {"SoundBook: //pool/@id", 0},
      {"PvPEventBook: //bonus/@id", 0},          {"Zone_Ashvale: //node/@id", 1},
      {"Zone_Wintermarsh: //node/@id", 1}};
  for (auto [list, first] : lists) {
    int next = first;
    for (auto& [id, place] : Find(list)) EXPECT_EQ(id, std::to_string(next++)) << place;
  }
  EXPECT_EQ(Find("CurrencyBook: //currency").size(), 14u);
  EXPECT_EQ(Find("RarityBook: //rarity").size(), 9u);
  EXPECT_EQ(Find("InstanceBook: //instance").size(), 5u);
}

TEST_F(World, SellsNoCreatureWhereItIsTheReward) {
  auto runs = Find("//difficulty[rewards/item/@type='familiar']/@dungeon");
  EXPECT_FALSE(runs.empty());
  for (auto& [run, place] : runs) {
    auto won = Keys(fmt::format("//difficulty[@dungeon='{}']/rewards/item[@type='familiar']/@id", run));
    for (auto& met : Keys(fmt::format("DungeonBook: //dungeon[@link='{}']//@encounter", run)))
      for (auto& npc : Keys(fmt::format("EncounterBook: //encounter[@link='{}']/npc/@link", met)))
        for (auto& sold : Keys(fmt::format("NPCBook: //npc[@link='{}']/@familiar", npc)))
          EXPECT_FALSE(won.contains(sold)) << place << ": the hero buys " << npc << ", and gets it once more";
  }
}

// The hero has it before he is shown it: money that is counted already seems to be withheld.
TEST_F(World, RewardsNoDungeonWithMoney) {
  for (auto& [id, place] : Find("//difficulty/rewards/item[@type='currency']/@id")) ADD_FAILURE() << place;
}

TEST_F(World, RewardsADungeonWithMoreThanItsChestsHold) {
  auto rewards = Find("//difficulty/rewards/item[@type='equipment']/@id");
  EXPECT_FALSE(rewards.empty());
  for (auto& [id, place] : rewards) {
    bool common = !Find(fmt::format("EquipmentBook: //equipment[@id='{}'][@rarity='common']", id)).empty();
    bool forged = !Find(fmt::format("EquipmentBook: //upgrade[@id='{}']", id)).empty();
    EXPECT_TRUE(!common || forged) << place << ": every hero has found " << id << " on the way";
  }
}

TEST_F(World, CountsTheDeedsOfEveryGoal) {
  for (auto& [deed, place] : Find("//*[@deed][not(@amount)]/@deed"))
    ADD_FAILURE() << place << ": " << deed << " would be one percent of its goal";
}

TEST_F(World, TellsAFightersAbilitiesApartByTheirPictures) {
  for (auto& [links, place] : Find("AbilityBook: //abilities/@links")) {
    std::set<std::string> icons;
    auto abilities = Util::GetStringArrayFromStringProperty(links);
    for (auto& link : abilities)
      for (auto& [icon, at] : Find(fmt::format("AbilityBook: //ability[@link='{}']/@icon", link)))
        icons.insert(icon);
    EXPECT_EQ(icons.size(), abilities.size()) << place << ": " << links;
  }
}

// The question before a purchase names the ware alone, so a heap has to sound like one.
TEST_F(World, SellsByTheHeapWhatSoundsLikeSeveral) {
  EXPECT_FALSE(Find("//tab/item[@qty>1]").empty());
  for (auto& type : Keys("//tab/item[@qty>1]/@type"))
    for (auto& [id, place] : Find(fmt::format("//tab/item[@qty>1][@type='{}']/@id", type)))
      for (auto& link : Keys(fmt::format("//{}[@id='{}'][@link]/@name", type, id))) {
        std::string name = Language::GetString(link);
        EXPECT_TRUE(name.ends_with('s') || name == "Gilded Thread") << place << ": one " << name << "?";
      }
}

// The player sets one number for all wares of a shop.
TEST_F(World, OffersNoDozenOfWhatIsSoldOnce) {
  for (auto& type : Keys("//tab/item[@purchaseLimit=1]/@type"))
    for (auto& [id, place] : Find(fmt::format("//tab/item[@purchaseLimit=1][@type='{}']/@id", type)))
      EXPECT_FALSE(Find(fmt::format("//{}[@id='{}'][@allowQty='false']/@link", type, id)).empty())
          << place << ": " << type << " " << id;
}

TEST_F(World, HasATextForEveryLink) {
  for (auto& text :
       Find("//@name[not(parent::channel or parent::language or parent::tier)] | //@desc | //@box"
            " | //@content | //@summary | //@hudLabel | //@locationName | //@displayName"
            " | DialogBook: //content/@link | //notes | AdBook: //item/@link"))
    EXPECT_NE(Language::GetString(text.text), text.text) << text.place << ": no text for " << text.text;

  // Those that the code names, as they stand in its list. Some are only the beginnings and ends of links.
  std::ifstream file("src/data/language/LanguageLink.h");
  std::string code{std::istreambuf_iterator<char>(file), {}};
  int count = 0;
  for (std::string before : {"LINK(", "= \""})
    for (size_t at = code.find(before, code.find("\nLINK(")); at != code.npos;
         at = code.find(before, at + 1), ++count) {
      size_t start = at + before.size();
      std::string link = Util::ToLower(code.substr(start, code.find_first_of(")\"", start) - start));
      if (link.front() != '_' && link.back() != '_') {
        EXPECT_NE(Language::GetString(link), link);
      }
    }
  EXPECT_GT(count, 800);
  for (auto& [type, place] : Find("//modifier/@type"))
    EXPECT_TRUE(type == "none" || GameModifier::GetType(type)) << place << ": " << type << " is no modifier";
}

// Who meets a closed door hears what opens there, and at which level.
TEST_F(World, TellsWhenEachFeatureOpens) {
  int count = 0;
  auto storiesOf = [](const std::string& links) {
    std::string told;
    for (auto& dialog : Find(links))
      for (auto& page : Find(fmt::format("DialogBook: //dialog[@link='{}']//content/@link", dialog.text)))
        told += Language::GetString(page.text);
    return told;
  };
  for (const Feature& feature : Feature::All()) {
    std::string where = fmt::format("VariableBook: //requirement[@type='{}']",
                                    GameRequirement::GetTypeName(feature.requirement));
    for (auto& [level, place] : Find(where + "/@levelReq")) {
      std::string told;
      for (auto& message : Find(where + "/@message")) told = message.text;
      told += storiesOf(where + "/@dialogLocked");
      EXPECT_NE(told.find("level " + level), told.npos) << place << ": " << told;
      ++count;
    }
  }
  EXPECT_GT(count, 10);
  // The boat takes everybody to the lake. Who is there too early hears it from the one who has a gift for
  // anglers.
  for (auto& [level, place] : Find("VariableBook: //requirement[@type='fishing']/@levelReq"))
    EXPECT_NE(storiesOf("VariableBook: //fishingDailyDialog").find("level " + level), std::string::npos)
        << place;
}

TEST_F(World, HasEverySoundThatTheCodePlays) {
  std::set<std::string> links;
  for (auto& [link, place] : Find("SoundBook: //sound/@link")) links.insert(link);
  int count = 0;
  for (auto& file : std::filesystem::recursive_directory_iterator("src")) {
    if (file.path().extension() != ".cpp") continue;
    std::ifstream in(file.path());
    std::string code{std::istreambuf_iterator<char>(in), {}};
    for (std::string before : {"PlaySound(\"", "PlaySoundLink(\""})
      for (size_t at = 0; (at = code.find(before, at)) != code.npos; ++count) {
        at += before.size();
        EXPECT_TRUE(links.contains(code.substr(at, code.find('"', at) - at)))
            << file.path() << code.substr(at, 30);
      }
  }
  EXPECT_GT(count, 5);
}

TEST_F(World, HasPicturesAndSoundsForEverything) {
  constexpr std::pair<const char*, const char*> folders[] = {
      {"EquipmentBook: //@icon", "equipment_icon"},
      {"EquipmentBook: //@url", "equipment"},
      {"MaterialBook: //@icon", "material_icon"},
      {"CurrencyBook: //@icon", "currency_icon"},
      {"ConsumableBook: //@icon", "consumable_icon"},
      {"ServiceBook: //@icon | PaymentBook: //@icon", "service_icon"},
      {"FamiliarBook: //@icon", "familiar_icon"},
      {"FusionBook: //@icon", "fusion_icon"},
      {"MountBook: //@icon", "mount_icon"},
      {"MountBook: //@asset", "mount"},
      {"RuneBook: //@icon", "rune_icon"},
      {"EnchantBook: //@icon", "enchant_icon"},
      {"AugmentBook: //@icon", "augment_icon"},
      {"FishBook: //@icon", "fish_icon"},
      {"BaitBook: //@icon", "bait_icon"},
      {"BobberBook: //@icon", "bobber_icon"},
      {"BobberBook: //@asset", "bobber"},
      {"AbilityBook: //@icon", "ability_icon"},
      {"BattleBook: //@asset", "ability_projectile"},
      {"NPCBook: //@asset", "npc"},
      {"DialogBook: //asset/@asset", "npc"},
      {"GuildBook: //item/@icon", "guild_item_icon"},
      {"GuildBook: //perk/@icon", "guild_perk_icon"},
      {"GuildHallBook: //@icon", "guild_hall_cosmetic_icon"},
      {"DailyBonusBook: //@icon", "daily_icon"},
      {"DungeonBook: //dungeon/@asset", "dungeon"},
      {"DungeonBook: /data/*[not(self::dungeon)]/@asset", "dungeon_object"},
      {"DungeonBook: //@icon", "dungeon_object_icon"},
      {"DungeonBook: //overlay/@asset", "dungeon_overlay"},
      {"//@battleBG | BrawlBook: //@battleBGs | //pvpDuelBattleBG", "battle"},
      {"InstanceBook: //instance/@asset", "instance"},
      {"InstanceBook: //object/@asset", "instance_object"},
      {"/data/zone/@asset | GvEEventBook: //zone/@asset", "zone"},
      {"/data/zone//node/@asset", "zone_node"},
      {"//promo/@asset", "promo"},
      {"MusicBook: //@url", "audio_music"},
      {"SoundBook: //@url", "audio_sound"}};
  auto& resources = engine::Resources::Instance();
  using engine::ResourceType;
  for (auto [names, folder] : folders)
    for (auto& [text, place] : Find(names)) {
      std::istringstream list(text);
      for (std::string name; std::getline(list, name, ',');) {
        std::string path = AssetLoader::GetCleanURL(fmt::format("assets/{}/{}", folder, name));
        EXPECT_TRUE(resources.FindSprite(path) || resources.Find(ResourceType::Sound, path) ||
                    resources.Find(ResourceType::Layout, path))
            << place << ": there is no " << path;
      }
    }
}

}  // namespace

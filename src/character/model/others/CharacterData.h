#pragma once
#include <optional>

#include "character/model/HeroBuild.h"
#include "character/model/IMXG0Data.h"
#include "character/model/others/CharacterPuppetInfo.h"
#include "net/ServerObject.h"

namespace stelmaran {

class Armory;
class ArmoryEquipment;
class Augments;
class CharacterDisplay;
class Mounts;
class RarityRef;

// The guild that stands beside a hero's name.
struct CharacterGuildInfo {
  static std::optional<CharacterGuildInfo> fromServerObject(
      const ServerObject& params);  // none without a guild

  int id = 0;
  std::string name, initials;
};

// A snapshot of any player's hero, as everybody but its player sees it.
class CharacterData {
 public:
  CharacterData();
  // None when the message tells of no hero.
  static std::shared_ptr<CharacterData> fromServerObject(const ServerObject& params);
  // With looks and gear of its own; the parts of the gear stay shared. Without augments and login time.
  std::shared_ptr<CharacterData> Duplicate() const;
  bool Equals(const CharacterData* other) const { return other && other->charID == charID; }

  // ---- names
  std::string parsedName() const;  // with the initials of its guild
  std::string nameAndHeroTag() const { return name + "#" + herotag; }
  std::string nameplate() const;           // in the colour of patrons, if it is one
  std::string nameplateWithGuild() const;  // as it hovers above the hero
  std::string heroType() const;
  std::string getLoginText(bool online) const;
  int64_t loginMilliseconds() const;  // since the player's last login
  void setLoginMilliseconds(int64_t milliseconds);

  // ---- looks and gear, which are all in the drawing info
  std::shared_ptr<CharacterPuppetInfo> puppetInfo;  // never none
  const std::shared_ptr<Equipment>& equipment() const { return puppetInfo->equipment; }
  const std::shared_ptr<Mounts>& mounts() const { return puppetInfo->mounts; }
  void setEquipment(std::shared_ptr<Equipment> worn) { puppetInfo->equipment = std::move(worn); }
  void SetMounts(std::shared_ptr<Mounts> mounts) { puppetInfo->mounts = std::move(mounts); }
  void setShowMount(bool show) { puppetInfo->showMount = show; }
  CharacterDisplay* toCharacterDisplay(const HeroDrawing& how = {}) const;

  // ---- strength. Of the hero who plays it is the living one's, unless forced.
  int getTotalStat(int stat, bool force = false) const;
  int getTotalPower(bool force = false) const { return getTotalStat(CharacterStats::STAT_POWER, force); }
  int getTotalStamina(bool force = false) const { return getTotalStat(CharacterStats::STAT_STAMINA, force); }
  int getTotalAgility(bool force = false) const { return getTotalStat(CharacterStats::STAT_AGILITY, force); }
  int getTotalStats(bool force = false) const;
  int getHighestStat() const;  // the first of those that share the top
  int tier() const;
  GameModifiers getModifiers() const;
  AbilityBook::Abilities getAbilities() const { return build().getAbilities(); }

  // ---- NFT heroes
  const CharacterPuppetInfoIMXG0* imxG0() const {
    return dynamic_cast<const CharacterPuppetInfoIMXG0*>(puppetInfo.get());
  }
  bool isIMXG0() const { return imxG0(); }
  std::string nftName() const { return isIMXG0() ? imxG0()->name : ""; }
  int nftGeneration() const { return isIMXG0() ? imxG0()->cardInfo.gen : 0; }
  const RarityRef* nftRarity() const;
  engine::Color nftRarityColor() const;
  bool nftIsAdFree() const { return isIMXG0() && IMXG0Data::IsAdFree(imxG0()->rarity); }
  // The layouts of its card; none for a plain hero.
  using Asset = CharacterPuppetInfoIMXG0::Asset;
  Asset nftBackground() const { return isIMXG0() ? imxG0()->GetBackgroundAsset() : nullptr; }
  Asset nftFrame() const { return isIMXG0() ? imxG0()->GetFrameAsset() : nullptr; }
  Asset nftFrameSimple() const { return isIMXG0() ? imxG0()->GetFrameSimpleAsset() : nullptr; }
  Asset nftFrameSeparator() const { return isIMXG0() ? imxG0()->GetFrameSeparatorAsset() : nullptr; }
  Asset nftFrameMenuInterface() const { return isIMXG0() ? imxG0()->GetFrameMenuInterfaceAsset() : nullptr; }

  int charID = 0, playerID = 0, level = 0;
  std::string name, herotag, customconsum;
  bool nameHasChanged = false, hasVipgor = false;
  int power = 0, stamina = 0, agility = 0;  // its points, without gear
  int zoneCompleted = 0;
  std::shared_ptr<Runes> runes;
  std::shared_ptr<Enchants> enchants;
  std::shared_ptr<Augments> augments;
  std::shared_ptr<Armory> armory;
  std::shared_ptr<ArmoryEquipment> armoryEquipment;  // the set of gear that was chosen for it
  std::optional<CharacterGuildInfo> guildInfo;
  std::string nftToken;
  NFTState nftState = NFTState::basicHero;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  Gender gender() const { return puppetInfo->gender; }
  int hairID() const;  // these three: the game's own choice for an NFT hero
  int hairColorID() const;
  int skinColorID() const;
  bool showHelm() const { return puppetInfo->showHelm; }
  bool showMount() const { return puppetInfo->showMount; }
  bool showBody() const { return puppetInfo->showBody; }
  bool showAccessory() const { return puppetInfo->showAccessory; }

 private:
  HeroBuild build() const;

  int64_t loginAtStart = 0, loginStart = 0;  // milliseconds; the second of this program's own clock
};

}  // namespace stelmaran

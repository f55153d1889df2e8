#pragma once
#include "character/model/CharacterBoosters.h"
#include "character/model/CharacterContacts.h"
#include "character/model/CharacterGear.h"
#include "character/model/CharacterTimers.h"
#include "character/model/CharacterTotals.h"
#include "character/model/SRAnalytics.h"
#include "character/model/others/CharacterPuppetInfo.h"
#include "core/Hook.h"

namespace stelmaran {

class CharacterData;
class CharacterDisplay;
class ZoneRef;

// The hero who plays. Each of its parts looks after one matter; what the server tells of it is in its record.
class Character : public CharacterTotals,
                  public CharacterGear,
                  public CharacterTimers,
                  public CharacterBoosters,
                  public CharacterContacts {
 public:
  static constexpr std::string_view GENDER_MALE = "M", GENDER_FEMALE = "F";
  using IMXG0Data = stelmaran::IMXG0Data;
  using NFTState = stelmaran::NFTState;

  explicit Character(int id = 0, int playerID = 0);
  static std::unique_ptr<Character> fromServerObject(const ServerObject& params);  // none without a hero
  static Character* Playing() { return playing(); }  // none before a hero entered
  static inline Hook<Character*()> playing;

  std::string nameAndHeroTag() const { return name() + "#" + herotag; }
  std::string heroType() const { return imxG0Data ? imxG0Data->name : "Basic Hero"; }
  const ZoneRef* getZoneRef() const;  // where it is in the campaign, else where that begins
  int64_t nbpMilliseconds() const;  // left of its first offer
  // A hero without a name, or with a paid change of its looks, must be customized before anything else.
  bool getForceCharacterCustomize() const;
  bool hasAnySlotEmpty() const;
  int getGuildMemberLimit() const;

  // As others see it, in the gear that it takes into battle. What the snapshot rides is the hero's own
  // object, unless it is to be duplicated.
  std::shared_ptr<CharacterData> toCharacterData(bool duplicateMounts = false) const;
  CharacterDisplay* toCharacterDisplay(const HeroDrawing& how = {}) const;

  // Whom it can take along, the strongest first; a familiar once for each copy.
  TeammateData::List getTeammates(const TeamRules& rules) const;
  // Itself, then the best hero of each other player, then familiars.
  TeammateData::List getAutoAssignedTeam(const TeamRules& rules) const;
  CharacterStats getStatBalance(int ofPower, int ofStamina, int ofAgility) const;  // its total, shared so
  void ReadStats(const ServerObject& record);  // with the points that are left to spend
  int getFamiliarCount() const;                // the kinds that it holds

  // What the server and the platform's services hear of the hero.
  void saveShowNameplate(bool show);
  void equipEnchant(int slot, int64_t uid, bool inSet);  // its own, or the current set's; -1 empties the slot
  void updateAchievements();                             // the platform's
  void TrackSetStats(const std::string& state);
  SRAnalytics& analytics();

  void RerunDungeon(Dungeon& dungeon);  // a finished one, with the same party

  std::optional<bool> lastBrawlPrivateCheckbox;  // how it last made a brawl, in this session

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::string getGenderImageURL(std::string_view) { return ""; }  // genders have no pictures
  void setAutoPilotWithoutNotify(bool on) { autoPilot.SetSilently(on); }

 private:
  std::shared_ptr<CharacterPuppetInfo> Looks(std::shared_ptr<Equipment> worn,
                                             std::shared_ptr<Mounts> ridden) const;
  void onShowNameplate(const DALCEvent& event);
  void OnEnchantEquip(const DALCEvent& event);
  void OnArmoryEnchantEquip(const DALCEvent& event);
  bool EnterAgain(const Dungeon& dungeon, const std::vector<TeammateData>& party);
  void OnEnterAgain(const ServerObject& reply);

  std::optional<SRAnalytics> counters;
  std::shared_ptr<Enchants> enchanted;  // of the set that asked last: another may be the current one by then
};

}  // namespace stelmaran

#pragma once
#include <deque>

#include "data/GameModifier.h"
#include "data/GameRequirement.h"
#include "data/XMLBook.h"
#include "data/records/VariableBookData.h"

namespace stelmaran {

class AbilityRef;
class AdgorRef;
class ConsumableRef;
class EquipmentSubtypeRef;
class ItemRef;
class ItemRewardRef;
class MusicRef;
struct CharacterBase;
struct ChatChannel;
struct TutorialRef;

// The variables of the whole game, as the document holds them: VariableBook::Get().friendsMax. Where a text
// stands for more than itself, the member of the same name here hides it.
class VariableBook : public VariableBookData::Variables {
 public:
  ~VariableBook();
  static const VariableBook& Get() { return *current; }
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();

  static const GameRequirement* GetGameRequirement(int type);
  static bool GameRequirementMet(int type, bool defaultValue = true);  // the default without a requirement
  static int GetChatMuteSecondsIndex(int seconds);                     // 0 for a time that is none of them
  static std::string GetChatMuteReason(int index);
  static std::vector<const ItemRewardRef*> GetItemRewards(
      std::string_view links);  // exactly as they are kept
  static std::vector<const ItemRewardRef*> GetItemRewardsByType(int type);
  static const TutorialRef* LookUpTutorial(std::string_view type);

  std::vector<const AbilityRef*> abilitiesDefault;  // of a hero whose equipment gives none
  std::vector<ChatChannel> worldChatChannels;
  std::vector<engine::Vector2> gameResolutions;
  std::deque<GameRequirement> requirements;
  std::vector<ItemRewardRef> rewards;
  std::unique_ptr<const CharacterBase> characterBase;
  GameModifiers modifiersBase;  // of every hero
  std::unique_ptr<const AdgorRef> adgorRef;
  std::vector<TutorialRef> tutorials;
  const ItemRef *fishingShopItem = nullptr, *tutorialShopItem = nullptr;
  const EquipmentSubtypeRef* fishingEquipmentSubtype = nullptr;
  const MusicRef* pvpDuelBattleMusic = nullptr;
  std::vector<const ConsumableRef*> excludedBoostWindow;  // their use shows no window
  std::vector<std::string> shopQuantities, chatMuteReasons, paymentsIDNBPZone;
  std::vector<int> chatMuteSeconds, CharacterBaseForceConsumableIds;
  float battleSpeedMultiplier = 0;
  bool brawlVisible = false, raidVisible = false, shopRotationVisible = true;
  int tutorialBootyId = -1, tutorialAugmentsId = -1, tutorialRunesId = -1;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static const ItemRewardRef* GetItemReward(std::string_view link);  // in any letter case

 private:
  VariableBook();
  explicit VariableBook(Book<VariableBookData> document);

  Book<VariableBookData> document;  // of the texts
  static std::unique_ptr<const VariableBook> current;
};

}  // namespace stelmaran

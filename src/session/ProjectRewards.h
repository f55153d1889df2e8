#pragma once
#include "character/model/CharacterAchievements.h"
#include "session/ProjectContext.h"
#include "store/model/DailyQuests.h"

namespace stelmaran {

class WindowsMain;

// Claims what the server has set aside for the player, and shows it.
class ProjectRewards : public virtual ProjectContext {
 public:
  // The loot of finished events. The server tells after each claim whether more of that kind waits.
  bool claimEventLoot();  // of the first kind that waits; false without any
  void DoEventLootItems(int eventType);

  void DoDailyQuestLoot(const DailyQuestData& questData);
  void DoCharacterAchievementLoot(const CharacterAchievementData& achievement);
  void DoCharacterAchievementCheckLoot(const CharacterAchievementData& achievement);  // only shows it

  bool DoDailyFishingRewardCheck();  // whether today's was still to come
  void DoDailyFishingReward(engine::Object* parent = nullptr);

  // It rests until the next visit, or each message that closes would ask for it again.
  void OnGiftRefused(const ServerObject& reply);

  // What a fight can bring.
  void ShowPossibleDungeonLoot(int battleType, int zoneID, int nodeID, int difficultyID);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void DoCharacterAchievementsMultipleLoot(const std::vector<CharacterAchievementData>& achievements);

 private:
  // Gives the hero the items of a reply and shows them. The analytics hear of a named transaction.
  struct Transaction {
    const char *type = nullptr, *context = nullptr;
  };
  WindowsMain* Receive(const ServerObject& reply, Transaction transaction, const Call& onceAdded = {});
  void OnAchievementLoot(const ServerObject& reply);
};

}  // namespace stelmaran

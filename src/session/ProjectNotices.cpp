#include "session/ProjectNotices.h"

#include "core/D.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/ServerConstants.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/GameNotification.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

void ProjectNotices::onNotification(const ServerObject& push) {
  notification->AddToQueue(push.GetInt(CHARACTER_ID), push.GetText(CHARACTER_NAME),
                           push.GetInt(NOTIFICATION_TYPE), push.GetText(NOTIFICATION_DATA));
}

void ProjectNotices::OnDailyQuestsUpdate(const ServerObject& push) {
  D::Log("OnDailyQuestsUpdate");
  auto now = DailyQuests::fromServerObject(push);
  bool isNew = false;
  for (const auto& quest : now.quests) {
    now.updated |= quest.completed;
    const auto* before = character->dailyQuests->getQuestDataFromID(quest.id);
    isNew |= !before;
    if (!before || before->completed || !quest.completed || !notification) continue;
    notification->AddToQueue(character->id, quest.questRef ? quest.questRef->coloredName() : "",
                             GameNotification::TYPE_DAILY_QUEST_COMPLETE);
  }
  now.updated |= isNew;
  if (isNew && notification)
    notification->AddToQueue(character->id, "", GameNotification::TYPE_DAILY_QUEST_NEW);
  character->dailyQuests = std::move(now);
}

void ProjectNotices::OnAdjustItems(const ServerObject& push) {
  auto announce = [this](const std::vector<ItemData>& items, int type) {
    if (notification)
      for (const auto& item : items) notification->AddToQueue(character->id, character->name, type, item);
  };
  auto added = ItemData::listFromServerObject(push.GetObject(ITEM_ADDED));
  auto removed = ItemData::listFromServerObject(push.GetObject(ITEM_REMOVED));
  character->addItems(added);
  announce(added, GameNotification::TYPE_ITEM_ADDED);
  character->removeItems(removed);
  announce(removed, GameNotification::TYPE_ITEM_REMOVED);
}

void ProjectNotices::OnSaveTeam(const ServerObject& message) {
  auto team = TeamData::fromServerObject(message);
  character->teams.setTeam(team.type, team.teamRules, std::move(team.teammates));
}

void ProjectNotices::OnCharacterAchievementUpdate(const ServerObject& push) {
  character->characterAchievements = CharacterAchievements::fromServerObject(push);
}

void ProjectNotices::NotificationNewBoosters() {
  if (!notificationNewBoostersDialog)
    notificationNewBoostersDialog =
        windows()->NewConfirmMessageWindow(Language::GetString(LanguageLink::UI_CONGRATULATIONS),
                                           Language::GetString(LanguageLink::UI_NEW_BOOSTER));
}

}  // namespace stelmaran

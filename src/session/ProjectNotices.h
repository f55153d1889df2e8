#pragma once
#include "session/ProjectContext.h"

namespace stelmaran {

class WindowsMain;

// What the server gives, takes and announces without being asked.
class ProjectNotices : public virtual ProjectContext {
 public:
  void onNotification(const ServerObject& push);
  void OnDailyQuestsUpdate(const ServerObject& push);  // also the answer to the checks of the day
  void OnAdjustItems(const ServerObject& push);
  void OnSaveTeam(const ServerObject& message);  // whoever saved it
  void OnCharacterAchievementUpdate(const ServerObject& push);
  void NotificationNewBoosters();

 private:
  engine::Ref<WindowsMain> notificationNewBoostersDialog;
};

}  // namespace stelmaran

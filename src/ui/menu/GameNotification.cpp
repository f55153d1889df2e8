#include "ui/menu/GameNotification.h"

namespace stelmaran {

void GameNotification::AddToQueue(int charID, const std::string& name, int type, std::any data) {
  entries.push_back({charID, name, type, std::move(data)});
}

void GameNotification::ForceNotificationEnd() {
  if (entries.empty()) return;
  entries.pop_front();
  ON_NOTIFICATION_CLOSE.Raise();
}

void GameNotification::RemoveIf(const std::function<bool(const Entry&)>& condition) {
  if (entries.empty()) return;
  bool endsShown = condition(entries.front());
  entries.erase(std::remove_if(entries.begin() + 1, entries.end(), condition), entries.end());
  if (endsShown) ForceNotificationEnd();
}

void GameNotification::RemoveNotificationType(int type) {
  RemoveIf([type](const Entry& entry) { return entry.type == type; });
}

}  // namespace stelmaran

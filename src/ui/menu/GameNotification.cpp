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

void GameNotification::RemoveNotificationType(int type) {
  bool shows = !entries.empty() && entries.front().type == type;
  if (entries.size() > 1)
    entries.erase(
        std::remove_if(entries.begin() + 1, entries.end(), [&](auto& entry) { return entry.type == type; }),
        entries.end());
  if (shows) ForceNotificationEnd();
}

}  // namespace stelmaran

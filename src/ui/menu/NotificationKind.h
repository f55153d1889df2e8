#pragma once
#include "ui/menu/GameNotification.h"

namespace stelmaran {

// How the banner treats one type of news.
struct NotificationKind {
  using Entry = GameNotificationObj;
  using Values = std::optional<std::vector<std::string>>;

  struct Answer {
    std::string_view label;  // none: the button is hidden
    void (*act)(const Entry& entry) = nullptr;
    bool endsEntry = true;
  };

  static const NotificationKind& Of(int type);
  bool Compose(Entry& entry) const;  // gives it its text and duration; false when it is dropped
  bool isQuestion() const { return !answers[1].label.empty(); }

  int type;
  bool (*wanted)(int sender);
  std::string_view link, icon;
  Values (*values)(Entry& entry);  // none when its data can't be read
  bool selects = false;            // a click on the text shows the sender's profile
  std::array<Answer, 3> answers = {};
};

}  // namespace stelmaran

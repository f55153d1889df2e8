#pragma once
#include "net/session/ProjectDuels.h"
#include "net/session/ProjectFriends.h"
#include "net/session/ProjectGuild.h"
#include "net/session/ProjectNotices.h"
#include "net/session/ProjectPrompts.h"
#include "net/session/ProjectReturns.h"
#include "net/session/ProjectRewards.h"
#include "net/session/ProjectScenes.h"
#include "net/session/ProjectWindows.h"

namespace stelmaran {

// The game state of the logged-in player, where the server's announcements meet the scenes. Each of its parts
// looks after one matter; what they share is in ProjectContext.
class Project : public ProjectScenes,
                public ProjectReturns,
                public ProjectFriends,
                public ProjectGuild,
                public ProjectDuels,
                public ProjectRewards,
                public ProjectNotices,
                public ProjectPrompts,
                public ProjectWindows {
 public:
  Project();
  void clear();  // from now on it hears nothing

  void SetCharacter(std::unique_ptr<Character> hero);  // once, before play
  void ContinueSetCharacter();                         // and go
  void doDayChange();                                  // the server's next day has begun
  void DoUpdateTimers();                               // how long until energy and the like refill
  void ClearOfferwallChecked();

  static constexpr int armoryMinLevelRequired = 25;

 private:
  Project& project() override { return *this; }
  void UpdateFriendCharIDs();
};

}  // namespace stelmaran

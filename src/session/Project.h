#pragma once
#include "session/ProjectDuels.h"
#include "session/ProjectFriends.h"
#include "session/ProjectGuild.h"
#include "session/ProjectNotices.h"
#include "session/ProjectPrompts.h"
#include "session/ProjectReturns.h"
#include "session/ProjectRewards.h"
#include "session/ProjectScenes.h"
#include "session/ProjectWindows.h"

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

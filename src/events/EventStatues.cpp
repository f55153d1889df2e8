/*
 * Puts a motionless, grey figure of the first leader on the plinth. Without an event, leaders or
 * character data the placeholder is hidden and the grid object stays untouched.
 */
#include "events/EventStatues.h"

#include "character/drawing/CharacterDisplay.h"
#include "character/model/others/CharacterData.h"
#include "ui/framework/widgets/hover/HoverAndGlowEntity.h"
#include "world/grid/GridObject.h"

namespace stelmaran {

void EventStatues::LoadDetails(GridObject& instanceObject, const std::vector<LeaderboardData>& leaders,
                               const EventRef* event) {
  auto winner = !event || leaders.empty() ? nullptr : leaders.front().data;
  CharacterDisplay* statue =
      winner ? winner->toCharacterDisplay({.scale = 1.25f, .displayMount = false, .enableLoading = false})
             : nullptr;
  placeholderFirst->SetActive(statue);
  if (!statue) return;
  statue->object()->SetParent(placeholderFirst.get());
  CharacterPuppet& puppet = *statue->characterPuppet();
  puppet.PlayAnimation(CharacterPuppet::idle);
  // Stopping right after starting idle keeps the puppet from moving.
  puppet.StopAllAnimations();
  puppet.object()->SetLocalPosition({0, 25, 0});
  instanceObject.AddCollidersAndHover();
  // Comes after AddCollidersAndHover, so that sprites it adds turn grey too.
  for (auto& hover : instanceObject.hoverSprites)
    if (hover) hover->MakeGray();
}

}  // namespace stelmaran

/*
 * Holds an event's opponents and finds one by its charID.
 */
#pragma once
#include "character/CharacterData.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// The opponents that an event offers.
class EventTargetWindow : public WindowsMain {
 public:
  std::shared_ptr<CharacterData> GetCharacterData(int charID) const {
    // The first match counts, and an unknown id gives null. Entries mustn't be null, since the
    // search reads charID through them.
    auto found = std::ranges::find(opponents, charID, &CharacterData::charID);
    return found == opponents.end() ? nullptr : *found;
  }

  std::vector<std::shared_ptr<CharacterData>> opponents;

  COMPONENT(EventTargetWindow, WindowsMain)
};

}  // namespace stelmaran

#pragma once
#include "engine/text/Text.h"
#include "ui/model/GameTextRef.h"

namespace stelmaran {

// Draws a text of a promotion ("ui/game/GameText", below the picture). Three pixels of its record are one
// unit of the canvas.
class GameText : public engine::Component {
 public:
  // With a custom date the countdown stands as it would then.
  void LoadDetails(const GameTextRef& record, int sizeModifier = 0,
                   std::optional<Util::DateTime> customDate = {});

 protected:
  void OnEnabled() override;

 private:
  void UpdateText();
  int64_t GetMillisecondsRemaining() const;
  engine::Routine Countdown();

  std::optional<GameTextRef> record;
  int size = 0;
  std::optional<Util::DateTime> customDate;
  COMPONENT(GameText, Component)
};

}  // namespace stelmaran

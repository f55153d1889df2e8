#pragma once
#include "battle/model/AbilityActionRef.h"
#include "data/BaseRef.h"

namespace stelmaran {

class AbilityPositionRef;
class SoundRef;

// What a fighter can do in its turn. Its id is its place in the document, which the server counts alike.
class AbilityRef : public BaseRef {
 public:
  static constexpr const char* NAME_COLOR = "#FFFF00";

  AbilityRef(int id, const AbilityBookData::Ability& raw);
  int meterCost() const;  // in points of the meter
  std::string getTooltipText(int power, bool showSP = false) const;
  std::vector<Util::ActionValues> getDescriptionValues(int power) const;
  std::shared_ptr<const engine::Sprite> GetSpriteIcon() const override;

  const AbilityPositionRef* position;  // none: it stays where it is
  std::vector<AbilityActionRef> actions;
  float meter, perc;  // the cost, of a full meter
  int select;         // whom the player chooses, an AbilityTarget
  int uses;           // in one battle; 0: as often as one likes
  bool selectDead, selectAlive, subanimate;
  std::string animation;  // of its user
  const SoundRef* sound;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::vector<std::string> GetAbilityLinkFromString(std::optional<std::string_view> links);
};

}  // namespace stelmaran

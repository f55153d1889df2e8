/*
 * Builds an ability from its raw record and works out the cost and texts shown for it. The
 * constructor resolves the links to position and sound at once, so positions have to be in
 * AbilityBook before the first ability is made. Values of actions are computed for a given power
 * on each call, and nothing of them is stored here.
 */
#include "battle/model/AbilityRef.h"

#include "assets/AssetLoader.h"
#include "audio/SoundBook.h"
#include "battle/model/AbilityBook.h"
#include "battle/model/AbilityTarget.h"
#include "core/Util.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"

namespace stelmaran {

AbilityRef::AbilityRef(int id, const AbilityBookData::Ability& raw)
    : BaseRef(id),
      position(AbilityBook::LookupPositionLink(raw.position)),
      meter(raw.meter),
      perc(float(raw.perc)),
      select(AbilityTarget::getType(raw.select.value_or(""))),
      uses(raw.uses),
      selectDead(Util::GetBoolFromStringProperty(raw.selectDead)),
      selectAlive(Util::GetBoolFromStringProperty(raw.selectAlive, true)),
      subanimate(Util::GetBoolFromStringProperty(raw.subanimate)),
      animation(raw.animation.value_or("")),
      sound(raw.sound ? SoundBook::Lookup(*raw.sound) : nullptr) {
  actions.reserve(raw.lstAction.size());
  // The size before the insertion becomes the action's id, so ids run 0, 1, 2 within this ability.
  // They are not the numbers that AbilityBook::LookupAction takes, which run on over all
  // abilities.
  for (const auto& action : raw.lstAction) actions.emplace_back(int(actions.size()), action);
  LoadDetails(raw);
}

int AbilityRef::meterCost() const {
  // The meter is a fraction of a full one, held between none and two: with a maximum of 100, 0.5
  // costs 50, and 3 costs 200 as 2 does.
  return int(std::nearbyint(std::clamp(meter, 0.f, 2.f) * VariableBook::Get().battleMeterMax));
}

std::vector<Util::ActionValues> AbilityRef::getDescriptionValues(int power) const {
  std::vector<Util::ActionValues> values;
  for (const auto& action : actions) values.push_back(action.getDescriptionValues(power));
  return values;
}

std::string AbilityRef::getTooltipText(int power, bool showSP) const {
  std::string text;
  if (!name().empty()) {
    // The cost is told in quarters of a full meter, so a meter of 0.5 is shown as 2. The colon
    // then moves behind the cost; without a name, neither heading nor cost appears.
    std::string cost =
        showSP ? Util::ParseString(fmt::format(" (^{}^ {})", meter * 4,
                                               Language::GetString(LanguageLink::ABILITY_METER_SHORT_NAME)))
               : "";
    text = Util::colorString(name() + (showSP ? "" : ":"), NAME_COLOR) + cost + (showSP ? ":" : "") + "<br>";
  }
  return text + Util::ParseAbilityString(desc(), getDescriptionValues(power));
}

std::shared_ptr<const engine::Sprite> AbilityRef::GetSpriteIcon() const {
  return AssetLoader::GetSpriteAsset(AssetURL::ABILITY_ICON, icon());
}

std::vector<std::string> AbilityRef::GetAbilityLinkFromString(std::optional<std::string_view> links) {
  return links && !Util::IsEmptyString(*links) ? Util::GetStringArrayFromStringProperty(links)
                                               : std::vector<std::string>();
}

}  // namespace stelmaran

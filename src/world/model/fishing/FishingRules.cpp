#include "world/model/fishing/FishingRules.h"

#include "core/util/Random.h"

namespace stelmaran {

void CastMeter::Advance(float frames) {
  if (max <= min) return;
  float step = float(max) / 100 * (GAIN + GetPerc() * GROWTH) * frames;
  distance = std::clamp(increase ? distance + step : distance - step, float(min), float(max));
  if (distance == float(max)) increase = false;
  if (distance == float(min)) increase = true;
}

float CastMeter::GetPerc() const { return max > min ? (distance - float(min)) / float(max - min) : 1; }
int CastMeter::GetDistance() const { return int(std::nearbyint(distance)); }

std::vector<CatchTab> LayOutBands(std::span<const FishingBarChanceRef> bands, float barWidth) {
  constexpr float overlap = 3;  // into the narrower band, so that no gap shows
  std::vector<const FishingBarChanceRef*> bySize;
  for (const auto& band : bands) bySize.push_back(&band);
  std::ranges::stable_sort(bySize, std::greater(), &FishingBarChanceRef::size);

  std::vector<CatchTab> tabs;
  for (const auto* band : bySize) {
    float full = barWidth * band->size;
    auto next = std::ranges::find_if(bySize, [&](auto* other) { return other->size < band->size; });
    if (next == bySize.end()) {
      tabs.push_back({band, 0, full});
      continue;
    }
    float width = (full - barWidth * (*next)->size) / 2 + overlap;
    for (float side : {-1.f, 1.f}) tabs.push_back({band, side * (full - width) / 2, width});
  }
  return tabs;
}

const CatchTab* GetTabByPosition(std::span<const CatchTab> tabs, float x) {
  for (auto tab = tabs.rbegin(); tab != tabs.rend(); ++tab)
    if (std::abs(x - tab->centre) <= tab->width) return &*tab;
  return nullptr;
}

std::optional<FishDarts::Move> FishDarts::Next(float from) {
  if (captureMult && *captureMult <= 0) return {};
  float distance = itemRef->getRandomDistance() / 3, speed = itemRef->getRandomSpeed();
  float seconds = speed > 0 ? 1 / speed : 0;
  if (captureMult) {
    distance *= *captureMult;
    seconds /= 3;
    *captureMult -= CAPTURE_GAIN;
  }
  bool left = (Util::randomBoolean() && from - distance > 0) || from + distance >= width;
  return Move{std::clamp(left ? from - distance : from + distance, 0.f, width),
              std::max(seconds, DURATION_MIN)};
}

}  // namespace stelmaran

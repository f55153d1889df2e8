#include "world/model/fishing/FishingBook.h"

#include "core/D.h"
#include "core/util/Format.h"
#include "core/util/Markup.h"
#include "core/util/Random.h"
#include "data/records/RecordValues.h"
#include "items/model/ItemBook.h"

namespace stelmaran {

std::string FishingBarChanceRef::getPercString() const {
  return Util::colorString(Util::NumberFormat(perc * 100.0, false), color);
}

FishingBarRef::FishingBarRef(const FishingBookData::Bar& raw) : BaseRef(raw.id) {
  LoadDetails(raw);
  for (const auto& band : raw.lstChance)
    chances.push_back({int(chances.size()), band.size, band.chance, std::string(band.color.value_or(""))});
}

const FishingBarChanceRef* FishingBarRef::getChance(int chanceID) const {
  return chanceID >= 0 && chanceID < std::ssize(chances) ? &chances[chanceID] : nullptr;
}

FishingItemRef::Range::Range(RawText text) {
  auto [from, to] = RecordValues::Range(text);
  min = from, max = to;
}

FishingItemRef::FishingItemRef(const FishingBookData::Item& raw)
    : BaseRef(raw.id),
      itemRef(ItemBook::Lookup(raw.id, raw.type)),
      barRef(FishingBook::LookupBar(raw.bar)),
      time(raw.time),
      speed(raw.speed),
      distance(raw.distance),
      width(raw.width),
      ease(raw.ease.value_or("")) {
  LoadDetails(raw);
}

float FishingItemRef::getRandomSpeed() const { return Util::RandomNumber(speed.min, speed.max); }
float FishingItemRef::getRandomDistance() const { return Util::RandomNumber(distance.min, distance.max); }

float FishingItemRef::getWidth(const GameModifiers& tackle) const {
  return width * (1 + GameModifier::getTypeTotal(tackle, GameModifier::TYPE_FISHING_BAR_SIZE));
}

engine::Easing FishingItemRef::GetEase() const {
  using enum engine::Easing;
  static constexpr std::pair<std::string_view, engine::Easing> curves[] = {
      {"linear", Linear},        {"sine", InOutSine},     {"quadratic", InOutQuad},   {"cubic", InOutCubic},
      {"quartic", InOutQuart},   {"quintic", InOutQuint}, {"exponential", InOutExpo}, {"circular", InOutCirc},
      {"elastic", InOutElastic}, {"back", InOutBack},     {"bounce", InOutBounce}};
  for (auto [name, curve] : curves)
    if (name == ease) return curve;
  return Util::RandomEase();
}

void FishingBook::Clear() {
  bars.clear();
  items.clear();
}

engine::Routine FishingBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  const auto& book = *XMLBook::instance().fishingBook;
  for (const auto& raw : book.lstBar)
    if (std::string link(raw.link.value_or("")); !bars.Add(link, raw))
      D::LogError(fmt::format("There are two fishing bars called {}", link));
  for (const auto& raw : book.lstItems) items.Add(items.size(), raw);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

}  // namespace stelmaran

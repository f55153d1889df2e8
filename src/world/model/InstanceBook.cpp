/*
 * Fills the catalogue of places from the XML book, row by row, and spreads the work over several
 * frames. A faulty row is logged and left out, and the rest still load.
 */
#include "world/model/InstanceBook.h"

#include "core/D.h"
#include "data/TimeSlice.h"

namespace stelmaran {

namespace {

constexpr int longestSide = 100'000, mostTiles = 1 << 20;

bool HasSoundGround(const InstanceBookData::Instance& raw) {
  auto isSound = [&](int side) { return side >= raw.size && side <= longestSide; };
  // The size is checked first because the sides are divided by it below.
  if (raw.size <= 0 || !isSound(raw.width) || !isSound(raw.height)) return false;
  // Counted in 64 bits: sides of 100,000 with a size of 1 make 10,000,000,000 tiles, too many for
  // an int.
  return int64_t{raw.width / raw.size} * (raw.height / raw.size) <= mostTiles;
}

}  // namespace

void InstanceBook::Clear() { instances.clear(); }

engine::Routine InstanceBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  auto book = XMLBook::instance().instanceBook;
  TimeSlice slice;
  for (const auto& raw : book->lstInstance) {
    // Of two rows with the same id the first stays.
    if (!HasSoundGround(raw) || !InstanceRef::getInstanceType(raw.type.value_or("")))
      D::LogError(fmt::format("InstanceBook - instance {} has an impossible size or no known type", raw.id));
    else if (!instances.Add(raw.id, raw.id, raw))
      D::LogError(fmt::format("InstanceBook - Duplicated instance entry for id {}", raw.id));
    if (slice.IsUsedUp()) co_await engine::NextFrame();
  }
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const InstanceRef* InstanceBook::GetFirstInstanceByType(int type) {
  auto found = std::ranges::find(instances, type, &InstanceRef::type);
  return found == instances.end() ? nullptr : &*found;
}

}  // namespace stelmaran

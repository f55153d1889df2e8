#include "data/records/RecordValues.h"

#include "core/D.h"
#include "core/Util.h"

namespace stelmaran::RecordValues {

namespace {

engine::Vector2 ReadPair(engine::Vector2 (*read)(Util::MaybeText), RawText text) try {
  return read(text);
} catch (const std::invalid_argument&) {
  D::LogWarning(fmt::format("The game data has \"{}\" for a pair of numbers", *text));
  return {};
}

}  // namespace

int PlaceOf(std::string_view name, std::span<const std::string_view> table) {
  auto found = std::ranges::find(table, Util::ToLower(name));
  if (found != table.end()) return int(found - table.begin());
  if (!name.empty())
    D::LogWarning(fmt::format("The game data has \"{}\" for a name like \"{}\"", name, table.back()));
  return 0;
}

engine::Vector2 WholeOffset(RawText text) { return ReadPair(Util::pointFromString, text); }
engine::Vector2 Offset(RawText text) { return ReadPair(Util::GetVector2FromStringProperty, text); }
engine::Vector2 Range(RawText text) { return ReadPair(Util::numberPointFromString, text); }

}  // namespace stelmaran::RecordValues

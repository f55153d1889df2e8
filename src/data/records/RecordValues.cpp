#include "data/records/RecordValues.h"

#include "core/D.h"
#include "core/Util.h"

namespace stelmaran::RecordValues {

namespace {

engine::Vector2 ReadOffset(engine::Vector2 (*read)(Util::MaybeText), RawText text) try {
  return read(text);
} catch (const std::invalid_argument&) {
  D::LogWarning(fmt::format("The game data has \"{}\" for an offset", *text));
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

engine::Vector2 WholeOffset(RawText text) { return ReadOffset(Util::pointFromString, text); }
engine::Vector2 Offset(RawText text) { return ReadOffset(Util::GetVector2FromStringProperty, text); }

}  // namespace stelmaran::RecordValues

#pragma once
#include <span>

#include "data/records/RawRecord.h"
#include "engine/core/Math.h"

// Values of the game data that one slip of the pen must not take a whole book down for: it is logged, and the
// value is 0.
namespace stelmaran::RecordValues {

// The place of a name in its table, in any letter case. An empty name is 0 without a word.
int PlaceOf(std::string_view name, std::span<const std::string_view> table);
engine::Vector2 WholeOffset(RawText text);  // "3,-4"; "3" is (3, 0)
engine::Vector2 Offset(RawText text);       // "1.5,-2"
engine::Vector2 Range(RawText text);        // "0.5,2"; "2" is (2, 2)

}  // namespace stelmaran::RecordValues

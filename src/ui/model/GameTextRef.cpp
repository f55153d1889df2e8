/*
 * Converts a raw promotion text into typed values, with defaults for what the record leaves out:
 * white, centred, no automatic size, a width of 100. The content is looked up in the language
 * during construction, so that has to be loaded before. Without a date, GameText runs no
 * countdown.
 */
#include "ui/model/GameTextRef.h"

#include "core/util/Parse.h"
#include "data/language/Language.h"
#include "data/records/RecordValues.h"

namespace stelmaran {

GameTextRef::GameTextRef(const ShopBookData::Text& raw)
    : content(Language::GetString(raw.content.value_or(""))),
      color(raw.color.value_or("FFFFFF")),
      align(raw.align.value_or("center")),
      autoSize(raw.autoSize.value_or("none")),
      size(raw.size),
      width(Util::GetIntFromStringProperty(raw.width, 100)),
      multiline(Util::parseBoolean(raw.multiline)),
      center(Util::parseBoolean(raw.center)),
      position(RecordValues::WholeOffset(raw.position)),
      rotation(Util::GetFloatFromStringProperty(raw.rotation)),
      date(Util::GetDateFromString(raw.date.value_or(""))) {}

}  // namespace stelmaran

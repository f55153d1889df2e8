#include "core/Util.h"
#include "data/records/AssetDisplayData.h"
#include "data/records/RarityBookData.h"
#include "data/records/SoundBookData.h"

namespace stelmaran {

namespace {

bool IsTrueTrimmed(RawText text) { return Util::ToLower(Util::Trim(text.value_or(""))) == "true"; }

}  // namespace

bool BaseBookItem::loadLocal() const { return Util::GetBoolFromStringProperty(loadLocalText, true); }
bool BaseBookItem::exchangeable() const { return !exchangeableText || IsTrueTrimmed(exchangeableText); }

int AssetDisplayData::tile() const { return Util::GetIntFromStringProperty(tileText, -1); }
int AssetDisplayData::itemID() const { return Util::GetIntFromStringProperty(itemIDText, -1); }

bool RarityBookData::Rarity::filtered() const {
  return !filteredText || Util::ToLower(*filteredText).find("true") != std::string::npos;
}
bool RarityBookData::Rarity::filterDefault() const { return IsTrueTrimmed(filterDefaultText); }

bool MusicBookData::Music::loadImmediately() const {
  return Util::GetBoolFromStringProperty(loadImmediatelyString);
}

}  // namespace stelmaran

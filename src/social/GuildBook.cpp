/*
 * Turns the guild items of the XML book into references of type ITEM_TYPE_GUILD; each splits its
 * one string of values into a list, and looks up its icon only when asked.
 */
#include "social/GuildBook.h"

#include "core/util/Parse.h"
#include "startup/assets/AssetLoader.h"

namespace stelmaran {

GuildItemRef::GuildItemRef(int id, const GuildBookData::Item& raw)
    : ItemRef(id, ITEM_TYPE_GUILD), values(Util::GetStringArrayFromStringProperty(raw.values)) {
  LoadDetails(raw);
}

std::shared_ptr<const engine::Sprite> GuildItemRef::GetSpriteIcon() const {
  return AssetLoader::GetSpriteAsset(AssetURL::GUILD_ITEM_ICON, icon());
}

engine::Routine GuildBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().guildBook, &GuildBookData::lstItem, std::move(onUpdatedProgress));
}

}  // namespace stelmaran

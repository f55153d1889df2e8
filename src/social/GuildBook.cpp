#include "social/GuildBook.h"

#include "data/GuildBookData.h"
#include "startup/assets/AssetLoader.h"

namespace stelmaran {

std::shared_ptr<const engine::Sprite> GuildItemRef::GetSpriteIcon() const {
  return AssetLoader::GetSpriteAsset(AssetURL::GUILD_ITEM_ICON, icon());
}

engine::Routine GuildBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().guildBook, &GuildBookData::lstItem, std::move(onUpdatedProgress));
}

}  // namespace stelmaran

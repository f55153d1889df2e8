/*
 * Turns the guild data from the XML book into items and perks that can be looked up by id. Items
 * live in the inherited catalogue and perks in one of their own, each perk holding its ranks. Init
 * empties both, adds the perks at once and then converts the items as a routine, so items may be
 * missing until it has finished.
 */
#include "social/model/guild/GuildBook.h"

#include "assets/AssetLoader.h"
#include "core/util/Parse.h"
#include "data/language/Language.h"

namespace stelmaran {

int GuildItemRef::getGuildItemType(std::string_view name) {
  static const std::map<std::string, int> GUILD_ITEM_TYPES{{"throne", GUILD_ITEM_TYPE_THRONE},
                                                           {"leftroom", GUILD_ITEM_TYPE_LEFT_ROOM},
                                                           {"rightroom", GUILD_ITEM_TYPE_RIGHT_ROOM}};
  auto found = GUILD_ITEM_TYPES.find(Util::ToLower(name));
  return found == GUILD_ITEM_TYPES.end() ? 0 : found->second;
}

std::string GuildItemRef::getGuildTypeName(int type) {
  return Language::GetString(fmt::format("guild_item_type_{}_name", type));
}

// A missing type reads as empty text, which matches no known name and gives 0.
GuildItemRef::GuildItemRef(int id, const GuildBookData::Item& raw)
    : ItemRef(id, ITEM_TYPE_GUILD),
      guildItemType(getGuildItemType(raw.type.value_or(""))),
      values(Util::GetStringArrayFromStringProperty(raw.values)) {
  LoadDetails(raw);
}

std::shared_ptr<const engine::Sprite> GuildItemRef::GetSpriteIcon() const {
  return AssetLoader::GetSpriteAsset(AssetURL::GUILD_ITEM_ICON, icon());
}

GuildPerkRankRef::GuildPerkRankRef(const GuildBookData::Rank& raw)
    : BaseRef(raw.id),
      modifiers(GameModifier::GetGameModifierFromData(raw.modifiers, raw.lstModifier)),
      cost(raw.cost) {
  LoadDetails(raw);
}

GuildPerkRef::GuildPerkRef(const GuildBookData::Perk& raw) : BaseRef(raw.id) {
  // Ranks are filed under their own id, so getPerkRank(2) finds the rank with id 2, wherever it
  // stands in the data.
  for (const auto& rank : raw.lstRank) ranks.Add(rank.id, rank);
  LoadDetails(raw);
}

std::shared_ptr<const engine::Sprite> GuildPerkRef::GetSpriteIcon() const {
  return AssetLoader::GetSpriteAsset(AssetURL::GUILD_PERK_ICON, icon());
}

// This hides the inherited Clear, which knows nothing of the perks.
void GuildBook::Clear() {
  ItemCatalogue::Clear();
  perks.clear();
}

engine::Routine GuildBook::Init(XMLBook::Progress onUpdatedProgress) {
  auto book = XMLBook::instance().guildBook;
  Clear();
  for (const auto& raw : book->lstPerk) perks.Add(raw.id, raw);
  co_await Convert(book, &GuildBookData::lstItem, std::move(onUpdatedProgress));
}

}  // namespace stelmaran

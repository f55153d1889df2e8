/*
 * Loads the looks a guild hall can have and finds them by type, id or guild level. Init must add
 * the types first, then the cosmetics, which point to their types, and link parents last. A
 * cosmetic is known by its id and type together, because a part and its parent share the id and
 * differ in type. Lookups that fail log a warning and return null.
 */
#include "social/model/guild/GuildHallBook.h"

#include "assets/AssetLoader.h"
#include "core/D.h"
#include "core/Util.h"
#include "data/language/Language.h"

namespace stelmaran {

GuildHallCosmeticTypeRef::GuildHallCosmeticTypeRef(const GuildHallBookData::Type& raw)
    : BaseRef(raw.id),
      autoSelect(Util::GetBoolFromStringProperty(raw.autoSelect)),
      displayLink(raw.displayName.value_or("")),
      locationLink(raw.locationName.value_or("")) {
  LoadDetails(raw);
}

std::string GuildHallCosmeticTypeRef::displayName() const {
  return displayLink.empty() ? name() : Language::GetString(displayLink);
}

std::optional<std::string> GuildHallCosmeticTypeRef::locationName() const {
  if (locationLink.empty()) return {};
  return Language::GetString(locationLink);
}

GuildHallCosmeticRef::GuildHallCosmeticRef(const GuildHallBookData::Cosmetic& raw,
                                           const GuildHallCosmeticTypeRef& typeRef)
    : BaseRef(raw.id),
      typeRef(&typeRef),
      display(Util::GetBoolFromStringProperty(raw.display, true)),
      guildLvlReq(raw.guildLvlReq),
      objects(Util::GetStringArrayFromStringProperty(raw.objects)),
      parentType(raw.parent.value_or("")) {
  LoadDetails(raw);
}

void GuildHallCosmeticRef::Init() {
  // An empty link is tested first, since looking it up would log a warning for each cosmetic
  // without a parent.
  auto* followed = parentType.empty() ? nullptr : GuildHallBook::LookupCosmeticType(parentType);
  // If cosmetic 4 of type 2 names type 1 as its parent, it gets cosmetic 4 of type 1. A cosmetic
  // that names its own type would find itself, and name() would then call itself without end.
  if (followed && followed != typeRef) parent = GuildHallBook::LookupCosmetic(id, followed->id);
  // The parent's level replaces its own, so both open at the same guild level.
  if (parent) guildLvlReq = parent->guildLvlReq;
}

std::shared_ptr<const engine::Sprite> GuildHallCosmeticRef::GetSpriteIcon() const {
  std::string picture = parent ? parent->icon() : icon();
  if (picture.empty()) picture = GENERIC_ICON;
  return AssetLoader::GetSpriteAsset(AssetURL::GUILD_HALL_COSMETIC_ICON, picture);
}

void GuildHallBook::Clear() {
  types.clear();
  cosmetics.clear();
}

engine::Routine GuildHallBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  auto book = XMLBook::instance().guildHallBook;
  // Links are stored in lower case because LookupCosmeticType searches in lower case.
  for (const auto& raw : book->lstType) types.Add(Util::ToLower(raw.link.value_or("")), raw);
  // A cosmetic of an unknown type is left out.
  for (const auto& raw : book->lstCosmetic)
    if (auto* type = LookupCosmeticType(raw.type.value_or(""))) cosmetics.Add({raw.id, type->id}, raw, *type);
  for (auto& cosmetic : cosmetics) cosmetic.Init();
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

std::vector<const GuildHallCosmeticRef*> GuildHallBook::GetOrderedCosmetics(int type, int level) {
  std::vector<const GuildHallCosmeticRef*> found;
  for (const auto& cosmetic : cosmetics)
    if ((type < 0 || cosmetic.type() == type) && (level < 0 || cosmetic.guildLvlReq <= level))
      found.push_back(&cosmetic);
  // The id and type settle ties, so a part, which has its parent's level and id, is ordered
  // against it by type.
  std::ranges::sort(found, {}, [](auto* one) { return std::tuple(one->guildLvlReq, one->id, one->type()); });
  return found;
}

const GuildHallCosmeticTypeRef* GuildHallBook::LookupCosmeticTypeID(int id) {
  // The catalogue is keyed by link, so an id takes a search through all types.
  for (const auto& type : types)
    if (type.id == id) return &type;
  D::LogWarning(fmt::format("WARNING: Unable to locate cosmetic type id {}", id));
  return nullptr;
}

const GuildHallCosmeticTypeRef* GuildHallBook::LookupCosmeticType(std::string_view link) {
  auto* type = types.Find(Util::ToLower(link));
  if (!type) D::LogWarning(fmt::format("WARNING: Unable to locate cosmetic type '{}'", link));
  return type;
}

const GuildHallCosmeticRef* GuildHallBook::LookupCosmetic(int id, int type) {
  auto* cosmetic = cosmetics.Find(std::pair{id, type});
  if (!cosmetic) D::LogWarning(fmt::format("WARNING: Unable to locate cosmetic {} / {}", id, type));
  return cosmetic;
}

}  // namespace stelmaran

/*
 * Rebuilds the two catalogues of hall looks from the XML book and answers lookups in them. Types
 * have to be read before cosmetics, because a cosmetic finds its type by link and takes that
 * type's id into its key.
 */
#include "social/GuildHallBook.h"

#include "core/D.h"
#include "core/Util.h"
#include "data/GuildBookData.h"

namespace stelmaran {

engine::Routine GuildHallBook::Init(XMLBook::Progress onUpdatedProgress) {
  types.clear();
  cosmetics.clear();
  auto book = XMLBook::instance().guildHallBook;
  for (const auto& raw : book->lstType)
    if (auto* type = types.Add(Util::ToLower(raw.link.value_or("")), raw.id)) type->LoadDetails(raw);
  for (const auto& raw : book->lstCosmetic) {
    auto* type = LookupCosmeticType(raw.type.value_or(""));
    // The key is a pair, so cosmetic 3 of type 1 and cosmetic 3 of type 2 are separate entries.
    // Without a known type there is no key, and the cosmetic is skipped.
    auto* cosmetic = type ? cosmetics.Add({raw.id, type->id}, raw.id) : nullptr;
    if (!cosmetic) continue;
    cosmetic->objects = Util::GetStringArrayFromStringProperty(raw.objects);
    cosmetic->LoadDetails(raw);
  }
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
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

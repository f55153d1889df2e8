#include "character/model/IMXG0Data.h"

#include "core/D.h"
#include "core/util/Json.h"
#include "data/RarityBook.h"
#include "items/model/RarityRef.h"

namespace stelmaran {

namespace {

std::string TextOf(const Json& object, const char* key) {
  auto found = object.find(key);
  return found != object.end() && found->is_string() ? found->get<std::string>() : "";
}

const Json& ObjectOf(const Json& object, const char* key) {
  static const Json none = Json::object();
  auto found = object.find(key);
  return found != object.end() && found->is_object() ? *found : none;
}

}  // namespace

std::optional<IMXG0Data> IMXG0Data::FromJson(std::string_view text) {
  if (text.empty()) return {};
  auto json = Json::parse(text, nullptr, false);
  if (!json.is_object()) {
    D::LogWarning(D::ALL, fmt::format("No NFT hero can be read from {}", text));
    return {};
  }
  const auto &puppet = ObjectOf(json, "puppet"), &card = ObjectOf(json, "card");
  auto gen = card.find("gen");
  return IMXG0Data{
      TextOf(json, "name"),
      TextOf(json, "rarity"),
      {TextOf(puppet, "skin"), TextOf(puppet, "outfit"), TextOf(puppet, "eyes"), TextOf(puppet, "mask"),
       TextOf(puppet, "hair"), TextOf(puppet, "hat"), TextOf(puppet, "horn"), TextOf(puppet, "halo")},
      {gen != card.end() && gen->is_number_integer() ? gen->get<int>() : 0, TextOf(card, "frame"),
       TextOf(card, "background")}};
}

bool IMXG0Data::IsAdFree(std::string_view rarity) {
  auto* known = RarityBook::Lookup(rarity);
  return known && known != RarityBook::LookupID(RarityRef::RARITY_TYPE_COMMON);
}

NFTState ToNFTState(int stored) {
  return stored >= 0 && stored <= int(NFTState::dravolumHeroFrozen) ? NFTState(stored) : NFTState::basicHero;
}

}  // namespace stelmaran

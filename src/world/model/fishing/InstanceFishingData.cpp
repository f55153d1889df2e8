#include "world/model/fishing/InstanceFishingData.h"

#include "items/model/equipment/EquipmentBook.h"
#include "net/ServerConstants.h"
#include "world/model/fishing/BaitBook.h"
#include "world/model/fishing/BobberBook.h"
#include "world/model/fishing/FishingBook.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::optional<InstanceFishingData> InstanceFishingData::fromServerObject(const ServerObject& player) {
  if (!player.Has(FISHING_ROD_ID)) return {};
  return InstanceFishingData{.rodRef = EquipmentBook::Lookup(player.GetInt(FISHING_ROD_ID)),
                             .bobberRef = BobberBook::Lookup(player.GetInt(FISHING_BOBBER_ID)),
                             .baitRef = BaitBook::Lookup(player.GetInt(FISHING_BAIT_ID)),
                             .distance = player.GetInt(FISHING_DISTANCE),
                             .state = player.GetInt(FISHING_STATE),
                             .itemRef = FishingBook::LookupItem(player.GetInt(FISHING_ITEM_ID))};
}

GameModifiers InstanceFishingData::getModifiers() const {
  GameModifiers all;
  auto add = [&](const GameModifiers& more) { all.insert(all.end(), more.begin(), more.end()); };
  if (rodRef) add(rodRef->modifiers());
  if (bobberRef) add(bobberRef->modifiers);
  if (baitRef) add(baitRef->modifiers);
  return all;
}

}  // namespace stelmaran

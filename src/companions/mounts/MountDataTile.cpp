#include "companions/mounts/MountDataTile.h"

#include "assets/AssetLoader.h"
#include "assets/AssetURL.h"
#include "assets/SWFAsset.h"
#include "companions/model/MountBook.h"
#include "core/Util.h"
#include "items/model/RarityRef.h"

namespace stelmaran {

void MountDataTile::SetMount(const MountRef& mount) {
  if (auto* rarity = mount.rarityRef()) rays->color = Util::GetColorFromHex(rarity->objectColor);
  rays->color.a = 0.5f;
  for (Object* former : placeholderAsset->childList()) former->Destroy();
  Object* figure = AssetLoader::GetGameObjectAsset(AssetURL::MOUNT, mount.asset, placeholderAsset.get());
  if (!figure) return;
  figure->GetOrAdd<SWFAsset>()->PlayAnimation(SWFAsset::ANIMATION_IDLE);
  if (Object* rider = figure->FindBelow("character")) rider->SetActive(false);
}

void MountDataTile::Celebrate() {
  flash->color.a = 1;
  engine::Tween::Alpha(flash, 0, 1.2f);
}

}  // namespace stelmaran

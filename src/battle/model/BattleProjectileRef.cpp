/*
 * Reads how a projectile looks and flies, and creates its picture on demand. The trail is looked
 * up during construction, so effects must already be in BattleBook.
 */
#include "battle/model/BattleProjectileRef.h"

#include "assets/AssetLoader.h"
#include "battle/model/BattleBook.h"
#include "core/util/Parse.h"
#include "data/records/RecordValues.h"

namespace stelmaran {

// The link is put in lower case here, so Equals takes two spellings that differ only in case as
// the same, while BattleBook still finds the projectile by the spelling in the data.
BattleProjectileRef::BattleProjectileRef(const BattleBookData::Projectile& raw)
    : link(Util::ToLower(raw.link.value_or(""))),
      asset(raw.asset.value_or("")),
      definition(raw.definition.value_or("")),
      weapon(Util::parseBoolean(raw.weapon)),
      speed(Util::GetFloatFromStringProperty(raw.speed, DEFAULT_SPEED)),
      trailEffectRef(BattleBook::LookupEffect(raw.trailEffect)),
      trailDelay(Util::GetIntFromStringProperty(raw.trailDelay, 100)),
      rotate(Util::parseBoolean(raw.rotate, true)),
      rotation(Util::GetFloatFromStringProperty(raw.rotation)),
      spin(Util::GetFloatFromStringProperty(raw.spin)),
      spread(Util::GetFloatFromStringProperty(raw.spread)),
      offset(RecordValues::WholeOffset(raw.offset)),
      center(Util::parseBoolean(raw.center, true)),
      scale(Util::GetFloatFromStringProperty(raw.scale, 1)) {}

engine::Object* BattleProjectileRef::getAsset(float scale, engine::Object* parent) const {
  if (asset.empty()) return nullptr;
  auto* look = AssetLoader::GetTransformAsset(AssetURL::ABILITY_PROJECTILE, asset, parent);
  // The caller's scale multiplies the projectile's own: 2 and 0.5 give 1. The parameter hides the
  // member of the same name, hence this->scale. Depth stays at 1.
  if (look) look->SetLocalScale({scale * this->scale, scale * this->scale, 1});
  return look;
}

// Fetches the prefab without placing it in the scene; a projectile without an asset has nothing to
// fetch.
void BattleProjectileRef::loadAssets() const {
  if (!asset.empty()) AssetLoader::GetPrefabAsset(AssetURL::ABILITY_PROJECTILE, asset);
}

}  // namespace stelmaran

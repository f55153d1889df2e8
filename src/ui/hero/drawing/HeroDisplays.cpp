// The heroes of the models, ready to show.
#include "assets/AssetDisplayRef.h"
#include "assets/SWFAsset.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "character/model/teams/TeammateData.h"
#include "companions/model/FamiliarBook.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/hero/drawing/CharacterDisplay.h"

namespace stelmaran {

namespace {

// Writes the settings into the caller's info, even if no display opens and null comes back.
// displayMount can only take the mount away: a showMount that is false stays false.
CharacterDisplay* Show(CharacterPuppetInfo& info, float scale, bool displayMount, bool enableLoading) {
  info.scale = scale;
  info.showMount = info.showMount && displayMount;
  info.enableLoading = enableLoading;
  auto* display = Current::windows().GetCharacterDisplay(info);
  if (display) display->SetCharacterDisplay(info);
  return display;
}

}  // namespace

CharacterDisplay* Character::toCharacterDisplay(float scale, bool displayMount, bool enableLoading) const {
  return Show(*Looks(equipment, mounts), scale, displayMount, enableLoading);
}

// Of a copy: whoever shows the hero without its mount must not take it away from everybody else.
CharacterDisplay* CharacterData::toCharacterDisplay(
    float scale, bool displayMount, std::shared_ptr<CharacterPuppetInfo::Items> equipmentOverride,
    bool enableLoading) const {
  auto info = puppetInfo->Clone();
  info->equipmentOverride = std::move(equipmentOverride);
  return Show(*info, scale, displayMount, enableLoading);
}

// A teammate who is a player comes before a familiar, and is shown from a duplicate, on foot and
// without loading. With neither, or a familiar without a displayRef, the result is null.
engine::Object* TeammateData::getAsset(float scale) const {
  if (const auto& player = characterData())
    return player->Duplicate()->toCharacterDisplay(scale, false, {}, false)->object();
  auto* look = familiarRef() ? familiarRef()->displayRef() : nullptr;
  return look ? look->getAsset(true, scale) : nullptr;
}

engine::Object* AssetDisplayRef::getHero(float scale) const {
  auto& windows = GameData::instance().windowGenerator;
  // Equipment or mounts alone will do: a puppet without equipment places no items, and SetMount
  // ignores null mounts.
  if ((!equipment && !mounts) || !windows) return nullptr;
  // showMount can be true throughout, since without mounts it has no effect. With enableLoading
  // off the parts aren't hidden first.
  CharacterPuppetInfoDefault info(
      {CharacterPuppet::ParseGenderFromString(gender), hair, hairColor, skinColor},
      {.equipment = equipment, .mounts = mounts, .scale = scale, .showMount = true, .enableLoading = false});
  CharacterDisplay* hero = windows->GetCharacterDisplay(info);
  if (!hero) return nullptr;
  hero->SetCharacterDisplay(info);
  // Gives the puppet's OnTrigger an SWFAsset above it to raise ANIMATION_TRIGGER on when the hero
  // is on foot.
  hero->object()->Add<SWFAsset>();
  return hero->object();
}

}  // namespace stelmaran

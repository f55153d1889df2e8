// The heroes of the models, ready to show.
#include "assets/AssetDisplayRef.h"
#include "assets/SWFAsset.h"
#include "character/drawing/CharacterDisplay.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "character/model/teams/TeammateData.h"
#include "companions/model/FamiliarBook.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// Writes the drawing options into the info itself, so callers pass one that they may change. The
// result is null when the windows have no display to give.
CharacterDisplay* Show(CharacterPuppetInfo& info, const HeroDrawing& how) {
  info.scale = how.scale;
  // The mount needs the consent of both sides: the options can hide it, but can't bring one out
  // that the info leaves hidden.
  info.showMount = info.showMount && how.displayMount;
  info.enableLoading = how.enableLoading;
  info.equipmentOverride = how.equipmentOverride;
  auto* display = Current::windows().GetCharacterDisplay(info);
  if (display) display->SetCharacterDisplay(info);
  return display;
}

}  // namespace

CharacterDisplay* Character::toCharacterDisplay(const HeroDrawing& how) const {
  // The looks are asked for at each call, from the equipment and mounts that the character has at
  // that moment.
  return Show(*Looks(equipment, mounts), how);
}

// Of a copy: whoever shows the hero without its mount must not take it away from everybody else.
CharacterDisplay* CharacterData::toCharacterDisplay(const HeroDrawing& how) const {
  return Show(*puppetInfo->Clone(), how);
}

// A teammate with character data is drawn as a hero, without mount or loading sign; otherwise its
// familiar's look is used, and null comes back when there is none.
engine::Object* TeammateData::getAsset(float scale) const {
  if (const auto& player = characterData())
    return player->Duplicate()
        ->toCharacterDisplay({.scale = scale, .displayMount = false, .enableLoading = false})
        ->object();
  auto* look = familiarRef() ? familiarRef()->displayRef() : nullptr;
  return look ? look->getAsset(true, scale) : nullptr;
}

engine::Object* AssetDisplayRef::getHero(float scale) const {
  auto& windows = GameData::instance().windowGenerator;
  // Equipment or mounts alone are enough for a look. Without a window generator there is nothing
  // to make the display with.
  if ((!equipment && !mounts) || !windows) return nullptr;
  CharacterPuppetInfoDefault info(
      {CharacterPuppet::ParseGenderFromString(gender), hair, hairColor, skinColor},
      {.equipment = equipment, .mounts = mounts, .scale = scale, .showMount = true, .enableLoading = false});
  // Takes the same two steps as Show, getting a display and then filling it, but the options are
  // already in the info.
  CharacterDisplay* hero = windows->GetCharacterDisplay(info);
  if (!hero) return nullptr;
  hero->SetCharacterDisplay(info);
  hero->object()->Add<SWFAsset>();
  return hero->object();
}

}  // namespace stelmaran

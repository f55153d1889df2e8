#include "items/armory/ArmoryManekin.h"

#include "character/drawing/CharacterDisplay.h"
#include "character/model/others/CharacterData.h"
#include "core/D.h"
#include "core/util/Parse.h"
#include "items/model/armory/Armory.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "world/town/InstanceObject.h"

namespace stelmaran {

namespace {

const ArmoryEquipment* ShownLoadout(const CharacterData& hero, int position) {
  if (!hero.armory || size_t(position) >= hero.armory->armoryEquipmentSlots.size()) return nullptr;
  auto& loadout = *hero.armory->armoryEquipmentSlots[size_t(position)];
  if (!loadout.unlocked) return nullptr;
  if (!loadout.pprivate || hero.charID == Character::Playing()->id) return &loadout;
  D::Log(D::ITEMS, "IS PRIVATE NOT SHOW " + loadout.name);
  return nullptr;
}

}  // namespace

void ArmoryManekin::LoadDetails(InstanceObject& instanceObject) {
  this->instanceObject = &instanceObject;
  Create();
}

void ArmoryManekin::Create() {
  if (display) display->object()->Destroy();
  if (!Character::Playing()) return;
  auto& hero = Current::project().playerData;
  if (!hero) hero = Character::Playing()->toCharacterData();
  auto* loadout = ShownLoadout(*hero, Util::GetIntFromStringProperty(instanceObject->objectRef->value, -1));
  if (!loadout) return;

  auto dressed = hero->Duplicate();  // a friend's snapshot is also that of the friends' list
  dressed->setEquipment(ArmoryEquipment::ArmoryEquipmentToEquipment(*loadout));
  display = dressed->toCharacterDisplay({.scale = 3, .displayMount = false, .enableLoading = false});
  if (!display) return;
  display->object()->SetParent(placeholderFirst.get());
  display->SetLocalPosition({3, 3, 0});
  instanceObject->AddCollidersAndHover();
  display->characterPuppet()->PlayAnimation(CharacterPuppet::idle);
}

}  // namespace stelmaran

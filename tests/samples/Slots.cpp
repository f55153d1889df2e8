// Enchants, runes and augments: the veteran's own, and those of one of the folk.
#include "character/augments/AugmentSelectWindow.h"
#include "character/augments/AugmentWindow.h"
#include "character/enchants/EnchantSelectWindow.h"
#include "character/enchants/EnchantWindow.h"
#include "character/enchants/EnchantsWindow.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "character/model/slots/Augments.h"
#include "character/runes/RunesWindow.h"
#include "companions/model/FamiliarBook.h"
#include "items/model/armory/Armory.h"
#include "practice/Folk.h"
#include "tests/samples/HeroScreens.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// An id for FamiliarBook::Lookup.
constexpr int ashWolf = 3;

// The veteran plays first, so the friend is seen by a hero in play. Index 1 is the second of the
// folk; PlaySampleHero takes the first.
std::shared_ptr<CharacterData> AdornedFriend() {
  PlayVeteran();
  return CharacterData::fromServerObject(practice::Folk()[1]);
}

// With as many bonuses as any has.
std::shared_ptr<EnchantData> RichEnchant() {
  // The new enchant goes into the veteran's own list under the id 900 and is then fetched from
  // there by that id, so the rerolls are set on the one that the list gives out.
  auto& owned = *PlayVeteran().enchants();
  owned.addEnchant(std::make_shared<EnchantData>(900, EnchantBook::Lookup(4), CharacterStats{9, 5, 7},
                                                 EnchantBook::lookupModifiers({5, 8, 9})));
  auto enchant = owned.getEnchant(900);
  enchant->rerolls = 2;
  return enchant;
}

// front() needs the veteran to wear at least one augment.
std::shared_ptr<AugmentData> WornAugment() { return PlayVeteran().augments->augments.front(); }

// Nothing is built until a sample is opened. These are plain samples without a wrapper, so each
// function has to see to it that the veteran plays, by itself or through AdornedFriend,
// RichEnchant or WornAugment.
const Sample slotSamples[] = {
    {"EnchantsWindow", [](auto& windows) { windows.NewEnchantsWindow(PlayVeteran().enchants(), true); }},
    {"EnchantsWindowOfAFriend",
     [](auto& windows) {
       // Held in a local because the window takes both the friend and the enchants of his current
       // set, and they must belong to the same person.
       auto owner = AdornedFriend();
       windows.NewArmoryEnchantsWindow(owner->armory->currentSet()->enchants, owner);
     }},
    {"EnchantOptionsWindow",
     [](auto& windows) {
       // The window is given only a slot number, so the hero must be playing before it opens.
       PlayVeteran();
       windows.NewEnchantOptionsWindow(0);
     }},
    {"EnchantSlotSelectWindow", [](auto& windows) { windows.NewEnchantSlotSelectWindow(RichEnchant()); }},
    {"EnchantSelectWindow",
     [](auto& windows) {
       windows.NewEnchantSelectWindow(
           EnchantSelection{.set = PlayVeteran().enchants(), .changeable = true, .slot = 0});
     }},
    {"EnchantWindow", [](auto& windows) { windows.NewEnchantWindow(RichEnchant()); }},
    {"EnchantWindowSealed",
     [](auto& windows) { windows.NewEnchantWindow(PlayVeteran().enchants->enchants.back()); }},

    {"RunesWindow", [](auto& windows) { windows.NewRunesWindow(PlayVeteran().runes(), true); }},
    {"RunesWindowOfAFriend", [](auto& windows) { windows.NewRunesWindow(AdornedFriend()->runes); }},
    {"ArmoryRunesWindow",
     [](auto& windows) { windows.ArmoryNewRunesWindow(PlayVeteran().armory->currentSet()->runes, true); }},
    {"RuneOptionsWindow",
     [](auto& windows) {
       // The inner call runs first: it opens the runes window, whose slot 0 is then handed over
       // together with the matching index 0.
       windows.NewRuneOptionsWindow(0, windows.NewRunesWindow(PlayVeteran().runes(), true)->GetRuneSlot(0));
     }},
    {"RuneSelectWindow",
     [](auto& windows) {
       PlayVeteran();
       windows.NewRuneSelectWindow();
     }},

    {"AugmentSelectWindow",
     [](auto& windows) {
       PlayVeteran();
       windows.NewAugmentSelectWindow();
     }},
    {"AugmentWindow", [](auto& windows) { windows.NewAugmentWindow(WornAugment()); }},
    {"AugmentOptionsWindow",
     [](auto& windows) { windows.NewAugmentOptionsWindow(WornAugment()->familiarRef, 0); }},
    {"AugmentSlotSelectWindow",
     [](auto& windows) {
       // Fetched in a statement of its own, so that the veteran plays before the familiar is
       // looked up; the arguments of a single call have no fixed order.
       auto claw = WornAugment();
       windows.NewAugmentSlotSelectWindow(claw, FamiliarBook::Lookup(ashWolf));
     }},
};

}  // namespace

}  // namespace stelmaran

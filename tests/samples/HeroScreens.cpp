/*
 * Opens the windows about a character, from gear and cosmetics to profiles and name changes, with
 * a veteran hero playing. PlayVeteran builds that hero from a sample account's record and puts it
 * in the current project; AsVeteran does this before each window opens and hands the hero to the
 * opener, which may change it first. Other people shown come from the practice records, parsed
 * into CharacterData. The playing hero is shared state but is built anew for each sample, so
 * changes made to it by one don't reach the next.
 */
#include "tests/samples/HeroScreens.h"

#include "character/armory/ArmoryEquipmentWindow.h"
#include "character/armory/CharacterArmoryWindow.h"
#include "character/armory/TeammateArmoryWindow.h"
#include "character/cosmetics/CosmeticsWindow.h"
#include "character/info/CharacterInfoWindow.h"
#include "character/model/others/CharacterData.h"
#include "character/model/others/CharacterHeroTagData.h"
#include "character/profile/CharacterHerotagWindow.h"
#include "character/profile/CharacterListWindows.h"
#include "character/profile/CharacterProfileWindow.h"
#include "character/stats/CharacterStatWindow.h"
#include "character/window/CharacterWindow.h"
#include "companions/model/Mounts.h"
#include "items/model/armory/Armory.h"
#include "net/areas/CharacterDALC.h"
#include "practice/Folk.h"
#include "practice/GearSets.h"
#include "practice/SampleAccounts.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "tests/samples/SampleServer.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;

namespace {

// Takes the first id in the account's hero list and reads its stored record, so the account must
// have at least one hero.
ServerObject FirstHeroOf(const std::string& email) {
  return FromSampleServer([&](practice::World& world) {
    int id = practice::SampleAccount(world, email).GetInts("heroes").front();
    return world.records.Get(fmt::format("hero/{}", id));
  });
}

// Opens a window once the veteran plays.
Sample::Open AsVeteran(std::function<void(WindowGenerator&, Character&)> open) {
  // PlayVeteran is an argument here, so it has finished before the opener's body starts and the
  // window finds the hero in place.
  return [open](WindowGenerator& windows) { open(windows, PlayVeteran()); };
}

// Uses Mara's stored hero record as the reply to GET_STATS. Call it after the window is open,
// since a dispatch reaches those who listen at that moment.
void TellCounters() {
  CharacterDALC::instance().dispatch(CharacterDALC::GET_STATS, FirstHeroOf("mara@example.org"));
}
// The index is a place in practice::Folk() and isn't checked here.
std::shared_ptr<CharacterData> OneOfTheFolk(int index) {
  return CharacterData::fromServerObject(practice::Folk()[index]);
}

const Sample heroScreens[] = {
    {"CharacterWindow", AsVeteran([](auto& windows, auto&) { windows.NewCharacterWindow(); })},
    {"CharacterWindowOfRider", AsVeteran([](auto& windows, auto& hero) {
       constexpr int elephant = 6;
       // The mount ridden is the first the hero owns, so there must be one, while its looks come
       // from the whole MountBook and need not be owned.
       hero.mounts->setEquipped(hero.mounts->mounts.front().get());
       hero.mounts->setCosmetic(MountBook::Lookup(elephant));
       hero.nameHasChanged = true;
       windows.NewCharacterWindow();
     })},
    {"CharacterStatWindow", AsVeteran([](auto& windows, auto&) { windows.NewCharacterStatWindow(); })},
    {"CharacterInfoWindow", AsVeteran([](auto& windows, auto&) {
       windows.NewCharacterInfoWindow();
       TellCounters();
     })},
    {"CharacterArmoryInfoWindow", AsVeteran([](auto& windows, auto& hero) {
       windows.NewCharacterArmoryInfoWindow(hero.armory->currentSet());
       TellCounters();
     })},
    {"CharacterInfoListWindow", AsVeteran([](auto& windows, auto&) {
       // The two columns show both ways to build one: the first names nothing but its title and
       // keeps the defaults, the second sets outline, offset and colour itself.
       CharacterInfoData former{.name = "Mara"},
           plain{.name = "Guild", .outline = false, .offset = 90, .colorName = "#FFD77A"};
       former.addValue("Marigold", "03/21/2025");
       plain.addValue("Honor", "1,250");
       // The vector copies both columns, so their values must be added before this line.
       windows.NewCharacterInfoListWindow(std::vector{former, plain});
     })},
    {"CharactersSearchListWindow", AsVeteran([](auto& windows, auto&) {
       // A search reply built by hand: two of the folk under the key from which
       // ListFromServerObject reads. The empty callback means that choosing one does nothing here.
       ServerObject found{{Keys::CHARACTERS_DATA, std::vector{practice::Folk()[9], practice::Folk()[12]}}};
       windows.NewCharactersSearchListWindow(CharacterHeroTagData::ListFromServerObject(found), [](auto&) {});
     })},
    {"CharacterHerotagWindow", AsVeteran([](auto& windows, auto& hero) {
       windows.NewCharacterHerotagWindow(HeroName{hero.name(), hero.herotag, true});
     })},
    {"CharacterHerotagChangeWindow",
     AsVeteran([](auto& windows, auto&) { windows.NewCharacterHerotagChangeWindow(); })},
    {"CharacterProfileWindow",
     AsVeteran([](auto& windows, auto&) { windows.NewCharacterProfileWindow(OneOfTheFolk(11), true); })},
    {"CharacterProfileOfNFT", AsVeteran([](auto& windows, auto&) {
       // Id and name are replaced before the record is parsed, so the profile gets id 7 and a name
       // of fifteen letters whatever the account's own hero is called.
       auto vesper = FirstHeroOf("vesper@example.org")
                         .Put(Keys::CHARACTER_ID, 7)
                         .Put(Keys::CHARACTER_NAME, "Wilhelminamaria");
       windows.NewCharacterProfileWindow(CharacterData::fromServerObject(vesper), true);
     })},
    {"CosmeticsWindow", AsVeteran([](auto& windows, auto& hero) {
       windows.NewCosmeticsWindow(hero.equipment->getEquipmentSlot(Equipment::SLOT_TYPE_HEAD));
     })},
    {"ArmoryCosmeticsWindow",
     AsVeteran([](auto& windows, auto&) { windows.NewArmoryCosmeticsWindow(nullptr); })},
    {"CharacterArmoryWindow", AsVeteran([](auto& windows, auto&) { windows.NewCharacterArmoryWindow(); })},
    {"CharacterArmoryNameChange",
     AsVeteran([](auto& windows, auto&) { windows.NewCharacterArmoryNameChange("Iron Oath"); })},
    {"ArmoryEquipmentWindow", AsVeteran([](auto& windows, auto&) { windows.NewArmoryEquipmentWindow(0); })},
    {"TeammateArmoryWindow",
     AsVeteran([](auto& windows, auto&) { windows.NewTeammateArmoryWindow(OneOfTheFolk(1), 0, true); })},
};

}  // namespace

// The reference points at the hero held by the project, so it is good only until another hero is
// put there, as the next call does.
Character& PlayVeteran() {
  // Sets up a playing hero first; the veteran then takes that hero's place in the project.
  PlaySampleHero();
  auto record = FirstHeroOf("mara@example.org");
  // Both sets go into the record before it is parsed. Unlocked after fromServerObject, they would
  // be missing from the Character.
  practice::GearSets::Unlock(record, 1, {"Iron Oath", {9, 72, 70, 71, 50, 55, 0, 65}});
  practice::GearSets::Unlock(record, 2, {"Starlight", {13, 0, 34, 44, 51, 0, 62, 0}});
  // A reference to the project's own pointer, so that the assignment below changes who plays and
  // not a local copy.
  auto& hero = Current::project().character;
  hero = Character::fromServerObject(record);
  return *hero;
}

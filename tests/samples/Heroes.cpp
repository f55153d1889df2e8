// Heroes to look at: Heroes in their gear and on their mounts, HeroLooks with every hair style and skin,
// HeroItems with all that can be worn, HeroMounts with each beast at rest and on its way, HeroPoses with each
// movement.
#include "assets/SWFAsset.h"
#include "character/drawing/CharacterDisplay.h"
#include "character/profile/CharacterCustomizeWindow.h"
#include "companions/model/Mounts.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/equipment/EquipmentBook.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;

namespace {

// Makes a display for the given looks, hangs it on the canvas and returns it, so that the caller
// can still animate or turn it. The place is counted from the canvas, which is why the parent is
// set before the position.
CharacterDisplay* AddHero(WindowGenerator& windows, const CharacterPuppetInfo& info, engine::Vector2 place) {
  CharacterDisplay* hero = windows.GetCharacterDisplay(info);
  hero->SetCharacterDisplay(info);
  hero->object()->SetParent(windows.canvas.get());
  hero->SetLocalPosition({place.x, place.y, 0});
  // Sorts all parts of one hero as a unit, so that neighbours who overlap don't mix their layers.
  auto* group = hero->object()->Add<engine::SortingGroup>();
  group->sortingLayer = "UI";
  group->sortingOrder = 1;
  return hero;
}

// Puts the items on in the order given, into a new Equipment for each call.
std::shared_ptr<Equipment> Wearing(const std::vector<int>& items) {
  auto equipment = std::make_shared<Equipment>();
  for (int id : items) equipment->equipItem(EquipmentBook::Lookup(id));
  return equipment;
}

// Gives a collection of just this one mount, or null when there is no mount data for the id.
std::shared_ptr<Mounts> Riding(int id) {
  auto mount = MountData::fromXML(id);
  return mount ? std::make_shared<Mounts>(mount->uid, nullptr, Mounts::List{mount}) : nullptr;
}

// One hero of the line-up. Mount 0 means on foot, since showMount is set for numbers above 0. The
// values are given by position, so a look with its own animation must write the 0 for the mount
// too.
struct Look {
  Gender gender;
  int hair, hairColor, skin;
  std::vector<int> items;
  int mount = 0;
  const char* animation = "idle";
  CharacterPuppetInfoDefault::Looks Looks() const { return {gender, hair, hairColor, skin}; }
};
// LineUpMounts reaches up to index 11, so at least twelve looks must stay here.
const Look looks[] = {
    {Gender::MALE, 2, 2, 0, {9, 21, 70, 71, 60}},
    {Gender::FEMALE, 5, 8, 1, {12, 32, 41, 63}},
    {Gender::MALE, 17, 9, 0, {13, 23, 34, 44}, 0, "attackStaff1"},
    {Gender::FEMALE, 12, 0, 2, {17, 36, 47, 62, 67}},
    {Gender::MALE, 13, 8, 3, {11, 22, 33, 45}, 0, "attack1"},
    {Gender::FEMALE, 10, 2, 4, {16, 77, 76, 65}},
    {Gender::MALE, 1, 0, 0, {9, 20, 71, 60}, 1},
    {Gender::FEMALE, 7, 4, 1, {11, 41}, 2},
    {Gender::MALE, 3, 10, 3, {14, 43, 62}, 3, "walk"},
    {Gender::FEMALE, 8, 7, 0, {15, 46}, 4},
    {Gender::MALE, 16, 2, 2, {17, 72, 47}, 5, "attack1"},
    {Gender::FEMALE, 14, 9, 5, {13, 75, 76}, 6},
};

void LineUpHeroes(WindowGenerator& windows) {
  for (int i = 0; auto& look : looks) {
    CharacterPuppetInfoDefault info(look.Looks(), {.equipment = Wearing(look.items),
                                                   .mounts = Riding(look.mount),
                                                   .scale = 1.875f,
                                                   .showMount = look.mount > 0});
    // Six to a row, 130 apart: look 7 stands in column 1 of the lower row, at x = -325 + 130 =
    // -195 and y = -190. There are two rows only, so a thirteenth look would stand on top of the
    // seventh.
    auto* hero = AddHero(windows, info, {-325.f + i % 6 * 130, i < 6 ? 30.f : -190.f});
    hero->characterPuppet()->PlayAnimation(look.animation);
    ++i;
  }
}

// Men and women, bare-headed and under hats.
void LineUpLooks(WindowGenerator& windows) {
  constexpr int hats[] = {30, 32, 34, 36, 75, 80};
  for (int row = 0; row < 6; ++row)
    for (int i = 0; i < 17; ++i) {
      // Rows 0 and 1 are bare-headed. The others go round the six hats, and each pair of rows
      // starts elsewhere: rows 2 and 3 at index 3 (hat 36), rows 4 and 5 at index 6 % 6 = 0 (hat
      // 30).
      auto hat = row < 2 ? nullptr : Wearing({hats[(i + row / 2 * 3) % 6], 40});
      // Columns run through hair styles 1 to 17, and rows take the two genders in turn. Skins
      // repeat 0 to 5 in the first four rows; row 4 then shows 0 to 16 and row 5 shows 3 to 19, so
      // that 0 to 19 all appear.
      CharacterPuppetInfoDefault info(
          {Gender(row % 2), 1 + i, (i + row) % 11, row < 4 ? i % 6 : i + row % 2 * 3},
          {.equipment = hat, .scale = 1.125f});
      AddHero(windows, info, {-368.f + i * 46, 126.f - row * 78});
    }
}

void LineUpMounts(WindowGenerator& windows) {
  for (int row = 0; row < 4; ++row)
    for (int i = 0; i < 6; ++i) {
      // Even rows take looks 0 to 5 and odd rows 6 to 11. The mount comes from the column, 1 to 6,
      // and not from the look's own field.
      auto& look = looks[i + row % 2 * 6];
      CharacterPuppetInfoDefault info(
          look.Looks(),
          {.equipment = Wearing(look.items), .mounts = Riding(1 + i), .scale = 1.5f, .showMount = true});
      auto* hero = AddHero(windows, info, {-325.f + i * 130, 125.f - row * 119})->object();
      // Odd rows walk and the last two rows are turned about, so each mount is seen at rest and
      // walking from both sides.
      if (row % 2) hero->GetBelow<SWFAsset>()->PlayAnimation("walk", 1, "", true);
      if (row >= 2) hero->SetLocalRotation({0, 180, 0});
    }
}

void LineUpItems(WindowGenerator& windows) {
  int i = 0;
  for (auto* item : EquipmentBook::GetFullEquipmentList()) {
    // Items with an assetsSource or without assets are passed over before i is counted, so they
    // leave no gaps in the grid.
    if (item->assetsSource || item->assets().empty()) continue;
    CharacterPuppetInfoDefault info({Gender(i % 2), 1 + i % 17, i % 11, i % 20},
                                    {.equipment = Wearing({item->id}), .scale = 1.5f});
    // Twelve to a row, by whole division: item 25 goes to column 1 of row 2, at x = -360 + 65 =
    // -295 and y = 110 - 164 = -54.
    AddHero(windows, info, {-360.f + i % 12 * 65, 110.f - i / 12 * 82});
    ++i;
  }
}

// Shows each sequence as eight still pictures, taken at equal steps through its length.
void LineUpPoses(WindowGenerator& windows) {
  constexpr int phases = 8;
  for (int i = 0; std::string_view name : CharacterPuppet::sequenceNames) {
    // The weapon follows from the name, first match wins and case counts: "attackStaff1" gets 13,
    // "attack1" falls through to 9.
    int weapon = name.find("Bow") != name.npos     ? 12
                 : name.find("Staff") != name.npos ? 13
                 : name.starts_with("fishing")     ? 18
                                                   : 9;
    for (int phase = 0; phase < phases; ++phase) {
      CharacterPuppetInfoDefault info(
          {Gender::MALE, 2, 2, 0},
          {.equipment = Wearing({weapon, 40, i < 6 ? 20 : 60}), .scale = 0.75f, .enableLoading = false});
      // Two sequences share a line, 400 apart: for i = 3 and phase 2, x = -378 + 400 + 100 = 122
      // and y = 150 - 42 = 108.
      auto* hero = AddHero(windows, info, {-378.f + i % 2 * 400 + phase * 50, 150.f - i / 2 * 42});
      auto* animator = hero->characterPuppet()->Get<engine::Animator>();
      // The division must be in floats, as whole numbers would give 0 for every phase. The phases
      // run from 0 to 0.875, and speed 0 then holds the hero there.
      animator->Play(name, phase / float(phases));
      animator->speed = 0;
    }
    ++i;
  }
}

// Takes the line-up as a template argument, so that each instance is a plain function a Sample can
// hold, and loads the sample world before the line-up looks up its items and mounts.
template <auto show>
void InSampleWorld(WindowGenerator& windows) {
  LoadSampleWorld();
  show(windows);
}

const Sample heroes{"Heroes", InSampleWorld<LineUpHeroes>};
const Sample styles{"HeroLooks", InSampleWorld<LineUpLooks>};
const Sample beasts{"HeroMounts", InSampleWorld<LineUpMounts>};
const Sample items{"HeroItems", InSampleWorld<LineUpItems>};
const Sample poses{"HeroPoses", InSampleWorld<LineUpPoses>};
const Sample customize{"CharacterCustomizeWindow", [](WindowGenerator& windows) {
                         LoadSampleWorld();
                         windows.NewCharacterCustomizeWindow();
                       }};

}  // namespace

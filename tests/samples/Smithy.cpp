// The veteran at the smithy, at the cauldron, and with her familiars and mounts.
#include "character/model/Character.h"
#include "companions/familiars/FamiliarSkillsList.h"
#include "companions/familiars/FamiliarStableWindows.h"
#include "companions/familiars/FamiliarWindow.h"
#include "companions/familiars/FamiliarsWindow.h"
#include "companions/fusion/FusionResultWindow.h"
#include "companions/fusion/FusionWindow.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/FusionBook.h"
#include "companions/mounts/MountSelectWindow.h"
#include "companions/mounts/MountWindows.h"
#include "crafting/CraftRequirementTile.h"
#include "crafting/recipes/CraftTradeList.h"
#include "crafting/recipes/CraftTradeWindow.h"
#include "crafting/recipes/FusionList.h"
#include "crafting/recipes/ItemTradeWindow.h"
#include "crafting/smithy/CraftWindow.h"
#include "crafting/smithy/ItemChangeWindows.h"
#include "crafting/smithy/ItemExchangeWindow.h"
#include "engine/scene/Layout.h"
#include "items/model/equipment/EquipmentBook.h"
#include "tests/samples/HeroScreens.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// Makes a sample that has the veteran play before its window opens. `open` is a plain function
// pointer, so the lambdas given here can't capture anything; what they need they must fetch when
// they run.
Sample OfVeteran(const char* name, void (*open)(WindowGenerator& windows)) {
  return {name, [open](WindowGenerator& windows) {
            PlayVeteran();
            open(windows);
          }};
}

// The largest beast, with as many bonuses as any has.
std::shared_ptr<MountData> Elephant() {
  // Each call builds a new mount with the id 900 and adds it to the playing hero's mounts, so that
  // the window shows one that he owns. A hero must be playing, which OfVeteran sees to.
  auto mount = std::make_shared<MountData>(
      900, MountBook::Lookup(6), MountRoll{0.5f, 0.3f, 0.2f, MountBook::LookupModifiers({5, 6, 8}), 2, 1});
  Character::Playing()->mounts->addMount(mount);
  return mount;
}

// Opens a layout beneath the windows' canvas, gives it the size and place asked for and returns
// its component of type Piece. Get looks on the layout's topmost object, so that is where the
// component has to be. The place is relative to the canvas.
template <class Piece>
Piece* PlacePiece(WindowGenerator& windows, std::string_view layout, engine::Vector2 at,
                  engine::Vector2 size) {
  Object* piece = engine::Layout::Open(layout, windows.canvas.get());
  piece->SetSize(size);
  piece->SetLocalPosition({at.x, at.y, 0});
  return piece->Get<Piece>();
}

// The lists and the tile that no window uses.
void ShowSparePieces(WindowGenerator& windows) {
  // The two upper lists are 380 wide and stand at -195 and 195, which is 390 apart and leaves a
  // gap of 10 between them.
  auto* fusions = PlacePiece<FusionList>(windows, "ui/craft/FusionList", {-195, 70}, {380, 310});
  // This list is started before its first item goes in, and so is the one for trades below.
  fusions->StartList();
  for (auto* fusion : FusionBook::GetAll())
    fusions->Data.InsertAtEnd({std::make_shared<FusiontItemModel>(FusiontItemModel{fusion})});

  auto* trades = PlacePiece<CraftTradeList>(windows, "ui/craft/CraftTradeList", {195, 70}, {380, 310});
  trades->Start();
  // The loop must go by reference, because each item is given the trade's address. The address of
  // a copy would be dead after its turn.
  for (const auto& trade : CraftBook::trades())
    trades->Data.InsertAtEnd({std::make_shared<CraftTradeListItem>(CraftTradeListItem{&trade})});

  auto* skills =
      PlacePiece<FamiliarSkillsList>(windows, "ui/familiar/FamiliarSkillsList", {-195, -160}, {380, 136});
  skills->Start();
  skills->RetrieveDataAndUpdate(2);

  // x grows by 70 before a tile is placed, so the first stands at 120, the second at 190 and the
  // third at 260. With tiles 48 wide this leaves 22 between them.
  for (float x = 50; const auto& stack : FusionBook::Lookup(2)->tradeRef.requiredItems)
    PlacePiece<CraftRequirementTile>(windows, "ui/craft/CraftRequirementTile", {x += 70, -160}, {48, 62})
        ->Setup(stack);
}

// Every entry goes through OfVeteran, so its opener can rely on Character::Playing(). The samples
// for the mount upgrade and the armory mount take the last and the first of the hero's mounts and
// need him to have at least one.
const Sample smithySamples[] = {
    OfVeteran("CraftSparePieces", ShowSparePieces),
    OfVeteran("CraftWindow", [](auto& windows) { windows.NewCraftWindow(); }),
    OfVeteran("CraftWindowExchange",
              [](auto& windows) { windows.NewCraftWindow()->SetTab(CraftWindow::TAB_EXCHANGE); }),
    OfVeteran("CraftWindowRecipes",
              [](auto& windows) { windows.NewCraftWindow()->SetTab(CraftWindow::TAB_TRADE); }),
    OfVeteran("CraftTradeWindow",
              [](auto& windows) { windows.NewCraftTradeWindow(CraftBook::GetItemsByCrafter("npc_sets")); }),
    OfVeteran("ItemTradeWindow",
              [](auto& windows) { windows.NewItemTradeWindow(*CraftBook::LookupTrade(0)); }),
    OfVeteran("ItemExchangeWindow",
              [](auto& windows) { windows.NewItemExchangeWindow(ItemData(EquipmentBook::Lookup(9), 5)); }),
    OfVeteran("EquipmentUpgradeWindow",
              [](auto& windows) { windows.NewEquipmentUpgradeWindow(EquipmentBook::Lookup(12)); }),
    OfVeteran("ItemReforgeWindow",
              [](auto& windows) { windows.NewItemReforgeWindow(EquipmentBook::Lookup(11)); }),

    OfVeteran("FamiliarsWindow", [](auto& windows) { windows.NewFamiliarsWindow(); }),
    OfVeteran("FamiliarWindow",
              [](auto& windows) {
                // This one is opened with an owner and the next sample without, so that the window
                // is seen both ways.
                windows.NewFamiliarWindow(FamiliarBook::Lookup(3), FamiliarOwner{.isMe = true});
              }),
    OfVeteran("FamiliarWindowUnmet",
              [](auto& windows) { windows.NewFamiliarWindow(FamiliarBook::Lookup(11)); }),
    OfVeteran("FamiliarStableWindow", [](auto& windows) { windows.NewFamiliarStableWindow(); }),
    OfVeteran("FamiliarStableBoardWindow", [](auto& windows) { windows.NewFamiliarStableBoardWindow(); }),

    OfVeteran("FusionWindow", [](auto& windows) { windows.NewFusionWindow(); }),
    OfVeteran("FusionResultWindow",
              [](auto& windows) { windows.NewFusionResultWindow(*FusionBook::Lookup(0)); }),
    OfVeteran("FusionCompleteWindow",
              [](auto& windows) {
                // The window takes a familiar together with its figure, so the figure is fetched
                // beforehand, and from the same book entry, so that the two match.
                auto* drake = FamiliarBook::Lookup(11);
                auto* figure = drake->displayRef()->getAsset(true, 3, windows.object());
                windows.NewFusionCompleteWindow(*drake, figure);
              }),

    OfVeteran("MountSelectWindow",
              [](auto& windows) { windows.NewMountSelectWindow(Character::Playing()->mounts(), true); }),
    OfVeteran("MountWindow", [](auto& windows) { windows.NewMountWindow(Elephant()); }),
    OfVeteran(
        "MountUpgradeWindow",
        [](auto& windows) { windows.NewMountUpgradeWindow(Character::Playing()->mounts->mounts.back()); }),
    OfVeteran(
        "ArmoryMountWindow",
        [](auto& windows) { windows.NewArmoryMountWindow(Character::Playing()->mounts->mounts.front()); }),
};

}  // namespace

}  // namespace stelmaran

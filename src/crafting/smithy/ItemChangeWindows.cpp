/*
 * Lets the player pick what a piece of equipment becomes, and carries that out. Each window's
 * LoadDetails collects the possible changes and hands them to Present, which fills the list and
 * opens the window. A click on a row raises CHOSEN, a prompt asks for confirmation, and DoChange
 * sends the request that the derived class builds in Send. The reply first updates the hero, the
 * worn slots and the saved sets, and is then shown in a window whose closing closes this one too.
 */
#include "crafting/smithy/ItemChangeWindows.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "core/analytics/AnalyticsTerms.h"
#include "crafting/model/CraftBook.h"
#include "crafting/model/CraftOutcome.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/lists/ItemListWindow.h"
#include "items/model/armory/Armory.h"
#include "items/model/equipment/Equipment.h"
#include "net/areas/MerchantDALC.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

namespace {

// The minus sign comes with the number, so only the plus is added: 12 gives "+12", 0 gives "+0"
// and -5 gives "-5".
void ShowStatChange(Text& text, int change) {
  text.SetText(Util::colorString((change >= 0 ? "+" : "") + Util::NumberFormat(change),
                                 Util::GetNumberColor(change, 0, 0)));
}

}  // namespace

void ItemChangeList::UpdateViewsHolder(RecipeRow& row) {
  const ItemChange& change = *Data[row.itemIndex];
  // The differences below are new minus old: a power of 120 in place of 100 shows as +20.
  ItemData before(equipmentRef, -1), after(change.result, -1);
  row.Show(after, change.recipe->requiredItems,
           upgrades ? LanguageLink::UI_UPGRADE : LanguageLink::UI_REFORGE);
  if (upgrades) row.result->PlayComparison("+");
  ShowStatChange(*row.powerTxt, after.power() - before.power());
  ShowStatChange(*row.staminaTxt, after.stamina() - before.stamina());
  ShowStatChange(*row.agilityTxt, after.agility() - before.agility());
}

// The list only reports the choice; Present listens and does the asking. A button that belongs to
// no row is ignored.
void ItemChangeList::OnCraftBtn(Object* button) {
  if (RecipeRow* row = HolderOf(button)) CHOSEN.Raise(*Data[row->itemIndex]);
}

// ---- what both windows do

void ItemChangeWindow::Present(const EquipmentRef& item, const Kind& kind,
                               const std::vector<ItemChange>& changes) {
  constexpr int MOST_ROWS = 3;
  // Kept because the prompt and the reply need it long after Present has returned. Its texts are
  // views, so they must come from constants that outlive the window.
  work = kind;
  itemList->equipmentRef = equipmentRef = &item;
  itemList->upgrades = kind.action == MerchantDALC::ITEM_UPGRADE;
  descTxt->SetText(Language::GetString(kind.invitation, {item.coloredName()}));
  itemIcon->SetItemData(ItemData(&item, 1));
  itemIcon->SetItemActionType(ItemActionBase::TYPE_NONE);

  ItemChangeList::Rows rows;
  // Rows read both the result and the recipe without a test, so a change that lacks either is
  // dropped here.
  for (const auto& change : changes)
    if (change.result && change.recipe) rows.push_back(std::make_shared<ItemChange>(change));
  itemList->Start();
  // The layout has room for three rows, and the window shrinks by the height of those not needed:
  // one row leaves 2 spare, five leave 0. An empty list counts as one row. This must come before
  // the rows are moved into the list.
  int spareRows = MOST_ROWS - std::clamp<int>(rows.size(), 1, MOST_ROWS);
  SetSize(panel->size().x, panel->size().y - spareRows * (itemList->defaultRowSize() + itemList->spacing));
  itemList->SetItems(std::move(rows));
  // The change is copied into the prompt's callback, since the reference is good only while the
  // event is raised.
  itemList->CHOSEN.Add(this, [this](const ItemChange& change) {
    Prompt(Language::GetString(LanguageLink::UI_CONFIRM),
           Language::GetString(work.question, {equipmentRef->coloredName()}),
           [this, change] { DoChange(change); });
  });
  CreateWindow();
}

void ItemChangeWindow::DoChange(const ItemChange& change) {
  // Captures the item and the kind by value and nothing of the window, so updating the hero
  // doesn't depend on the window still being open.
  auto apply = [item = equipmentRef, kind = work](const ServerObject& reply) {
    Character& hero = *Character::Playing();
    // A reply without equipment leaves the worn slots as they are.
    if (auto worn = Equipment::fromServerObject(reply))
      hero.equipment->setEquipmentSlots(worn->equipmentSlots());
    CraftOutcome outcome(reply);
    // The sets first: what the hero has no more leaves them.
    if (hero.armory && kind.action == MerchantDALC::ITEM_UPGRADE)
      hero.armory->updateArmorySlot(outcome.added, *item);
    else if (hero.armory)
      hero.armory->UpdateArmorySlotWithItemRef(outcome.added, *item);
    outcome.GiveToHero();
    outcome.Report(kind.economyType, CraftOutcome::SPENT, reply);
  };
  Ask(Send(change), [this](auto& reply) { ShowResult(reply); }, {.apply = apply});
}

// This window stays behind the one with the new piece and goes when that starts to slide out. If
// none could be opened, it closes at once.
void ItemChangeWindow::ShowResult(const ServerObject& reply) {
  PlaySound("upgradeitem");
  auto* shown = windows().ShowItems(CraftOutcome(reply).added, {.added = true});
  if (!shown) return OnClose();
  shown->SCROLL_OUT_START.Add(this, [this](WindowsMain*) { OnClose(); });
}

// Does nothing unless the row has a view to point at, the tutorial can show a step now and
// stepBefore has been seen.
void ItemChangeWindow::ShowTutorial(int stepBefore, int step, int row) {
  RecipeRow* shown = itemList->HolderOf(row);
  if (!shown || !TutorialManager::CanShow() || !Character::Playing()->tutorial.GetState(stepBefore)) return;
  TutorialManager::ShowStep(step, shown->craftBtn->object(),
                            {.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_UP},
                             .stageTrigger = true,
                             .shadow = false,
                             .save = true});
}

// ---- upgrading

EquipmentUpgradeWindow* EquipmentUpgradeWindow::New(WindowGenerator& windows, const EquipmentRef* item,
                                                    WindowPlace place) {
  return windows.Open<EquipmentUpgradeWindow>(windows.EQUIPMENT, place, item);
}

void EquipmentUpgradeWindow::LoadDetails(const EquipmentRef* item) {
  std::vector<ItemChange> changes;
  // The upgrade's id travels along because Send names the choice to the server by it, not by the
  // resulting item.
  for (const auto& upgrade : item->upgrades)
    changes.push_back({upgrade.getUpgradeItemRef(), upgrade.getUpgradeRef(), upgrade.id});
  // Must be added before Present, which creates the window.
  SCROLL_IN_COMPLETE.Add(this, &EquipmentUpgradeWindow::CheckTutorial);
  Present(*item,
          {MerchantDALC::ITEM_UPGRADE, LanguageLink::UI_SELECT_ITEM_UPGRADE, LanguageLink::UI_UPGRADE_CONFIRM,
           AnalyticsTerms::ECONOMY_TYPE_CRAFT_UPGRADE},
          changes);
}

Request EquipmentUpgradeWindow::Send(const ItemChange& change) {
  return MerchantDALC::instance().doItemUpgrade(equipmentRef->id, equipmentRef->itemType(), change.upgradeID);
}

// Points at the first upgrade the hero can pay for: if rows 0 and 1 are too dear and row 2 is not,
// at row 2. If none is payable, no step is shown. The position is taken from the list's own rows,
// not from the item's upgrades, because Present may have dropped some.
void EquipmentUpgradeWindow::CheckTutorial() {
  const auto& rows = itemList->Data.rows;
  auto payable = std::ranges::find_if(rows, [](auto& row) { return row->recipe->RequirementsMet(); });
  if (payable != rows.end())
    ShowTutorial(Tutorial::CRAFT_UPGRADE_UPGRADE_BUTTON, Tutorial::CRAFT_UPGRADE_UPGRADE_UPGRADE_BUTTON,
                 int(payable - rows.begin()));
}

// ---- reforging

ItemReforgeWindow* ItemReforgeWindow::New(WindowGenerator& windows, const EquipmentRef* item,
                                          WindowPlace place) {
  return windows.Open<ItemReforgeWindow>(windows.ITEM, place, item);
}

void ItemReforgeWindow::LoadDetails(const EquipmentRef* item) {
  std::vector<ItemChange> changes;
  for (auto* target : item->getReforgeableItems()) {
    // A target that is listed twice gets one row.
    if (!target || std::ranges::count(changes, target, &ItemChange::result)) continue;
    auto* recipe = CraftBook::getItemReforgeRef(*item, target);
    // Evolvium targets, in whatever case the name is written, are offered only if their recipe has
    // a link. For other targets a recipe is enough, with or without one.
    bool needsLink = Util::ToLower(target->statName()) == "evolvium";
    if (recipe && !(needsLink && recipe->link.empty())) changes.push_back({target, recipe});
  }
  // Points at the first row whether or not the hero can pay for it, unlike the upgrade window.
  SCROLL_IN_COMPLETE.Add(
      this, [this](WindowsMain*) { ShowTutorial(Tutorial::REFORGE_ICON, Tutorial::REFORGE_BUTTON, 0); });
  Present(*item,
          {MerchantDALC::ITEM_REFORGE, LanguageLink::UI_SELECT_ITEM_REFORGE, LanguageLink::UI_REFORGE_CONFIRM,
           AnalyticsTerms::ECONOMY_TYPE_CRAFT_REFORGE},
          changes);
}

// A reforge has no id of its own, so the target's id and type tell the server which one is meant.
Request ItemReforgeWindow::Send(const ItemChange& change) {
  return MerchantDALC::instance().doItemReforge(equipmentRef->id, equipmentRef->itemType(), change.result->id,
                                                change.result->itemType());
}

}  // namespace stelmaran

#include "companions/mounts/MountSelectWindow.h"

#include "character/cosmetics/CosmeticsWindow.h"
#include "character/model/Character.h"
#include "companions/mounts/MountWindows.h"
#include "core/ErrorCode.h"
#include "core/Util.h"
#include "crafting/recipes/CraftTradeWindow.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "items/model/armory/Armory.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

Mounts::List MountSelectWindow::Sorted(Mounts::List mounts, int sort) {
  constexpr int (MountData::* FIRST_KEYS[])() const = {
      &MountData::total, &MountData::power, &MountData::stamina, &MountData::agility, &MountData::rarity};
  if (sort < 0 || sort >= std::ssize(FIRST_KEYS)) return mounts;
  return Util::SortVector(std::move(mounts), Util::ARRAY_DESCENDING, FIRST_KEYS[sort], &MountData::total,
                          &MountData::rarity);
}

MountSelectWindow* MountSelectWindow::New(WindowGenerator& windows, std::shared_ptr<Mounts> mounts,
                                          bool changeable, WindowPlace place) {
  return windows.Open<MountSelectWindow>(windows.MOUNT, place, mounts, changeable);
}

MountSelectWindow* MountSelectWindow::NewForArmory(WindowGenerator& windows, std::shared_ptr<Mounts> mounts,
                                                   bool changeable, WindowPlace place) {
  return windows.OpenWith<MountSelectWindow>(windows.MOUNT, place, [&](auto& window) {
    window.isArmory = true;
    window.LoadDetails(mounts, changeable);
  });
}

void MountSelectWindow::LoadDetails(std::shared_ptr<Mounts> shown, bool changeable) {
  mounts = shown ? std::move(shown) : std::make_shared<Mounts>();
  isOwn = changeable;
  mounts->OnChange.Add(this, &MountSelectWindow::CreateList);
  if (isArmory)
    Character::Playing()->AddListener(ArmoryEvent::ARMORY_EQUIPMENT_CHANGE, this,
                                      &MountSelectWindow::CreateList);
  cosmeticBtn->object()->SetActive(isOwn);
  for (auto& button : {tradeBtn, createBtn}) button->object()->SetActive(isOwn && !isArmory);
  if (isOwn && !isArmory) SCROLL_IN_COMPLETE.Add(this, &MountSelectWindow::CheckTutorial);

  choice = Current::device().GetMountSelectSort();
  std::vector<std::string> sorts;
  for (auto link : SORT_NAMES) sorts.push_back(Language::GetString(link));
  Present(ItemRef::ITEM_TYPE_MOUNT, LanguageLink::UI_SORT, std::move(sorts));
}

void MountSelectWindow::CreateList() {
  auto listed = Sorted(mounts->mounts, choice);
  ShowRows({listed.begin(), listed.end()});
  ShowCount(listed.size(), VariableBook::Get().mountMax);
}

// The type that it is shown as decides which window a mount opens.
void MountSelectWindow::Bind(ItemIcon& icon, const Row& row) {
  ItemRole role(*row->itemRef(), isArmory ? ItemRef::ITEM_TYPE_ARMORY_MOUNT : ItemRef::ITEM_TYPE_MOUNT);
  icon.SetMountData(std::static_pointer_cast<MountData>(row));
  icon.SetItemActionType(isOwn ? ItemActionBase::TYPE_VIEW : ItemActionBase::TYPE_NONE);
  if (!isOwn) icon.HideComparison();
}

void MountSelectWindow::OnChosen() {
  Current::device().SetMountSelectSort(choice);
  CreateList();
}

void MountSelectWindow::OnHelpBtn() { MountWindow::ShowHelp(object()); }

void MountSelectWindow::OnCosmeticsBtn() {
  auto* ridden = isArmory ? ArmoryEquipment::GetCurrentArmoryMountData() : mounts->getMountEquipped();
  if (!ridden) return windows().ShowError(Language::GetString(LanguageLink::ERROR_BLANK_EQUIPMENT_COSMETIC));
  OnClose();
  windows().NewCosmeticsWindow(CosmeticPicker::THE_MOUNT, isArmory);
}

void MountSelectWindow::OnTradeBtn() {
  windows().NewCraftTradeWindow(CraftBook::GetTradeRefsByType(CraftTradeRef::TRADE_TYPE_MOUNT), object());
}

void MountSelectWindow::OnCreateBtn() {
  if (std::ssize(mounts->mounts) >= VariableBook::Get().mountMax)
    return windows().ShowErrorCode(ErrorCode::MAX_MOUNTS);
  ItemData::List unsummoned;
  for (auto* stack : Character::Playing()->inventory.GetItemsByType(ItemRef::ITEM_TYPE_MOUNT))
    unsummoned.push_back(*stack);
  windows().ShowItems(unsummoned,
                      {.name = Language::GetString(LanguageLink::UI_SUMMON),
                       .helpText = Util::parseMultiLine(Language::GetString(LanguageLink::MOUNT_HELP_DESC)),
                       .compare = false,
                       .added = true,
                       .large = true});
}

void MountSelectWindow::CheckTutorial() {
  if (TutorialManager::CanShow())
    TutorialManager::ShowStep(Tutorial::MOUNT_SUMMON_BUTTON, createBtn->object(), {.save = true});
}

}  // namespace stelmaran

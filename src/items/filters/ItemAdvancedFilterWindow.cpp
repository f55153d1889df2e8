#include "items/filters/ItemAdvancedFilterWindow.h"

#include "character/model/slots/AugmentBook.h"
#include "data/RarityBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/scene/Layout.h"
#include "engine/ui/LayoutGroup.h"
#include "items/model/RarityRef.h"
#include "items/model/equipment/EquipmentRef.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

ItemAdvancedFilterWindow* ItemAdvancedFilterWindow::Open(WindowGenerator& windows, const ItemFilter& filter,
                                                         WindowPlace place) {
  return windows.Open<ItemAdvancedFilterWindow>(windows.ITEM, place, filter);
}

void ItemAdvancedFilterWindow::LoadDetails(const ItemFilter& filter) {
  typeException = filter.offer().typeForSubtypes;
  CreateCheckboxes(filter);
  initialSettings.enabled = filter.advanced.enabled;
  initialSettings = settings();
  FitAreas();
  CreateWindow();
}

void ItemAdvancedFilterWindow::CreateCheckboxes(const ItemFilter& filter) {
  constexpr int EQUIPMENT = ItemRef::ITEM_TYPE_EQUIPMENT, MOUNT = ItemRef::ITEM_TYPE_MOUNT;
  const auto& offer = filter.offer();
  const auto& stored = filter.advanced;
  auto isOn = [&](bool whenAdvanced, int code) {
    return filter.filter < 0 ? whenAdvanced : filter.filter == ItemFilter::ALL || filter.filter == code;
  };
  for (int id : offer.rarities)
    if (auto* rarity = RarityBook::LookupID(id))
      AddBox(checkboxesRarity, *rarityArea, {rarity->coloredName(), id},
             filter.filter >= 0 || stored.IsRarityFilterOn(id));
  for (int id : offer.equipmentTypes)
    AddBox(checkboxesEquipment, *equipmentArea, {EquipmentRef::getEquipmentTypeName(id), id},
           isOn(stored.IsEquipmentFilterOn(id), typeException == EQUIPMENT ? id : EQUIPMENT));
  for (int id : offer.augmentTypes)
    AddBox(checkboxesAugment, *typeArea, {AugmentTypeRef::GetName(id), id},
           isOn(stored.IsAugmentFilterOn(id), id + 1));
  for (int id : offer.types) {
    if (id == ItemFilter::ALL) continue;
    auto label = id == ItemRef::ITEM_TYPE_FISH ? Language::GetString(LanguageLink::UI_FISHING)
                                               : ItemRef::GetItemName(id);
    auto* box = AddBox(checkboxesTypes, id == EQUIPMENT ? *masterArea : *typeArea, {label, id},
                       isOn(stored.IsTypeFilterOn(id), id));
    if (id == EQUIPMENT) checkBoxEquipmentType = box;
  }
  if (!checkBoxEquipmentType) return;
  checkBoxMountType = AddBox(checkboxesTypes, *equipmentArea, {ItemRef::GetItemName(MOUNT), MOUNT},
                             isOn(stored.IsTypeFilterOn(MOUNT), EQUIPMENT));
  checkBoxEquipmentType->AddOnClickedCallback([this](auto&) { OnToggleChangeEquipmentType(); });
  for (auto& box : GearBoxes()) box->AddOnClickedCallback([this](auto&) { OnToggleChangeEquipment(); });
}

CheckBoxTile* ItemAdvancedFilterWindow::AddBox(Boxes& group, Object& area,
                                               CheckBoxTile::CheckBoxObject option, bool on) {
  auto* box = engine::Layout::Open("ui/widgets/CheckBoxTile", &area)->Get<CheckBoxTile>();
  box->Create(std::move(option), {.on = on});
  group.push_back(box);
  return box;
}

// Columns without boxes go, and the window is as large as the others need.
void ItemAdvancedFilterWindow::FitAreas() {
  for (auto& area : {rarityArea, masterArea, equipmentArea, typeArea})
    area->SetActive(area->childCount() > 0);
  for (Object* column : areas->children()) column->SetActive(column->GetBelow<CheckBoxTile>(true));
  engine::Layouts::RebuildNow(areas.get());
  SetSize(panel->size().x + areas->size().x, panel->size().y + areas->size().y);
}

ItemAdvancedFilterWindow::Boxes ItemAdvancedFilterWindow::GearBoxes() const {
  Boxes boxes = checkboxesEquipment;
  boxes.push_back(checkBoxMountType);
  return boxes;
}

void ItemAdvancedFilterWindow::OnToggleChangeEquipment() {
  checkBoxEquipmentType->SetChecked(
      std::ranges::any_of(GearBoxes(), [](auto& box) { return box->isChecked(); }));
}

void ItemAdvancedFilterWindow::OnToggleChangeEquipmentType() {
  for (auto& box : GearBoxes()) box->SetChecked(checkBoxEquipmentType->isChecked());
}

AdvancedFilterSettings ItemAdvancedFilterWindow::settings() const {
  auto read = [](const Boxes& group) {
    Switches switches;
    for (auto& box : group) switches[box->data().id] = box->isChecked();
    return switches;
  };
  AdvancedFilterSettings now{initialSettings.enabled, read(checkboxesRarity), read(checkboxesEquipment),
                             read(checkboxesAugment), read(checkboxesTypes)};
  for (int type = 0; type < ItemRef::ITEM_TYPE_COUNT; ++type)
    now.typeFilters.try_emplace(type, type == typeException);
  return now;
}

void ItemAdvancedFilterWindow::OnApplyBtn() { CustomClose(true); }

void ItemAdvancedFilterWindow::OnClose() {
  if (settings().Equals(initialSettings)) return CustomClose(false);
  Prompt(
      Language::GetString(LanguageLink::UI_CONFIRM), Language::GetString(LanguageLink::UI_APPLY_CHANGES),
      [this] { CustomClose(true); }, [this] { CustomClose(false); });
}

void ItemAdvancedFilterWindow::CustomClose(bool applied) {
  AdvancedFilterSettings now = settings();
  now.enabled |= applied;
  std::exchange(OnEventClose, {}).Raise(now, applied);
  WindowsMain::OnClose();
}

}  // namespace stelmaran

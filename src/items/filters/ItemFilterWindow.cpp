#include "items/filters/ItemFilterWindow.h"

#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/scene/Layout.h"
#include "engine/ui/LayoutGroup.h"
#include "items/filters/ItemAdvancedFilterWindow.h"
#include "items/model/equipment/EquipmentRef.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {
int FilterCodeOf(int type, int surtype) { return surtype == ItemRef::ITEM_TYPE_AUGMENT ? type + 1 : type; }
}  // namespace

void ItemTypeToggle::LoadDetails(int type, int surtype) {
  itemType = type;
  itemSurtype = surtype;
  label->SetText(languageText());
  icon->sprite = engine::FindSprite(
      surtype < 0 ? fmt::format("assets/item_kind/{}", ItemRef::getItemLink(type))
                  : fmt::format("assets/item_kind/{}{}", ItemRef::getItemLink(surtype), type));
}

int ItemTypeToggle::filterCode() const { return FilterCodeOf(itemType, itemSurtype); }

std::string ItemTypeToggle::languageText() const {
  if (itemSurtype == ItemRef::ITEM_TYPE_AUGMENT)
    return Language::GetString(fmt::format("ui_augment_{}", char('a' + itemType)));
  if (itemSurtype == ItemRef::ITEM_TYPE_EQUIPMENT) return EquipmentRef::GetEquipmentTypeNamePlural(itemType);
  if (itemType == ItemFilter::ALL) return Language::GetString(LanguageLink::UI_ALL);
  if (itemType == ItemRef::ITEM_TYPE_FISH) return Language::GetString(LanguageLink::UI_FISHING);
  return ItemRef::GetItemNamePlural(itemType);
}

void ItemTypeToggle::OnValueChanged(bool on) {
  if (on) onToggleOn.Raise(itemType, itemSurtype);
}

ItemFilterWindow* ItemFilterWindow::Open(WindowGenerator& windows, ItemFilter::List list, WindowPlace place) {
  return windows.Open<ItemFilterWindow>(windows.ITEM, place, list);
}

void ItemFilterWindow::LoadDetails(ItemFilter::List list) {
  const auto& offer = chosen.emplace(list).offer();
  if (auto simple = chosen->advanced.TryConvertToBaseFilter(offer.types, offer.subtypes))
    chosen->filter = simple->type;
  for (int type : offer.types) AddToggle(type, -1);
  for (int subtype : offer.subtypes) AddToggle(subtype, offer.typeForSubtypes);
  float rows = filtersContainer->Get<engine::GridGroup>()->Preferred(engine::Axis::Height);
  SetSize(panel->size().x, panel->size().y + rows);
  CreateWindow();
}

void ItemFilterWindow::AddToggle(int type, int surtype) {
  auto* choice =
      engine::Layout::Open("ui/item/ItemTypeToggle", filtersContainer.get())->Get<ItemTypeToggle>();
  choice->LoadDetails(type, surtype);
  choice->toggle->group = filtersContainer->Get<engine::ToggleGroup>();
  choice->toggle->SetSilently(choice->filterCode() == chosen->filter);
  choice->onToggleOn.Add(this, &ItemFilterWindow::OnToggleChange);
}

void ItemFilterWindow::OnToggleChange(int type, int surtype) {
  chosen->advanced.enabled = false;
  chosen->filter = FilterCodeOf(type, surtype);
  OnClose();
}

void ItemFilterWindow::OnAdvancedFilterBtn() {
  if (auto* advanced = ItemAdvancedFilterWindow::Open(windows(), *chosen, object()))
    advanced->OnEventClose.Add(this, &ItemFilterWindow::OnAdvancedFilterWindowClose);
}

void ItemFilterWindow::OnAdvancedFilterWindowClose(const AdvancedFilterSettings& settings, bool applied) {
  if (!applied) return;
  chosen->advanced = settings;
  chosen->filter = ItemFilter::ADVANCED;
  chosen->Save();
  OnEventClose.Raise();
  DoDestroy();
}

void ItemFilterWindow::OnClose() {
  chosen->Save();
  OnEventClose.Raise();
  WindowsMain::OnClose();
}

}  // namespace stelmaran

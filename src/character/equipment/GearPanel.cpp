#include "character/equipment/GearPanel.h"

#include "character/drawing/CharacterDisplay.h"
#include "character/model/others/CharacterData.h"
#include "companions/model/Mounts.h"
#include "core/util/Format.h"
#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/draw/Canvas.h"
#include "items/icon/ItemIcon.h"
#include "items/model/equipment/EquipmentRef.h"

namespace stelmaran {

namespace {

constexpr float DISPLAY_OFFSET = -39;       // brings a hero without a mount down to the ground
constexpr float PUPPET_MAX_HEIGHT = 0.76f;  // of the stage

}  // namespace

void GearPanel::OnCreated() {
  for (auto& placeholder : placeholders) slotIcons.push_back(placeholder->GetBelow<ItemIcon>(true));
  for (int slot = 0; slot < std::ssize(cosmeticBtns); ++slot)
    cosmeticBtns[slot]->Get<Button>()->clicked.Add(this, [this, slot] { OnCosmeticBtn(slot); });
  for (int slot = 0; slot <= SLOT_MOUNT; ++slot)
    slotIcon(slot)->clicked.Add(this, [this, slot] {
      if (_editable && !slotIcon(slot)->itemRef()) OnEmptySlot(slot);
    });
}

ItemIcon* GearPanel::slotIcon(int slot) const { return slotIcons[slot].get(); }

void GearPanel::ShowHero(std::shared_ptr<CharacterData> hero, bool ownTotals) {
  _characterData = std::move(hero);
  const CharacterData& shown = *_characterData;
  levelTxt->SetText(Language::GetString(LanguageLink::UI_CURRENT_LEVEL, {Util::NumberFormat(shown.level)}));
  SetDisplay(shown.toCharacterDisplay({.enableLoading = false}));
  SetStats(shown.getTotalPower(ownTotals), shown.getTotalStamina(ownTotals),
           shown.getTotalAgility(ownTotals));
  if (shown.isIMXG0()) SetIMXDisplay();
  ShowMount();
}

void GearPanel::ShowOwnStats() {
  const Character& hero = *Character::Playing();
  SetStats(hero.getTotalPower(), hero.getTotalStamina(), hero.getTotalAgility());
}

void GearPanel::SetStats(int power, int stamina, int agility) {
  shownTotals = {power, stamina, agility};
  for (int stat = 0; stat < std::ssize(statTxts); ++stat)
    statTxts[stat]->SetText(Util::NumberFormat(shownTotals.get(stat)));
}

// ---- the figure

void GearPanel::SetDisplay(CharacterDisplay* display) {
  if (_display) _display->object()->Destroy();
  _display = display;
  if (!display) return;
  display->object()->SetParent(placeholderDisplay.get());
  display->BOUNDS_UPDATED.Add(this, &GearPanel::CheckAndUpdatePuppetSize);
  Util::ChangeLayer(display->object(), "UI");
  CheckAndUpdatePuppetSize();
  UpdateLayer();
}

// What is too tall for the stage steps back.
void GearPanel::CheckAndUpdatePuppetSize() {
  Object* figure = _display->object();
  float room = baseBackground->worldBox().height * PUPPET_MAX_HEIGHT;
  float height = _display->GetChildRenderersBounds().height / figure->localScale().y;
  float scale = height > room ? room / height : 1;
  figure->SetLocalScale(scale);
  _display->SetLocalPosition({0, _display->hasMountEquipped() ? 0 : DISPLAY_OFFSET * scale, 0});
}

void GearPanel::UpdateLayer() {
  if (!_display) return;
  auto* window = object()->GetAbove<WindowsMain>();
  auto* group = _display->object()->GetOrAdd<engine::SortingGroup>();
  group->sortingLayer = "UI";
  group->sortingOrder = (window ? window->sortingLayer() : 0) + 1;
}

void GearPanel::SetIMXDisplay() {
  const CharacterData& hero = *_characterData;
  nftBackground->object()->SetActive(true);
  nftBackground->LoadDetails(hero.nftBackground(), hero.nftFrame());
  baseBackground->SetActive(!hero.nftFrame());
  levelTxt->object()->SetParent(nftLevelPlaceholder.get());
  nftGenBanner->object()->SetActive(true);
  nftGenBanner->LoadDetails(hero.nftGeneration(), hero.nftRarity(), false);
}

// ---- the slots

void GearPanel::ShowSlot(int slot, const EquipmentRef* item, const EquipmentRef* look, int qty) {
  slotIcon(slot)->SetEquipmentData(item, item && look != item ? look : nullptr, false, qty);
  FinishSlot(slot);
}

void GearPanel::ShowMount() {
  std::shared_ptr<MountData> ridden;
  const auto& mounts = _characterData->mounts();
  for (const auto& mount : mounts ? mounts->mounts : Mounts::List())
    if (mount.get() == mounts->getMountEquipped()) ridden = mount;
  std::optional<ItemRole> role;
  if (ridden) role.emplace(*ridden->mountRef, mountType);
  slotIcon(SLOT_MOUNT)->SetMountData(ridden, ridden ? mounts->cosmetic() : nullptr);
  FinishSlot(SLOT_MOUNT);
}

void GearPanel::FinishSlot(int slot) {
  ItemIcon& icon = *slotIcon(slot);
  icon.SetCharacterData(_characterData);
  icon.SetCompare(!_editable);
  if (_editable && icon.itemRef())
    icon.SetItemActionTypeWithName(ItemActionBase::TYPE_CHANGE, Language::GetString(changeLink));
  else
    icon.SetItemActionType(ItemActionBase::TYPE_NONE);
  placeholders[slot]->child("ghost")->SetActive(!icon.itemRef());
}

void GearPanel::OnCosmeticBtn(int slot) { ShowCosmeticSlot(slot); }

}  // namespace stelmaran

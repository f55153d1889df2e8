#include "companions/mounts/MountWindows.h"

#include "battle/abilities/AbilityListWindow.h"
#include "character/model/Character.h"
#include "core/ErrorCode.h"
#include "core/Util.h"
#include "core/analytics/AnalyticsTerms.h"
#include "core/util/Interface.h"
#include "crafting/model/CraftOutcome.h"
#include "crafting/model/CraftRecipeRef.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Layout.h"
#include "items/ItemScreens.h"
#include "items/model/armory/Armory.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/modifiers/GameModifierBtn.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

namespace {

Mounts& OwnMounts() { return *Character::Playing()->mounts(); }

// Otherwise the player hears why not.
bool MayTendMounts() {
  Project& project = Current::project();
  if (!project.dungeon && !project.battle) return true;
  Current::windows().ShowErrorCode(project.dungeon ? ErrorCode::ALREADY_IN_DUNGEON
                                                   : ErrorCode::ALREADY_IN_BATTLE);
  return false;
}

void ReceiveRiddenMount(const ServerObject& reply) {
  OwnMounts().setEquipped(OwnMounts().getMount(reply.GetLong(ServerConstants::MOUNT_EQUIPPED)));
}

void ReceiveChangedMount(const ServerObject& reply) {
  CraftOutcome outcome(reply);
  outcome.GiveToHero();
  if (auto changed = MountData::fromServerObject(reply)) OwnMounts().updateMount(*changed);
  for (const auto& stack : outcome.removed) ItemScreens::RemoveFromList(stack);
}

}  // namespace

// ---- what is shown

void MountViewWindow::Present(std::shared_ptr<MountData> mount) {
  mountData = std::move(mount);
  topperTxt->SetText(mountData->mountRef->coloredName());
  mountDataTile->SetMount(*mountData->mountRef);
  for (auto& button : {equipBtn, unequipBtn})
    button->clicked.Add(this, [this, riding = button == equipBtn] {
      if (MayTendMounts()) DoEquip(riding);
    });
  ShowAbility();
  UpdateInformation();
  CreateWindow();
}

void MountViewWindow::UpdateInformation() {
  ShowRidden();
  ShowStats();
  ShowModifiers();
}

void MountViewWindow::ShowRidden() {
  equipBtn->object()->SetActive(!IsRidden());
  unequipBtn->object()->SetActive(IsRidden());
}

void MountViewWindow::ShowStats() {
  std::array stats{mountData->power(), mountData->stamina(), mountData->agility()};
  std::array before = std::exchange(shownStats, stats).value_or(stats);
  for (int stat = 0; auto& text : {txtPower, txtStamina, txtAgility}) {
    Util::ShowChange(text.get(), stats[stat], before[stat]);
    ++stat;
  }
}

void MountViewWindow::ShowModifiers() {
  constexpr float LINE_SECONDS = 0.12f;
  auto modifiers = mountData->getGameModifiers();
  descTxt->SetText(modifiers.empty() ? mountData->mountRef->desc() : "");
  for (Object* line : modifierList->childList()) line->Destroy();
  for (float delay = 0; const auto& modifier : modifiers) {
    Object* line = engine::Layout::Open("ui/mount/MountBonus", modifierList.get());
    line->GetBelow<GameModifierBtn>()->SetText(modifier->GetTileDesc());
    engine::Tween::Alpha(line->Get<engine::GroupAlpha>(), 1, LINE_SECONDS).Delay(delay += LINE_SECONDS);
  }
}

void MountViewWindow::ShowAbility() {
  const auto& abilities = mountData->mountRef->abilities;
  abilityTile->object()->SetActive(!abilities.empty());
  if (abilities.empty()) return;
  abilityTile->LoadDetails(*abilities.front());
  abilityTile->SetClickable(true);
  abilityTile->onOverridePointerEnter = [] {};
  abilityTile->onOverrideClick = [&abilities] {
    Character& hero = *Character::Playing();
    windows().NewAbilityListWindow(
        abilities,
        AbilityPower{hero.getTotalPower(), hero.getGameModifierValueTotal(GameModifier::TYPE_POWER_MULT)});
  };
}

void MountViewWindow::OnEquipped() {
  PlaySound(IsRidden() ? "equip" : "unequip");
  ShowRidden();
}

// ---- the hero's own

MountWindow* MountWindow::New(WindowGenerator& windows, std::shared_ptr<MountData> mount, WindowPlace place) {
  return windows.Open<MountWindow>(windows.MOUNT, place, mount);
}

void MountWindow::ShowHelp(Object* dialogParent) {
  windows().NewTextWindow(ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_MOUNT),
                          Util::parseMultiLine(Language::GetString(LanguageLink::MOUNT_HELP_DESC)),
                          dialogParent);
}

void MountWindow::LoadDetails(std::shared_ptr<MountData> mount) {
  rerollDescTxt->SetText(
      Language::GetString(LanguageLink::UI_REROLL_DESC, {ItemRef::GetItemName(ItemRef::ITEM_TYPE_MOUNT)}));
  costTxt->SetText(Language::GetString(LanguageLink::UI_COST) + ":");
  mount->CHANGE.Add(this, &MountWindow::UpdateInformation);
  SCROLL_IN_COMPLETE.Add(this, &MountWindow::CheckTutorial);
  Present(std::move(mount));
}

void MountWindow::UpdateInformation() {
  MountViewWindow::UpdateInformation();
  const MountRef& kind = *mountData->mountRef;
  int rerolls = mountData->rerolls;
  auto reroll = Language::GetString(LanguageLink::UI_REROLL);
  rerollTxt->SetText(rerolls > 0 ? fmt::format("{} ({})", reroll, Util::NumberFormat(rerolls)) : reroll);
  Util::SetButton(rerollBtn.get(), kind.rerollable && costList->LoadDetails(kind, rerolls) && !kind.isNFT());
  Util::SetButton(upgradeBtn.get(), mountData->rank < mountData->rankMax() && !kind.isNFT());
  Util::SetButton(destroyBtn.get(), !kind.isNFT());
}

bool MountWindow::IsRidden() const { return OwnMounts().getMountEquippedUID() == mountData->uid; }

void MountWindow::DoEquip(bool riding) {
  Ask(CharacterDALC::instance().doMountEquip(riding ? mountData->uid : -1), [this](auto&) { OnEquipped(); },
      {.apply = ReceiveRiddenMount});
}

void MountWindow::Confirm(std::string_view question, void (MountWindow::*deed)()) {
  if (!MayTendMounts()) return;
  Prompt(Language::GetString(LanguageLink::UI_CONFIRM),
         Language::GetString(question, {mountData->mountRef->coloredName()}),
         [this, deed] { (this->*deed)(); });
}

void MountWindow::DoReroll() {
  auto rerolled = [this](auto&) {
    PlaySound("exchange");
    mountDataTile->Celebrate();
  };
  Ask(CharacterDALC::instance().doMountReroll(mountData->uid), rerolled, {.apply = ReceiveChangedMount});
}

void MountWindow::DoRelease() {
  auto apply = [](const ServerObject& reply) {
    ReceiveRiddenMount(reply);
    int64_t released = reply.GetLong(ServerConstants::MOUNT_UID);
    if (auto& armory = Character::Playing()->armory) armory->TakeOutMount(released);
    OwnMounts().removeMount(released);
    auto remains = ItemData::listFromServerObject(reply);
    Character::Playing()->addItems(remains);
    if (!remains.empty()) windows().ShowItems(remains, {.added = true});
  };
  Ask(CharacterDALC::instance().doMountDestroy(mountData->uid), [this](auto&) { OnClose(); },
      {.apply = apply});
}

void MountWindow::OnUpgradeBtn() { windows().NewMountUpgradeWindow(mountData, object()); }

void MountWindow::CheckTutorial() {
  if (TutorialManager::CanShow() && !IsRidden())
    TutorialManager::ShowStep(Tutorial::MOUNT_EQUIP, equipBtn->object(), {.save = true});
}

// ---- a set's

ArmoryMountWindow* ArmoryMountWindow::New(WindowGenerator& windows, std::shared_ptr<MountData> mount,
                                          WindowPlace place) {
  return windows.Open<ArmoryMountWindow>(windows.MOUNT, place, mount);
}

bool ArmoryMountWindow::IsRidden() const {
  auto* ridden = ArmoryEquipment::GetCurrentArmoryMountData();
  return ridden && ridden->uid == mountData->uid;
}

void ArmoryMountWindow::DoEquip(bool riding) {
  CharacterDALC::instance().doArmoryMountEquip(riding ? mountData->uid : 0);
  OnEquipped();
}

// ---- upgrading

MountUpgradeWindow* MountUpgradeWindow::New(WindowGenerator& windows, std::shared_ptr<MountData> mount,
                                            WindowPlace place) {
  return windows.Open<MountUpgradeWindow>(windows.MOUNT, place, mount);
}

void MountUpgradeWindow::LoadDetails(std::shared_ptr<MountData> mount) {
  mountData = std::move(mount);
  topperTxt->SetText(mountData->mountRef->coloredName());
  upgradeDescTxt->SetText(
      Language::GetString(LanguageLink::UI_UPGRADE_DESC, {ItemRef::GetItemName(ItemRef::ITEM_TYPE_MOUNT)}));
  costTxt->SetText(Language::GetString(LanguageLink::UI_COST) + ":");
  mountDataTile->SetMount(*mountData->mountRef);
  UpdateInformation();
  CreateWindow();
}

void MountUpgradeWindow::UpdateInformation() {
  const MountData& now = *mountData;
  upgradeTxt->SetText(fmt::format("{} ({}/{})", Language::GetString(LanguageLink::UI_UPGRADE),
                                  Util::NumberFormat(now.rank), Util::NumberFormat(now.rankMax())));
  const CraftUpgradeRef* recipe = now.getUpgradeRef();
  costList->Show(recipe ? recipe->requiredItems : ItemData::List());
  Util::SetButton(upgradeBtn.get(), recipe && recipe->RequirementsMet());
  if (now.rank >= now.rankMax()) return;

  MountData next(0, now.mountRef, now);
  ++next.rank;
  powerTile->LoadDetails(ItemTooltipStatTile::POWER, next.power(), now.power());
  staminaTile->LoadDetails(ItemTooltipStatTile::STAMINA, next.stamina(), now.stamina());
  agilityTile->LoadDetails(ItemTooltipStatTile::AGILITY, next.agility(), now.agility());
}

void MountUpgradeWindow::OnUpgradeBtn() {
  if (!MayTendMounts()) return;
  Prompt(Language::GetString(LanguageLink::UI_CONFIRM),
         Language::GetString(LanguageLink::UI_UPGRADE_CONFIRM, {mountData->mountRef->coloredName()}),
         [this] { DoUpgrade(); });
}

void MountUpgradeWindow::DoUpgrade() {
  auto apply = [](const ServerObject& reply) {
    ReceiveChangedMount(reply);
    CraftOutcome(reply).Report(AnalyticsTerms::ECONOMY_TYPE_CRAFT_UPGRADE, CraftOutcome::SPENT, reply);
  };
  Ask(CharacterDALC::instance().doMountUpgrade(mountData->uid), [this](auto&) { OnUpgraded(); },
      {.apply = apply});
}

void MountUpgradeWindow::OnUpgraded() {
  PlaySound("upgradeitem");
  mountDataTile->Celebrate();
  mountData->rank < mountData->rankMax() ? UpdateInformation() : OnClose();
}

}  // namespace stelmaran

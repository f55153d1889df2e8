#include "character/enchants/EnchantsWindow.h"

#include "character/enchants/EnchantSelectWindow.h"
#include "character/enchants/EnchantWindow.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "character/model/slots/Enchants.h"
#include "core/ErrorCode.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/scene/Layout.h"
#include "session/Project.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

// ---- a socket

void EnchantTile::LoadDetails(int index, std::shared_ptr<EnchantData> enchant, int actionType) {
  constexpr engine::Color EMPTY{0.72f, 0.6f, 0.95f, 1};
  slot = index;
  bool barred = actionType != ItemActionBase::TYPE_NONE && locked();
  if (!SetItemData(std::move(enchant), {.fullEmptySlot = true})) rim->color = EMPTY;
  rim->color.a = barred ? 0.4f : 1;
  auto* slotRef = EnchantBook::LookupSlot(slot);
  ShowLock(barred && slotRef ? std::optional(slotRef->levelReq) : std::nullopt);
  Offer(actionType);
}

bool EnchantTile::locked() const { return !Enchants::getSlotUnlocked(*Character::Playing(), slot); }

void EnchantTile::DoSelected() {
  if (!locked()) return SELECT.Raise(slot);
  if (auto* slotRef = EnchantBook::LookupSlot(slot)) RefuseBelow(slotRef->levelReq);
}

// ---- all six

// What the window opens while it is set up finds it already.
EnchantsWindow* EnchantsWindow::New(WindowGenerator& windows, std::shared_ptr<Enchants> enchants,
                                    bool changeable, WindowPlace place) {
  return windows.OpenWith<EnchantsWindow>(windows.ENCHANT, place, [&](auto& window) {
    windows.enchantsWindow = &window;
    window.LoadDetails(enchants, changeable);
  });
}

EnchantsWindow* EnchantsWindow::NewForArmory(WindowGenerator& windows, std::shared_ptr<Enchants> enchants,
                                             std::shared_ptr<CharacterData> owner, WindowPlace place) {
  return windows.OpenWith<EnchantsWindow>(windows.ENCHANT, place, [&](auto& window) {
    windows.enchantsWindow = &window;
    window.LoadDetails(enchants, !owner, true, owner);
  });
}

void EnchantsWindow::LoadDetails(std::shared_ptr<Enchants> set, bool canChange, bool ofLoadout,
                                 std::shared_ptr<CharacterData> owner) {
  constexpr float FOOT = 42;
  enchants = set ? std::move(set) : std::make_shared<Enchants>();
  changeable = canChange;
  isArmory = ofLoadout;
  friendCharData = std::move(owner);
  topperTxt->SetText(ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_ENCHANT));
  bool hasButtons = changeable && !isArmory;
  for (auto& button : {viewBtn, createBtn}) button->object()->SetActive(hasButtons);
  if (!hasButtons) SetSize(panel->size().x, panel->size().y - FOOT);

  tiles = sockets->GetAllBelow<EnchantTile>();
  for (auto* tile : tiles) {
    tile->SetCharacterData(friendCharData);
    tile->SELECT.Add(this, &EnchantsWindow::OnTile);
  }
  UpdateTiles();
  if (changeable) enchants->OnChange.Add(this, &EnchantsWindow::UpdateTiles);

  SCROLL_IN_COMPLETE.Add(this, &EnchantsWindow::CheckTutorial);
  forceAnimation = true;
  CreateWindow();
}

// A loadout's slots name the enchants of the hero who plays; a friend's brings its own.
std::shared_ptr<EnchantData> EnchantsWindow::EnchantIn(int slot) const {
  bool ofFriend = friendCharData && friendCharData->charID != Character::Playing()->id;
  return ofFriend ? enchants->getEnchant(enchants->getSlotUID(slot)) : enchants->getSlot(slot);
}

void EnchantsWindow::UpdateTiles() {
  CharacterStats sum;
  for (int slot = 0; slot < std::ssize(tiles); ++slot) {
    auto enchant = EnchantIn(slot);
    if (enchant)
      sum = {sum.power + enchant->power(), sum.stamina + enchant->stamina(),
             sum.agility + enchant->agility()};
    bool fresh = enchant != tiles[slot]->item();
    tiles[slot]->LoadDetails(slot, enchant,
                             changeable ? ItemActionBase::TYPE_CHANGE : ItemActionBase::TYPE_NONE);
    if (fresh) tiles[slot]->Animate();
  }
  txtPower->SetText(Util::NumberFormat(sum.power));
  txtStamina->SetText(Util::NumberFormat(sum.stamina));
  txtAgility->SetText(Util::NumberFormat(sum.agility));
}

void EnchantsWindow::OnTile(int slot) {
  if (isArmory || !EnchantIn(slot)) return ShowEnchantSelectWindow(slot);
  windows().NewEnchantOptionsWindow(slot, this);
}

void EnchantsWindow::ShowEnchantSelectWindow(int slot) {
  if (!changeable) return;
  if (!(isArmory ? Character::Playing()->enchants() : enchants)->hasAnyEnchant())
    return windows().ShowError(Language::GetString(LanguageLink::ERROR_ENCHANT_INSERT_UNAVAILABLE));
  windows().NewEnchantSelectWindow(
      EnchantSelection{.set = enchants, .changeable = true, .slot = slot, .ofLoadout = isArmory}, object());
}

void EnchantsWindow::DoEnchantEquip(int slot, const EnchantData* enchant, bool ofLoadout) {
  Character::Playing()->equipEnchant(slot, enchant ? enchant->uid : -1, ofLoadout);
}

void EnchantsWindow::CheckTutorial() {
  if (!TutorialManager::CanShow() || !createBtn->object()->activeSelf()) return;
  if (Character::Playing()->tutorial.GetState(Tutorial::ENCHANTS_ENCHANTS_BUTTON))
    TutorialManager::ShowStep(Tutorial::ENCHANTS_IDENTIFY_BUTTON, createBtn->object());
}

void EnchantsWindow::OnViewBtn() {
  windows().NewEnchantSelectWindow(
      EnchantSelection{.set = Character::Playing()->enchants(), .changeable = true, .ofLoadout = isArmory},
      object());
}

void EnchantsWindow::OnCreateBtn() {
  Character& hero = *Character::Playing();
  if (std::ssize(hero.enchants->enchants) >= VariableBook::Get().enchantMax)
    return windows().ShowErrorCode(ErrorCode::MAX_ENCHANTS);
  ItemData::List stacks;
  for (auto* stack : hero.inventory.GetItemsByType(ItemRef::ITEM_TYPE_ENCHANT)) stacks.push_back(*stack);
  windows().ShowItems(stacks, {.name = Language::GetString(LanguageLink::UI_IDENTIFY),
                               .compare = false,
                               .added = true,
                               .large = true});
}

// ---- the options of a slot

EnchantOptionsWindow* EnchantOptionsWindow::New(WindowGenerator& windows, int slot, EnchantsWindow* origin) {
  return windows.Open<EnchantOptionsWindow>(windows.ENCHANT, {}, slot, Ref<EnchantsWindow>(origin));
}

void EnchantOptionsWindow::LoadDetails(int slot, Ref<EnchantsWindow> origin) {
  auto own = Character::Playing()->enchants();
  Offer(upperBtn, LanguageLink::UI_VIEW, [own, slot] {
    if (auto enchant = own->getSlot(slot)) windows().NewEnchantWindow(enchant);
  });
  Offer(changeBtn, LanguageLink::UI_SWITCH, [this, own, slot, origin] {
    if (origin)
      origin->ShowEnchantSelectWindow(slot);
    else
      windows().NewEnchantSelectWindow(EnchantSelection{.set = own, .changeable = true, .slot = slot});
    OnClose();
  });
  Offer(lowerBtn, LanguageLink::UI_REMOVE, [this, slot] {
    EnchantsWindow::DoEnchantEquip(slot, nullptr);
    OnClose();
  });

  auto update = [this, own = own.get(), slot] {
    auto enchant = own->getSlot(slot);
    ShowSlotted(enchant);
    for (auto& button : {upperBtn, lowerBtn}) Util::SetButton(button.get(), bool(enchant));
  };
  update();
  own->OnChange.Add(this, update);
  Present();
}

// ---- the choice of a slot

EnchantSlotSelectWindow* EnchantSlotSelectWindow::New(WindowGenerator& windows,
                                                      std::shared_ptr<EnchantData> enchant,
                                                      Callback onComplete) {
  return windows.OpenWith<EnchantSlotSelectWindow>(
      windows.ENCHANT, {}, [&](auto& window) { window.LoadDetails(enchant, onComplete); });
}

void EnchantSlotSelectWindow::LoadDetails(std::shared_ptr<EnchantData> enchant, Callback onComplete) {
  for (int slot = 0; slot < Enchants::SLOTS; ++slot) {
    auto* tile = engine::Layout::Open("ui/enchant/EnchantTile", placeholderSlots.get())->Get<EnchantTile>();
    tile->object()->name = fmt::format("slot{}", slot);
    tile->LoadDetails(slot, Character::Playing()->enchants->getSlot(slot), ItemActionBase::TYPE_SELECT);
    tile->SELECT.Add(this, [=, this](int chosen) {
      EnchantsWindow::DoEnchantEquip(chosen, enchant.get());
      if (onComplete) onComplete();
      OnClose();
    });
  }
  Present(ItemRef::ITEM_TYPE_ENCHANT);
}

}  // namespace stelmaran

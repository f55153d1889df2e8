#include "items/use/ConsumableManager.h"

#include "character/model/Character.h"
#include "character/profile/CharacterCustomizeWindow.h"
#include "character/profile/CharacterHerotagWindow.h"
#include "character/stats/CharacterStatWindow.h"
#include "core/Util.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/ItemScreens.h"
#include "items/lists/ItemListWindow.h"
#include "items/model/ItemAnalytics.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "items/model/goods/ConsumableRef.h"
#include "items/use/ItemUseSuccessWindow.h"
#include "items/use/ItemUseWindow.h"
#include "net/areas/CharacterDALC.h"
#include "startup/Current.h"

namespace stelmaran {

using Current::windows;

namespace {

constexpr int OPENED_ONE_AT_A_TIME[] = {109, 110, 111, 112, 273};

const ConsumableRef* ConsumableOf(const ItemData& stack) {
  return dynamic_cast<const ConsumableRef*>(stack.itemRef());
}

std::string UseQuestion(const ConsumableRef& consumable) {
  std::vector<std::string> replaced;
  if (auto* hero = Character::Playing())
    for (const auto& boost : hero->getConsumableModifiersWithMatchingModifiers(consumable.modifiers))
      if (boost->isActive()) replaced.push_back(boost->consumableRef->coloredName());
  if (replaced.empty())
    return Language::GetString(LanguageLink::UI_USE_CONSUMABLE_CONFIRM, {consumable.coloredName()});
  return Language::GetString(LanguageLink::UI_USE_CONSUMABLE_REPLACE_CONFIRM,
                             {consumable.coloredName(), fmt::format("{}", fmt::join(replaced, ", "))});
}

}  // namespace

ConsumableManager& ConsumableManager::instance() {
  static ConsumableManager manager;
  return manager;
}

void ConsumableManager::SetupConsumable(const ConsumableRef* consumable, int qty, bool force) {
  forceConsume = force;
  SetupConsumable({consumable, qty});
}

void ConsumableManager::SetupConsumable(const ItemData& stack) { itemData = stack; }

void ConsumableManager::ProcessUse() {
  auto* consumable = ConsumableOf(itemData);
  if (!consumable) return;
  if (consumable->consumableType == ConsumableRef::CONSUMABLE_TYPE_LOOT && itemData.qty() > 1 &&
      !std::ranges::count(OPENED_ONE_AT_A_TIME, consumable->id))
    return DoUseConsumableSelectQty();
  DoUseConsumableConfirm(UseQuestion(*consumable), 1);
}

void ConsumableManager::DoUseConsumableSelectQty() { windows().NewItemUseWindow(itemData); }

void ConsumableManager::DoUseConsumableConfirm(std::optional<std::string> text, int qty) {
  auto* consumable = ConsumableOf(itemData);
  if (!consumable) return;
  if (qty < 0) qty = itemData.qty();
  if (forceConsume) return DoUseConsumable(qty);
  if (!text && itemData.qty() > 1) {
    auto times =
        Language::GetString(LanguageLink::UI_NUMBER_MULTIPLIER, {Util::NumberFormat(itemData.qty())});
    text = Language::GetString(LanguageLink::UI_USE_CONSUMABLE_MULTIPLE_CONFIRM,
                               {times, consumable->coloredName()});
  }
  if (!text) text = Language::GetString(LanguageLink::UI_USE_CONSUMABLE_CONFIRM, {consumable->coloredName()});
  // The answer is about this stack, whatever is set up meanwhile.
  windows().NewPromptMessageWindow({.title = ItemRef::GetItemName(consumable->itemType()),
                                    .description = *text,
                                    .onConfirm = [this, stack = itemData, qty] { Send(stack, qty, {}); }});
}

void ConsumableManager::DoUseConsumable(int qty, Callback callback) {
  Send(itemData, qty, std::move(callback));
}

void ConsumableManager::UseBought(const ConsumableRef& bought, Callback callback,
                                  const ConsumableRef* companion) {
  SetupConsumable(&bought, 1);
  auto onRefusal = [stack = itemData, callback] {
    if (Character::Playing()->getItemQty(stack.itemRef()) > 0) windows().ShowItems({stack}, {.added = true});
    if (callback) callback();
  };
  if (companion) callback = [=, this] { UseBought(*companion, callback); };
  Send(itemData, 1, std::move(callback), onRefusal);
}

void ConsumableManager::Send(const ItemData& stack, int qty, Callback callback, Callback refused) {
  auto* hero = Character::Playing();
  auto* consumable = ConsumableOf(stack);
  if (!hero || !consumable) return;
  if (consumable->consumableType == ConsumableRef::CONSUMABLE_TYPE_CHANGENAME) {
    windows().NewCharacterHerotagChangeWindow();
    return;
  }
  CharacterDALC::instance()
      .doUseConsumable(consumable->id, qty == 0 ? stack.qty() : qty)
      .Await(engine::WhileAlive(
          hero, [=, this](const ServerObject& reply) { OnUseConsumable(reply, callback, refused); }));
}

void ConsumableManager::OnUseConsumable(const ServerObject& reply, Callback callback,
                                        const Callback& refused) {
  auto* hero = Character::Playing();
  if (!hero) return;
  if (reply.Has(ServerConstants::ERROR_CODE)) {
    windows().ShowErrorCode(reply.GetInt(ServerConstants::ERROR_CODE));
    if (refused) return refused();
  } else if (auto used = ItemData::fromServerObject(reply); used && ConsumableOf(*used)) {
    hero->removeItem(*used);
    ItemScreens::RemoveFromList(*used);
    if (auto* chooser = windows().GetDialogByClass<ItemUseWindow>()) chooser->OnClose();
    Apply(*ConsumableOf(*used), reply, callback);
  }
  if (callback) callback();
}

// Loot takes the callback along, for when its window closes.
void ConsumableManager::Apply(const ConsumableRef& used, const ServerObject& reply, Callback& callback) {
  using namespace ServerConstants;
  Character& hero = *Character::Playing();
  switch (used.consumableType) {
    case ConsumableRef::CONSUMABLE_TYPE_LOOT: {
      auto loot = ItemData::listFromServerObject(reply);
      hero.addItems(loot);
      PembroltAnalytics::checkEconomyTransaction({.type = AnalyticsTerms::ECONOMY_TYPE_USE_CONSUMABLE,
                                                  .context = AnalyticsTerms::ECONOMY_CONTEXT_GAME,
                                                  .currencyType = AnalyticsTerms::CURRENCY_TYPE_EARNED},
                                                 Traded({}, loot), reply);
      auto* list = windows().ShowItems(loot, {.added = true});
      if (list && callback) list->onCloseEvent.Add(&hero, std::exchange(callback, {}));
      break;
    }
    case ConsumableRef::CONSUMABLE_TYPE_MODIFIERS:
      hero.consumableModifiers = ConsumableModifierData::listFromServerObject(reply);
      if (!std::ranges::count(VariableBook::Get().excludedBoostWindow, &used))
        windows().NewItemUseSuccessWindow(&used);
      break;
    case ConsumableRef::CONSUMABLE_TYPE_SKIN_COLOR:
      hero.skinColorID = reply.GetInt(CHARACTER_SKIN_COLOR);
      break;
    case ConsumableRef::CONSUMABLE_TYPE_STAT_RESET:
      hero.ReadStats(reply);
      windows().NewCharacterStatWindow();
      break;
    case ConsumableRef::CONSUMABLE_TYPE_CUSTOMIZE:
      hero.addItems(ItemData::listFromServerObject(reply));
      windows().NewCharacterCustomizeWindow();
      break;
    case ConsumableRef::CONSUMABLE_TYPE_VIPGOR:
      hero.consumableModifiers = ConsumableModifierData::listFromServerObject(reply);
      OnAdgorUpdate.Raise();
      break;
  }
}

}  // namespace stelmaran

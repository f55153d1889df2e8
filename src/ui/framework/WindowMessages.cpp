#include "ui/framework/WindowMessages.h"

#include "character/model/Purse.h"
#include "character/profile/CharacterProfileWindow.h"
#include "core/D.h"
#include "core/ErrorCode.h"
#include "core/TellPlayer.h"
#include "crafting/model/CraftBook.h"
#include "crafting/recipes/CraftTradeWindow.h"
#include "data/GameRequirement.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/goods/ServiceRef.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "store/services/ServiceWindows.h"
#include "store/shop/ShopWindow.h"
#include "ui/framework/ResponseWindow.h"
#include "ui/framework/TextWindow.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/story/DialogPopup.h"

namespace stelmaran {

namespace {

const bool modelsHeard = [] {
  TellPlayer::refusal = [](int errorCode) {
    if (auto& windows = GameData::instance().windowGenerator) windows->ShowErrorCode(errorCode);
  };
  return true;
}();

}  // namespace

std::string WindowMessages::GetErrorName() const { return Language::GetString(LanguageLink::ERROR_NAME); }

void WindowMessages::ShowError(const std::string& desc, int layer) {
  D::LogError(fmt::format("WindowGenerator:ShowError {}", desc));
  NewConfirmMessageWindow({.title = GetErrorName(), .description = desc, .layer = layer});
}

void WindowMessages::ShowDialogMessage(const std::string& title, const std::string& message) {
  NewConfirmMessageWindow({.title = title, .description = message, .layer = GameContainer::LAYER_ERROR});
}

// What the player is short of can be bought: in a tab of the service window, or else in a list of its own.
void WindowMessages::ShowErrorCode(int errorCode, int layer) {
  static constexpr std::pair<int, int> tabs[] = {
      {ErrorCode::NOT_ENOUGH_CREDITS, ServiceWindow::TAB_CREDITS},
      {ErrorCode::NOT_ENOUGH_GOLD, ServiceWindow::TAB_GOLD},
      {ErrorCode::NOT_ENOUGH_ENERGY, ServiceWindow::TAB_ENERGY},
      {ErrorCode::NOT_ENOUGH_TICKETS, ServiceWindow::TAB_TICKETS},
      {ErrorCode::NOT_ENOUGH_CHANGENAME, ServiceWindow::TAB_OTHER}};
  D::LogError(fmt::format("WindowGenerator:ShowErrorCode {}", errorCode));
  if (errorCode == ErrorCode::NONE) return;
  std::string message = ErrorCode::getErrorMessage(errorCode);
  if (auto* purse = Purse::Find(&Purse::shortage, errorCode)) {
    auto sell = [errorCode, type = purse->service] {
      auto tab = std::ranges::find(tabs, errorCode, &std::pair<int, int>::first);
      if (tab == std::end(tabs)) return Current::windows().ShowServiceType(type);
      Current::windows().NewServiceWindow(tab->second);
    };
    NewPromptMessageWindow(
        {.title = GetErrorName(), .description = message, .onConfirm = sell, .layer = layer});
    return;
  }
  std::string update = Language::GetString(LanguageLink::UI_UPDATE);
  if (errorCode == ErrorCode::MOBILE_VERSION) {
    NewConfirmMessageWindow({.title = update,
                             .description = message,
                             .okLabel = update,
                             .onConfirm = [] { Current::windows().ShowPlatform(); },
                             .layer = layer});
  } else if (errorCode == ErrorCode::SWF_VERSION) {
    NewConfirmMessageWindow({.title = update,
                             .description = message,
                             .okLabel = Language::GetString(LanguageLink::UI_RELOAD),
                             .layer = layer});
  } else {
    NewConfirmMessageWindow({.title = GetErrorName(), .description = message, .layer = layer});
  }
}

bool WindowMessages::Unlocked(const GameRequirement& requirement) {
  auto missing = requirement.GetRequirementsText();
  if (!missing) return true;
  if (auto* dialog = requirement.GetDialogLocked())
    Current::windows().NewDialogPopup(*dialog);
  else
    ShowError(*missing);
  return false;
}

void WindowMessages::showAugmentError(const std::string& error) {
  auto craft = [] {
    Current::windows().NewCraftTradeWindow(CraftBook::getItemsByResultType(ItemRef::ITEM_TYPE_AUGMENT));
  };
  auto shop = [] { Current::windows().NewShopWindow(ShopWindow::TAB_GEAR); };
  D::LogError(fmt::format("AugmentError {}", error));
  NewClosablePromptMessageWindow({.title = GetErrorName(),
                                  .description = error,
                                  .okLabel = Language::GetString(LanguageLink::UI_CRAFT),
                                  .cancelLabel = Language::GetString(LanguageLink::UI_SHOP),
                                  .onConfirm = craft,
                                  .onCancel = shop});
}

// ---- factories

namespace {

// Heroes' cards that have opened above the chat or the banner must not hide the answers to their buttons.
DialogWindow* OpenDialog(const Message& message, auto setUp) {
  auto& windows = Current::windows();
  int layer = message.layer;
  if (layer < 0)
    for (auto* card : windows.GetDialogsByClass<CharacterProfileWindow>()) layer = std::max(layer, card->layer);
  return windows.OpenWith<DialogWindow>(windows.DIALOG, WindowPlace(layer).Showing(message.tiles), setUp);
}

}  // namespace

DialogWindow* WindowMessages::NewPromptMessageWindow(Message message) {
  return OpenDialog(message, [&](auto& window) { window.LoadPromptMessage(std::move(message), false); });
}
DialogWindow* WindowMessages::NewPromptMessageWindowBig(Message message) {
  return OpenDialog(message, [&](auto& window) { window.LoadPromptMessageBig(std::move(message)); });
}
DialogWindow* WindowMessages::NewClosablePromptMessageWindow(Message message) {
  return OpenDialog(message, [&](auto& window) { window.LoadClosablePromptMessage(std::move(message)); });
}
DialogWindow* WindowMessages::NewConfirmMessageWindow(Message message) {
  return OpenDialog(message, [&](auto& window) { window.LoadConfirmMessage(std::move(message)); });
}
void WindowMessages::NewMessageWindow(DialogWindow::TYPE type, Message message) {
  OpenDialog(message, [&](auto& window) { window.LoadMessage(type, std::move(message)); });
}

void WindowMessages::NewResponseWindow(Message message, bool flipped) {
  auto& windows = Current::windows();
  windows.Open<ResponseWindow>(windows.UTILITY, message.layer, message, flipped);
}

void WindowMessages::NewTextWindow(const std::string& title, const std::string& desc, WindowPlace place) {
  auto& windows = Current::windows();
  windows.OpenWith<TextWindow>(windows.UTILITY, place,
                               [&](TextWindow& window) { window.LoadMessage(title, desc); });
}

}  // namespace stelmaran

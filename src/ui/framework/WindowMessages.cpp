// How the game tells the player what went wrong, and what it wants to know.
#include "character/model/Purse.h"
#include "character/profile/CharacterProfileWindow.h"
#include "core/D.h"
#include "core/ErrorCode.h"
#include "core/TellPlayer.h"
#include "crafting/model/CraftBook.h"
#include "crafting/recipes/CraftTradeWindow.h"
#include "data/GameRequirement.h"
#include "data/language/Language.h"
#include "items/model/goods/ServiceRef.h"
#include "startup/GameData.h"
#include "store/services/ServiceWindows.h"
#include "store/shop/ShopWindow.h"
#include "ui/framework/ResponseWindow.h"
#include "ui/framework/TextWindow.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

const bool modelsHeard = [] {
  TellPlayer::refusal = [](int errorCode) {
    if (auto& windows = GameData::instance().windowGenerator) windows->ShowErrorCode(errorCode);
  };
  TellPlayer::error = [](std::string_view link) {
    if (auto& windows = GameData::instance().windowGenerator)
      windows->NewConfirmMessageWindow(windows->GetErrorName(), Language::GetString(link),
                                       Language::GetString("ui_yes"), [] {});
  };
  return true;
}();

}  // namespace

std::string WindowGenerator::GetErrorName() const { return Language::GetString("error_name"); }

void WindowGenerator::ShowError(const std::string& desc, int layer) {
  D::LogError(fmt::format("WindowGenerator:ShowError {}", desc));
  NewConfirmMessageWindow({.title = GetErrorName(), .description = desc, .layer = layer});
}

void WindowGenerator::ShowDialogMessage(const std::string& title, const std::string& message) {
  NewConfirmMessageWindow({.title = title, .description = message, .layer = GameContainer::LAYER_ERROR});
}

// What the player is short of can be bought: in a tab of the service window, or else in a list of its own.
void WindowGenerator::ShowErrorCode(int errorCode, int layer) {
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
    auto sell = [this, errorCode, type = purse->service] {
      auto tab = std::ranges::find(tabs, errorCode, &std::pair<int, int>::first);
      if (tab == std::end(tabs)) return ShowServiceType(type);
      NewServiceWindow(tab->second);
    };
    NewPromptMessageWindow(
        {.title = GetErrorName(), .description = message, .onConfirm = sell, .layer = layer});
    return;
  }
  std::string update = Language::GetString("ui_update");
  if (errorCode == ErrorCode::MOBILE_VERSION) {
    NewConfirmMessageWindow({.title = update,
                             .description = message,
                             .okLabel = update,
                             .onConfirm = [this] { ShowPlatform(); },
                             .layer = layer});
  } else if (errorCode == ErrorCode::SWF_VERSION) {
    NewConfirmMessageWindow({.title = update,
                             .description = message,
                             .okLabel = Language::GetString("ui_reload"),
                             .layer = layer});
  } else {
    NewConfirmMessageWindow({.title = GetErrorName(), .description = message, .layer = layer});
  }
}

bool WindowGenerator::Unlocked(const GameRequirement& requirement) {
  auto missing = requirement.GetRequirementsText();
  if (!missing) return true;
  if (auto* dialog = requirement.GetDialogLocked())
    NewDialogPopup(*dialog);
  else
    ShowError(*missing);
  return false;
}

void WindowGenerator::showAugmentError(const std::string& error) {
  D::LogError(fmt::format("AugmentError {}", error));
  NewClosablePromptMessageWindow({.title = GetErrorName(),
                                  .description = error,
                                  .okLabel = Language::GetString("ui_craft"),
                                  .cancelLabel = Language::GetString("ui_shop"),
                                  .onConfirm = [this] { onAugmentErrorCraft(); },
                                  .onCancel = [this] { onAugmentErrorShop(); }});
}
void WindowGenerator::onAugmentErrorCraft() {
  NewCraftTradeWindow(CraftBook::getItemsByResultType(ItemRef::ITEM_TYPE_AUGMENT));
}
void WindowGenerator::onAugmentErrorShop() {
  constexpr int TAB_GEAR = 1;
  NewShopWindow(allTiles, TAB_GEAR);
}

// ---- factories

// A hero's card that has opened above the chat or the banner must not hide the answers to its buttons.
WindowPlace WindowGenerator::PlaceOf(const Message& message) const {
  auto* card = message.layer < 0 ? GetDialogByClass<CharacterProfileWindow>() : nullptr;
  return WindowPlace(card ? card->layer : message.layer).Showing(message.tiles);
}

DialogWindow* WindowGenerator::NewPromptMessageWindow(Message message) {
  return OpenWith<DialogWindow>(DIALOG, PlaceOf(message), [&](DialogWindow& window) {
    window.LoadPromptMessage(std::move(message), false);
  });
}
DialogWindow* WindowGenerator::NewPromptMessageWindowBig(Message message) {
  return OpenWith<DialogWindow>(DIALOG, PlaceOf(message), [&](DialogWindow& window) {
    window.LoadPromptMessageBig(std::move(message));
  });
}
DialogWindow* WindowGenerator::NewClosablePromptMessageWindow(Message message) {
  return OpenWith<DialogWindow>(DIALOG, PlaceOf(message), [&](DialogWindow& window) {
    window.LoadClosablePromptMessage(std::move(message));
  });
}
DialogWindow* WindowGenerator::NewConfirmMessageWindow(Message message) {
  return OpenWith<DialogWindow>(DIALOG, PlaceOf(message),
                                [&](DialogWindow& window) { window.LoadConfirmMessage(std::move(message)); });
}

void WindowGenerator::NewMessageWindow(DialogWindow::TYPE type, Message message) {
  OpenWith<DialogWindow>(DIALOG, PlaceOf(message),
                         [&](DialogWindow& window) { window.LoadMessage(type, std::move(message)); });
}

void WindowGenerator::NewResponseWindow(Message message, bool flipped) {
  Open<ResponseWindow>(UTILITY, message.layer, message, flipped);
}

void WindowGenerator::NewTextWindow(const std::string& title, const std::string& desc, WindowPlace place) {
  OpenWith<TextWindow>(UTILITY, place, [&](TextWindow& window) { window.LoadMessage(title, desc); });
}

}  // namespace stelmaran

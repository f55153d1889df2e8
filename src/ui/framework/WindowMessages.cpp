// How the game tells the player what went wrong, and what it wants to know.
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
  NewConfirmMessageWindow(GetErrorName(), desc, "", {}, nullptr, layer);
}

void WindowGenerator::ShowDialogMessage(const std::string& title, const std::string& message) {
  NewConfirmMessageWindow(title, message, "", {}, nullptr, GameContainer::LAYER_ERROR);
}

// What the player is short of can be bought: by a tab of the service window, or by the type of service.
void WindowGenerator::ShowErrorCode(int errorCode, int layer) {
  struct Offer {
    int errorCode, tab, serviceType = 0;
  };
  constexpr Offer offers[] = {
      {ErrorCode::NOT_ENOUGH_CREDITS, ServiceWindow::TAB_CREDITS},
      {ErrorCode::NOT_ENOUGH_GOLD, ServiceWindow::TAB_GOLD},
      {ErrorCode::NOT_ENOUGH_ENERGY, ServiceWindow::TAB_ENERGY},
      {ErrorCode::NOT_ENOUGH_TICKETS, ServiceWindow::TAB_TICKETS},
      {ErrorCode::NOT_ENOUGH_CHANGENAME, ServiceWindow::TAB_OTHER},
      {ErrorCode::NOT_ENOUGH_SHARDS, -1, ServiceRef::SERVICE_TYPE_SHARDS},
      {ErrorCode::NOT_ENOUGH_TOKENS, -1, ServiceRef::SERVICE_TYPE_TOKENS},
      {ErrorCode::NOT_ENOUGH_BADGES, -1, ServiceRef::SERVICE_TYPE_BADGES},
      {ErrorCode::NOT_ENOUGH_SEALS, -1, ServiceRef::SERVICE_TYPE_SEALS},
  };
  D::LogError(fmt::format("WindowGenerator:ShowErrorCode {}", errorCode));
  if (errorCode == ErrorCode::NONE) return;
  std::string message = ErrorCode::getErrorMessage(errorCode);
  for (auto offer : offers) {
    if (offer.errorCode != errorCode) continue;
    auto accept = [this, offer] {
      if (offer.tab < 0) return ShowServiceType(offer.serviceType);
      NewServiceWindow(offer.tab);
    };
    NewPromptMessageWindow(GetErrorName(), message, "", "", accept, {}, nullptr, layer);
    return;
  }
  std::string update = Language::GetString("ui_update");
  if (errorCode == ErrorCode::MOBILE_VERSION) {
    NewConfirmMessageWindow(update, message, update, [this] { ShowPlatform(); }, nullptr, layer);
  } else if (errorCode == ErrorCode::SWF_VERSION) {
    NewConfirmMessageWindow(update, message, Language::GetString("ui_reload"), {}, nullptr, layer);
  } else {
    NewConfirmMessageWindow(GetErrorName(), message, "", {}, nullptr, layer);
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
  NewClosablePromptMessageWindow(
      GetErrorName(), error, Language::GetString("ui_craft"), Language::GetString("ui_shop"),
      [this] { onAugmentErrorCraft(); }, [this] { onAugmentErrorShop(); });
}
void WindowGenerator::onAugmentErrorCraft() {
  NewCraftTradeWindow(CraftBook::getItemsByResultType(ItemRef::ITEM_TYPE_AUGMENT));
}
void WindowGenerator::onAugmentErrorShop() {
  constexpr int TAB_GEAR = 1;
  NewShopWindow(allTiles, TAB_GEAR);
}

// ---- factories

DialogWindow* WindowGenerator::NewPromptMessageWindow(
    const std::string& title, const std::string& description, const std::string& okBtnLabel,
    const std::string& cancelBtnLabel, Callback onOkCallback, Callback onCancelCallback, Object* parent,
    int layer, const Tiles& classes, int okBtnColor, int cancelBtnColor) {
  return OpenWith<DialogWindow>(DIALOG, {nullptr, classes, layer}, [&](DialogWindow& window) {
    window.LoadPromptMessage({title, description, okBtnLabel, cancelBtnLabel, std::move(onOkCallback),
                              std::move(onCancelCallback), parent, "", okBtnColor, cancelBtnColor},
                             false);
  });
}

DialogWindow* WindowGenerator::NewPromptMessageWindowBig(
    const std::string& title, const std::string& description, const std::string& okBtnLabel,
    const std::string& cancelBtnLabel, Callback onOkCallback, Callback onCancelCallback, Object* parent,
    int layer, const Tiles& classes, int okBtnColor, int cancelBtnColor) {
  return OpenWith<DialogWindow>(DIALOG, {nullptr, classes, layer}, [&](DialogWindow& window) {
    window.LoadPromptMessageBig({title, description, okBtnLabel, cancelBtnLabel, std::move(onOkCallback),
                                 std::move(onCancelCallback), parent, "", okBtnColor, cancelBtnColor});
  });
}

DialogWindow* WindowGenerator::NewClosablePromptMessageWindow(
    const std::string& title, const std::string& description, const std::string& okBtnLabel,
    const std::string& cancelBtnLabel, Callback onOkCallback, Callback onCancelCallback, Object* parent,
    int layer, int okBtnColor, int cancelBtnColor) {
  return OpenWith<DialogWindow>(DIALOG, {nullptr, {}, layer}, [&](DialogWindow& window) {
    window.LoadClosablePromptMessage({title, description, okBtnLabel, cancelBtnLabel, std::move(onOkCallback),
                                      std::move(onCancelCallback), parent, "", okBtnColor, cancelBtnColor});
  });
}

DialogWindow* WindowGenerator::NewConfirmMessageWindow(const std::string& title,
                                                       const std::string& description,
                                                       const std::string& buttonLabel, Callback callback,
                                                       Object* parent, int layer, int btnColor) {
  return OpenWith<DialogWindow>(DIALOG, {nullptr, {}, layer}, [&](DialogWindow& window) {
    window.LoadConfirmMessage(
        {title, description, buttonLabel, "", std::move(callback), {}, parent, "", btnColor});
  });
}

void WindowGenerator::NewMessageWindow(DialogWindow::TYPE type, const std::string& title,
                                       const std::string& description, Object* parent,
                                       const std::string& callerLink, int layer, int btnColor, int okBtnColor,
                                       int cancelBtnColor) {
  OpenWith<DialogWindow>(DIALOG, {nullptr, {}, layer}, [&](DialogWindow& window) {
    int okColor = type == DialogWindow::TYPE_OK ? btnColor : okBtnColor;
    window.LoadMessage(type,
                       {title, description, "", "", {}, {}, parent, callerLink, okColor, cancelBtnColor});
  });
}

void WindowGenerator::NewResponseWindow(const std::string& name, const std::string& desc,
                                        const std::string& yesText, const std::string& noText, bool flipped,
                                        Callback onConfirmCallback, Callback onCancelCallback, int layer) {
  Open<ResponseWindow>(UTILITY, {nullptr, {}, layer}, name, desc, yesText, noText, flipped, onConfirmCallback,
                       onCancelCallback);
}

void WindowGenerator::NewTextWindow(const std::string& title, const std::string& desc, Object* dialogParent,
                                    int layer) {
  OpenWith<TextWindow>(UTILITY, {dialogParent, {}, layer},
                       [&](TextWindow& window) { window.LoadMessage(title, desc); });
}

}  // namespace stelmaran

#pragma once
#include "ui/framework/DialogWindow.h"
#include "ui/menu/layers/GameContainer.h"

namespace stelmaran {

class GameRequirement;

// How the game tells the player what went wrong, and asks what he wants. Texts left empty say yes, no and
// close.
class WindowMessages {
 public:
  void ShowError(const std::string& desc, int layer = GameContainer::LAYER_ERROR);
  void ShowErrorCode(int errorCode, int layer = GameContainer::LAYER_ERROR);
  void ShowDialogMessage(const std::string& title, const std::string& message);
  std::string GetErrorName() const;
  void showAugmentError(const std::string& error);    // offers two ways to more augments
  bool Unlocked(const GameRequirement& requirement);  // otherwise the player hears what is missing

  DialogWindow* NewPromptMessageWindow(Message message);
  DialogWindow* NewPromptMessageWindowBig(Message message);
  DialogWindow* NewClosablePromptMessageWindow(Message message);
  DialogWindow* NewConfirmMessageWindow(Message message);
  DialogWindow* NewConfirmMessageWindow(const std::string& title, const std::string& description,
                                        const std::string& buttonLabel = "",
                                        std::function<void()> callback = {}) {
    return NewConfirmMessageWindow({.title = title,
                                    .description = description,
                                    .okLabel = buttonLabel,
                                    .onConfirm = std::move(callback)});
  }
  void NewMessageWindow(DialogWindow::TYPE type, Message message);
  void NewTextWindow(const std::string& title, const std::string& desc, WindowPlace place = {});

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void NewResponseWindow(Message message, bool flipped = false);
};

}  // namespace stelmaran

#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// What a message window says, and who hears the answer.
struct Message {
  std::string title, description;
  std::string okLabel, cancelLabel;  // else the usual words
  std::function<void()> onConfirm, onCancel;
  Ref<const engine::Mortal> asker;  // with whom the question goes, and what would have come of it
  // Is sent "DialogYesReciever" or "DialogNoReciever" with callerLink appended; else as the asker.
  Ref<Object> parent;
  std::string callerLink;
  int okColor = -1, cancelColor = -1;  // of the buttons; -1: as the layout has them
  int layer = -1;
  std::vector<int> tiles;  // of WindowGenerator::Tile, which it shows
};

// A message with one button, or a question with two. The back key says no and the forward key yes; the close
// button gives no answer.
class DialogWindow : public WindowsMain {
 public:
  enum TYPE { TYPE_OK, TYPE_YES_NO };

  void LoadMessage(TYPE type, Message message, bool big = false);
  void LoadConfirmMessage(Message message);
  void LoadPromptMessage(Message message, bool showCloseBtn = true);
  void LoadPromptMessageBig(Message message) { LoadMessage(TYPE_YES_NO, std::move(message), true); }
  void LoadClosablePromptMessage(Message message) { LoadMessage(TYPE_YES_NO, std::move(message)); }

  void DoYes();
  void DoNo();
  void ShowEulaButton();

 private:
  void OnEulaBtn();
  void Answer(const char* operation, const std::function<void()>& callback);

  Message message;
  Ref<Text> titleTxt, descriptionTxt;
  Ref<Button> yesBtn, noBtn, acceptBtn, eulaBtn;

  COMPONENT(DialogWindow, WindowsMain, titleTxt, descriptionTxt, yesBtn, noBtn, acceptBtn, eulaBtn, DoYes,
            DoNo, OnEulaBtn)
};

}  // namespace stelmaran

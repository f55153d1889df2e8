#pragma once
#include "engine/text/InputField.h"
#include "social/ChatData.h"
#include "social/chat/ChatStream.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// One chat, and the field to write into it. A derived class says where a message goes; its layout is based on
// "ui/chat/ChatBoxViews". While the box isn't shown, what arrives waits and counts as unread.
class ChatBox : public engine::Component {
 public:
  void LoadDetails(int lineLimit, int inputLength, bool withInitials);

  void ParseMessage(const ServerObject& message);  // a line, or a refusal
  void ParseData(const ChatData& message, bool update = true);
  void ShowError(const std::string& text);  // a notice among the lines
  void UpdateText();                        // writes what waits
  void ClearChat();
  void SendAMessage(const std::string& text);

  int pendingCount() const { return int(pending.size()); }
  bool isEmpty() const { return stream->lineCount() == 0; }
  std::string GetContents() const { return stream->text(); }
  std::string GetNameColor(const ChatData& sender) const;  // the name, in its colour
  int GetLayer() const;                                    // of its window

  void DoEnable();
  void DoDisable();
  void TakeKeyboard();  // not on a phone, where that would cover the lines
  void ReleaseKeyboard();

  bool shown = false;

 protected:
  virtual void DoMessage(const std::string& /*text*/) {}
  virtual bool isSwitchedOff() const { return false; }  // by the player
  virtual bool showsLevels() const { return true; }
  void OnLateFrame() override;

 private:
  // A burst of three messages, then one more every two seconds.
  class SpamGuard {
   public:
    bool Admit(double now);

   private:
    int count = 0;
    std::optional<double> nextTick;
  };

  void AddText(std::string line, bool update);
  void DoSlashCommand(const std::string& text);
  void ShowHelp();
  void ShowProfile(const std::string& name);
  void OnNameClicked(const std::string& link);
  void OnSendBtn();
  void OnSubmitInputTxt();
  void OnInputChange();
  void Copy();
  void Paste();

  Ref<ChatStream> stream;
  Ref<engine::InputField> inputTxt;
  Ref<Button> sendBtn;
  Ref<Object> chatEmptyTxt;
  int messageLines = 0;
  bool showInitials = false;
  std::deque<std::string> pending;
  SpamGuard spam;
  std::string copiedText;  // what is copied here can be pasted only here
  bool middleHeld = false;

  COMPONENT(ChatBox, Component, stream, inputTxt, sendBtn, (chatEmptyTxt, "chatEmptyTxt?"))
};

}  // namespace stelmaran

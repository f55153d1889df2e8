#pragma once
#include "engine/text/InputField.h"
#include "social/chat/ChatStream.h"
#include "social/model/ChatData.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// An entry of a chat, in rich text: who speaks, or a whole notice, and what is said.
struct ChatText {
  std::string html, text;
};

// One chat, and the field to write into it. A derived class says where a message goes; its layout is based on
// "ui/chat/ChatBoxViews". While the box isn't shown, what arrives waits and counts as unread.
class ChatBox : public engine::Component {
 public:
  void LoadDetails(int lineLimit, int inputLength, bool withInitials);

  void ParseMessage(const ServerObject& message);  // a line, or a refusal
  void ParseData(const ChatData& message, bool update = true);
  // A notice among the lines; without a colour in that of errors.
  void ShowError(const std::string& text, std::optional<std::string_view> color = {});
  void AddText(ChatText entry, bool update = true);
  void UpdateText();  // writes what waits
  void ClearChat();
  void ClearInput() { inputTxt->SetText(""); }
  void SendAMessage(const std::string& text);

  int pendingCount() const { return int(pending.size()); }
  bool isEmpty() const { return stream->lineCount() == 0; }
  std::string GetContents() const { return stream->text(); }
  std::string GetNameColor(const ChatData& sender) const;  // the name, in its colour
  static std::string GetColoredText(std::string_view text, std::string_view color);
  int GetLayer() const;  // of its window

  void DoEnable();
  void DoDisable();
  void TakeKeyboard();  // not on a phone, where that would cover the lines

  bool shown = false;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void AddBlankLines(int count);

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
  std::deque<ChatText> pending;
  std::map<int, std::string> speakers;  // their names, which a link can't carry whole
  SpamGuard spam;
  std::string copiedText;  // what is copied here can be pasted only here
  bool middleHeld = false;

  COMPONENT(ChatBox, Component, stream, inputTxt, sendBtn, (chatEmptyTxt, "chatEmptyTxt?"))
};

}  // namespace stelmaran

/*
 * Runs a chat in both directions. Arriving messages are filtered, coloured and queued by AddText,
 * and UpdateText moves the queue into the stream; while the box isn't shown, the queue is what
 * counts as unread. Notices and errors take the same way. What the player writes goes through
 * SendAMessage, which refuses it, treats it as a command or hands it to DoMessage. LoadDetails has
 * to come first, as it sets the line limit and connects the handlers.
 */
#include "social/chat/ChatBox.h"

#include <sstream>

#include "audio/PlaySoundLink.h"
#include "core/ErrorCode.h"
#include "core/Filter.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "core/util/Literal.h"
#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "dungeon/Dungeon.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/motion/Clock.h"
#include "engine/system/Clipboard.h"
#include "engine/text/Unicode.h"
#include "session/Project.h"
#include "social/chat/ChatCommands.h"
#include "social/chat/ChatPlayerWindow.h"
#include "startup/Current.h"
#include "startup/Main.h"
#include "store/model/AdGor.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

using engine::Input;

namespace {

constexpr std::string_view PLAIN_CHAT_COLOR = "FFFFFF";

std::string OnOneLine(std::string text) {
  std::ranges::replace_if(text, [](char c) { return c == '\n' || c == '\r' || c == '\t'; }, ' ');
  return text;
}

std::string NameLink(const ChatData& sender, std::string_view label) {
  std::string name = Util::GetRawString(Util::Literal(sender.name));
  // A quote inside the name would end the link's attribute early. The result reads like "12,Bo",
  // of which OnNameClicked uses only the id.
  std::erase(name, '"');
  return fmt::format("<link=\"{},{}\"><b>{}</b></link>", sender.charID, name, label);
}

}  // namespace

void ChatBox::LoadDetails(int lineLimit, int inputLength, bool withInitials) {
  messageLines = lineLimit;
  showInitials = withInitials;
  shown = true;
  inputTxt->characterLimit = inputLength;
  inputTxt->changed.Add(this, &ChatBox::OnInputChange);
  inputTxt->submitted.Add(this, &ChatBox::OnSubmitInputTxt);
  sendBtn->clicked.Add(this, &ChatBox::OnSendBtn);
  stream->LINK_CLICKED.Add(this, &ChatBox::OnNameClicked);
  stream->RIGHT_CLICKED.Add(this, &ChatBox::Copy);
  // No change has been reported yet, so the send button gets its first state here.
  OnInputChange();
  UpdateText();
}

int ChatBox::GetLayer() const {
  auto* window = object()->GetAbove<WindowsMain>();
  return window ? window->layer : -1;
}

std::string ChatBox::GetColoredText(std::string_view text, std::string_view color) {
  return fmt::format("<color=#{}>{}</color>", color, text);
}

// ---- what arrives

void ChatBox::ParseMessage(const ServerObject& message) {
  if (!message.Has(Keys::ERROR_CODE)) {
    if (auto line = ChatData::fromServerObject(message)) ParseData(*line);
    return;
  }
  int code = message.GetInt(Keys::ERROR_CODE);
  auto error = ErrorCode::getErrorMessage(code);
  if (code == ErrorCode::CHAT_MUTED) {
    auto left = Util::TimeFormatClean(float(message.GetLong(Keys::CHARACTER_CHAT_MUTE_TIME)));
    auto reason = VariableBook::GetChatMuteReason(message.GetInt(Keys::CHARACTER_CHAT_MUTE_REASON));
    error = Util::ParseStringValues(error, {left, reason}, false);
  }
  ShowError(error);
}

void ChatBox::ParseData(const ChatData& message, bool update) {
  auto& hero = *Character::Playing();
  // Admins and moderators are shown even to a hero who ignores them.
  if (!message.admin && !message.moderator && hero.getChatIgnore(message.charID)) return;
  std::string body = Current::device().filterDisabled ? message.message : Filter::filter(message.message);
  auto head = GetNameColor(message);
  if (showsLevels()) head += " " + GetColoredText(fmt::format("({})", message.level), "999999");
  // The link goes round name and level together, so both can be clicked; the hero's own name gets
  // none.
  if (message.charID != hero.id) head = NameLink(message, head);
  if (hero.moderator) speakers[message.charID] = message.name;
  AddText({head + ": ", Util::Literal(body, Util::WHOLE_TEXT)}, update);
}

std::string ChatBox::GetNameColor(const ChatData& sender) const {
  auto& book = VariableBook::Get();
  bool own = sender.charID == Character::Playing()->id;
  std::string_view color = own ? book.chatTextColorSelf.value_or(PLAIN_CHAT_COLOR)
                               : book.chatTextColorOthers.value_or(PLAIN_CHAT_COLOR);
  // Later lines win over earlier ones, and admin over all. The moderator's colour leaves out the
  // hero: a moderator with hasVipgor sees their own name in the VIPGOR colour, while others see it
  // in that of moderators.
  if (sender.hasVipgor) color = AdGor::VIPGOR_NAMEPLATE_COLOR;
  if (sender.moderator && !own) color = book.chatTextColorModerator.value_or(PLAIN_CHAT_COLOR);
  if (sender.admin) color = book.chatTextColorAdmin.value_or(PLAIN_CHAT_COLOR);
  auto initials = showInitials ? Util::Literal(sender.guildInitials) : "";
  return GetColoredText(Util::ParseName(Util::Literal(sender.name), initials, false), color);
}

void ChatBox::ShowError(const std::string& text, std::optional<std::string_view> color) {
  std::string_view ofErrors = VariableBook::Get().chatTextColorError.value_or(PLAIN_CHAT_COLOR);
  AddText({GetColoredText(text, color.value_or(ofErrors))});
}

void ChatBox::AddBlankLines(int count) {
  for (int i = 0; i < count; ++i) AddText({});
}

void ChatBox::AddText(ChatText entry, bool update) {
  pending.push_back(std::move(entry));
  // The oldest entry makes room: with a limit of 50, the 51st pushes out the first. Before
  // LoadDetails the limit is 0, so an entry would be dropped at once.
  if (pendingCount() > messageLines) pending.pop_front();
  if (chatEmptyTxt) chatEmptyTxt->SetActive(false);
  // With update false the entry waits even in a shown box, until something calls UpdateText.
  if (shown && update) UpdateText();
}

void ChatBox::UpdateText() {
  for (auto& [html, text] : pending) stream->Append(html + text, messageLines);
  pending.clear();
  if (chatEmptyTxt) chatEmptyTxt->SetActive(isEmpty());
}

void ChatBox::ClearChat() {
  pending.clear();
  stream->Clear();
  UpdateText();
}

// ---- what the player writes

void ChatBox::OnInputChange() { Util::SetButton(sendBtn.get(), !inputTxt->text().empty()); }

void ChatBox::OnSubmitInputTxt() {
  // Submitting with Control held sends nothing and leaves the text in the field.
  if (Input::IsControlHeld()) return;
  OnSendBtn();
  engine::Pointers::Used().Raise();
}

void ChatBox::OnSendBtn() {
  TakeKeyboard();
  SendAMessage(OnOneLine(inputTxt->text()));
}

void ChatBox::SendAMessage(const std::string& text) {
  // The field is emptied even if the text is then refused. As text is a reference, it must not be
  // the field's own string; OnSendBtn passes a separate one.
  ClearInput();
  auto refuse = [this](std::string_view link) { ShowError(Language::GetString(link)); };
  if (Util::removeExtraWhiteSpace(text).empty()) return refuse(LanguageLink::CHAT_ERROR_BLANK_MESSAGE);
  if (isSwitchedOff()) return refuse(LanguageLink::CHAT_ERROR_DISABLED);
  // Commands pass before the spam guard and don't count towards a burst, but a chat that is
  // switched off refuses them too.
  if (text.starts_with('/')) return DoSlashCommand(text);
  if (!spam.Admit(engine::Clock::RealNow())) return refuse(LanguageLink::CHAT_ERROR_SPAM);
  DoMessage(text);
}

// The count rises with each admitted message and falls by one at each tick. Messages at 0, 0.5 and
// 1 seconds are admitted and bring it to 3, with the first tick due at 2. One at 1.5 is refused;
// one at 2 finds the count lowered to 2 and passes.
bool ChatBox::SpamGuard::Admit(double now) {
  constexpr int burst = 3;
  constexpr double period = 2;
  while (nextTick && *nextTick <= now) {
    // The ticks stop one period after the count reaches zero. After three messages at second 0,
    // ticks at 2, 4 and 6 empty the count and the one at 8 ends them, so the next message starts a
    // new period.
    nextTick = count > 0 ? std::optional(*nextTick + period) : std::nullopt;
    count = std::max(0, count - 1);
  }
  if (count >= burst) return false;
  if (!nextTick) nextTick = now + period;
  ++count;
  return true;
}

void ChatBox::DoSlashCommand(const std::string& text) {
  std::string command, argument;
  // Words are split at white space and the rest is ignored: "/view Bo Li" gives "view" and "Bo". A
  // missing argument stays empty.
  std::istringstream(text.substr(1)) >> command >> argument;
  switch (ChatCommands::getCommand(Util::ToLower(command))) {
    case ChatCommands::HELP:
      return ShowHelp();
    case ChatCommands::CLEAR:
      return ClearChat();
    case ChatCommands::PROFILE:
      return ShowProfile(argument);
    case ChatCommands::TIME:
      return ShowError(Util::dateFormat(ServerExtension::instance().GetDate()));
    default:
      return ShowError(Language::GetString(LanguageLink::CHAT_ERROR_COMMAND));
  }
}

void ChatBox::ShowHelp() {
  auto help = Language::GetString(LanguageLink::CHAT_COMMANDS);
  for (auto& [aliases, desc] : ChatCommands::commands)
    help += fmt::format("<br> - {} - ({})", aliases.front(), Language::GetString(desc));
  ShowError(help);
}

void ChatBox::ShowProfile(const std::string& name) {
  auto& project = Current::project();
  auto& dungeon = project.dungeon;
  if (project.battle || (dungeon && dungeon->dungeonType == Dungeon::TYPE_GVE))
    return ShowError(Language::GetString(LanguageLink::CHAT_COMMAND_NOT_ABLE_IN_INSTANCE));
  // The player is sought by name here, so the id is 0.
  Current::windows().ShowPlayer(0, GetLayer(), name);
}

void ChatBox::OnNameClicked(const std::string& link) {
  auto* window = object()->GetAbove<WindowsMain>();
  if (window && window->disabled()) return;
  // Reading stops at the comma, so "12,Bo" gives 12.
  int id = std::atoi(link.c_str());
  PlaySoundLink("buttonclick");
  auto& windows = Current::windows();
  if (!Character::Playing()->moderator) return windows.ShowPlayer(id, GetLayer());
  windows.NewChatPlayerWindow(ChatSpeaker{.charID = id, .name = speakers[id], .log = GetContents()},
                              GetLayer());
}

// ---- the keyboard

void ChatBox::DoEnable() { object()->GetOrAdd<engine::GroupAlpha>()->interactable = true; }
void ChatBox::DoDisable() { object()->GetOrAdd<engine::GroupAlpha>()->interactable = false; }

void ChatBox::TakeKeyboard() {
  if (!AppInfo::IsMobile()) inputTxt->Activate();
}

// Late, so that the game's own keys have passed over this Escape, as they do while somebody types.
void ChatBox::OnLateFrame() {
  for (auto& stroke : Input::Strokes()) {
    if (stroke.control && stroke.key == "C") Copy();
    if (stroke.control && stroke.key == "V") Paste();
  }
  bool middle = Input::IsButtonHeld(engine::PointerButton::Middle);
  // True only in the frame in which the button is let go, so one click pastes once.
  if (std::exchange(middleHeld, middle) && !middle) Paste();
  if (inputTxt->hasFocus() && Input::IsKeyReleased("Escape")) Main::DoBack();
}

void ChatBox::Copy() {
  auto selected = stream->selectedText();
  if (selected.empty()) return;
  copiedText = OnOneLine(std::move(selected));
  // Paste works only while the system's clipboard is empty, so it is emptied here. Text copied
  // elsewhere afterwards fills it again and keeps the older copiedText from being pasted.
  engine::Clipboard::SetText("");
}

void ChatBox::Paste() {
  if (copiedText.empty() || !inputTxt->usable() || !engine::Clipboard::Text().empty()) return;
  std::string text = inputTxt->text() + copiedText;
  // Without a limit the whole text is taken. Otherwise end moves on by one character for each
  // place: with a limit of 5, "abc" and a pasted "defg" become "abcde". Going by characters, not
  // bytes, keeps a longer one from being cut in half.
  size_t end = inputTxt->characterLimit > 0 ? 0 : text.size();
  for (int room = inputTxt->characterLimit; room > 0 && end < text.size(); --room)
    engine::ReadCharacter(text, end);
  inputTxt->SetText(text.substr(0, end));
  inputTxt->SetCaret(inputTxt->text().size());
}

}  // namespace stelmaran

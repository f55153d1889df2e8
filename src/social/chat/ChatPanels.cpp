#include "social/chat/ChatPanels.h"

#include "core/ErrorCode.h"
#include "core/Util.h"
#include "core/util/Literal.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/ChatDALC.h"
#include "net/areas/GuildDALC.h"
#include "session/Project.h"
#include "social/chat/ChatWindow.h"
#include "social/model/ChatChannel.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownWindow.h"

namespace stelmaran {

// ---- the world

void ChatGlobalPanel::Create() {
  auto& book = VariableBook::Get();
  LoadDetails(book.worldChatMessageLimit, book.worldChatInputLength, true);
  channelDropdown->SetActive(book.worldChatChannels.size() > 1);
  auto* hero = Character::Playing();
  if (!hero) return;
  ShowChannel();
  hero->AddListener(CharacterEvent::CHAT_CHANGE, this, &ChatGlobalPanel::ShowChannel);
}

void ChatGlobalPanel::ShowChannel() {
  for (auto& channel : VariableBook::Get().worldChatChannels)
    if (channel.id == Character::Playing()->chatChannel()) dropTxt->SetText(channel.name);
}

bool ChatGlobalPanel::isSwitchedOff() const { return !Character::Playing()->chatEnabled(); }
bool ChatGlobalPanel::showsLevels() const { return isSwitchedOff() || !Current::device().hideLevelChat; }

void ChatGlobalPanel::DoMessage(const std::string& text) {
  ChatDALC::instance().doChatMessage(text).Forget();
}

void ChatGlobalPanel::OnChannelDropdown() {
  std::vector<MyDropdownItemModel> channels;
  for (auto& channel : VariableBook::Get().worldChatChannels) channels.push_back({channel.id, channel.name});
  auto& windows = Current::windows();
  if (auto* list = windows.NewDropdownWindow(Language::GetString(LanguageLink::UI_CHANNEL), GetLayer()))
    list->Offer(object(), channels, Character::Playing()->chatChannel(),
                [this](auto& channel) { OnChannelDropdownChange(channel); });
}

void ChatGlobalPanel::OnChannelDropdownChange(const MyDropdownItemModel& channel) {
  auto& hero = *Character::Playing();
  ShowError(Language::GetString(LanguageLink::UI_CHANNEL_CHANGE, {channel.title}));
  hero.chatChannel = channel.id;
  CharacterDALC::instance().doSaveConfig(hero).Forget();
}

// ---- the guild

void ChatGuildPanel::Create() {
  auto& book = VariableBook::Get();
  LoadDetails(book.guildChatMessageLimit, book.guildChatInputLength, false);
  DoUpdate();
}

void ChatGuildPanel::DoUpdate() {
  auto* guild = ChatWindow::guild();
  initialsTxt->object()->SetActive(guild);
  if (!guild) return ClearChat();
  initialsTxt->SetText(Util::ParseGuildInitials(Util::Literal(guild->initials), true));
  if (!guild->messages && !loadingIcon->activeSelf()) DoChatLoad();
}

void ChatGuildPanel::DoChatLoad() {
  ClearChat();
  loadingIcon->SetActive(true);
  DoDisable();
  GuildDALC::instance().doChatLoad().AwaitQuietly(
      engine::WhileAlive(this, [this](const ServerObject& reply) { OnChatLoad(reply); }));
}

void ChatGuildPanel::OnChatLoad(const ServerObject& reply) {
  DoEnable();
  ClearChat();
  loadingIcon->SetActive(false);
  if (reply.Has(Keys::ERROR_CODE)) return Current::windows().ShowErrorCode(reply.GetInt(Keys::ERROR_CODE));
  auto* guild = ChatWindow::guild();
  if (!guild) return;
  guild->setMessages(ChatData::listFromServerObject(reply));
  for (auto& message : *guild->messages) ParseData(message, false);
  UpdateText();
}

void ChatGuildPanel::DoMessage(const std::string& text) {
  if (!ChatWindow::guild()) return ShowError(ErrorCode::getErrorMessage(ErrorCode::NOT_IN_A_GUILD));
  GuildDALC::instance().doChatMessage(text).Forget();
}

}  // namespace stelmaran

#include "social/chat/ConversationWindow.h"

#include "core/util/Interface.h"
#include "core/util/Literal.h"
#include "data/VariableBook.h"
#include "engine/system/Screen.h"
#include "net/areas/ChatDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/LoadingScreen.h"
#include "ui/framework/WindowGenerator.h"
#include "world/grid/KeyDirection.h"

namespace stelmaran {

static WindowsMain* Fishing() { return Current::windows().GetDialogByClass("InstanceFishingInterface"); }

void ConversationChatBox::Create(const Conversation& conversation) {
  charID = conversation.charID;
  LoadDetails(VariableBook::Get().worldChatMessageLimit, VariableBook::Get().worldChatInputLength, true);
  for (auto& message : conversation.messages) ParseData(message, false);
  UpdateText();
}

void ConversationChatBox::DoMessage(const std::string& text) {
  ChatDALC::instance().doPrivateMessage(text, charID).Forget();
}

void ConversationWindowBg::SetBrightness(float brightness) {
  for (auto* image : object()->GetAllBelow<Image>()) Util::adjustBrightness(image, brightness);
}

// No further than its own size from the middle; the window itself minds the screen's edges.
void ConversationWindowBg::OnDrag(const engine::PointerEvent& event) {
  Object& panel = *object()->GetAbove<WindowsMain>()->panel;
  engine::Vector2 to = panel.box().anchoredPosition + event.delta / engine::Screen::StageScale();
  engine::Vector2 size = object()->size();
  if (std::abs(to.x) < size.x + 10 && std::abs(to.y) < size.y) panel.SetAnchoredPosition(to);
}

ConversationWindow* ConversationWindow::New(WindowGenerator& windows, Conversation& conversation,
                                            WindowPlace place) {
  place.unasked = true;
  const auto* field = engine::InputField::Selected();
  auto* written = field ? field->object()->GetAbove<ConversationWindow>() : nullptr;
  auto* opened = windows.OpenWith<ConversationWindow>(windows.CHAT, place, [&](ConversationWindow& window) {
    auto& open = windows.conversationsWindow;
    window.OnWindowClose.Add(&windows, [&open](ConversationWindow* closed) {  // and those cleared away
      std::erase_if(open, [&](auto& one) { return !one || one == closed; });
    });
    window.LoadDetails(conversation);
    window.FindPlace(int(open.size()), written);
    open.push_back(&window);
  });
  if (written) written->OnWriting();
  return opened;
}

// What has come with the banner lies above all conversations, unless it comes down. Not to their layer, where
// a fight would leave it.
void ConversationWindow::WriteTo(int charID, const std::string& name) {
  const auto& conversation = windows().ShowConversation(charID, name);
  for (auto* card : windows().GetDialogsByClass<WindowsMain>())
    if (card->layer == GameContainer::LAYER_NOTIFICATION) card->layer = GameContainer::LAYER_DIALOG;
  for (auto* window : windows().GetDialogsByClass<ConversationWindow>())
    if (window->shown == &conversation) window->ComeToFront(), window->AwaitText();
}

bool ConversationWindow::isOnTop() const {
  return std::ranges::none_of(windows().GetDialogsByClass<ConversationWindow>(),
                              [this](auto* other) { return other->sortingLayer() > sortingLayer(); });
}

// He sees what he writes, whoever else has something to say.
void ConversationWindow::OnWriting() {
  if (!isOnTop()) ComeToFront();
}

void ConversationWindow::ComeToFront() {
  WindowPlace place(layer);
  place.unasked = true;
  windows().Push(this, place);
}

// In a row from the corner, or from beside the one in which the player writes: he can read both.
void ConversationWindow::FindPlace(int othersOpen, const ConversationWindow* written) {
  constexpr int placesInRow = 4;
  engine::Vector2 first = panel->box().anchoredPosition;
  if (written) {
    first = written->panel->box().anchoredPosition;
    first.x += (first.x > 0 ? -1 : 1) * (panel->size().x + 20);
    --othersOpen;
  }
  panel->SetAnchoredPosition(first + engine::Vector2(-24, -34) * float(othersOpen % placesInRow));
}

void ConversationWindow::LoadDetails(Conversation& with) {
  shown = &with;
  with.CHANGE.Add(this, &ConversationWindow::OnConversationChange);
  nameTxt->SetText(Util::Literal(with.name));
  chatBox->Create(with);
  chatBox->object()->GetBelow<engine::InputField>()->selected.Add(this, &ConversationWindow::OnWriting);
  ListenForForward([] {
    bool covered =
        Current::windows().GetDialogCountWithout({"ConversationWindow", "InstanceFishingInterface"});
    if (auto* fishing = covered ? nullptr : Fishing()) fishing->DoForward();
  });
  CreateWindow({.scroll = false});
  Enable();
}

// Unless something covers it, or the player is writing elsewhere, or walks, fights or fishes by the keys.
void ConversationWindow::AwaitText() {
  if (engine::InputField::Selected() || !isOnTop() || windows().IsCovered(*this) || IsLoading()) return;
  if (!KeyDirection::Held() && !Current::project().battle && !Fishing()) chatBox->TakeKeyboard();
}

// Whole, with the ribbon and the cross that jut out of it: also after a drag or when the screen has shrunk.
void ConversationWindow::OnLateFrame() {
  constexpr engine::Vector2 jutting{10, 16};
  engine::Vector2 room = (object()->size() - panel->size()) / 2 - jutting, at = panel->box().anchoredPosition;
  auto within = [](float place, float most) { return most > 0 ? std::clamp(place, -most, most) : 0; };
  if (engine::Vector2 kept{within(at.x, room.x), within(at.y, room.y)}; kept != at)
    panel->SetAnchoredPosition(kept);
}

void ConversationWindow::OnConversationChange() { chatBox->ParseData(*shown->getLastMessage()); }

void ConversationWindow::OnClose() {
  OnWindowClose.Raise(this);
  WindowsMain::OnClose();
  DoDestroy();
}

}  // namespace stelmaran

#include "ui/framework/DialogWindow.h"

#include "data/HeroFacts.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/OverrideUIButtonColor.h"

namespace stelmaran {

namespace {

void Label(Button& button, const std::string& label, std::string_view otherwise) {
  button.object()->GetBelow<Text>(true)->SetText(label.empty() ? Language::GetString(otherwise) : label);
}

}  // namespace

void DialogWindow::LoadMessage(TYPE type, Message said, bool big) {
  message = std::move(said);
  for (const engine::Mortal* owner : {message.asker.get(), (const engine::Mortal*)message.parent.get()}) {
    if (!owner) continue;
    for (auto* callback : {&message.onConfirm, &message.onCancel}) *callback = WhileAlive(owner, *callback);
    GoWith(owner);
  }
  bool asks = type == TYPE_YES_NO;
  yesBtn->object()->SetActive(asks);
  noBtn->object()->SetActive(asks);
  acceptBtn->object()->SetActive(!asks);
  Label(*yesBtn, message.okLabel, LanguageLink::UI_YES);
  Label(*noBtn, message.cancelLabel, LanguageLink::UI_NO);
  Label(*acceptBtn, message.okLabel, LanguageLink::UI_CLOSE);
  for (auto [button, color] :
       {std::pair{yesBtn, message.okColor}, {acceptBtn, message.okColor}, {noBtn, message.cancelColor}})
    button->object()->GetOrAdd<OverrideUIButtonColor>()->SetCustom(color);
  titleTxt->SetText(message.title);
  descriptionTxt->SetText(message.description);
  if (big) panel->SetSizeDelta(panel->box().sizeDelta + engine::Vector2(13.4f, 16.6f));
  ListenForBack([this] { DoNo(); });
  ListenForForward([this] { DoYes(); });
  CreateWindow();
}

void DialogWindow::LoadConfirmMessage(Message message) {
  closeBtn->object()->SetActive(false);
  LoadMessage(TYPE_OK, std::move(message));
}
void DialogWindow::LoadPromptMessage(Message message, bool showCloseBtn) {
  closeBtn->object()->SetActive(showCloseBtn);
  LoadMessage(TYPE_YES_NO, std::move(message));
}

void DialogWindow::DoYes() { Answer("DialogYesReciever", message.onConfirm); }
void DialogWindow::DoNo() { Answer("DialogNoReciever", message.onCancel); }

// Whatever the answer opens lies above the leaving dialog.
void DialogWindow::Answer(const char* operation, const std::function<void()>& callback) {
  OnClose();
  if (message.parent) message.parent->Send(operation + message.callerLink);
  if (callback) callback();
}

void DialogWindow::ShowEulaButton() {
  eulaBtn->object()->SetActive(HeroFacts::Get().isNFT());
  Label(*eulaBtn, "", "eula");
}
void DialogWindow::OnEulaBtn() {
  windows().NewTextWindow(Language::GetString("eula"), Language::GetString(LanguageLink::EULA_NOTICE),
                          object());
}

}  // namespace stelmaran

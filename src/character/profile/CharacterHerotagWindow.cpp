/*
 * Shows a hero's name with its herotag and lets the player change the name, while the tag stays.
 * The first window opens the change form and listens to its NAME_CHANGE to show the new name at
 * once. The form checks the text, asks for confirmation, checks again and sends the name. An
 * accepted change updates the playing hero and then the listeners, a refusal shows the server's
 * error, and both close the form.
 */
#include "character/profile/CharacterHerotagWindow.h"

#include "character/model/Character.h"
#include "core/util/Literal.h"
#include "core/util/Parse.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/CharacterDALC.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

std::string WithHerotag(const std::string& name, const std::string& herotag) {
  // Both texts are made literal, so markup typed into a name is shown and not obeyed. The name Ana
  // with the tag 1234 reads Ana#1234, with the tag part in grey.
  return fmt::format("{}<color=#9FA9B5>#{}</color>", Util::Literal(name), Util::Literal(herotag));
}

void ApplyNewName(const ServerObject& reply) {
  Character& hero = *Character::Playing();
  // A change that used up no item leaves the hero's items alone.
  if (auto spent = ItemData::fromServerObject(reply)) hero.removeItem(*spent);
  hero.nameHasChanged = true;
  hero.name = reply.GetText(Keys::CHARACTER_NAME);
}

}  // namespace

// ---- showing it

CharacterHerotagWindow* CharacterHerotagWindow::New(WindowGenerator& windows, const HeroName& hero,
                                                    WindowPlace place) {
  return windows.Open<CharacterHerotagWindow>(windows.CHARACTER, place, hero);
}

void CharacterHerotagWindow::LoadDetails(const HeroName& hero) {
  // Kept, because NAME_CHANGE later brings only the name and ShowName has to add the tag again.
  _herotag = hero.herotag;
  ShowName(hero.name);
  // A hero whose name can't be changed here is shown without the buttons and the help.
  for (auto& part : {buttons, helpBtn}) part->SetActive(hero.changeable);
  CreateWindow();
}

void CharacterHerotagWindow::ShowName(const std::string& name) {
  nameTxt->SetText(WithHerotag(name, _herotag));
}

void CharacterHerotagWindow::OnChangeBtn() {
  // The form may fail to open, and then there is nothing to listen to.
  if (auto* form = windows().NewCharacterHerotagChangeWindow())
    form->NAME_CHANGE.Add(this, &CharacterHerotagWindow::ShowName);
}

void CharacterHerotagWindow::OnHelpBtn() {
  windows().NewTextWindow(Language::GetString(LanguageLink::HEROTAG_HELP_TITLE),
                          Util::parseMultiLine(Language::GetString(LanguageLink::HEROTAG_HELP_DESC)),
                          WindowPlace(object(), layer));
}

// ---- changing it

CharacterHerotagChangeWindow* CharacterHerotagChangeWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<CharacterHerotagChangeWindow>(windows.CHARACTER, place);
}

void CharacterHerotagChangeWindow::LoadDetails() {
  const Character& hero = *Character::Playing();
  oldNameTxt->SetText(WithHerotag(hero.name, hero.herotag));
  // The preview begins as the old name and follows the field from the first change on.
  newNameTxt->SetText(oldNameTxt->text);
  ShowForm(LanguageLink::UI_HEROTAG_TITLE, hero.name);
}

void CharacterHerotagChangeWindow::OnNameTxtValueChanged() {
  // Goes first, so that the preview shows the text as the form has left it.
  HeroNameForm::OnNameTxtValueChanged();
  newNameTxt->SetText(WithHerotag(nameTxt->text(), Character::Playing()->herotag));
}

// Of a reserved name the player hears only after confirming it.
void CharacterHerotagChangeWindow::DoChangeName() {
  if (!isTextInputDecent()) return;
  // The same name again is stopped here, before the player is asked to confirm it.
  if (nameTxt->text() == _currentName)
    return windows().ShowError(Language::GetString(LanguageLink::HEROTAG_CHANGENAME_REPEAT_ERROR));
  Prompt(Language::GetString(LanguageLink::UI_CONFIRM),
         Language::GetString(LanguageLink::UI_NAMECHANGE_CONFIRM, {_currentName, nameTxt->text()}, true),
         [this] { SendChanges(); });
}

void CharacterHerotagChangeWindow::SendChanges() {
  // The fuller check, made after the confirmation on the text as it stands then. A failure sends
  // nothing.
  if (!isTextInputValid()) return;
  // Before the request, so that the form can't be used again while it is under way.
  Disable();
  Ask(CharacterDALC::instance().doSaveHerotagName(nameTxt->text()), [this](auto& reply) { OnRenamed(reply); },
      {.apply = ApplyNewName, .refused = [this](auto& reply) { OnRefused(reply); }, .showError = false});
  if (auto& main = GameData::instance().main)
    main->UpdateLoading(Language::GetString(LanguageLink::UI_SAVING));
}

void CharacterHerotagChangeWindow::OnRenamed(const ServerObject& reply) {
  // Taken from the reply, not from the field, so the window shows the name as the server has it.
  _currentName = reply.GetText(Keys::CHARACTER_NAME);
  NAME_CHANGE.Raise(_currentName);
  OnClose();
}

// The error's text tells how long the hero has to wait.
void CharacterHerotagChangeWindow::OnRefused(const ServerObject& reply) {
  // Stored before the error is shown, since its text is made from this value. A reply without it
  // leaves the former wait in place.
  if (reply.Has(Keys::CHARACTER_CHANGENAME_COOLDOWN))
    Character::Playing()->changenameCooldown = reply.GetLong(Keys::CHARACTER_CHANGENAME_COOLDOWN);
  windows().ShowErrorCode(reply.GetInt(Keys::ERROR_CODE));
  OnClose();
}

}  // namespace stelmaran

/*
 * Lets the player pick a hero's gender, hair and skin on a preview, and a name if there is none
 * yet. LoadDetails fills the choice from the hero or at random, and each change goes through
 * UpdateDisplay, which rebuilds the figure. Saving checks a new name, asks for confirmation, and
 * then either raises CREATED_CHARACTER or sends the looks to the server. In the second case the
 * playing hero is updated from the reply, and SELECT is raised before the window closes.
 */
#include "character/profile/CharacterCustomizeWindow.h"

#include "character/drawing/CharacterDisplay.h"
#include "character/drawing/CharacterPuppetDefault.h"
#include "character/model/Character.h"
#include "core/Filter.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "core/util/Names.h"
#include "core/util/Random.h"
#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/CharacterDALC.h"
#include "startup/LoadingScreen.h"
#include "ui/framework/LeadBackTo.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

using namespace engine;

namespace {

// What the server has saved, and what it has used up for that.
void TakeLooks(Character& hero, const ServerObject& reply) {
  hero.name = reply.GetText(ServerConstants::CHARACTER_NAME);
  hero.gender = reply.GetText(ServerConstants::CHARACTER_GENDER);
  hero.hairID = reply.GetInt(ServerConstants::CHARACTER_HAIR);
  hero.hairColorID = reply.GetInt(ServerConstants::CHARACTER_HAIR_COLOR);
  hero.skinColorID = reply.GetInt(ServerConstants::CHARACTER_SKIN_COLOR);
  hero.customconsum = reply.GetText(ServerConstants::CONSUMABLE_TYPE_CUSTOMCONSUM);
  // The reply may name no item, and then nothing is taken from the hero.
  if (auto used = ItemData::fromServerObject(reply)) hero.removeItem(*used);
}

}  // namespace

CharacterCustomizeWindow* CharacterCustomizeWindow::New(WindowGenerator& windows) {
  // Without a playing hero this passes null, which opens the window for a new one.
  return New(windows, Character::Playing());
}

CharacterCustomizeWindow* CharacterCustomizeWindow::New(WindowGenerator& windows, const Character* hero,
                                                        WindowPlace place) {
  return windows.Open<CharacterCustomizeWindow>(windows.CHARACTER, place, hero);
}

void CharacterCustomizeWindow::LoadDetails(const Character* hero) {
  std::string name, shownName;
  // When this is skipped, for no hero or for one with imxG0Data, the name stays empty and the
  // window asks for a new one.
  if (hero && !hero->imxG0Data) {
    _gender = hero->gender();
    _hairID = hero->hairID();
    _hairColorID = hero->hairColorID();
    _skinColorID = hero->skinColorID();
    _customconsum = hero->customconsum();
    name = hero->name();
    // The suggestion goes into the field only. The name itself stays empty, so the hero still
    // counts as unnamed below.
    shownName = name.empty() ? AppInfo::GetPossibleCharacterName() : name;
  }
  _nameChange = name.empty();
  // Also replaces the looks just copied from a hero that has no name.
  if (_nameChange) Randomize();

  auto textOf = [](const Ref<Button>& button) { return button->object()->GetBelow<Text>(true); };
  textOf(saveBtn)->SetText(
      Language::GetString(_nameChange ? LanguageLink::UI_CREATE : LanguageLink::UI_SAVE));
  for (auto& left : {hairIDLeftBtn, hairColorIDLeftBtn, skinColorIDLeftBtn})
    textOf(left)->SetText(std::string(LEFT_ARROW));
  for (auto& right : {hairIDRightBtn, hairColorIDRightBtn, skinColorIDRightBtn})
    textOf(right)->SetText(std::string(RIGHT_ARROW));

  nameTxt->characterLimit = VariableBook::Get().characterNameLength;
  nameTxt->SetText(shownName);
  // A hero that has a name can't change it here.
  nameTxt->SetInteractable(_nameChange);
  // Comes after the looks are settled, since the figure is built from them.
  UpdateDisplay();
  CreateWindow();
}

// With a keyboard at hand the player can type the name at once.
void CharacterCustomizeWindow::DoStartWindow() {
  if (_nameChange && AppInfo::allowKeycodes()) nameTxt->Activate();
}

// ---- the choice

void CharacterCustomizeWindow::Take(const HeroLooks& looks) {
  // These replace what LoadDetails chose, and the preview is built again to show them.
  _gender = looks.genderMale ? "M" : "F";
  _hairID = looks.hairID;
  _hairColorID = looks.hairColorID;
  _skinColorID = looks.skinColorID;
  nameTxt->SetText(looks.name);
  UpdateDisplay();
}

void CharacterCustomizeWindow::Randomize() {
  _gender = Util::randomInt(0, 1) ? "M" : "F";
  // Hair styles count from 1, so this asks for 1 to 17. The colours count from 0, so theirs run
  // from 0 to 10 and from 0 to 5.
  _hairID = Util::randomInt(1, _hairStyles);
  _hairColorID = Util::randomInt(0, _hairColors - 1);
  _skinColorID = Util::randomInt(0, _skinColors - 1);
}

void CharacterCustomizeWindow::UpdateDisplay() {
  // The figure gets its looks when it is made, so the former one has to go first or both would
  // stand in the window.
  if (_display) _display->object()->Destroy();
  CharacterPuppetInfoDefault info(
      {CharacterPuppet::ParseGenderFromString(_gender), _hairID, _hairColorID, _skinColorID},
      {.scale = PUPPET_SCALE});
  _display = windows().GetCharacterDisplay(info);
  _display->SetCharacterDisplay(info);
  _display->object()->SetParent(placeholderDisplay.get());
  _display->SetLocalPosition({0, -30, 0});
  Util::ChangeLayer(_display->object(), "UI");
  auto* group = _display->object()->GetOrAdd<SortingGroup>();
  group->sortingLayer = "UI";
  // One above the window, so that the figure is drawn in front of it. UpdateSortingLayers keeps
  // the same distance when the window moves.
  group->sortingOrder = sortingLayer() + 1;

  genderTxt->SetText(_gender);
  hairIDTxt->SetText(fmt::format("{}", _hairID));
  UpdateHairColorIDSprite();
  UpdateSkinColorIDSprite();
}

void CharacterCustomizeWindow::UpdateHairColorIDSprite() {
  hairColorIDSprite->color = *Color::Parse(CharacterPuppetDefault::GetHairColor(_hairColorID));
}
void CharacterCustomizeWindow::UpdateSkinColorIDSprite() {
  skinColorIDSprite->color = *Color::Parse(CharacterPuppetDefault::GetSkinColor(_skinColorID));
}

void CharacterCustomizeWindow::UpdateSortingLayers(int order) {
  WindowsMain::UpdateSortingLayers(order);
  // The window can be sorted while there is no figure yet.
  if (_display) _display->Get<SortingGroup>()->sortingOrder = order + 1;
}

// The next or the former one, and around at the ends. A hero may come with a rare skin from beyond the last.
void CharacterCustomizeWindow::Choose(int& id, int first, int last, int step) {
  // Of 17 hair styles, a step up from 17 gives 1 and a step down from 1 gives 17. A skin of 9,
  // beyond the last at 5, goes to 0 on a step up.
  if (step > 0)
    id = id < last ? id + 1 : first;
  else
    id = id > first ? id - 1 : last;
  UpdateDisplay();
}
void CharacterCustomizeWindow::OnGender(std::string_view gender) {
  _gender = gender;
  UpdateDisplay();
}
void CharacterCustomizeWindow::OnRandomizeBtn() {
  Randomize();
  UpdateDisplay();
}
// Runs at each change of the text, so characters that a name may not have are dropped while
// typing.
void CharacterCustomizeWindow::OnValueChanged() { nameTxt->KeepOnly(Util::CharacterNameAllowed); }

// ---- saving

// Only a new name is judged: the filter may have grown since the hero got its own.
void CharacterCustomizeWindow::OnSaveBtn() {
  const std::string& name = nameTxt->text();
  // The empty name is tested first and has its own message, so the filter only sees names with
  // something in them.
  if (_nameChange && (name.empty() || !Filter::allow(name))) {
    auto reason = name.empty() ? LanguageLink::ERROR_BLANK_NAME : LanguageLink::ERROR_INVALID_NAME;
    windows().NewConfirmMessageWindow(windows().GetErrorName(), Language::GetString(reason));
    return LeadBackTo(nameTxt);
  }
  std::string question = _nameChange
                             ? Language::GetString(LanguageLink::UI_CUSTOMIZE_NAME_CONFIRM, {name}, true)
                             : Language::GetString(LanguageLink::UI_CUSTOMIZE_APPEARANCE_CONFIRM);
  // The callerLink is the ending of DialogYesRecieverCharacter and DialogNoRecieverCharacter,
  // which take the answer, so the three have to be renamed together.
  windows().NewMessageWindow(DialogWindow::TYPE_YES_NO,
                             {.title = Language::GetString(LanguageLink::UI_CONFIRM),
                              .description = Util::ParseString(question),
                              .parent = object(),
                              .callerLink = "Character"});
}

void CharacterCustomizeWindow::DialogYesRecieverCharacter() {
  // Put together only after the yes, from what the window holds at that moment.
  HeroLooks looks{nameTxt->text(), _gender == "M", _hairID, _hairColorID, _skinColorID};
  // A listener means that the hero is still being made: it gets the looks, and no request is sent.
  if (CREATED_CHARACTER.HasListeners()) {
    CREATED_CHARACTER.Raise(looks);
    return OnClose();
  }
  // Captures nothing of the window and looks the hero up when the reply comes, as there may be
  // none by then.
  auto apply = [](const ServerObject& reply) {
    if (auto* hero = Character::Playing()) TakeLooks(*hero, reply);
  };
  Ask(CharacterDALC::instance().doCustomize(looks, _customconsum), [this](auto&) { OnCustomize(); },
      {.apply = apply});
  ShowLoading(Language::GetString(LanguageLink::UI_SAVING));
}

void CharacterCustomizeWindow::OnCustomize() {
  SELECT.Raise();
  // Whoever waited for the save hears of it once, and the listeners are dropped before the window
  // closes.
  SELECT.Clear();
  OnClose();
}

}  // namespace stelmaran

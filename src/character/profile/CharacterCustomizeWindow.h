/*
 * Declares the window where a hero's looks are chosen, with the limits of each choice and the
 * handlers behind its buttons. The arrow handlers all pass their own id and range to Choose, which
 * steps it and refreshes the preview. Two events report the result, and whether CREATED_CHARACTER
 * has a listener decides which way a confirmed choice goes.
 */
#pragma once
#include "engine/text/InputField.h"
#include "engine/ui/Image.h"
#include "net/areas/HeroLooks.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class Character;
class CharacterDisplay;

// How a hero looks, on a live preview, and its name while it has none. A new hero is only a choice, which
// goes to whoever listens to CREATED_CHARACTER; the looks of the hero who plays are saved here.
//   windows.NewCharacterCustomizeWindow();                   the hero who plays
//   windows.NewCharacterCustomizeWindow(nullptr, object());  a new one, whoever plays meanwhile
class CharacterCustomizeWindow : public WindowsMain {
 public:
  // The f matters: 4 / 3 in whole numbers would be 1.
  static constexpr float PUPPET_SCALE = 4 / 3.f;
  static constexpr std::string_view LEFT_ARROW = "<", RIGHT_ARROW = ">";

  engine::Event<> SELECT;  // saved
  // Has to have its listener before the player confirms, or the looks are sent to the server as
  // those of the playing hero.
  engine::Event<const HeroLooks&> CREATED_CHARACTER;

  static CharacterCustomizeWindow* New(WindowGenerator& windows);
  static CharacterCustomizeWindow* New(WindowGenerator& windows, const Character* hero,
                                       WindowPlace place = {});
  void LoadDetails(const Character* hero);
  // Call it after LoadDetails, which would otherwise overwrite the looks and the name.
  void Take(const HeroLooks& looks);  // to begin with
  void UpdateSortingLayers(int order) override;
  void DoStartWindow() override;

 private:
  void Randomize();
  void UpdateDisplay();
  void UpdateHairColorIDSprite();
  void UpdateSkinColorIDSprite();
  // Changes the id in place; first and last both belong to the range.
  void Choose(int& id, int first, int last, int step);

  void OnGenderMaleBtn() { OnGender("M"); }
  void OnGenderFemaleBtn() { OnGender("F"); }
  void OnGender(std::string_view gender);
  // Styles run from 1 up to their count, while the colours below run from 0 to one less than
  // theirs.
  void OnHairIDLeftBtn() { Choose(_hairID, 1, _hairStyles, -1); }
  void OnHairIDRightBtn() { Choose(_hairID, 1, _hairStyles, 1); }
  void OnHairColorIDLeftBtn() { Choose(_hairColorID, 0, _hairColors - 1, -1); }
  void OnHairColorIDRightBtn() { Choose(_hairColorID, 0, _hairColors - 1, 1); }
  void OnSkinColorIDLeftBtn() { Choose(_skinColorID, 0, _skinColors - 1, -1); }
  void OnSkinColorIDRightBtn() { Choose(_skinColorID, 0, _skinColors - 1, 1); }
  void OnRandomizeBtn();
  void OnValueChanged();
  void OnSaveBtn();
  void DialogYesRecieverCharacter();
  // A no leaves the window open with the choice untouched.
  void DialogNoRecieverCharacter() {}
  void OnCustomize();

  static constexpr int _hairStyles = 17, _hairColors = 11, _skinColors = 6;
  // The gender is "M" or "F"; a choice taken from HeroLooks has only these two. The other text is
  // not chosen here and goes back to the server with the looks.
  std::string _gender, _customconsum;
  int _hairID = 1, _hairColorID = 0, _skinColorID = 0;
  // True while the hero has no name. It decides the label of the save button, whether the name can
  // be typed and whether it is checked.
  bool _nameChange = false;
  // A new one after every change, so don't keep a pointer to it elsewhere.
  Ref<CharacterDisplay> _display;

  Ref<Text> genderTxt, hairIDTxt;
  Ref<Image> hairColorIDSprite, skinColorIDSprite;
  Ref<engine::InputField> nameTxt;
  Ref<Button> saveBtn;
  Ref<Button> hairIDLeftBtn, hairColorIDLeftBtn, skinColorIDLeftBtn;
  Ref<Button> hairIDRightBtn, hairColorIDRightBtn, skinColorIDRightBtn;
  Ref<Object> placeholderDisplay;

  // Names the parts and the handlers of buttons and dialogs. OnCustomize is missing because the
  // code calls it itself.
  COMPONENT(CharacterCustomizeWindow, WindowsMain, genderTxt, hairIDTxt, hairColorIDSprite, skinColorIDSprite,
            nameTxt, saveBtn, hairIDLeftBtn, hairColorIDLeftBtn, skinColorIDLeftBtn, hairIDRightBtn,
            hairColorIDRightBtn, skinColorIDRightBtn, placeholderDisplay, OnGenderMaleBtn, OnGenderFemaleBtn,
            OnHairIDLeftBtn, OnHairIDRightBtn, OnHairColorIDLeftBtn, OnHairColorIDRightBtn,
            OnSkinColorIDLeftBtn, OnSkinColorIDRightBtn, OnRandomizeBtn, OnValueChanged, OnSaveBtn,
            DialogYesRecieverCharacter, DialogNoRecieverCharacter)
};

}  // namespace stelmaran

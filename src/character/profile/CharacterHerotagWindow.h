#pragma once
#include "character/profile/HeroNameForm.h"

namespace stelmaran {

struct HeroName {
  std::string name, herotag;
  bool changeable = false;
};

// A hero's name with the tag that tells it from its namesakes. The own hero may go on to another name.
class CharacterHerotagWindow : public WindowsMain {
 public:
  static CharacterHerotagWindow* New(WindowGenerator& windows, const HeroName& hero, WindowPlace place = {});
  void LoadDetails(const HeroName& hero);

 private:
  void OnChangeBtn();
  void OnHelpBtn();
  void ShowName(const std::string& name);

  Ref<Text> nameTxt;
  Ref<Object> buttons, helpBtn;  // for the own hero
  std::string _herotag;

  COMPONENT(CharacterHerotagWindow, WindowsMain, nameTxt, buttons, helpBtn, OnChangeBtn, OnHelpBtn)
};

// Renames the hero who plays. It closes with the server's answer, whatever that is.
class CharacterHerotagChangeWindow : public HeroNameForm {
 public:
  ObjectEvent<const std::string&> NAME_CHANGE;

  static CharacterHerotagChangeWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void OnNameTxtValueChanged() override;
  void DoChangeName() override;
  void SendChanges();
  void OnRenamed(const ServerObject& reply);
  void OnRefused(const ServerObject& reply);

  Ref<Text> oldNameTxt, newNameTxt;

  COMPONENT(CharacterHerotagChangeWindow, HeroNameForm, oldNameTxt, newNameTxt)
};

}  // namespace stelmaran

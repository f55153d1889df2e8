#pragma once
#include "character/profile/HeroNameForm.h"
#include "data/language/LanguageLink.h"

namespace stelmaran {

// Asks for the name of an NFT avatar before it is first played. It sends nothing: that is for whoever
// listens.
class CharacterNFTNameChangeWindow : public HeroNameForm {
 public:
  ObjectEvent<const std::string&> NAME_CHANGE;

  static CharacterNFTNameChangeWindow* New(WindowGenerator& windows);
  void LoadDetails() { ShowForm(LanguageLink::UI_RENAME, ""); }

 private:
  void DoChangeName() override;
  void SendChanges();
  void DoCharacterNFTNameChange();

  COMPONENT(CharacterNFTNameChangeWindow, HeroNameForm)
};

}  // namespace stelmaran

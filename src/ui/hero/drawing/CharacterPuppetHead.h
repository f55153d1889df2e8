#pragma once
#include "ui/hero/drawing/CharacterPuppetInfo.h"
#include "ui/hero/drawing/CharacterPuppetSkin.h"

namespace stelmaran {

// The head of a hero: face and hair of a man and of a woman, of which one shows.
class CharacterPuppetHead : public engine::Component {
 public:
  void SetGenre(Gender gender);
  void SetSkinColor(int id);
  void SetHairID(int id);
  void SetHairColor(int id);
  void SetScale(float scale);  // on top of the one before
  int hairColor() const { return _hairColor; }

  void ShowSkin(bool show);
  void ShowHair(bool show);
  void ChangeHairSortingOrder(int order);
  int getHighestSortingOrder() const;  // in front of the hair

 private:
  int own() const { return _genre == Gender::MALE ? 0 : 1; }

  std::vector<engine::Ref<CharacterPuppetSkin>> hairs, skins;  // a man's, a woman's
  Gender _genre = Gender::MALE;
  int _hairColor = 0;
  COMPONENT(CharacterPuppetHead, Component, hairs, skins)
};

}  // namespace stelmaran

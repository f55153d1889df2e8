#pragma once
#include "character/drawing/CharacterPuppetSkin.h"
#include "character/model/others/CharacterPuppetInfo.h"

namespace stelmaran {

// The head of a hero: face and hair of a man and of a woman, of which one shows.
class CharacterPuppetHead : public engine::Component {
 public:
  void SetGenre(Gender gender);
  void SetSkinColor(int id);
  void SetHairID(int id);
  void SetHairColor(int id);
  void SetScale(float scale);  // on top of the one before
  int skinColor() const { return _skinColor; }

  // The nodes show what was set, those of both genders.
  void UpdateSkinColor();
  void UpdateHairID();
  void UpdateHairColor();

  // ---- The game's own interface names these too, but nobody in the game calls them.
  Gender genre() const { return _genre; }
  int hairID() const { return _hairID; }
  int hairColor() const { return _hairColor; }
  float scale() const { return _scale; }
  engine::Object* activeSkin() const { return object(); }
  void ShowSkin(bool show);
  void ShowHair(bool show);
  void ChangeHairSortingOrder(int order);
  int getHighestSortingOrder() const;  // in front of the hair

 private:
  int own() const { return _genre == Gender::MALE ? 0 : 1; }

  std::vector<engine::Ref<CharacterPuppetSkin>> hairs, skins;  // a man's, a woman's
  Gender _genre = Gender::MALE;
  int _skinColor = 0, _hairID = 0, _hairColor = 0;
  float _scale = 1;
  COMPONENT(CharacterPuppetHead, Component, hairs, skins)
};

}  // namespace stelmaran

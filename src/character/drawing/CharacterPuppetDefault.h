#pragma once
#include "character/drawing/CharacterPuppet.h"
#include "character/drawing/CharacterPuppetHead.h"

namespace stelmaran {

// The figure of a hero whose sex, hair and colours are chosen from tables.
class CharacterPuppetDefault : public CharacterPuppet {
 public:
  static constexpr Name SUBPART_EYESMOUTH = "eyesMouth", BP_HEAD_EYESMOUTH = "head_eyesMouth";
  static constexpr int SKIN_COLORS_NORMAL = 6, SKIN_COLORS_SPECIAL = 20;  // that players choose from, and all
  static constexpr int HAIR_STYLES_NORMAL = 17, HAIR_STYLES_SPECIAL = 17;
  static constexpr int HAIR_COLORS_NORMAL = 11, HAIR_COLORS_SPECIAL = 11;

  // White for an id that isn't in the table.
  static std::string_view GetHairColor(int id);
  static std::string_view GetSkinColor(int id);

  void SetCharacterPuppet(const CharacterPuppetInfo& info) override;
  void SetGender(Gender gender) override;  // NEUTRAL draws the woman
  void SetSkinColor(int id);
  void ShowHair(bool show) override { headHair->SetActive(show); }
  void ShowHeadSkin(bool show) override;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  int skinColor() const { return headManager->skinColor(); }
  engine::Object* activeSkin() const { return maleSkin->activeSelf() ? maleSkin.get() : femaleSkin.get(); }

 protected:
  Slot FindSlot(std::string_view name) const override;

 private:
  engine::Ref<engine::Object> maleSkin, femaleSkin, headEyesMouth;
  engine::Ref<CharacterPuppetHead> headManager;
  COMPONENT(CharacterPuppetDefault, CharacterPuppet, maleSkin, femaleSkin, headEyesMouth, headManager)
};

// Marks a node that belongs to one gender.
class CharacterPuppetGenre : public engine::Component {
  COMPONENT(CharacterPuppetGenre, Component)
};

}  // namespace stelmaran

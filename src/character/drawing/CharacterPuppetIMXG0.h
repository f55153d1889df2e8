#pragma once
#include "character/drawing/CharacterPuppet.h"

namespace stelmaran {

// The figure of an NFT hero, put together from the art parts that the hero names. Its outfit lies below
// whatever it wears.
class CharacterPuppetIMXG0 : public CharacterPuppet {
 public:
  static constexpr Name SUBPART_OUTFIT = "outfit", SUBPART_BRA = "bra", SUBPART_HAT_BACK = "hatBack",
                        SUBPART_HAIR_BACK = "hairBack", SUBPART_EYES = "eyes",
                        SUBPART_EYES_FLIPPED = "eyesFlipped", SUBPART_EYELASHES = "eyelashes",
                        SUBPART_EYELIDS = "eyelids", SUBPART_MASK = "mask", SUBPART_HAT = "hat",
                        SUBPART_HALO = "halo", SUBPART_HORN = "horn";
  static constexpr Name BP_BACK_OUTFIT = "back_outfit", BP_TORSO_OUTFIT = "torso_outfit",
                        BP_RIGHT_HAND_OUTFIT = "rightHand_outfit", BP_LEFT_HAND_OUTFIT = "leftHand_outfit",
                        BP_RIGHT_FOOT_OUTFIT = "rightFoot_outfit", BP_LEFT_FOOT_OUTFIT = "leftFoot_outfit";
  static constexpr Name BP_HEAD_HAT_BACK = "head_hatBack", BP_HEAD_HAIR_BACK = "head_hairBack",
                        BP_HEAD_OUTFIT = "head_outfit", BP_HEAD_EYES = "head_eyes",
                        BP_HEAD_EYES_FLIPPED = "head_eyesFlipped", BP_HEAD_EYELIDS = "head_eyelids",
                        BP_HEAD_MASK = "head_mask", BP_HEAD_HAT = "head_hat", BP_HEAD_HALO = "head_halo",
                        BP_HEAD_HORN = "head_horn";
  static constexpr Name BP_TORSO_BRA = "torso_bra", BP_HEAD_EYELASHES = "head_eyelashes";  // no slots

  void SetCharacterPuppet(const CharacterPuppetInfo& info) override;
  void ShowHair(bool show) override;      // with hat and horn
  void ShowHeadSkin(bool show) override;  // with all of the face

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void ShowOutfit(bool show);

 protected:
  Slot FindSlot(std::string_view name) const override;

 private:
  void InstantiateAssets(const CharacterPuppetInfoIMXG0& info);

  Part backOutfit, torsoOutfit, rightHandOutfit, leftHandOutfit, rightFootOutfit, leftFootOutfit;
  Part headHatBack, headHairBack, headOutfit, headMask, headHat, headHalo, headHorn;
  Part headEyes, headEyesFlipped, headEyelids, headMouth, headBlush;
  engine::Ref<engine::Animator> headAnimator;  // blinks, and looks around

  COMPONENT(CharacterPuppetIMXG0, CharacterPuppet, backOutfit, torsoOutfit, rightHandOutfit, leftHandOutfit,
            rightFootOutfit, leftFootOutfit, headHatBack, headHairBack, headOutfit, headMask, headHat,
            headHalo, headHorn, headEyes, headEyesFlipped, headEyelids, headMouth, headBlush, headAnimator)
};

}  // namespace stelmaran

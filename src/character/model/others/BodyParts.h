/*
 * Spells out the slot names of a hero as compile-time text, with the offsets at which the pictures
 * of a part stand. A layered name is the part, an underscore and the layer: "head" and "hair" give
 * "head_hair". Nothing here joins them, so a renamed part or layer must be changed in its joined
 * names as well.
 */
#pragma once
#include <string_view>

#include "engine/core/Math.h"

namespace stelmaran {

// What game data calls the parts of a hero. A slot is a body part, or one of its layers: "torso_equipment".
struct BodyParts {
  using Name = std::string_view;

  // The layers, from back to front.
  static constexpr Name SUBPART_UNDERSKIN = "underSkin", SUBPART_SKIN = "skin", SUBPART_HAIR = "hair",
                        SUBPART_EQUIPMENT = "equipment", SUBPART_OVERALL = "overall";

  // The back has one layer, its equipment; there is no skin or overall name for it.
  static constexpr Name BP_BACK = "back", BP_BACK_EQUIPMENT = "back_equipment";
  // Hands, feet and torso share one pattern of four layers, from underSkin to overall, without
  // hair.
  static constexpr Name BP_RIGHT_HAND = "rightHand", BP_RIGHT_HAND_UNDERSKIN = "rightHand_underSkin",
                        BP_RIGHT_HAND_SKIN = "rightHand_skin",
                        BP_RIGHT_HAND_EQUIPMENT = "rightHand_equipment",
                        BP_RIGHT_HAND_OVERALL = "rightHand_overall";
  static constexpr Name BP_LEFT_HAND = "leftHand", BP_LEFT_HAND_UNDERSKIN = "leftHand_underSkin",
                        BP_LEFT_HAND_SKIN = "leftHand_skin", BP_LEFT_HAND_EQUIPMENT = "leftHand_equipment",
                        BP_LEFT_HAND_OVERALL = "leftHand_overall";
  static constexpr Name BP_RIGHT_FOOT = "rightFoot", BP_RIGHT_FOOT_UNDERSKIN = "rightFoot_underSkin",
                        BP_RIGHT_FOOT_SKIN = "rightFoot_skin",
                        BP_RIGHT_FOOT_EQUIPMENT = "rightFoot_equipment",
                        BP_RIGHT_FOOT_OVERALL = "rightFoot_overall";
  static constexpr Name BP_LEFT_FOOT = "leftFoot", BP_LEFT_FOOT_UNDERSKIN = "leftFoot_underSkin",
                        BP_LEFT_FOOT_SKIN = "leftFoot_skin", BP_LEFT_FOOT_EQUIPMENT = "leftFoot_equipment",
                        BP_LEFT_FOOT_OVERALL = "leftFoot_overall";
  static constexpr Name BP_TORSO = "torso", BP_TORSO_UNDERSKIN = "torso_underSkin",
                        BP_TORSO_SKIN = "torso_skin", BP_TORSO_EQUIPMENT = "torso_equipment",
                        BP_TORSO_OVERALL = "torso_overall";
  // The head alone has all five layers, with hair between skin and equipment.
  static constexpr Name BP_HEAD = "head", BP_HEAD_UNDERSKIN = "head_underSkin", BP_HEAD_SKIN = "head_skin",
                        BP_HEAD_HAIR = "head_hair", BP_HEAD_EQUIPMENT = "head_equipment",
                        BP_HEAD_OVERALL = "head_overall";
  // These four are slots without layers, named by the bare part.
  static constexpr Name BP_RIGHT_OBJECT = "rightObject", BP_LEFT_OBJECT = "leftObject", BP_PET = "pet",
                        BP_COVER = "cover";
  // These have no slot: a picture for them is left out.
  static constexpr Name BP_SHADOW = "shadow", BP_EFFECTS = "effects", BP_EFFECTS2 = "effects2",
                        BP_WEAPON_FRONT = "weaponFront";

  // Where on a part its pictures stand.
  static constexpr engine::Vector2 OFFSET_BACK{0, 0.02f}, OFFSET_TORSO{0, 0.01f}, OFFSET_HEAD{0.02f, -0.07f};
  // The hands mirror each other in x, -0.005 against 0.005, but not in y: the left one has 0.045,
  // the right one 0.04. The feet share their y.
  static constexpr engine::Vector2 OFFSET_RIGHT_HAND{-0.005f, 0.04f}, OFFSET_LEFT_HAND{0.005f, 0.045f};
  static constexpr engine::Vector2 OFFSET_RIGHT_FOOT{-0.005f, 0.03f}, OFFSET_LEFT_FOOT{0.005f, 0.03f};
  static constexpr engine::Vector2 OFFSET_RIGHT_OBJECT{}, OFFSET_LEFT_OBJECT{}, OFFSET_PET{}, OFFSET_COVER{};
};

}  // namespace stelmaran

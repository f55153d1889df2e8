/*
 * Turns the ids of a table-based hero into a finished figure. SetCharacterPuppet sets gender,
 * skin, hair and head size, and hands over to the base class's Show at the end. The head manager
 * does the work for the head, while the body's skin nodes are recoloured here. Slot lookup tries
 * this figure's own skin and face nodes before the base class's slots.
 */
#include "character/drawing/CharacterPuppetDefault.h"

namespace stelmaran {

namespace {

constexpr std::string_view HAIR_COLORS[] = {"#FFDC81", "#FFD075", "#9C6F4E", "#FFA37F", "#FFA0B0", "#FFA5E6",
                                            "#C0F160", "#9DE8FF", "#FF8D75", "#E5E9F2", "#64615A"};
constexpr std::string_view SKIN_COLORS_STRING[] = {"#ffc790", "#cca973", "#a17c5b", "#735341", "#e7caad",
                                                   "#ddd4cc", "#a0981c", "#5da8c4", "#d9870a", "#e42222",
                                                   "#6b4739", "#b9d5be", "#77a900", "#6d4622", "#ee0d4c",
                                                   "#ee9a0d", "#97d922", "#224dd9", "#22c7d9", "#cc22d9"};

std::string_view ColorIn(std::span<const std::string_view> colors, int id) {
  // Hair id 10 gives the last entry, #64615A; 11 and -1 both give white.
  return id >= 0 && id < int(colors.size()) ? colors[id] : "#FFFFFF";
}

}  // namespace

std::string_view CharacterPuppetDefault::GetHairColor(int id) { return ColorIn(HAIR_COLORS, id); }
std::string_view CharacterPuppetDefault::GetSkinColor(int id) { return ColorIn(SKIN_COLORS_STRING, id); }

CharacterPuppet::Slot CharacterPuppetDefault::FindSlot(std::string_view name) const {
  Slot own = FindAmong(name, {
                                 {BP_RIGHT_HAND_SKIN, rightHandSkin},
                                 {BP_RIGHT_FOOT_SKIN, rightFootSkin},
                                 {BP_LEFT_FOOT_SKIN, leftFootSkin},
                                 {BP_TORSO_SKIN, torsoSkin},
                                 {BP_HEAD_SKIN, headSkin},
                                 {BP_HEAD_EYESMOUTH, headEyesMouth},
                                 {BP_LEFT_HAND_SKIN, leftHandSkin},
                             });
  // A slot without a node means that nothing here matched, so the name goes on to the common
  // slots.
  return own.node ? own : CharacterPuppet::FindSlot(name);
}

// The ids may come from a server that knows more looks than this game.
void CharacterPuppetDefault::SetCharacterPuppet(const CharacterPuppetInfo& info) {
  auto& own = As<CharacterPuppetInfoDefault>(info);
  SetGender(own.gender);
  // Skin ids run from 0 to 19, so 25 from a newer server becomes 19.
  SetSkinColor(std::clamp(own.skinColorID, 0, SKIN_COLORS_SPECIAL - 1));
  // Hair ids start at 1, not 0: where the styles are child nodes, variant n is child n - 1, and 0
  // would show no hair.
  headManager->SetHairID(std::clamp(own.hairID, 1, HAIR_STYLES_SPECIAL));
  // Passed on as it is, because SetHairColor clamps the id itself.
  headManager->SetHairColor(own.hairColorID);
  headManager->SetScale(own.headScale);
  Show(info);
}

// The head keeps its own copy of the gender, so it has to be told along with the base class.
void CharacterPuppetDefault::SetGender(Gender gender) {
  CharacterPuppet::SetGender(gender);
  maleSkin->SetActive(gender == Gender::MALE);
  femaleSkin->SetActive(gender != Gender::MALE);
  headManager->SetGenre(gender);
}

void CharacterPuppetDefault::SetSkinColor(int id) {
  headManager->SetSkinColor(id);
  // Both bodies are coloured, the hidden one too, so a later change of gender needs no new
  // colouring. Nodes without a CharacterPuppetSkin are skipped.
  for (auto& node : {maleSkin, femaleSkin, rightHandSkin, leftHandSkin, rightFootSkin, leftFootSkin})
    if (auto* skin = node->Get<CharacterPuppetSkin>()) skin->SetSkinColor(id);
}

void CharacterPuppetDefault::ShowHeadSkin(bool show) {
  headSkin->SetActive(show);
  headEyesMouth->SetActive(show);
}

}  // namespace stelmaran

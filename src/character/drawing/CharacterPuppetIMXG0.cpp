/*
 * Puts a hero's figure together by copying the art parts from its info onto the nodes of the rig.
 * SetCharacterPuppet sets the gender, copies the parts, hides the blush and ends with the base
 * class's Show. Parts and nodes are matched by position alone, so the node lists must follow the
 * order in which the info's getters return the parts.
 */
#include "character/drawing/CharacterPuppetIMXG0.h"

namespace stelmaran {

namespace {

using Nodes = std::initializer_list<engine::Ref<engine::Object>>;

void ShowNodes(Nodes nodes, bool show) {
  // Empty nodes aren't skipped here as they are in CopyParts, so each node in the list has to
  // exist.
  for (auto& node : nodes) node->SetActive(show);
}

// Each part goes to the node at its place in the list, where there are both.
void CopyParts(std::span<const CharacterPuppetInfoIMXG0::Asset> parts, Nodes nodes) {
  // The loop ends with the parts and doesn't look for the end of the nodes, so the node list must
  // be at least as long. A missing part or an empty node still uses up its place, which keeps the
  // later pairs aligned.
  for (auto node = nodes.begin(); auto* part : parts) {
    if (part && *node) part->Copy(node->get());
    ++node;
  }
}

}  // namespace

CharacterPuppet::Slot CharacterPuppetIMXG0::FindSlot(std::string_view name) const {
  Slot own = FindAmong(name, {
                                 {BP_BACK_OUTFIT, backOutfit},
                                 {BP_RIGHT_HAND_OUTFIT, rightHandOutfit},
                                 {BP_RIGHT_FOOT_OUTFIT, rightFootOutfit},
                                 {BP_LEFT_FOOT_OUTFIT, leftFootOutfit},
                                 {BP_TORSO_OUTFIT, torsoOutfit},
                                 {BP_HEAD_HAT_BACK, headHatBack},
                                 {BP_HEAD_HAIR_BACK, headHairBack},
                                 {BP_HEAD_OUTFIT, headOutfit},
                                 {BP_HEAD_EYES, headEyes},
                                 {BP_HEAD_EYES_FLIPPED, headEyesFlipped},
                                 {BP_HEAD_EYELIDS, headEyelids},
                                 {BP_HEAD_MASK, headMask},
                                 {BP_HEAD_HAT, headHat},
                                 {BP_HEAD_HALO, headHalo},
                                 {BP_HEAD_HORN, headHorn},
                                 {BP_LEFT_HAND_OUTFIT, leftHandOutfit},
                             });
  // Names that match no node here are looked up among the common slots.
  return own.node ? own : CharacterPuppet::FindSlot(name);
}

void CharacterPuppetIMXG0::SetCharacterPuppet(const CharacterPuppetInfo& info) {
  auto& own = As<CharacterPuppetInfoIMXG0>(info);
  SetGender(own.gender);
  InstantiateAssets(own);
  // Nothing else in this class switches the blush, so it stays hidden unless something outside
  // shows it.
  headBlush->SetActive(false);
  Show(info);
}

void CharacterPuppetIMXG0::InstantiateAssets(const CharacterPuppetInfoIMXG0& info) {
  // The nullptr holds the fifth place: the fifth skin part is dropped, and headSkin gets the
  // sixth. Without it, headSkin and the nodes after it would each get the part before their own.
  CopyParts(info.GetSkinAssets(), {rightHandSkin, rightFootSkin, leftFootSkin, torsoSkin, nullptr, headSkin,
                                   headEyelids, leftHandSkin});
  CopyParts(info.GetOutfitAssets(), {backOutfit, rightHandOutfit, rightFootOutfit, leftFootOutfit,
                                     torsoOutfit, headOutfit, leftHandOutfit});
  CopyParts(std::array{info.GetMaskAsset()}, {headMask});
  CopyParts(info.GetEyeAssets(), {headEyes, headEyesFlipped});
  CopyParts(info.GetHairAssets(), {headHairBack, headHair});
  CopyParts(info.GetHatAssets(), {headHatBack, headHat});
  // These two come from separate getters, so their order is set here and must match the nodes
  // beside them.
  CopyParts(std::array{info.GetHaloAsset(), info.GetHornAsset()}, {headHalo, headHorn});
}

void CharacterPuppetIMXG0::ShowHair(bool show) {
  // The halo and the mask aren't switched here.
  ShowNodes({headHatBack, headHairBack, headHat, headHair, headHorn}, show);
}

void CharacterPuppetIMXG0::ShowHeadSkin(bool show) {
  // headMouth gets no part from InstantiateAssets, yet it belongs to the face and is switched with
  // it.
  ShowNodes({headSkin, headOutfit, headEyes, headEyesFlipped, headEyelids, headMouth}, show);
  headAnimator->SetEnabled(show);
}

void CharacterPuppetIMXG0::ShowOutfit(bool show) {
  // The same seven nodes that take the outfit parts in InstantiateAssets; a new outfit node
  // belongs in both lists.
  ShowNodes(
      {backOutfit, rightHandOutfit, rightFootOutfit, leftFootOutfit, torsoOutfit, headOutfit, leftHandOutfit},
      show);
}

}  // namespace stelmaran

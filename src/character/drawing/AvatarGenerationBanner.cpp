/*
 * Fills in a hero's pennant: its generation as text, and a red frame with a sword for
 * RARITY_TYPE_MYTHIC alone. Both LoadDetails forms end in SetRarity, whose two halves ask BannerOf
 * what to display and hand the answer to Show, which also picks the material by the freeze flag
 * kept from the last load.
 */
#include "character/drawing/AvatarGenerationBanner.h"

#include "core/util/Parse.h"
#include "data/RarityBook.h"
#include "engine/ui/Image.h"
#include "items/model/RarityRef.h"

namespace stelmaran {

namespace {

struct BannerLook {
  AvatarGenerationBanner::Frame frame = AvatarGenerationBanner::Frame::orange;
  AvatarGenerationBanner::Ornament ornament = AvatarGenerationBanner::Ornament::none;
};

BannerLook BannerOf(const RarityRef* rarity) {
  // No rarity and every other rarity get BannerLook's defaults, an orange frame and no ornament.
  if (!rarity || rarity->id != RarityRef::RARITY_TYPE_MYTHIC) return {};
  return {AvatarGenerationBanner::Frame::red, AvatarGenerationBanner::Ornament::sword};
}

}  // namespace

void AvatarGenerationBanner::LoadDetails(int generation, const RarityRef* rarity, bool isFreezed) {
  // Must come before SetRarity, since Show reads the flag to choose the material.
  _isFreezed = isFreezed;
  SetGeneration(generation);
  SetRarity(rarity);
}
void AvatarGenerationBanner::LoadDetails(std::string_view generation, std::string_view rarity,
                                         bool isFreezed) {
  // Text that gives no number counts as generation 0: "12" becomes 12, "abc" becomes 0.
  LoadDetails(Util::ToNumber<int>(generation).value_or(0), RarityBook::Lookup(rarity), isFreezed);
}

void AvatarGenerationBanner::SetGeneration(int generation) {
  generationNumber->SetText(fmt::to_string(generation));
}

void AvatarGenerationBanner::SetRarity(const RarityRef* rarity) {
  SetOrnament(rarity);
  SetFrame(rarity);
}
void AvatarGenerationBanner::SetOrnament(const RarityRef* rarity) {
  Show(*ornamentsContainer, *swordOrnament, BannerOf(rarity).ornament == Ornament::sword);
}
void AvatarGenerationBanner::SetFrame(const RarityRef* rarity) {
  Show(*framesContainer, *redFrame, BannerOf(rarity).frame == Frame::red);
}

// The banner may have been a frozen hero's before.
void AvatarGenerationBanner::Show(engine::Object& container, engine::Object& node, bool show) const {
  container.SetActive(show);
  node.SetActive(show);
  // A node without an Image is still switched on or off, just not greyed.
  if (auto* image = node.Get<engine::Image>())
    image->material = show && _isFreezed ? std::make_shared<engine::Material>("UI/Grayscale") : nullptr;
}

void AvatarGenerationBanner::SetSpriteMaskRange(int front, int back) {
  spriteMask->object()->SetActive(true);
  spriteMask->customRange = true;
  spriteMask->frontSortingLayer = spriteMask->backSortingLayer = "UI";
  spriteMask->frontSortingOrder = front;
  spriteMask->backSortingOrder = back;
}

}  // namespace stelmaran

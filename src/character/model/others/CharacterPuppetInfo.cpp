/*
 * Finds by name the prefabs from which an NFT hero and its card are drawn. A getter hands one text
 * of the hero to a PartFinder, which adds an ending such as "_torso" and asks AssetLoader. An
 * empty text means that the hero has no such part and passes in silence; a named part that can't
 * be found is logged under the getter's name.
 */
#include "character/model/others/CharacterPuppetInfo.h"

#include "assets/AssetLoader.h"
#include "core/D.h"

namespace stelmaran {

// The whole text is compared, not its first letter: "F" gives FEMALE, but "female" falls through
// to MALE.
Gender ParseGender(std::string_view text) {
  std::string letter = Util::ToLower(text);
  return letter == "f" ? Gender::FEMALE : letter == "n" ? Gender::NEUTRAL : Gender::MALE;
}

namespace {

// Finds the layouts that one text of the hero leads to. A plain picture does for a layout.
struct PartFinder {
  std::string_view method;
  int assetType;
  // A reference to the hero's own text, so a finder must not outlive the hero; the getters use
  // theirs within one call.
  const std::string& base;

  // In silence: many parts may be absent.
  Prefab Find(std::string_view ending) const {
    std::string name = fmt::format("{}{}", base, ending);
    return AssetLoader::HasAsset(assetType, name) ? AssetLoader::GetPrefabAsset(assetType, name) : nullptr;
  }
  Prefab FindOrTell(std::string_view ending, std::string_view part) const {
    Prefab found = base.empty() ? nullptr : Find(ending);
    if (!found && !base.empty()) Tell("No asset for {} \"{}\" has been found.", part);
    return found;
  }
  // One of them is enough.
  template <size_t count>
  std::array<Prefab, count> FindAny(const std::string_view (&endings)[count], std::string_view part) const {
    std::array<Prefab, count> found{};
    if (base.empty()) return found;
    std::ranges::transform(endings, found.begin(), [&](auto ending) { return Find(ending); });
    // Logs only if every place is null. Hair with just its "_back" picture gives {prefab, null}
    // and no message.
    if (std::ranges::count(found, nullptr) == count) Tell("No assets for {} \"{}\" have been found.", part);
    return found;
  }
  void Tell(std::string_view text, std::string_view part) const {
    // The text comes in as an argument, so it needs fmt::runtime. Its two placeholders take part
    // and base, in this order.
    D::LogError(D::ALL, fmt::format("CharacterPuppetInfoIMXG0.{}() :: {}", method,
                                    fmt::format(fmt::runtime(text), part, base)));
  }
};

}  // namespace

std::array<Prefab, 8> CharacterPuppetInfoIMXG0::GetSkinAssets() const {
  PartFinder skin{"GetSkinAssets", AssetURL::IMX_SKIN, puppetInfo.skin};
  auto find = [&](std::string_view part) { return skin.FindOrTell(fmt::format("_{}", part), part); };
  // The index tells the part, so null holds the fifth place and keeps head, eyelids and left hand
  // at 5, 6 and 7.
  return {find("rightHand"), find("rightFoot"), find("leftFoot"), find("torso"),
          nullptr,           find("head"),      find("eyelids"),  find("leftHand")};
}

std::array<Prefab, 7> CharacterPuppetInfoIMXG0::GetOutfitAssets() const {
  return PartFinder{"GetOutfitAssets", AssetURL::IMX_OUTFIT, puppetInfo.outfit}.FindAny(
      {"_back", "_rightHand", "_rightFoot", "_leftFoot", "_torso", "_head", "_leftHand"}, "outfit");
}

std::array<Prefab, 2> CharacterPuppetInfoIMXG0::GetEyeAssets() const {
  PartFinder eyes{"GetEyeAssets", AssetURL::IMX_EYES, puppetInfo.eyes};
  return {eyes.FindOrTell("", "eyes"), eyes.FindOrTell("_flipped", "eyesFlipped")};
}
Prefab CharacterPuppetInfoIMXG0::GetMaskAsset() const {
  return PartFinder{"GetMaskAsset", AssetURL::IMX_MASK, puppetInfo.mask}.FindOrTell("", "mask");
}
std::array<Prefab, 2> CharacterPuppetInfoIMXG0::GetHairAssets() const {
  // The picture before the head has the bare name, hence the empty ending.
  return PartFinder{"GetHairAssets", AssetURL::IMX_HAIR, puppetInfo.hair}.FindAny({"_back", ""}, "hair");
}
std::array<Prefab, 2> CharacterPuppetInfoIMXG0::GetHatAssets() const {
  return PartFinder{"GetHatAssets", AssetURL::IMX_HAT, puppetInfo.hat}.FindAny({"_back", ""}, "hat");
}
Prefab CharacterPuppetInfoIMXG0::GetHaloAsset() const {
  return PartFinder{"GetHaloAsset", AssetURL::IMX_HALO, puppetInfo.halo}.FindOrTell("", "halo");
}
Prefab CharacterPuppetInfoIMXG0::GetHornAsset() const {
  return PartFinder{"GetHornAsset", AssetURL::IMX_HORN, puppetInfo.horn}.FindOrTell("", "horn");
}

Prefab CharacterPuppetInfoIMXG0::GetBackgroundAsset() const {
  return PartFinder{"GetBackgroundAsset", AssetURL::IMX_BACKGROUND, cardInfo.background}.FindOrTell(
      "", "background");
}
Prefab CharacterPuppetInfoIMXG0::GetFrameAsset() const {
  return PartFinder{"GetFrameAsset", AssetURL::IMX_FRAME, cardInfo.frame}.FindOrTell("", "frame");
}
Prefab CharacterPuppetInfoIMXG0::GetFrameSimpleAsset() const {
  PartFinder frame{"GetFrameSimpleAsset", AssetURL::IMX_FRAME, cardInfo.frame};
  // Tell doesn't test for an empty text, so a card without a frame must leave here.
  if (cardInfo.frame.empty()) return nullptr;
  // Uses Find, as a missing simple frame is no error yet: for "gold" it tries "gold_simple", then
  // "gold". If both fail, GetFrameAsset logs one message and this getter another.
  if (Prefab simple = frame.Find("_simple")) return simple;
  Prefab plain = GetFrameAsset();
  if (!plain) frame.Tell("No asset for {} \"{}\" has been found.", "frame");
  return plain;
}
Prefab CharacterPuppetInfoIMXG0::GetFrameSeparatorAsset() const {
  return PartFinder{"GetFrameSeparatorAsset", AssetURL::IMX_FRAME, cardInfo.frame}.FindOrTell(
      "_separator", "frameSeparator");
}
Prefab CharacterPuppetInfoIMXG0::GetFrameMenuInterfaceAsset() const {
  return PartFinder{"GetFrameMenuInterfaceAsset", AssetURL::IMX_FRAME, cardInfo.frame}.FindOrTell(
      "_menuInterface", "frameMenuInterface");
}

}  // namespace stelmaran

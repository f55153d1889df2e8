#pragma once
#include <array>
#include <memory>
#include <string>
#include <vector>

#include "character/model/IMXG0Data.h"

namespace engine {
class Object;
}

namespace stelmaran {

class Equipment;
class EquipmentRef;
class Mounts;

enum class Gender { MALE, FEMALE, NEUTRAL };
Gender ParseGender(std::string_view text);  // "F" or "N" in any case, else a man

// All that says how one hero is to be drawn. Copies share the equipment, the override list and the mounts.
struct CharacterPuppetInfo {
  using Items = std::vector<const EquipmentRef*>;

  virtual ~CharacterPuppetInfo() = default;
  virtual std::shared_ptr<CharacterPuppetInfo> Clone() const = 0;
  virtual std::string_view typeName() const = 0;  // for the log

  Gender gender;
  std::shared_ptr<Equipment> equipment;
  std::shared_ptr<Mounts> mounts;
  float scale, headScale;
  bool showHelm, showMount, showBody, showAccessory;
  std::shared_ptr<Items> equipmentOverride;  // drawn in place of what is worn in the same slots
  bool enableLoading;

 protected:
  CharacterPuppetInfo(Gender gender, std::shared_ptr<Equipment> equipment, std::shared_ptr<Mounts> mounts,
                      float scale, float headScale, bool showHelm, bool showMount, bool showBody,
                      bool showAccessory, std::shared_ptr<Items> equipmentOverride, bool enableLoading)
      : gender(gender),
        equipment(std::move(equipment)),
        mounts(std::move(mounts)),
        scale(scale),
        headScale(headScale),
        showHelm(showHelm),
        showMount(showMount),
        showBody(showBody),
        showAccessory(showAccessory),
        equipmentOverride(std::move(equipmentOverride)),
        enableLoading(enableLoading) {}
};

// A hero whose looks the player chose from the game's own tables. Mind the order: showHelm, then the scales.
struct CharacterPuppetInfoDefault : CharacterPuppetInfo {
  CharacterPuppetInfoDefault(Gender genre, int hairID, int hairColorID, int skinColorID,
                             std::shared_ptr<Equipment> equipment = {}, std::shared_ptr<Mounts> mounts = {},
                             bool showHelm = true, float scale = 1, float headScale = 1,
                             bool showMount = false, bool showBody = true, bool showAccessory = true,
                             std::shared_ptr<Items> equipmentOverride = {}, bool enableLoading = true)
      : CharacterPuppetInfo(genre, std::move(equipment), std::move(mounts), scale, headScale, showHelm,
                            showMount, showBody, showAccessory, std::move(equipmentOverride), enableLoading),
        hairID(hairID),
        hairColorID(hairColorID),
        skinColorID(skinColorID) {}
  std::shared_ptr<CharacterPuppetInfo> Clone() const override {
    return std::make_shared<CharacterPuppetInfoDefault>(*this);
  }
  std::string_view typeName() const override { return "CharacterPuppetInfoDefault"; }

  int hairID, hairColorID, skinColorID;
};

// A hero made of named art parts, with a card of its own. Mind the order: the scales, then showHelm.
struct CharacterPuppetInfoIMXG0 : CharacterPuppetInfo {
  CharacterPuppetInfoIMXG0(IMXG0Data::Puppet puppetInfo, IMXG0Data::Card cardInfo, std::string rarity,
                           std::string name, Gender gender, std::shared_ptr<Equipment> equipment = {},
                           std::shared_ptr<Mounts> mounts = {}, float scale = 1, float headScale = 1,
                           bool showHelm = true, bool showMount = false, bool showBody = true,
                           bool showAccessory = true, std::shared_ptr<Items> equipmentOverride = {},
                           bool enableLoading = true)
      : CharacterPuppetInfo(gender, std::move(equipment), std::move(mounts), scale, headScale, showHelm,
                            showMount, showBody, showAccessory, std::move(equipmentOverride), enableLoading),
        puppetInfo(std::move(puppetInfo)),
        cardInfo(std::move(cardInfo)),
        rarity(std::move(rarity)),
        name(std::move(name)) {}
  std::shared_ptr<CharacterPuppetInfo> Clone() const override {
    return std::make_shared<CharacterPuppetInfoIMXG0>(*this);
  }
  std::string_view typeName() const override { return "CharacterPuppetInfoIMXG0"; }

  // The layouts of its parts, none for what it lacks. What it names and isn't there is logged.
  using Asset = const engine::Object*;
  // Right hand, right foot, left foot, torso, bra, head, eyelids, left hand.
  std::array<Asset, 8> GetSkinAssets() const;
  // Back, right hand, right foot, left foot, torso, head, left hand.
  std::array<Asset, 7> GetOutfitAssets() const;
  std::array<Asset, 2> GetEyeAssets() const;  // and flipped
  Asset GetMaskAsset() const;
  std::array<Asset, 2> GetHairAssets() const;  // behind the head, and before it
  std::array<Asset, 2> GetHatAssets() const;   // the same
  Asset GetHaloAsset() const;
  Asset GetHornAsset() const;
  Asset GetBackgroundAsset() const;  // of the card, as the rest
  Asset GetFrameAsset() const;
  Asset GetFrameSimpleAsset() const;  // else the plain frame
  Asset GetFrameSeparatorAsset() const;
  Asset GetFrameMenuInterfaceAsset() const;

  IMXG0Data::Puppet puppetInfo;
  IMXG0Data::Card cardInfo;
  std::string rarity, name;
};

}  // namespace stelmaran

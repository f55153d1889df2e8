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

// What a hero has on, and what of it is shown. Copies share the equipment, the override list and the mounts.
struct PuppetDress {
  std::shared_ptr<Equipment> equipment;
  std::shared_ptr<Mounts> mounts;
  float scale = 1, headScale = 1;
  bool showHelm = true, showMount = false, showBody = true, showAccessory = true;
  std::shared_ptr<std::vector<const EquipmentRef*>> equipmentOverride;  // in place of what is worn there
  bool enableLoading = true;
};

// All that says how one hero is to be drawn.
struct CharacterPuppetInfo : PuppetDress {
  using Items = std::vector<const EquipmentRef*>;

  virtual ~CharacterPuppetInfo() = default;
  virtual std::shared_ptr<CharacterPuppetInfo> Clone() const = 0;
  virtual std::string_view typeName() const = 0;  // for the log

  Gender gender;

 protected:
  CharacterPuppetInfo(Gender gender, PuppetDress dress) : PuppetDress(std::move(dress)), gender(gender) {}
};

// How a hero is shown somewhere, whatever it looks like.
struct HeroDrawing {
  float scale = 1;
  bool displayMount = true;  // if it shows one anyway
  bool enableLoading = true;
  std::shared_ptr<CharacterPuppetInfo::Items> equipmentOverride = {};
};

// A hero whose looks the player chose from the game's own tables.
struct CharacterPuppetInfoDefault : CharacterPuppetInfo {
  struct Looks {
    Gender gender = Gender::MALE;
    int hairID = 0, hairColorID = 0, skinColorID = 0;
  };
  explicit CharacterPuppetInfoDefault(const Looks& looks, PuppetDress dress = {})
      : CharacterPuppetInfo(looks.gender, std::move(dress)),
        hairID(looks.hairID),
        hairColorID(looks.hairColorID),
        skinColorID(looks.skinColorID) {}
  std::shared_ptr<CharacterPuppetInfo> Clone() const override {
    return std::make_shared<CharacterPuppetInfoDefault>(*this);
  }
  std::string_view typeName() const override { return "CharacterPuppetInfoDefault"; }

  int hairID, hairColorID, skinColorID;
};

// A hero made of named art parts, with a card of its own.
struct CharacterPuppetInfoIMXG0 : CharacterPuppetInfo {
  CharacterPuppetInfoIMXG0(const IMXG0Data& data, Gender gender, PuppetDress dress = {})
      : CharacterPuppetInfo(gender, std::move(dress)),
        puppetInfo(data.puppet),
        cardInfo(data.card),
        rarity(data.rarity),
        name(data.name) {}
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

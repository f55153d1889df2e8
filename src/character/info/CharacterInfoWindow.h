#pragma once
#include "character/info/CharacterInfoTile.h"

namespace stelmaran {

class ArmoryEquipment;

// All the figures of the hero who plays. It comes down once the server has told its counters.
class CharacterInfoWindow : public InfoSectionsWindow {
 public:
  static CharacterInfoWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void LoadDataInfoList(const ServerObject& reply);
  COMPONENT(CharacterInfoWindow, InfoSectionsWindow)
};

// What they would be in one of its saved sets of gear.
class CharacterArmoryInfoWindow : public InfoSectionsWindow {
 public:
  static CharacterArmoryInfoWindow* New(WindowGenerator& windows, std::shared_ptr<ArmoryEquipment> set,
                                        WindowPlace place = {});
  void LoadDetails(std::shared_ptr<ArmoryEquipment> set);

  COMPONENT(CharacterArmoryInfoWindow, InfoSectionsWindow)
};

}  // namespace stelmaran

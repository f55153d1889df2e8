#pragma once
#include "character/armory/ArmorySetWindow.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

// Shows the sets that a hero lets others see, and may let the player choose one for a team. For the own hero,
// what it wears comes first. Nobody's current set changes here.
class TeammateArmoryWindow : public ArmorySetWindow {
 public:
  ObjectEvent<int64_t> ARMORY_TEAMMATE_SELECT;  // the set's id; -1 for what the own hero wears

  // Begins with the set of that index, else with the first; none without any, which the player is told.
  static TeammateArmoryWindow* New(WindowGenerator& windows, const std::shared_ptr<CharacterData>& hero,
                                   int index = 0, bool showSelect = false);
  void LoadDetails(std::shared_ptr<CharacterData> hero, int index, bool showSelect);

 private:
  void Select(int id);
  void OnArmoryDrop() override;
  void OnAbilitiesBtn() override;
  void OnEquipBtn() override;

  struct Choice {
    int id = 0;  // the index in the armory, for the own hero that of the row
    std::string title;
    std::shared_ptr<ArmoryEquipment> set;
  };
  static std::vector<Choice> SetsOf(const CharacterData& hero);
  std::vector<Choice> _armoryVector;
  int _selectedArmor = 0;

  COMPONENT(TeammateArmoryWindow, ArmorySetWindow)
};

}  // namespace stelmaran

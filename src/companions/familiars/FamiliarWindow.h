#pragma once
#include "battle/abilities/AbilityList.h"
#include "companions/familiars/FamiliarCard.h"

namespace stelmaran {

class Augments;
class CharacterData;

// Whose familiar it is.
struct FamiliarOwner {
  bool isMe = false;
  std::shared_ptr<CharacterData> other = {};  // whose augments it wears
};

// One familiar: its card, its abilities, which it performs when they are clicked, its augments, and where it
// can be met. The stats are always those beside the hero who plays.
class FamiliarWindow : public WindowsMain {
 public:
  enum : int { TAB_SKILLS, TAB_AUGMENTS };

  static FamiliarWindow* New(WindowGenerator& windows, const FamiliarRef* familiar,
                             const FamiliarOwner& owner = {}, WindowPlace place = {});
  void LoadDetails(const FamiliarRef* familiar, const FamiliarOwner& owner);
  void SetTab(int tab);

 private:
  void CreateAbilityList();
  void CreateAugmentTiles(const std::shared_ptr<Augments>& augments, bool changeable);
  void Perform(const AbilityRef& ability);
  void ToggleTiles(bool enabled);
  void OnTabButtonClicked(int tab);
  void OnMoveBtn(std::string animation);
  void OnHelpBtn();
  void OnSearchBtn();
  void OnGetFamiliarEncounterInfo(const ServerObject& reply);

  Ref<Text> topperTxt;
  Ref<FamiliarCard> card;
  Ref<Button> skillsBtn, augmentsBtn;
  Ref<AbilityList> abilityList;
  Ref<Object> augmentsPanel, sockets, moves;
  Ref<Image> stage;
  const FamiliarRef* familiarRef = nullptr;
  bool showAugmentTab = false, skillsEnabled = true;
  COMPONENT(FamiliarWindow, WindowsMain, topperTxt, card, skillsBtn, augmentsBtn, abilityList, augmentsPanel,
            sockets, moves, stage, OnTabButtonClicked, OnMoveBtn, OnHelpBtn, OnSearchBtn)
};

}  // namespace stelmaran

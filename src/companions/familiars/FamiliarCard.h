#pragma once
#include "data/GameModifier.h"
#include "ui/framework/WindowsMain.h"
#include "ui/menu/modifiers/GameModifierBtn.h"

namespace stelmaran {

class FamiliarRef;
class ItemRef;
class SWFAsset;

// A familiar as its windows present it: the figure in the light of its rarity, its name, its stats beside the
// hero who plays, and its bonuses or else its description. <object use="ui/familiar/FamiliarCard"/>, 400 x
// 190.
class FamiliarCard : public engine::Component {
 public:
  using Filter = std::function<bool(const GameModifier& modifier)>;

  // Without a filter, all modifiers that have a type. One without a look shows its icon.
  void LoadDetails(const FamiliarRef& familiar, const Filter& shows = {});
  void ShowItem(const ItemRef& item);          // what is no familiar has only its name and description
  void Describe(const ItemRef& item);          // also beside its bonuses
  void Blacken();                              // the hero has yet to meet it
  void SetStats(const FamiliarRef& familiar);  // again, when the hero or the stable has changed
  SWFAsset* figure() const;                    // none without a look

 private:
  void CreateAsset(const FamiliarRef& familiar);
  void CreateModifiers(const FamiliarRef& familiar, const Filter& shows);

  Ref<Text> nameText, descText, powerTxt, staminaTxt, agilityTxt;
  Ref<Object> placeholderAsset, placeholderModifiers;
  Ref<Image> rays, icon;
  Ref<GameModifierBtn> gameModifierPrefab;
  bool showsFigure = true;  // else its window brings one

  COMPONENT(FamiliarCard, Component, nameText, descText, powerTxt, staminaTxt, agilityTxt, placeholderAsset,
            placeholderModifiers, rays, icon, gameModifierPrefab, showsFigure)
};

}  // namespace stelmaran

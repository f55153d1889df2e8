#pragma once
#include "character/drawing/AvatarBackground.h"
#include "character/drawing/AvatarGenerationBanner.h"
#include "character/model/CharacterStats.h"
#include "items/model/ItemRef.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class CharacterData;
class CharacterDisplay;
class EquipmentRef;
class ItemIcon;

// A hero on its stage between its eight slots, with its mount, its level and its totals below. The layouts
// are based on "ui/character/GearPanelViews", 316 x 278. The figure stands above its window, which therefore
// calls UpdateLayer from its UpdateSortingLayers.
class GearPanel : public engine::Component {
 public:
  static constexpr int SLOT_MOUNT = 8;  // behind those of the equipment

  void SetStats(int power, int stamina, int agility);
  void ShowOwnStats();                         // the playing hero's totals, as they are now
  void SetDisplay(CharacterDisplay* display);  // in place of the former figure
  void UpdateLayer();

  ItemIcon* slotIcon(int slot) const;
  Object* placeholder(int slot) const { return placeholders[slot].get(); }
  const CharacterStats& totals() const { return shownTotals; }

 protected:
  void OnCreated() override;
  void ShowHero(std::shared_ptr<CharacterData> hero,
                bool ownTotals);  // else the playing hero's, if it is that
  // Where it counts as one that there is, its card may have that of the player's own piece beside it.
  void ShowSlot(int slot, const EquipmentRef* item, const EquipmentRef* look, int qty = 0);

  virtual void OnEmptySlot(int slot) = 0;  // these two only where the gear can be changed
  virtual void ShowCosmeticSlot(int slot) = 0;

  std::shared_ptr<CharacterData> _characterData;
  bool _editable = false;
  std::string_view changeLink;               // what a click on a filled slot is called then
  int mountType = ItemRef::ITEM_TYPE_MOUNT;  // as which the mount is shown
  std::vector<Ref<Text>> statTxts;
  std::vector<Ref<Object>> cosmeticBtns;  // of the first four slots
  Ref<Object> overSprite;                 // what is put here is drawn above the figure

 private:
  void ShowMount();
  void FinishSlot(int slot);
  void SetIMXDisplay();
  void CheckAndUpdatePuppetSize();
  void OnCosmeticBtn(int slot);

  std::vector<Ref<Object>> placeholders;
  std::vector<engine::Ref<ItemIcon>> slotIcons;  // the tutorial may lift one out of its place
  Ref<Object> baseBackground, placeholderDisplay;
  Ref<Object> nftLevelPlaceholder;  // clear of the card's frame
  Ref<Text> levelTxt;
  Ref<AvatarBackground> nftBackground;
  Ref<AvatarGenerationBanner> nftGenBanner;
  Ref<CharacterDisplay> _display;
  CharacterStats shownTotals;

  COMPONENT(GearPanel, Component,
            (placeholders,
             "placeholderMainhand placeholderOffhand placeholderHead placeholderBody "
             "placeholderNeck placeholderRing placeholderAccessory placeholderPet placeholderMount"),
            (statTxts, "powerTxt staminaTxt agilityTxt"),
            (cosmeticBtns, "cosmeticMainhandBtn cosmeticOffhandBtn cosmeticHeadBtn cosmeticBodyBtn"),
            overSprite, baseBackground, placeholderDisplay, levelTxt, nftBackground, nftGenBanner,
            nftLevelPlaceholder)
};

}  // namespace stelmaran

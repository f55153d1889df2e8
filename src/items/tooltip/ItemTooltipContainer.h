#pragma once
#include "core/Messenger.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "items/icon/ItemIcon.h"
#include "items/tooltip/ItemTooltipStatTile.h"

namespace stelmaran {

struct ItemTooltipText;
class WindowGenerator;

// The card that tells of an item. There are two, which are used again and again: one for the item under the
// pointer, one for what it is compared with. Each waits out of sight until it has found its place.
class ItemTooltipContainer : public engine::Component {
 public:
  static constexpr std::string_view BUTTON_CHANGE_SELECTED = "buttonChangeSelected";  // its button has run
  static constexpr engine::Color REGURAL_BG{0.4f, 0.4f, 0.4f, 1}, NFT_BG{0.88f, 0.48f, 0.98f, 1};
  static constexpr float SCALE = 3;

  static ItemTooltipContainer* New(WindowGenerator& windows, ItemIcon* icon,
                                   std::shared_ptr<CharacterData> wearer = {},
                                   std::shared_ptr<ArmoryEquipment> loadout = {});
  static ItemTooltipContainer* NewForComparison(WindowGenerator& windows,
                                                std::shared_ptr<BaseModelData> item);

  void SetItemData(ItemIcon* icon, std::shared_ptr<CharacterData> wearer,
                   std::shared_ptr<ArmoryEquipment> loadout);
  void SetItemDataForComparisson(std::shared_ptr<BaseModelData> item);
  void Hide();  // with its comparison
  void HideComparisson();
  engine::Rect worldBox() const { return containerBG->object()->worldBox(); }

  engine::Ref<ItemIcon> reference;  // that it was opened for
  std::shared_ptr<CharacterData> characterData;
  std::shared_ptr<ArmoryEquipment> armoryEquipment;
  std::shared_ptr<BaseModelData> itemData;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  Messenger& dispatcher() { return *messenger; }  // a new one for each item

 private:
  static ItemTooltipContainer* Ready(WindowGenerator& windows, engine::Ref<ItemTooltipContainer>& kept);
  void Fill(const ItemTooltipText& words, bool described);
  void SetStats(int tier);
  void OfferAction();
  void OnSelectBtn();
  void OnDeselect();

  // ItemTooltipPlacement.cpp
  engine::Routine DrawOnPlace(float seconds);
  void CheckEquipped();
  engine::Vector2 Measure(float room);  // shrinks it to that height; its size in the world
  void CheckTutorial();

  engine::Ref<engine::Text> nameTxt, rarityTxt, typeTxt, bindTypeTxt, tierTxt, descTxt, tooltipTxt;
  engine::Ref<engine::Image> containerBG, nameContainer, itemDataContainer;
  engine::Ref<engine::Object> equippedBG, stats, descBox;
  engine::Ref<engine::Button> selectBtn;
  engine::Ref<ItemIcon> itemIcon;
  std::vector<engine::Ref<ItemTooltipStatTile>> itemToolTipStats;
  engine::SpriteRef containerBGSprite, containerEquippedBGSprite;

  std::shared_ptr<ItemActionBase> itemActionBase;
  std::shared_ptr<Messenger> messenger = std::make_shared<Messenger>();
  engine::Ref<ItemTooltipContainer> equippedContainer;
  bool selecting = false;  // the selection moves between its own parts

  COMPONENT(ItemTooltipContainer, engine::Component, nameTxt, rarityTxt, typeTxt, bindTypeTxt, tierTxt,
            descTxt, tooltipTxt, (containerBG, "ContainerBG"), nameContainer, itemDataContainer, equippedBG,
            stats, descBox, selectBtn, itemIcon, itemToolTipStats, containerBGSprite,
            containerEquippedBGSprite, OnSelectBtn, OnDeselect)
};

}  // namespace stelmaran

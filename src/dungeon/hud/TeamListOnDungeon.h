#pragma once
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/list/DragList.h"
#include "ui/framework/widgets/bars/RegularBarFill.h"

namespace stelmaran {

class CharacterData;
class DungeonEntity;
class DungeonExtension;

struct DungeonEntityTileModel {
  std::shared_ptr<DungeonEntity> entity;  // none in the gap of a drag
  bool enabled = true;                    // it can be tapped and carried
};

struct DungeonEntityTile : engine::ViewsHolder {
  engine::Ref<RegularBarFill> healthBar, shieldBar, meterBar;
  engine::Ref<engine::Image> frame, rarityColor, consumableDot;
  engine::Ref<engine::Text> nameTxt;
  engine::Ref<engine::Object> consumableIcon, disableColor, placeholderDisplay;
  MEMBERS(DungeonEntityTile, (healthBar, "ScalableViews/Health/HealthBar"),
          (shieldBar, "ScalableViews/Shield/ShieldBar"), (meterBar, "ScalableViews/Meter/MeterBar"),
          (frame, "ScalableViews/Frame"), (rarityColor, "ScalableViews/Frame/RarityColor"),
          (nameTxt, "ScalableViews/nameTxt"), (consumableIcon, "ScalableViews/ConsumableIcon"),
          (consumableDot, "ScalableViews/ConsumableIcon/Dot"), (disableColor, "ScalableViews/DisableColor"),
          (placeholderDisplay, "ScalableViews/Frame/PlaceholderDisplay"))
};

// The party, a tile for each member. A tap offers it a potion; carried to another place, it changes the order
// in which they walk and fight.
class TeamListOnDungeon : public engine::DragList<DungeonEntityTileModel, DungeonEntityTile> {
 public:
  void InitList(DungeonExtension& room);
  engine::Object* GetEntityTile(int index);  // none when it isn't in view
  void CancelTeamListDrag();                 // the server hears nothing of it
  void Lock();  // the tiles stay as they lie, which after a drop is the order that the server is asked for

  void OnBeginDragItem(const engine::PointerEvent& event) override;

 private:
  // A figure is dear, and the tiles are filled anew with every message: each member keeps its own.
  struct Face {
    engine::Ref<engine::Object> picture;
    std::shared_ptr<CharacterData> of;
  };

  void UpdateViewsHolder(DungeonEntityTile& tile) override;
  void ShowBars(DungeonEntityTile& tile, const DungeonEntity& member);
  void ShowPortrait(DungeonEntityTile& tile, const DungeonEntity& member);
  void OnRowLanded() override;
  void OnDragEnded() override { pause = nullptr; }
  bool IsSame(const DungeonEntityTileModel& a, const DungeonEntityTileModel& b) const override {
    return a.entity == b.entity;
  }
  void OnTileClick(engine::Object* tile);
  void OfferPotions(const DungeonEntity& member, const std::vector<int>& types, const std::string& context);

  engine::Ref<DungeonExtension> room;
  std::map<int, Face> portraits;  // by the members' indexes
  std::shared_ptr<const void> pause;  // of the auto-pilot, while a tile is carried
  bool silent = false;

  engine::Ref<engine::Object> sparePortraits;
  COMPONENT(TeamListOnDungeon, DragList, sparePortraits, OnTileClick)
};

}  // namespace stelmaran

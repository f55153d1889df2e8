#pragma once
#include "ui/menu/tiles/TileSlots.h"

namespace stelmaran {

class Instance;

// What lies over the map of a town: the tiles that lead to the game's features, along its edges.
class InstanceInterface : public engine::Component {
 public:
  static constexpr std::string_view LAYOUT = "ui/instance/InstanceInterface";

  void LoadDetails(Instance* instance = nullptr);
  void UpdateTiles();         // of events and offers
  void UpdateRestrictions();  // after something may have opened to the hero
  void UpdateUIButtons();
  void RepositionButtons();
  bool CheckTutorial();  // whether it shows a step
  // The tile of the publisher's account goes above a story dialog, and with none comes back.
  void ReassignPembroltTile(engine::Object* parent);

  template <class Tile>
  Tile* GetButton() const {  // also a hidden one
    return FindTile<Tile>(tiles());
  }

 private:
  TileSlots::Tiles tiles() const;
  void CreateButtons();
  void OnExitBtn();
  void OnEditBtn();

  TileSlots::Tiles buttonsLeft, buttonsRightTop, buttonsRightBottom;
  engine::Ref<TileSlots> placeholderButtonsLeft, placeholderButtonsRightTop, placeholderButtonsRightBottom;
  engine::Ref<engine::Object> exitBtn, editBtn;
  engine::Ref<Instance> instance;  // none where it lies over no map
  bool created = false, publisherIsAway = false;

  COMPONENT(InstanceInterface, engine::Component, buttonsLeft, buttonsRightTop, buttonsRightBottom,
            placeholderButtonsLeft, placeholderButtonsRightTop, placeholderButtonsRightBottom, exitBtn,
            editBtn, OnExitBtn, OnEditBtn)
};

}  // namespace stelmaran

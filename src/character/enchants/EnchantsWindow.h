#pragma once
#include "character/slots/SlotTile.h"
#include "character/slots/SlotWindows.h"

namespace stelmaran {

class CharacterData;
class EnchantData;
class Enchants;

// One of the six sockets for enchants.
class EnchantTile : public SlotTile {
 public:
  // The action says what choosing it is called: TYPE_CHANGE, TYPE_SELECT, or TYPE_NONE for somebody else's.
  void LoadDetails(int index, std::shared_ptr<EnchantData> enchant, int actionType);
  bool locked() const;  // for the hero who plays

  engine::Event<int> SELECT;  // with its slot, unless that is locked

 private:
  void DoSelected() override;

  Ref<Image> rim;
  COMPONENT(EnchantTile, SlotTile, (rim, "ItemIconColor"))
};

// The enchants of the hero, of one of its loadouts, or of a friend's.
class EnchantsWindow : public WindowsMain {
 public:
  static EnchantsWindow* New(WindowGenerator& windows, std::shared_ptr<Enchants> enchants,
                             bool changeable = false, WindowPlace place = {});
  // Of a saved set: the player's own, or a friend's, which can't be changed.
  static EnchantsWindow* NewForArmory(WindowGenerator& windows, std::shared_ptr<Enchants> enchants,
                                      std::shared_ptr<CharacterData> owner, WindowPlace place = {});
  void LoadDetails(std::shared_ptr<Enchants> set, bool canChange = false, bool ofLoadout = false,
                   std::shared_ptr<CharacterData> owner = {});
  void ShowEnchantSelectWindow(int slot);

  // Into a slot of the hero, or of its current loadout; none empties it. The reply needs no window.
  static void DoEnchantEquip(int slot, const EnchantData* enchant, bool ofLoadout = false);

  std::shared_ptr<Enchants> enchants;
  bool changeable = false, isArmory = false;
  std::shared_ptr<CharacterData> friendCharData;

 private:
  std::shared_ptr<EnchantData> EnchantIn(int slot) const;
  void UpdateTiles();
  void OnTile(int slot);
  void CheckTutorial();
  void OnViewBtn();
  void OnCreateBtn();

  Ref<Text> topperTxt, txtPower, txtStamina, txtAgility;
  Ref<Button> viewBtn, createBtn;
  Ref<Object> sockets;
  std::vector<EnchantTile*> tiles;
  COMPONENT(EnchantsWindow, WindowsMain, topperTxt, txtPower, txtStamina, txtAgility, viewBtn, createBtn,
            sockets, OnViewBtn, OnCreateBtn)
};

// For a filled slot of the hero's own: view, switch, remove.
class EnchantOptionsWindow : public SlotOptionsWindow {
 public:
  static EnchantOptionsWindow* New(WindowGenerator& windows, int slot, EnchantsWindow* origin = nullptr);
  void LoadDetails(int slot, Ref<EnchantsWindow> origin);

 private:
  COMPONENT(EnchantOptionsWindow, SlotOptionsWindow)
};

// Asks for the slot of an enchant, and closes without waiting for the server.
class EnchantSlotSelectWindow : public SlotChoiceWindow {
 public:
  using Callback = std::function<void()>;
  static EnchantSlotSelectWindow* New(WindowGenerator& windows, std::shared_ptr<EnchantData> enchant,
                                      Callback onComplete = {});
  void LoadDetails(std::shared_ptr<EnchantData> enchant, Callback onComplete);

 private:
  COMPONENT(EnchantSlotSelectWindow, SlotChoiceWindow)
};

}  // namespace stelmaran

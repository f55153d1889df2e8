#pragma once
#include "character/slots/SlotTile.h"
#include "items/model/ItemData.h"

namespace stelmaran {

class RuneRef;
class Runes;

// A slot in the window of the hero's runes. The runes that it offers know it, and their actions work for it.
class RuneTile : public SlotTile {
 public:
  void LoadDetails(int index, bool canChange);
  void SetRune(const RuneRef* rune);
  const RuneRef* runeRef() const { return shown; }
  int runeType() const;

  // The three lists; a parent hides behind them.
  void ShowUsableRunes(engine::Object* parent = nullptr);
  void ShowChangeableRunes(engine::Object* parent = nullptr);
  void ShowExchangeableRunes(engine::Object* parent = nullptr);

  engine::Event<const Runes&> INSERTED;  // with the runes as they were; its window animates what differs

 protected:
  void DoSelected() override;
  virtual int CardAction() const;  // names the button on its rune's card
  void ShowRunes(const ItemData::List& runes, int actionType, engine::Object* parent);

 private:
  engine::Ref<engine::Image> slotIcon;
  const RuneRef* shown = nullptr;
  bool changeable = false;
  COMPONENT(RuneTile, SlotTile, (slotIcon, "Background"))
};

// The same in the window of a saved set's runes, which only takes what the hero's slot remembers.
class ArmoryRuneTile : public RuneTile {
  void DoSelected() override;
  int CardAction() const override;
  COMPONENT(ArmoryRuneTile, RuneTile)
};

}  // namespace stelmaran

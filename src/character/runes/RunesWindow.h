#pragma once
#include "character/slots/SlotWindows.h"

namespace stelmaran {

class RuneTile;
class Runes;

// The nine slots of a set of runes, carved into a tablet. Its tiles send nothing: the runes that they offer
// do.
class RunesWindow : public WindowsMain {
 public:
  static RunesWindow* New(WindowGenerator& windows, std::shared_ptr<Runes> runes, bool changeable = false,
                          WindowPlace place = {});
  void LoadDetails(std::shared_ptr<Runes> runes, bool changeable);
  std::vector<RuneTile*> GetRuneDifferenceTiles(const Runes& other) const;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  RuneTile* GetRuneSlot(int slot) const;

 protected:
  virtual std::string_view tileLayout() const { return "ui/rune/RuneTile"; }
  virtual void FollowChanges();
  virtual void Browse();
  void UpdateTiles(const Runes* runes);

 private:
  void AnimateChanges(const Runes& before);
  void CheckTutorial();
  void OnViewBtn();

  Ref<Text> topperTxt;
  Ref<Button> viewBtn;
  Ref<Object> sockets;
  std::vector<RuneTile*> tiles;
  COMPONENT(RunesWindow, WindowsMain, topperTxt, viewBtn, sockets)
};

// The same for a saved set of gear.
class ArmoryRunesWindow : public RunesWindow {
 public:
  static ArmoryRunesWindow* New(WindowGenerator& windows, std::shared_ptr<Runes> runes,
                                bool changeable = false, WindowPlace place = {});

 private:
  std::string_view tileLayout() const override { return "ui/rune/ArmoryRuneTile"; }
  void FollowChanges() override;
  void Browse() override;
  COMPONENT(ArmoryRunesWindow, RunesWindow)
};

// For a slot with a past: insert, switch, exchange.
class RuneOptionsWindow : public SlotOptionsWindow {
 public:
  static RuneOptionsWindow* New(WindowGenerator& windows, int slot, RuneTile* tile, WindowPlace place = {});
  void LoadDetails(int slot, Ref<RuneTile> tile);

 private:
  COMPONENT(RuneOptionsWindow, SlotOptionsWindow)
};

// The runes in the hero's bag, of all kinds or of one.
class RuneSelectWindow : public PickerWindow {
 public:
  static RuneSelectWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();
  void CreateList() override;

 private:
  void Bind(ItemIcon& icon, const Row& row) override;
  COMPONENT(RuneSelectWindow, PickerWindow)
};

}  // namespace stelmaran

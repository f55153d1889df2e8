#pragma once
#include "events/model/EventMode.h"
#include "events/model/EventRef.h"
#include "events/widgets/DropdownField.h"
#include "events/widgets/RefreshLock.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// A window from which an event is entered: what the hero has of its currency, the choice of a cost, the
// checks and the wait for the answer. The layout of a mode that costs nothing leaves those controls out.
class EventEntryWindow : public WindowsMain {
 public:
  void UpdateBonusDropdown();

 protected:
  void SetMode(int eventType);                    // first of all
  const CurrencyBonusRef* selectedBonus() const;  // the stored one, if it is still offered
  int GetSelectedBonusID() const;
  bool DoAllowEnter();  // otherwise the player hears why not
  // As Ask. Refusals tell of the currency too, and a guild's event may want a confirmation first.
  void AskToEnter(Request request, Asking how, OnReply then = {}, std::function<void()> onConfirmed = {});
  void ChooseTeam(std::function<void(const TeamData&)> onChosen, bool showArmory = true);
  void ShowPossibleLoot(int zoneID, int nodeID, int difficulty);

  // For the buttons of a shared layout, which has no class whose handlers it could name.
  template <class Window>
  void Wire(Object* control, void (Window::*handler)()) {
    control->GetBelow<Button>(true)->clicked.Add(static_cast<Window*>(this), handler);
  }

  const EventMode* mode = nullptr;
  const EventRef* eventRef = nullptr;
  Ref<RefreshLock> refreshBtn;

 private:
  void UpdateButtons();
  void OnCostDropdown();
  void OnCurrencyBtn();
  void OnConsumablesBtn();

  Ref<DropdownField> costDropdown;
  Ref<Object> currencyTile, consumablesBtn;

  COMPONENT(EventEntryWindow, WindowsMain, refreshBtn, (costDropdown, "costDropdown?"),
            (currencyTile, "currencyTile?"), (consumablesBtn, "consumablesBtn?"))
};

}  // namespace stelmaran

/*
 * Ties a window to one event mode and carries the player from the choice of a cost to the server's
 * answer. SetMode must run before the other methods, since they read through mode. A derived class
 * fills eventRef; while it is null the cost is blank and DoAllowEnter refuses. The chosen cost is
 * kept as a bonus id in mode->bonus, and the price shown, the check of the purse and the id for
 * the request are all worked out from it.
 */
#include "events/modes/EventEntryWindow.h"

#include "character/model/Purse.h"
#include "core/ErrorCode.h"
#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "dungeon/team/TeamWindow.h"
#include "items/ItemScreens.h"
#include "items/model/goods/CurrencyBonusRef.h"
#include "items/model/goods/CurrencyBook.h"
#include "items/model/goods/ServiceRef.h"
#include "session/Feature.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/bars/CurrencyBarFill.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

namespace {

constexpr int PLAIN_COST = -1;  // in place of a bonus id

// Find's result is dereferenced at once, so the currency of a mode has to have its entry among the
// purses.
const Purse& PurseOf(const EventMode& mode) { return *Purse::Find(&Purse::currency, mode.currency); }

}  // namespace

void EventEntryWindow::SetMode(int eventType) {
  mode = &EventMode::Of(eventType);
  // A layout without the dropdown still gets its mode, but no currency controls. Past this point
  // currencyTile and consumablesBtn are used unchecked, so a layout with the dropdown must have
  // both.
  if (!costDropdown) return;
  currencyTile->GetBelow<CurrencyBarFill>()->Init();
  Wire(currencyTile.get(), &EventEntryWindow::OnCurrencyBtn);
  Wire(costDropdown->object(), &EventEntryWindow::OnCostDropdown);
  Wire(consumablesBtn.get(), &EventEntryWindow::OnConsumablesBtn);
  if (!consumablesBtn->activeSelf()) return;  // a layout may do without it
  Character::Playing()->AddListener(CharacterEvent::INVENTORY_CHANGE, this, &EventEntryWindow::UpdateButtons);
  // Has to follow the activeSelf test above, because it may itself hide the button when there are
  // no refills. The listener then brings the button back once the inventory holds some.
  UpdateButtons();
}

// ---- the currency

void EventEntryWindow::UpdateButtons() {
  consumablesBtn->SetActive(!ItemScreens::Refills(mode->currency).empty());
}

void EventEntryWindow::OnConsumablesBtn() { ItemScreens::ShowRefills(mode->currency); }

void EventEntryWindow::OnCurrencyBtn() { windows().ShowServiceType(PurseOf(*mode).service); }

// ---- the cost

const CurrencyBonusRef* EventEntryWindow::selectedBonus() const {
  // Searching the offers, instead of using the saved id directly, makes a bonus that has gone, or
  // PLAIN_COST, come out as null, which stands for the plain cost.
  for (auto* bonus : mode->book.bonuses())
    if (bonus->id == mode->bonus.Get()) return bonus;
  return nullptr;
}

int EventEntryWindow::GetSelectedBonusID() const {
  auto* bonus = selectedBonus();
  return bonus ? bonus->id : PLAIN_COST;
}

void EventEntryWindow::UpdateBonusDropdown() {
  if (!costDropdown) return;
  costDropdown->Show(eventRef ? Util::NumberFormat(eventRef->GetCurrencyCost(selectedBonus())) : "",
                     !eventRef);
}

void EventEntryWindow::OnCostDropdown() {
  // Needs a current event, as the prices come from eventRef. The plain cost leads the list under
  // id -1, the same id GetSelectedBonusID gives when no bonus is chosen.
  std::vector<MyDropdownItemModel> costs{
      {.id = PLAIN_COST, .title = Util::NumberFormat(eventRef->GetCurrency())}};
  for (const CurrencyBonusRef* bonus : mode->book.bonuses())
    costs.push_back({.id = bonus->id,
                     .title = Util::NumberFormat(eventRef->GetCurrencyCost(bonus)),
                     .btnHelp = true,
                     .modifiers = &bonus->modifiers});
  Choose(CurrencyRef::GetCurrencyName(mode->currency), costs, GetSelectedBonusID(), [this](auto& cost) {
    mode->bonus.Set(cost.id);
    // The choice is stored with the mode and not in this window, so other open entry windows may
    // be showing the old price.
    for (auto* window : windows().GetDialogsByClass<EventEntryWindow>()) window->UpdateBonusDropdown();
  });
}

// ---- the way in

bool EventEntryWindow::DoAllowEnter() {
  auto refuse = [](int error) {
    windows().ShowErrorCode(error);
    return false;
  };
  // Comes first because the cost below is read from eventRef. Comparing with the current event
  // also catches one that ended or was replaced while the window stayed open.
  if (!eventRef || eventRef != mode->GetCurrentEventRef()) return refuse(ErrorCode::EVENT_NOT_ACTIVE);
  auto& purse = PurseOf(*mode);
  // Having exactly the cost is enough: with a cost of 50, a count of 50 passes and 49 is refused.
  if (purse.CountOf(*Character::Playing()) < eventRef->GetCurrencyCost(selectedBonus()))
    return refuse(purse.shortage);
  // Other events may be entered during a dungeon or battle as far as this check goes; a guild's
  // event may not.
  if (!Feature::Find(&Feature::event, mode->eventType)->forGuilds) return true;
  const Project& project = Current::project();
  if (project.dungeon) return refuse(ErrorCode::ALREADY_IN_DUNGEON);
  if (project.battle) return refuse(ErrorCode::ALREADY_IN_BATTLE);
  return true;
}

void EventEntryWindow::AskToEnter(Request request, Asking how, OnReply then,
                                  std::function<void()> onConfirmed) {
  auto count = [](const ServerObject& reply) {
    if (auto* hero = Character::Playing()) hero->checkTimerChanges(reply);
  };
  // The capture takes the caller's apply before the new one is assigned, so both run, the timers
  // first. For refused it is different: the assignment below replaces whatever the caller had set.
  how.apply = [count, entered = std::move(how.apply)](const ServerObject& reply) {
    count(reply);
    if (entered) entered(reply);
  };
  how.refused = [this, count, onConfirmed](const ServerObject& reply) {
    count(reply);
    int error = reply.GetInt(ServerConstants::ERROR_CODE);
    // Without onConfirmed, a request for confirmation is shown like any other error. With it, the
    // error's text becomes the question, and onConfirmed is expected to send the entry again.
    if (error != ErrorCode::ENTER_GUILD_EVENT_CONFIRM || !onConfirmed) return windows().ShowErrorCode(error);
    Prompt(Language::GetString(LanguageLink::UI_CONFIRM), ErrorCode::getErrorMessage(error), onConfirmed);
  };
  // The refused handler shows the error itself, so the general message is switched off to avoid a
  // second one.
  how.showError = false;
  Ask(std::move(request), std::move(then), std::move(how));
}

void EventEntryWindow::ChooseTeam(std::function<void(const TeamData&)> onChosen, bool showArmory) {
  // Reads eventRef->teamRules, so callers must make sure that there is an event.
  windows().NewTeamWindow(TeamPurpose{mode->teamType, eventRef->teamRules, showArmory},
                          WhileAlive(this, std::move(onChosen)), object());
}

void EventEntryWindow::ShowPossibleLoot(int zoneID, int nodeID, int difficulty) {
  Current::project().ShowPossibleDungeonLoot(mode->battleType, zoneID, nodeID, difficulty);
}

}  // namespace stelmaran

/*
 * Runs the windows of modes that are entered at a chosen difficulty. The base window shows the
 * standing, settles on a difficulty, and checks it again before it sends the request to enter. The
 * tiered windows supply the choice itself: first a range, then a number in it, which ends in
 * SelectDifficulty. difficultySelected is the state they share, and SelectDifficulty also stores
 * it in the mode's setting.
 */
#include "events/modes/DifficultyEventWindows.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "events/model/Difficulties.h"
#include "events/model/EventTiers.h"
#include "items/model/RarityRef.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

namespace {

// Without a tier, or a rarity for it, the text comes back uncoloured.
std::string InColourOf(const EventTierRef* tier, const std::string& text) {
  return tier && tier->rarityRef ? tier->rarityRef->ConvertString(text) : text;
}

}  // namespace

void DifficultyEventWindow::WireButtons() {
  EventModeWindow::WireButtons();
  Wire(difficultyDropdown->object(), &DifficultyEventWindow::OnDifficultyDropdown);
  Wire(chestBtn->object(), &DifficultyEventWindow::OnChestBtn);
}

void DifficultyEventWindow::ShowEvent() {
  // OnChestBtn reads eventRef without a check, so the button must be off while there is no event.
  chestBtn->SetInteractable(eventRef);
  int rankType = eventRef ? eventRef->rankType : EventRef::EVENT_RANK_TYPE_HIGHEST;
  // The second label is for the value that doesn't decide the rank: 1 - rankType turns 0 into 1
  // and 1 into 0. ShowStanding fills in the same order, current value first and the other after
  // it.
  playerPlate->SetNames(EventRef::GetEventRankTypeName(rankType, mode->eventType),
                        EventRef::GetEventRankTypeName(1 - rankType, mode->eventType));
}

void DifficultyEventWindow::ShowStanding() {
  if (eventRef)
    playerPlate->SetStats(standing.rank, eventRef->GetCurrentValue(standing.highest, standing.points),
                          eventRef->GetAltValue(standing.highest, standing.points));
  else
    EventModeWindow::ShowStanding();

  difficultySelected = mode->preferredDifficulty(
      standing, mode->difficulty.Get(), int(Character::Playing()->zones.getHighestMultFlagUnlocked()));
  bool known = standing.difficulty >= 1;
  // A preference above what is open is lowered and stored at once: with 50 preferred and 40 open,
  // 40 is selected and saved. A preference within the limit is shown without being saved again.
  // While the open difficulty is unknown there is nothing to compare with, so the preference
  // stands.
  if (known && difficultySelected > standing.difficulty) return SelectDifficulty(standing.difficulty);
  difficultyDropdown->Show(DifficultyText(), !known);
}

void DifficultyEventWindow::SelectDifficulty(int difficulty) {
  difficultySelected = difficulty;
  mode->difficulty.Set(difficulty);
  difficultyDropdown->Show(DifficultyText());
}

void DifficultyEventWindow::OnDifficultyDropdown() { OfferDifficulties(); }

void DifficultyEventWindow::OnChestBtn() { ShowPossibleLoot(eventRef->id, 0, lootDifficulty()); }

bool DifficultyEventWindow::DoAllowEnter() {
  // The checks of the base window come first, so the error about a blank difficulty appears only
  // when nothing else prevents entering.
  if (!EventModeWindow::DoAllowEnter()) return false;
  if (difficultySelected < 1)
    windows().ShowError(Language::GetString(LanguageLink::ERROR_BLANK_EVENT_DIFFICULTY));
  return difficultySelected >= 1;
}

void DifficultyEventWindow::Play() {
  if (!DoAllowEnter()) return;
  // With more than one slot the request waits until a team is chosen; otherwise the team is just
  // the hero who plays.
  if (eventRef->teamRules.slots > 1) return ChooseTeam([this](auto& team) { DoEventEnter(team.members()); });
  DoEventEnter({{Character::Playing()->id, TeammateData::TYPE_PLAYER}});
}

void DifficultyEventWindow::DoEventEnter(const TeammateData::List& team) {
  // Checked again because choosing a team takes time, in which the event or the difficulty may
  // have changed since Play looked.
  if (!DoAllowEnter()) return;
  AskToEnter(mode->requests.doEventEnter(difficultySelected, GetSelectedBonusID(), team),
             {.enters = true});
}

// ---- the Rift and the Gauntlet

std::string TieredEventWindow::DifficultyText() const {
  auto* tier = mode->book.getDifficultyTierLimitedByCharTier(difficultySelected);
  return InColourOf(tier, Util::NumberFormat(difficultySelected));
}

void TieredEventWindow::OfferDifficulties() {
  auto tierOf = mode->book.GetDifficultyTier;
  std::vector<MyDropdownItemModel> choices;
  auto ranges = Difficulties::Ranges(standing.difficulty, Character::Playing()->tier(), tierOf);
  for (EventRange range : ranges) {
    // The lower end of a range decides its colour and the tier named under it, so a range 11 - 20
    // would be shown in the tier of 11. Where no tier is found, the text names tier 1.
    const EventTierRef* tier = tierOf(range.min);
    // The id is the position in ranges, taken before the choice is added: the first choice gets 0,
    // and picking the third opens ranges[2].
    choices.push_back(
        {.id = int(choices.size()),
         .title = InColourOf(tier, Util::NumberFormat(range.min) + " - " + Util::NumberFormat(range.max)),
         .desc =
             Language::GetString(LanguageLink::UI_TIER_COUNT, {std::to_string(tier ? tier->tierName : 1)})});
  }
  // The lambda copies ranges, as the local list is gone by the time the player picks.
  Choose(Language::GetString(LanguageLink::UI_DIFFICULTY), choices, -1,
         [this, ranges](auto& choice) { OfferRange(ranges[size_t(choice.id)]); });
}

void TieredEventWindow::OfferRange(EventRange range) {
  const EventTierRef* tier = mode->book.GetDifficultyTier(range.min);
  std::vector<MyDropdownItemModel> choices;
  // Here the id of a choice is the difficulty itself, so the pick can go straight to
  // SelectDifficulty.
  for (int difficulty : Difficulties::Steps(range, tier ? tier->tierName : 1))
    choices.push_back({.id = difficulty, .title = InColourOf(tier, Util::NumberFormat(difficulty))});
  Choose(Language::GetString(LanguageLink::UI_DIFFICULTY), choices, 0,
         [this](auto& choice) { SelectDifficulty(choice.id); });
}

RiftEventWindow* RiftEventWindow::New(WindowGenerator& windows, WindowPlace place) {
  // Without a hero who plays no window opens, so callers have to expect null.
  if (!Character::Playing()) return nullptr;
  return windows.Open<RiftEventWindow>(windows.RIFT, place);
}

GauntletEventWindow* GauntletEventWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<GauntletEventWindow>(windows.GAUNTLET, place);
}

}  // namespace stelmaran

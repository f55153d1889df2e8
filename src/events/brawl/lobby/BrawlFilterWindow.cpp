/*
 * Offers three filters and saves them on the device. LoadDetails reads the saved ids, and
 * CreateDropdowns builds the lists and corrects ids that are no longer offered. A choice goes
 * through Change, which rebuilds the lists before it saves all three, because a new brawl can
 * change the tiers on offer. OnClose starts a search in the lobby if something was chosen.
 */
#include "events/brawl/lobby/BrawlFilterWindow.h"

#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "events/brawl/lobby/BrawlWindow.h"
#include "events/model/BrawlBook.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

using FilterItems = std::vector<MyDropdownItemModel>;

FilterItems BrawlsToFilter() {
  FilterItems items;
  for (auto* brawl : BrawlBook::GetOpenBrawls()) items.insert(items.begin(), {brawl->id, brawl->name()});
  return items;
}

// Of one brawl, or of all; those with the same id count as one.
FilterItems TiersToFilter(const BrawlRef* only) {
  FilterItems items;
  // Without a brawl the tiers of the open brawls are merged: one with tiers 1 and 2 and one with 2
  // and 3 give 1, 2, 3, which the sort below turns into 3, 2, 1.
  for (auto* brawl : only ? std::vector{only} : BrawlBook::GetOpenBrawls())
    for (auto* tier : brawl->openTiers())
      if (!std::ranges::count(items, tier->id, &MyDropdownItemModel::id))
        items.push_back({tier->id, tier->title()});
  std::ranges::sort(items, std::greater(), &MyDropdownItemModel::id);
  return items;
}

// The book's first tier speaks for all.
FilterItems DifficultiesToFilter() {
  FilterItems items;
  auto* first = BrawlBook::GetFirstBrawl();
  // With no brawl or no tier the list stays empty, and Offer adds its "all" entry alone.
  if (auto* tier = first ? first->getFirstTier() : nullptr)
    for (const auto& offer : tier->difficulties)
      items.push_back({.id = offer.id,
                       .title = offer.difficultyRef->coloredName(),
                       .btnHelp = true,
                       .modifiers = &offer.difficultyRef->modifiers});
  return items;
}

}  // namespace

void BrawlFilterWindow::Choice::Offer(FilterItems some, DropdownField& field) {
  items = std::move(some);
  items.insert(items.begin(), {ALL, Language::GetString(LanguageLink::UI_ALL)});
  auto chosen = std::ranges::find(items, id, &MyDropdownItemModel::id);
  // An id of 4 among the items -1, 1 and 2 isn't found, so the first item, "all", takes its place
  // and id becomes -1.
  if (chosen == items.end()) chosen = items.begin();
  id = chosen->id;
  field.Show(chosen->title);
}

BrawlFilterWindow* BrawlFilterWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<BrawlFilterWindow>(windows.BRAWL, place);
}

void BrawlFilterWindow::LoadDetails() {
  brawl.id = Current::device().GetBrawlFilter();
  tier.id = Current::device().GetBrawlTierFilter();
  difficulty.id = Current::device().GetBrawlDifficultyFilter();
  CreateDropdowns();
  forceAnimation = true;
  CreateWindow();
}

void BrawlFilterWindow::CreateDropdowns() {
  brawl.Offer(BrawlsToFilter(), *brawlDropdown);
  // Needs the brawl's id as Offer left it, so the brawl comes first.
  tier.Offer(TiersToFilter(BrawlBook::Lookup(brawl.id)), *tierDropdown);
  difficulty.Offer(DifficultiesToFilter(), *difficultyDropdown);
}

// The list marks what is saved: when that is no longer offered, "all" can still be chosen in its place.
void BrawlFilterWindow::Change(Choice& choice, std::string_view titleLink, int saved) {
  Choose(Language::GetString(titleLink), choice.items, saved, [this, &choice](auto& item) {
    choice.id = item.id;
    changed = true;
    // Comes before the saving: if tier 3 was set and the new brawl has just 1 and 2, the tier is
    // saved as -1, not as 3.
    CreateDropdowns();
    Current::device().SetBrawlFilter(brawl.id);
    Current::device().SetBrawlTierFilter(tier.id);
    Current::device().SetBrawlDifficultyFilter(difficulty.id);
  });
}

void BrawlFilterWindow::OnBrawlDropdown() {
  Change(brawl, LanguageLink::UI_BRAWL_SHORT, Current::device().GetBrawlFilter());
}
void BrawlFilterWindow::OnTierDropdown() {
  Change(tier, LanguageLink::UI_TIER, Current::device().GetBrawlTierFilter());
}
void BrawlFilterWindow::OnDifficultyDropdown() {
  Change(difficulty, LanguageLink::UI_DIFFICULTY, Current::device().GetBrawlDifficultyFilter());
}

void BrawlFilterWindow::OnClose() {
  auto* lobby = windows().GetDialogByClass<BrawlWindow>();
  // The flag is reset just when there is a lobby to search, since && skips the exchange otherwise.
  if (lobby && std::exchange(changed, false)) lobby->DoSearch();
  WindowsMain::OnClose();
}

}  // namespace stelmaran

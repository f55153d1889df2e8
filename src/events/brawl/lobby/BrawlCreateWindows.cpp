/*
 * Lets the player pick a brawl, then its tier, difficulty and privacy, and asks the server to
 * create the room. BrawlCreateWindow opens the second window with the brawl chosen on a page.
 * There SelectTier leads to Select, which sets selected; the dropdowns, the loot button and the
 * creation read the tier and difficulty through it, so LoadDetails must run SelectTier before they
 * are used. Choices are saved on the device as they are made.
 */
#include "events/brawl/lobby/BrawlCreateWindows.h"

#include "battle/model/BattleRecord.h"
#include "character/model/Character.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "events/brawl/room/BrawlRoomWindow.h"
#include "events/model/BrawlBook.h"
#include "net/areas/BrawlDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

static int SummonerID() { return Character::Playing()->id; }

BrawlCreateWindow* BrawlCreateWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<BrawlCreateWindow>(windows.BRAWL, place);
}

void BrawlCreateWindow::LoadDetails() {
  SummonCarousel::Pages pages;
  // If the requirement isn't met, the carousel gets no pages.
  if (VariableBook::GameRequirementMet(GameRequirement::TYPE_BRAWL))
    for (auto* brawl : BrawlBook::GetOpenBrawls()) pages.push_back(brawl);
  brawlCreateList->SetPages(std::move(pages), PromoObject::BRAWL, Current::device().GetBrawlSelected(),
                            [this](int id) { DoSummon(id); });
  CreateWindow();
}

void BrawlCreateWindow::DoSummon(int brawlID) {
  Current::device().SetBrawlSelected(brawlID);
  windows().NewBrawlCreateDifficultyWindow(BrawlBook::Lookup(brawlID), object());
}

// ---- tier and difficulty

BrawlCreateDifficultyWindow* BrawlCreateDifficultyWindow::New(WindowGenerator& windows, const BrawlRef* brawl,
                                                              WindowPlace place) {
  return windows.Open<BrawlCreateDifficultyWindow>(windows.BRAWL, place, brawl);
}

void BrawlCreateDifficultyWindow::LoadDetails(const BrawlRef* brawl) {
  brawlRef = brawl;
  // The box means private while the device stores public, hence the negation here, in
  // OnPublicCheckBox and in OnCreateBtn.
  privateCheckBox->SetSilently(!Current::device().GetBrawlPublicSelected());
  auto* tier = brawl->getTier(Current::device().GetBrawlTierSelected(SummonerID(), brawl->id));
  // A saved tier counts if it is found and its requirements are met; otherwise the first open one
  // is taken. at(0) throws if no tier is open.
  SelectTier(tier && tier->requirementsMet() ? *tier : *brawl->openTiers().at(0));
  CreateWindow();
}

void BrawlCreateDifficultyWindow::SelectTier(const BrawlTierRef& tier) {
  Current::device().SetBrawlTierSelected(SummonerID(), brawlRef->id, tier.id);
  tierDropdown->Show(tier.title());
  // The difficulty is saved per hero and brawl, not per tier, so the new tier may lack it.
  auto* saved = tier.getDifficulty(Current::device().GetBrawlDifficultySelected(SummonerID(), brawlRef->id));
  Select(saved ? *saved : tier.difficulties.front());
}

void BrawlCreateDifficultyWindow::Select(const BrawlTierDifficultyRef& difficulty) {
  selected = &difficulty;
  difficultyDropdown->Show(difficulty.difficultyRef->coloredName());
  poster->Show(difficulty);
}

void BrawlCreateDifficultyWindow::OnTierDropdown() {
  std::vector<MyDropdownItemModel> tiers;
  // Each is put in front, so open tiers 1, 2, 3 are listed as 3, 2, 1.
  for (auto* tier : brawlRef->openTiers()) tiers.insert(tiers.begin(), {tier->id, tier->title()});
  Choose(Language::GetString(LanguageLink::UI_TIER), tiers, selected->tierRef->id, [this](auto& item) {
    SelectTier(*brawlRef->getTier(item.id));
    // SelectTier may have fallen back to another difficulty, so the one now selected is saved
    // after it.
    Current::device().SetBrawlDifficultySelected(SummonerID(), brawlRef->id, selected->id);
  });
}

void BrawlCreateDifficultyWindow::OnDifficultyDropdown() {
  std::vector<MyDropdownItemModel> difficulties;
  for (const auto& offer : selected->tierRef->difficulties)
    difficulties.push_back({.id = offer.id,
                            .title = offer.difficultyRef->coloredName(),
                            .btnHelp = !offer.difficultyRef->modifiers.empty(),
                            .modifiers = &offer.difficultyRef->modifiers});
  Choose(Language::GetString(LanguageLink::UI_DIFFICULTY), difficulties, selected->id, [this](auto& item) {
    // The ids on offer came from this same tier, so the lookup has one to find.
    Select(*selected->tierRef->getDifficulty(item.id));
    Current::device().SetBrawlDifficultySelected(SummonerID(), brawlRef->id, item.id);
  });
}

void BrawlCreateDifficultyWindow::OnPublicCheckBox(bool isPrivate) {
  Current::device().SetBrawlPublicSelected(!isPrivate);
}

void BrawlCreateDifficultyWindow::OnChestBtn() {
  Current::project().ShowPossibleDungeonLoot(BattleRecord::TYPE_BRAWL, brawlRef->id, selected->tierRef->id,
                                             selected->id);
}

void BrawlCreateDifficultyWindow::OnCreateBtn() {
  BrawlRules rules{.isPublic = !privateCheckBox->isOn()};
  Ask(BrawlDALC::instance().doCreate(brawlRef->id, selected->tierRef->id, selected->id,
                                     rules.toServerObject()),
      {}, {.apply = [](auto& reply) { BrawlRoomWindow::Enter(reply, true); }});
}

}  // namespace stelmaran

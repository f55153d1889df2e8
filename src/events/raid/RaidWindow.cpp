/*
 * Lists the unlocked raids and opens the chosen one's difficulties. ShardsWindow, the base of both
 * raid windows, sets up the shards' tile and then creates the window, so LoadDetails calls
 * ShowWithShards last.
 */
#include "events/raid/RaidWindow.h"

#include "device/PersistentPlayerData.h"
#include "events/model/RaidBook.h"
#include "events/raid/RaidDifficultyWindow.h"
#include "items/model/goods/ServiceRef.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/bars/CurrencyBarFill.h"

namespace stelmaran {

void ShardsWindow::ShowWithShards() {
  shardsTile->GetBelow<CurrencyBarFill>()->Init();
  shardsTile->GetBelow<Button>()->clicked.Add(this, &ShardsWindow::OnShardsBtn);
  CreateWindow();
}

void ShardsWindow::OnShardsBtn() { windows().ShowServiceType(ServiceRef::SERVICE_TYPE_SHARDS); }

RaidWindow* RaidWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<RaidWindow>(windows.RAID, place);
}

// Ids above the number of raids aren't on offer.
void RaidWindow::LoadDetails() {
  SummonCarousel::Pages pages;
  // Ids start at 1, and gaps are skipped: with four raids of which the third is locked, the pages
  // are 1, 2 and 4.
  for (int id = 1; id <= RaidBook::size(); ++id)
    if (auto* raid = RaidBook::LookUp(id); raid && raid->getUnlocked()) pages.push_back(raid);
  raidList->SetPages(std::move(pages), PromoObject::RAID, Current::device().GetRaidSelected(),
                     [this](int id) { DoSummon(id); });
  ShowWithShards();
}

void RaidWindow::DoSummon(int raidID) {
  // Stored on the device, where LoadDetails finds it at the next opening.
  Current::device().SetRaidSelected(raidID);
  windows().NewRaidDifficultyWindow(raidID, object());
}

}  // namespace stelmaran

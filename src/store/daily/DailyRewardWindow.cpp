/*
 * Shows the login calendar and carries out a claim from it. LoadDetails fills the list with the
 * hero's reward days and the last one claimed, which each cell compares with its own day. A claim
 * goes through OnClaimBtn to the server, and its reply to TakeDailyReward and OnClaimed. OnClaimed
 * reads the hero's new dailyID, so it needs TakeDailyReward to have written it first.
 */
#include "store/daily/DailyRewardWindow.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/DailyRewardBook.h"
#include "engine/ui/list/List.h"
#include "items/ItemScreens.h"
#include "items/icon/ItemIcon.h"
#include "items/lists/ItemListWindow.h"
#include "items/model/ItemAnalytics.h"
#include "net/areas/CharacterDALC.h"
#include "store/model/DailyRewardRef.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

void DailyRewardList::UpdateViewsHolder(DailyRewardCell& cell) {
  const DailyRewardRef& reward = *Data[cell.itemIndex];
  // With claimed at 3, days 1 to 3 are faded and stamped, day 4 is lit and day 5 is plain. Both
  // states are set each time, so a cell that showed another day keeps none of its looks.
  bool next = reward.day == claimed + 1;
  cell.dayTxt->SetText(Util::NumberFormat(reward.day));
  cell.dayTxt->color = next ? engine::Color{1, 0.92f, 0.1f} : engine::Color{1, 1, 1};
  cell.face->alpha = reward.day <= claimed ? 0.25f : 1;
  cell.stamp->SetActive(reward.day <= claimed);
  cell.highlight->SetActive(next);
  cell.icon->object()->SetActive(!reward.items.empty());
  if (reward.items.empty()) return;
  cell.icon->SetItemData(reward.items.front());
  cell.icon->SetItemActionType(ItemActionBase::TYPE_NONE);
}

namespace {

void TakeDailyReward(const ServerObject& reply) {
  Character& hero = *Character::Playing();
  hero.dailyID = reply.GetInt(Keys::CHARACTER_DAILY_ID);
  hero.dailyDate = Util::GetDateFromString(reply.GetText(Keys::CHARACTER_DAILY_DATE));
  auto items = ItemData::listFromServerObject(reply);
  hero.addItems(items);
  PembroltAnalytics::checkEconomyTransaction({.type = AnalyticsTerms::ECONOMY_TYPE_DAILY_LOGIN_REWARD,
                                              .context = AnalyticsTerms::ECONOMY_CONTEXT_DAILY_LOGIN,
                                              .currencyType = 2},
                                             Traded({}, items), reply);
}

}  // namespace

DailyRewardWindow* DailyRewardWindow::New(WindowGenerator& windows, std::function<void()> onDestroyed) {
  if (auto* open = windows.GetDialogByClass<DailyRewardWindow>()) return open;
  return windows.OpenWith<DailyRewardWindow>(windows.DAILY, {}, [&](DailyRewardWindow& window) {
    window.LoadDetails();
    if (!onDestroyed) return;
    window.DESTROYED.Clear();
    // The handler keeps a copy of onDestroyed, as the parameter is gone once New has returned.
    window.DESTROYED.Add(&window, [onDestroyed](WindowsMain*) { onDestroyed(); });
  });
}

void DailyRewardWindow::LoadDetails() {
  auto* hero = Character::Playing();
  std::string key = hero ? hero->extraInfo.getDailyRewardStep().value_or("") : "";
  DailyRewardList::Rows days;
  for (int day = 1; day <= DailyRewardBook::getSizeByRewardKey(key); ++day)
    if (auto* reward = DailyRewardBook::Lookup(day, key))
      days.push_back(std::make_shared<DailyRewardRef>(*reward));
  // Set before the items, as the cells are drawn from it.
  dailyRewardList->claimed = hero ? hero->dailyID : 0;
  dailyRewardList->Start();
  dailyRewardList->SetItems(std::move(days));
  // Rows count from 0 and days from 1, so with no day missing, row 3 is day 4, the next after 3
  // claimed.
  dailyRewardList->ScrollTo(dailyRewardList->claimed, 0.5f, 0.5f);
  ListenForBack([this] { OnClaimBtn(); });
  CreateWindow();
}

void DailyRewardWindow::Enable() {
  WindowsMain::Enable();
  if (!disabled() && TutorialManager::CanShow())
    TutorialManager::ShowStep(Tutorial::DAILY_REWARDS_BUTTON, claimBtn.get(),
                              {.stageTrigger = true, .shadow = false, .save = true});
}

void DailyRewardWindow::OnClaimBtn() {
  if (disabled()) return;
  // The button and going back both come here, so the window is disabled before the request goes
  // out, and a second press stops at the check above.
  Disable();
  Ask(CharacterDALC::instance().doDailyReward(), [this](auto& reply) { OnClaimed(reply); },
      {.apply = TakeDailyReward});
}

void DailyRewardWindow::OnClaimed(const ServerObject& reply) {
  PlaySound("treasure");
  dailyRewardList->claimed = Character::Playing()->dailyID;
  dailyRewardList->Refresh();
  auto items = ItemData::listFromServerObject(reply);
  // Without items or a gift window there is nothing to wait for, and this window closes at once;
  // else it closes as the gift starts to scroll out.
  auto* loot = items.empty() ? nullptr : ItemScreens::ShowGift(items);
  if (!loot) return OnClose();
  loot->SCROLL_OUT_START.Add(this, &WindowsMain::OnClose);
}

}  // namespace stelmaran

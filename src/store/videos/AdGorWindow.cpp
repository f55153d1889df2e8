#include "store/videos/AdGorWindow.h"

#include "core/Util.h"
#include "core/analytics/PembroltAnalytics.h"
#include "core/util/Interface.h"
#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/goods/ConsumableRef.h"
#include "session/Project.h"
#include "store/videos/VipGorWindows.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "ui/model/TutorialRef.h"

namespace stelmaran {

namespace {
constexpr int64_t COOLDOWN_HOUR = 3'600'000;
}

AdGorWindow* AdGorWindow::New(WindowGenerator& windows, std::shared_ptr<AdGor> adgor, WindowPlace place) {
  return windows.Open<AdGorWindow>(windows.ADGOR, place, adgor);
}

void AdGorWindow::LoadDetails(std::shared_ptr<AdGor> model) {
  adgor = std::move(model);
  stepShown = adgor->step();
  for (auto change :
       {AdGorEvent::ADGOR_STEP_CHANGE, AdGorEvent::ADGOR_UPDATE, AdGorEvent::ADGOR_COOLDOWN_UPDATE})
    adgor->AddListener(change, this, &AdGorWindow::DoUpdate);
  timeNameTxt->SetText(Language::GetString(LanguageLink::UI_TIME_AVAILABLE) + ":");
  DoUpdate();
  CallLater("UpdateCooldownText", 1, 1);
  if (!AdGor::hasVipgorActive()) adgor->CheckCoolDown();
  SCROLL_IN_COMPLETE.Add(this, &AdGorWindow::CheckTutorial);
  CreateWindow();
}

void AdGorWindow::DoUpdate() {
  bool vip = adgor->step() > 0 && AdGor::hasVipgorActive();
  topperTxt->SetText(vip ? AdGor::GetNameplateColorString(Language::GetString(LanguageLink::UI_VIPGOR))
                         : Language::GetString(LanguageLink::ADGOR_INSTANCE_NAME));
  descTxt->SetText(Language::GetString(adgor->step() == AdGor::TOTAL_STEPS
                                           ? LanguageLink::ADGOR_INSTANCEMAX_DESC
                                           : LanguageLink::ADGOR_INSTANCE_DESC));
  watchUpTxt->object()->SetActive(!vip);
  Util::SetButton(vipGorBtn.get(), !vip);
  SetSteps(vip);
  SetTimer();
  SetAdgorBtn(vip);
  UpdateCooldownText();
}

void AdGorWindow::SetSteps(bool vip) {
  if (std::exchange(stepShown, adgor->step()) < adgor->step()) PlaySound("shrine");
  for (int step = 1; step <= AdGor::TOTAL_STEPS; ++step) {
    auto* boost = AdGor::StepConsumable(step);
    float bonus = boost && !boost->modifiers.empty() ? boost->modifiers.front()->value : 0;
    std::string text = fmt::format("+{:g}%", bonus * 100);
    if (step == adgor->step())
      text = vip ? AdGor::GetNameplateColorString(text) : Util::ParseString(Util::NumberColor(text));
    Object& lantern = *adgorBar->child(step - 1);
    lantern.child("completedTxt")->Get<Text>()->SetText(text);
    lantern.FindBelow("lit")->SetActive(step <= adgor->step());
  }
}

void AdGorWindow::SetTimer() {
  countdown->SetActive(adgor->step() > 0);
  timeBar->StopTicking();
  if (adgor->step() == 0) return;
  timeBar->SetMaxValueMilliseconds(adgor->MillisecondsTotal());
  timeBar->SetCurrentValueMilliseconds(adgor->GetMillisecondsRemaining());
  timeBar->StartTicking();
}

void AdGorWindow::SetAdgorBtn(bool vip) {
  bool cooling = adgor->GetCooldownRemaining() > 0, full = adgor->step() == AdGor::TOTAL_STEPS;
  auto label = Character::Playing()->nftIsAdFree ? LanguageLink::UI_FILL
               : adgor->step() == 0              ? LanguageLink::UI_WATCH
                                                 : LanguageLink::UI_BOOST;
  adGorBtn->object()->GetBelow<Text>(true)->SetText(Language::GetString(label));
  adGorBtn->object()->SetActive(!vip && (!full || cooling));
  Util::SetButton(adGorBtn.get(), AppInfo::allowAds() && !cooling && !checking);
}

void AdGorWindow::UpdateCooldownText() {
  int64_t left = adgor->GetCooldownRemaining();
  int seconds = int(left / 1000);
  std::string time =
      left >= COOLDOWN_HOUR ? Util::TimeFormat(seconds, true) : Util::TimeFormatClean(float(seconds));
  auto link = left > 0              ? LanguageLink::ADGOR_INSTANCE_WATCH_COOLDOWN
              : AppInfo::allowAds() ? LanguageLink::ADGOR_INSTANCE_WATCH
                                    : LanguageLink::ADGOR_INSTANCE_NO_WATCH;
  constexpr const char* NO_BREAK_SPACE = "\u00A0";
  watchUpTxt->SetText(
      NO_BREAK_SPACE +
      Language::GetString(link, {left > 0 ? time : std::to_string(AdGor::TOTAL_STEPS - adgor->step())},
                          true));
}

void AdGorWindow::CheckTutorial() {
  auto* record = VariableBook::LookUpTutorial(TutorialRef::ADGOR_CHECK);
  if (!record || !TutorialManager::CanShow() || !AppInfo::allowAds() || !adGorBtn->object()->activeSelf())
    return;
  if (Character::Playing()->tutorial.GetState(Tutorial::ADGOR_TILE_BUTTON) && record->areConditionsMet())
    TutorialManager::ShowStep(Tutorial::ADGOR_MOBILE_WATCH_BUTTON, adGorBtn->object(),
                              {.popup = {.width = 250, .position = {float(AppInfo::GetLeftOffset()), 0}},
                               .stageTrigger = true,
                               .shadow = false,
                               .tween = false,
                               .save = true});
}

void AdGorWindow::OnAdGorBtn() {
  if (video.isShowing()) return;
  if (!RewardedVideo::IsReady(LanguageLink::ADGOR_INSTANCE_NAME)) return;
  checking = true;
  DoUpdate();
  adgor->CheckCoolDown(WhileAlive(this, [this] { OnCheckAdgorCooldown(); }));
}

void AdGorWindow::OnCheckAdgorCooldown() {
  checking = false;
  DoUpdate();
  if (int64_t left = adgor->GetCooldownRemaining()) {
    std::string time = Util::TimeFormat(int(left / 1000), left < COOLDOWN_HOUR);
    return windows().ShowDialogMessage(
        Language::GetString(LanguageLink::ADGOR_INSTANCE_NAME),
        Language::GetString(LanguageLink::ADGOR_INSTANCE_WATCH_COOLDOWN, {time}, true));
  }
  if (Character::Playing()->nftIsAdFree) return adgor->Watch();
  video.Show(AnalyticsTerms::AD_CONTEXT_ADGOR, [adgor = adgor](const AdEvent&) {
    adgor->Watch();
    PembroltAnalytics::trackAdEnd("", fmt::format("step: {}", adgor->step()),
                                  AnalyticsTerms::AD_TYPE_REWARDED_VIDEO);
  });
  PembroltAnalytics::trackAdStart(AnalyticsTerms::AD_CONTEXT_ADGOR, AnalyticsTerms::AD_TYPE_REWARDED_VIDEO);
}

void AdGorWindow::OnVipGorBtn() { windows().NewVipGorWindow(); }

}  // namespace stelmaran

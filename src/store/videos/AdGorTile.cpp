#include "store/videos/AdGorTile.h"

#include "data/AppInfo.h"
#include "items/use/ConsumableManager.h"
#include "startup/Current.h"
#include "store/TransactionManager.h"
#include "store/videos/AdGorWindow.h"
#include "store/videos/VipGorWindows.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/hover/HoverImages.h"

namespace stelmaran {

void AdGorTile::LoadDetails(bool) {
  GameTimeTile::LoadDetails(true);
  adgor = std::make_shared<AdGor>();
  ConsumableManager::instance().OnAdgorUpdate.Add(adgor.get(), &AdGor::PurchaseComplete);
  adgor->AddListener(AdGorEvent::ADGOR_STEP_CHANGE, this, &AdGorTile::OnStepChange);
  adgor->AddListener(AdGorEvent::ADGOR_TIMER_FINISH, this,
                     [] { TransactionManager::instance().ForceUpdateConsumableModifier(); });
  object()->GetOrAdd<HoverImages>()->ForceStart();
  CallLater("DoUpdate", 1, 1);
  OnStepChange();
}

void AdGorTile::OnStepChange() {
  int step = adgor->step();
  bool full = step == AdGor::TOTAL_STEPS;
  SetAsset(engine::FindSprite(step > 0 && AdGor::hasVipgorActive() ? "assets/service_icon/patron"
                                                                   : "ui/art/store/lantern_lit"));
  for (Object* pip : ranks->children())
    pip->Get<Image>()->sprite =
        engine::FindSprite(pip->siblingIndex() < step ? "ui/art/item/pip_blue" : "ui/art/item/pip_empty");
  noFull->SetActive(!full);
  auto* hover = Get<HoverImages>();
  hover->canGlow = !full;
  hover->canGlow ? hover->StartGlow(false, step == 0) : hover->StopGlowing();
  DoUpdate();
}

void AdGorTile::DoUpdate() {
  if (!adgor) return;
  bool runs = adgor->step() > 0;
  timeBar->object()->SetActive(runs);
  if (runs) SetTime(double(adgor->GetMillisecondsRemaining()), double(adgor->MillisecondsTotal()));
}

void AdGorTile::OnTileClick() {
  GameTimeTile::OnTileClick();
  auto& windows = Current::windows();
  if (AppInfo::allowAds() || adgor->step() > 0)
    windows.NewAdGorWindow(adgor);
  else
    windows.NewVipGorWindow();
}

}  // namespace stelmaran

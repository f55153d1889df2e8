#include "store/videos/RewardedVideo.h"

#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

bool RewardedVideo::IsReady(std::string_view titleLink) {
  if (AppInfo::adsAvailable()) return true;
  Current::windows().ShowDialogMessage(Language::GetString(titleLink),
                                       Language::GetString(LanguageLink::NO_ADS_AVAILABLE_DESC));
  return false;
}

// Only the first thing that happens counts. The session hears it: a fight may sweep the window away.
void RewardedVideo::Show(const std::string& placement, std::function<void(const AdEvent&)> onRewarded) {
  if (std::exchange(showing, true)) return;
  auto* session = &Current::project();
  AppInfo::adEventDispatcher().Add(session, [session, self = engine::Ref(this), onRewarded](auto& event) {
    AppInfo::adEventDispatcher().RemoveAll(session);
    if (self) self->showing = false;
    if (event.success()) onRewarded(event);
  });
  AppInfo::ShowAd(placement);
}

}  // namespace stelmaran

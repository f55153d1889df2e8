#pragma once
#include "social/guild/GuildScreen.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"

namespace stelmaran {

// The tab that counts down to the end of the guild war, or to the start of the next.
class GuildEventsPanel : public engine::Component {
 public:
  void LoadDetails(GuildScreen& window);

 private:
  void UpdateEvent();
  void OnEnterBtn();

  Ref<GuildScreen> window;
  Ref<Text> nameTxt, eventTxt;
  Ref<TimeBarColor> timeBar;

  COMPONENT(GuildEventsPanel, Component, nameTxt, eventTxt, (timeBar, "timeBar/rest"), OnEnterBtn)
};

}  // namespace stelmaran

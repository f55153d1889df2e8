#pragma once
#include "social/guild/GuildScreen.h"
#include "social/guild/home/GuildEventsPanel.h"
#include "social/guild/home/GuildMainPanel.h"
#include "social/guild/home/GuildMembersPanel.h"
#include "social/guild/home/GuildShopPanel.h"

namespace stelmaran {

// The hero's own guild, on four tabs.
class GuildWindow : public GuildScreen {
 public:
  enum : int { TAB_MAIN, TAB_MEMBERS, TAB_SHOP, TAB_EVENTS };

  static GuildWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();
  void SetTab(int tab);
  void Welcome();  // the hero has just joined

  // ---- The game's own interface names these too, but nobody in the game calls them.
  int currentTab() const { return tab; }

 private:
  void OnTabBtn(int chosen);

  Ref<Text> topperTxt;
  std::vector<Ref<Button>> tabs;
  Ref<GuildMainPanel> guildMainPanel;
  Ref<GuildMembersPanel> guildMembersPanel;
  Ref<GuildShopPanel> guildShopPanel;
  Ref<GuildEventsPanel> guildEventsPanel;
  Ref<Object> crest, warBanner;
  int tab = -1;

  COMPONENT(GuildWindow, GuildScreen, topperTxt, tabs, guildMainPanel, guildMembersPanel, guildShopPanel,
            guildEventsPanel, crest, warBanner, OnTabBtn)
};

}  // namespace stelmaran

#include "social/guild/home/GuildWindow.h"

#include "core/util/Interface.h"
#include "core/util/Literal.h"
#include "core/util/Markup.h"
#include "session/Project.h"
#include "social/model/guild/Guild.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

GuildWindow* GuildWindow::New(WindowGenerator& windows, WindowPlace place) {
  return guild() ? windows.Open<GuildWindow>(windows.GUILD, place) : nullptr;
}

void GuildWindow::LoadDetails() {
  topperTxt->SetText(Util::Literal(guild()->name));
  for (auto& banner : {crest, warBanner})
    banner->Get<Image>()->color = Util::GetColorFromHex(Guild::GetClothColor(guild()->id));
  guildMainPanel->LoadDetails(*this);
  guildMembersPanel->LoadDetails(*this);
  guildShopPanel->LoadDetails(*this);
  guildShopPanel->INVENTORY.Add(guildMainPanel.get(), &GuildMainPanel::SetInventory);
  guildEventsPanel->LoadDetails(*this);
  PauseDungeon();
  SetTab(TAB_MAIN);
  CreateForMembers();
}

void GuildWindow::SetTab(int chosen) {
  tab = chosen;
  Component* panels[] = {guildMainPanel.get(), guildMembersPanel.get(), guildShopPanel.get(),
                         guildEventsPanel.get()};
  for (int i = 0; i < std::ssize(panels); ++i) {
    Util::SetTab(tabs[i].get(), i == tab, true);
    panels[i]->object()->SetActive(i == tab);
  }
  if (tab == TAB_SHOP) guildShopPanel->Show();
}

void GuildWindow::OnTabBtn(int chosen) { SetTab(chosen); }

void GuildWindow::Welcome() { Flourish(crest.get(), "levelup"); }

}  // namespace stelmaran

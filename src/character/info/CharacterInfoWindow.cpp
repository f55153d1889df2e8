/*
 * Both windows ask the server for the hero's counters and build their sections from HeroStatistics
 * when the reply arrives. One shows the hero as it is, the other passes a saved set along.
 */
#include "character/info/CharacterInfoWindow.h"

#include "character/model/Character.h"
#include "character/model/HeroStatistics.h"
#include "net/areas/CharacterDALC.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

CharacterInfoWindow* CharacterInfoWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<CharacterInfoWindow>(windows.CHARACTER, place);
}

void CharacterInfoWindow::LoadDetails() {
  Disable();
  // The reply builds the content, so a refusal closes this window. The armory window below stays
  // open instead and just hides its loading icon.
  Ask(CharacterDALC::instance().doGetStats(), [this](auto& reply) { LoadDataInfoList(reply); },
      {.refused = [this](auto&) { DoDestroy(); }});
  CreateWindow({.scroll = false, .stayUp = true});
}

void CharacterInfoWindow::LoadDataInfoList(const ServerObject& reply) {
  // Null stands for no saved set.
  CreateTiles(HeroStatistics(*Character::Playing(), nullptr, reply));
  ForceScrollDown();
}

CharacterArmoryInfoWindow* CharacterArmoryInfoWindow::New(WindowGenerator& windows,
                                                          std::shared_ptr<ArmoryEquipment> set,
                                                          WindowPlace place) {
  return windows.Open<CharacterArmoryInfoWindow>(windows.CHARACTER_ARMORY, place, set);
}

void CharacterArmoryInfoWindow::LoadDetails(std::shared_ptr<ArmoryEquipment> set) {
  // The callback holds its own share of the set, which therefore outlives the wait for the reply.
  Ask(CharacterDALC::instance().doGetStats(),
      [this, set](auto& reply) { CreateTiles(HeroStatistics(*Character::Playing(), set.get(), reply)); },
      {.refused = [this](auto&) { loadingIcon->SetActive(false); }, .loading = false});
  CreateWindow();
}

}  // namespace stelmaran

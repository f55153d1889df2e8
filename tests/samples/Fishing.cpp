// The windows of the lake, and a word for walks:
//   reel      # clicks "Catch" while the fish is on the best band
#include "engine/system/Walk.h"
#include "net/areas/EventDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "tests/samples/HeroScreens.h"
#include "tests/samples/SampleWorld.h"
#include "tests/samples/driver/Hand.h"
#include "tests/samples/driver/Sight.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"
#include "world/fishing/session/InstanceFishingCatchingScreen.h"
#include "world/fishing/session/InstanceFishingInterface.h"
#include "world/fishing/windows/FishingCaptureWindow.h"
#include "world/fishing/windows/FishingEventWindow.h"
#include "world/fishing/windows/FishingShopWindow.h"
#include "world/fishing/windows/FishingWindow.h"
#include "world/town/Instance.h"

using namespace stelmaran;

namespace {

// With nobody at the other end of the room.
void StandOnThePier(WindowGenerator&) {
  // The hero has to play before the lake is filled, because his id is read below.
  PlayVeteran();
  auto* lake = Object::New("Instance")->Add<Instance>();
  lake->Create(*InstanceBook::GetFirstInstanceByType(InstanceRef::INSTANCE_TYPE_FISHING));
  lake->extension = std::make_shared<InstanceExtension>(ServerObject());
  // He is added under the playing character's own id, so that the instance can tell that this
  // player is he.
  lake->AddPlayer({{Keys::CHARACTER_ID, Character::Playing()->id}, {Keys::CHARACTER_LEVEL, 1}});
  // Comes last, when the lake has its extension and its player.
  lake->SetFishingInterface(true);
}

const Sample fishingSamples[] = {
    {"InstanceFishingInterface", StandOnThePier},
    OfSampleHero("FishingWindow", [](auto& windows) { windows.NewFishingWindow(); }),
    OfSampleHero("FishingShopWindow", [](auto& windows) { windows.NewFishingShopWindow(); }),
    OfSampleHero("FishingCaptureWindow",
                 [](auto& windows) {
                   windows.NewFishingCaptureWindow(FishingBook::LookupItem(2), ItemData::List(), 114);
                 }),
    OfSampleHero("FishingEventWindow",
                 [](auto& windows) {
                   windows.NewFishingEventWindow();
                   // The stats are handed over by hand once the window is open, with fixed numbers
                   // in place of a server's reply.
                   FishingDALC::instance().dispatch(
                       FishingDALC::EVENT_STATS,
                       {{Keys::EVENT_RANK, 3}, {Keys::EVENT_POINTS, 1872}, {Keys::EVENT_HIGHEST, 194}});
                 }),
};

// Gives a reason while the moment isn't right and touches nothing until it is. The checks go from
// the outside in: the lake, its fishing interface, the catching screen below that, and the band
// under the fish.
std::string Reel(const std::vector<std::string>&) {
  auto& lake = Current::project().instance;
  Object* pier = lake && lake->instanceFishingInterface ? lake->instanceFishingInterface->object() : nullptr;
  auto* fight = pier ? pier->GetBelow<InstanceFishingCatchingScreen>() : nullptr;
  if (!fight) return "nothing bites";
  auto* lit = fight->GetCurrentTab();
  // The best band is the one whose centre is 0. Between the bands there may be none, hence the
  // test for null.
  if (!lit || lit->centre != 0) return "the fish isn't on the best band";
  auto& button = *fight->FindMember<Ref<Button>>("catchBtn");  // the tutorial may have lifted it
  // Pressed and lifted in the same call, right after the band was read, so no wait lets the fish
  // move on in between. The press goes to the button's place on the screen and not to its handler.
  driver::Hand::Press(driver::ScreenBox(*button->object()).Center());
  driver::Hand::Lift();
  return "";
}

// The value is of no use in itself: initialising it runs the lambda at startup, which enters
// "reel" among the words.
const bool knowsHowToReel = [] {
  engine::Walk::Words()["reel"] = Reel;
  return true;
}();

}  // namespace

/*
 * Puts the menu and the town's interface on one canvas and checks which tiles show, where they lie
 * and where the tutorial points. Tests set level, events or platform before Load, since the tiles
 * are first judged there; later changes come in through calls such as UpdateRestrictions, a
 * broadcast or passing time. After such changes the world boxes of the tiles are compared, because
 * rows that close up or grow must not overlap. The last three tests do without Load and try single
 * pieces: a timed offer, a tooltip and a promotion's text.
 */
#include "character/drawing/CharacterDisplay.h"
#include "data/VariableBook.h"
#include "engine/scene/Layout.h"
#include "engine/system/Advertising.h"
#include "events/model/EventBooks.h"
#include "items/model/goods/BoosterBook.h"
#include "items/model/goods/ConsumableBook.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "items/use/ConsumableModifierTile.h"
#include "net/ServerExtension.h"
#include "tests/support/GameVariables.h"
#include "tests/support/MenuStage.h"
#include "tests/support/TinyCampaign.h"
#include "ui/framework/story/DialogPopup.h"
#include "ui/framework/widgets/TextTooltip.h"
#include "ui/menu/MenuInterface.h"
#include "ui/menu/tiles/BadgeTiles.h"
#include "ui/menu/tiles/EventTiles.h"
#include "ui/menu/tiles/MenuInterfaceCharacterTile.h"
#include "ui/menu/widgets/GameText.h"
#include "ui/menu/widgets/GameTextSprite.h"
#include "ui/menu/widgets/GameTimeTile.h"
#include "ui/model/TutorialRef.h"
#include "world/town/InstanceInterface.h"

using namespace stelmaran;
using engine::Rect;

namespace {

class MenuTest : public MenuStage {
 protected:
  void Load() {
    project().AddMenuInterface();
    windows->ShowChatUI();
    menu = project().menuInterface;
    hud = engine::Layout::Open(InstanceInterface::LAYOUT, canvas)->Get<InstanceInterface>();
    hud->LoadDetails();
    Frame(2);
  }
  static void Forget(std::initializer_list<int> steps) {
    // A step whose state is erased reads as not yet done, so it can come again; steps that are not
    // named keep the state the stage gave them.
    for (int step : steps) hero().tutorial.states.erase(step);
  }
  void ExpectNoTileOnAnother() {
    auto tiles = canvas->GetAllBelow<FeatureTile>();
    // Each pair is met in both orders and a tile is not compared with itself, so one overlap can
    // be reported twice, once from either side.
    for (auto* one : tiles)
      for (auto* other : tiles)
        EXPECT_TRUE(one == other || !one->object()->worldBox().Overlaps(other->object()->worldBox()))
            << one->object()->name << " lies on " << other->object()->name;
  }

  Ref<MenuInterface> menu;
  Ref<InstanceInterface> hud;
};

TEST_F(MenuTest, TilesComeWithTheirFeaturesAndTheLinesMakeRoom) {
  hero().level = 1;
  Load();
  EXPECT_FALSE(Named("shopTile")->active() || Named("craftTile")->active() ||
               Named("eventTokenTile")->active());
  // The chat tile's place at level 1 is remembered because the shop tile is expected to stand at
  // the same x at level 30, when the line has moved to make room.
  Rect corner = Named("chatTile")->worldBox();
  ExpectNoTileOnAnother();

  hero().level = 30;
  menu->UpdateRestrictions();
  hud->UpdateRestrictions();
  EXPECT_TRUE(Named("craftTile")->active() && Named("eventTokenTile")->active());
  EXPECT_NEAR(Named("shopTile")->worldBox().x, corner.x, 0.1);
  EXPECT_FALSE(Named("boostersTile")->active()) << "there is nothing to offer";
  ExpectNoTileOnAnother();

  for (bool shown : {false, true}) menu->object()->SetActive(shown);  // as for fishing
  ExpectNoTileOnAnother();
}

TEST_F(MenuTest, ANewHeroIsNeverPointedAtAHiddenTile) {
  hero().level = 1;
  Load();
  // The first check opens a dialog and the second, once that is closed, points at the quest tile.
  // The craft, PvP and fishing steps are forgotten too but must stay undone, or they would be used
  // up before the hero can see their tiles.
  Forget({Tutorial::ZONE_BUTTON_DIALOG, Tutorial::ZONE_BUTTON, Tutorial::CRAFT_DIALOG, Tutorial::CRAFT_BUTTON,
          Tutorial::PVP_BUTTON, Tutorial::FISHING_BUTTON});
  EXPECT_TRUE(hud->CheckTutorial());
  EXPECT_TRUE(windows->HasDialogByClass<DialogPopup>());
  windows->ClearAllWindows();
  hud->CheckTutorial();
  EXPECT_TRUE(tutorial->TargetObjectEquals(Named("questTile")));
  for (int step : {Tutorial::CRAFT_BUTTON, Tutorial::PVP_BUTTON, Tutorial::FISHING_BUTTON})
    EXPECT_FALSE(hero().tutorial.GetState(step)) << step;
}

TEST_F(MenuTest, TheMenusStepsComeInTheirOrderAndWaitForWindows) {
  Load();
  Forget({Tutorial::EXTRA_STATS_ICON, Tutorial::GUILD_BUTTON, Tutorial::SHOP_BUTTON});
  hero().points = 3;
  windows->ShowDialogMessage("Wait", "a moment");
  // A step must not start under an open window, so the check answers false until the message is
  // cleared.
  EXPECT_FALSE(menu->CheckTutorial());
  windows->ClearAllWindows();
  Settle();
  // The steps were forgotten in another order, so the sequence shop, guild, character comes from
  // the menu itself. UpdateRestrictions runs while the tile is still the tutorial's target, and
  // the tiles have to lie apart again once the tutorial lets go of it.
  for (auto* tile : {"shopTile", "guildTile", "characterTile"}) {
    menu->CheckTutorial();
    Frame(2);
    EXPECT_TRUE(tutorial->TargetObjectEquals(Named(tile))) << tile;
    menu->UpdateRestrictions();
    tutorial->ClearTutorial();
    ExpectNoTileOnAnother();
  }
  EXPECT_FALSE(menu->CheckTutorial());
}

TEST_F(MenuTest, ALessonIsDueFromOnePlaceOfTheCampaignToAnother) {
  // The hero has won nodes 1 to 12 of zone 1 and node 1 of zone 2. A minimum is met once its place
  // is won and a maximum fails once its place is won; a zone without a node stands for the whole
  // zone. So minZone 2 fails, as one node is not the zone, while maxZone 2 still holds, and
  // maxZone 2 with maxNode 1 is already over. With an empty inventory a required item passes
  // without a quantity and fails with a quantity of 1.
  hero().zones = {};
  for (int node = 1; node <= 12; ++node) WinNode(hero().zones, 1, node);
  WinNode(hero().zones, 2, 1);
  hero().inventory.items.clear();
  for (auto [record, isDue] : {std::pair{"", true},
                               {"minNode='12'", true},
                               {"minZone='1'", true},
                               {"minZone='2'", false},
                               {"minZone='2' minNode='1'", true},
                               {"minZone='2' minNode='2'", false},
                               {"maxNode='1'", false},
                               {"maxZone='1'", false},
                               {"maxZone='2'", true},
                               {"maxZone='2' maxNode='1'", false},
                               {"maxZone='2' maxNode='2'", true},
                               {"requiredItemType='8'", true},
                               {"requiredItemType='8' requiredItemQty='1'", false}}) {
    SetGameVariables(fmt::format("<tutorials><tutorial type='lesson' {}/></tutorials>", record));
    EXPECT_EQ(TutorialRef::IsDue("lesson"), isDue) << record;
  }
}

TEST_F(MenuTest, ThePortraitIsDrawnAnewOnceAFrame) {
  Load();
  auto* portrait = Named("characterTile")->Get<MenuInterfaceCharacterTile>();
  Ref<const CharacterDisplay> before = portrait->display();
  hero().points = 2;
  // The broadcast alone does not replace the drawing: the old display still lives right after it.
  // One frame later that reference is empty and a new display is there, so several changes within
  // a frame need just one drawing.
  hero().Broadcast(CharacterEvent::INVENTORY_CHANGE);
  EXPECT_TRUE(before);
  Frame();
  EXPECT_TRUE(!before && portrait->display());
  EXPECT_TRUE(Named("statsIcon")->active());
}

TEST_F(MenuTest, BadgesObeyThePlayersSwitches) {
  Load();
  auto* craft = hud->GetButton<MenuInterfaceCraftTile>();
  EXPECT_TRUE(Named("craftNotification")->active());
  Device().notificationsDisabled = true;
  // The switch is looked at when the tile updates its text, so the badge goes with this call.
  craft->UpdateText();
  EXPECT_FALSE(Named("craftNotification")->active());
}

TEST_F(MenuTest, RunningBoostsHaveTilesUnlessTheyAreHidden) {
  Load();
  auto boost = [](int id, int64_t milliseconds) {
    return std::make_shared<const ConsumableModifierData>(ConsumableBook::Lookup(id), milliseconds);
  };
  constexpr int sip = 27, lantern = 5;
  // One boost has 0 milliseconds left and so is not running, and one of the two that run is
  // hidden, which leaves one tile. It is there without waiting for a frame, and goes by itself
  // once its two seconds are over.
  hero().consumableModifiers = {boost(sip, 2000), boost(lantern, 2000), boost(sip, 0)};
  EXPECT_EQ(Named("timeTiles")->GetAllBelow<ConsumableModifierTile>().size(), 1);
  Pass(4);
  EXPECT_EQ(Named("timeTiles")->GetAllBelow<ConsumableModifierTile>().size(), 0);
}

TEST_F(MenuTest, AnEventsTileAppearsWhenItBeginsAlsoBehindABattle) {
  // The earliest start in both event books is taken, so that two seconds before it no event of
  // either kind has begun.
  auto first = std::ranges::min(RiftEventBook::events(), {}, &EventRef::dateRef)->dateRef.startDate;
  for (auto* event : GauntletEventBook::events()) first = std::min(first, event->dateRef.startDate);
  auto now = first - std::chrono::seconds(2);
  // The server's clock is replaced by one that reads the local variable by reference: moving it
  // moves the server's time. The old clock is put back at the end, before the variable goes out of
  // scope.
  auto clock = std::exchange(DateRef::serverDate, [&now] { return now; });
  Load();
  hud->UpdateRestrictions();
  EXPECT_FALSE(Named("eventTokenTile")->active());
  hud->object()->SetActive(false);
  // From two seconds before the start to one second after it, while the interface is switched off
  // as during a battle. The tile has to show on the return without another call of
  // UpdateRestrictions.
  now += std::chrono::seconds(3);
  Pass(3);
  hud->object()->SetActive(true);
  EXPECT_TRUE(Named("eventTokenTile")->active());
  ExpectNoTileOnAnother();
  DateRef::serverDate = clock;
}

TEST_F(MenuTest, AllTilesOfAPhoneFitAndTheVideoWaitsForItsTime) {
  struct ReadyVideos : engine::Advertising {
    bool IsRewardedVideoReady() const override { return true; }
  };
  AppInfo::platform = AppInfo::PLATFORM_ANDROID;
  engine::Advertising::Use(std::make_unique<ReadyVideos>());
  // The platform and the ready videos have to be in place before InitAds, and all of it before
  // Load, which decides on the tiles.
  AppInfo::InitAds();
  hero().activeBoosters = {BoosterBook::Lookup(1)};
  Load();
  EXPECT_EQ(hud->object()->child("placeholderButtonsRightBottom")->GetAllBelow<FeatureTile>().size(), 6);
  ExpectNoTileOnAnother();
  // A video is still ready, but with the milliseconds at -60,000 the tile has to go: readiness
  // alone is not enough.
  hero().setAdMilliseconds(-60'000);
  hud->UpdateRestrictions();
  EXPECT_FALSE(Named("adTile")->active());
  engine::Advertising::Use(std::make_unique<engine::Advertising>());
}

TEST_F(MenuTest, TheFirstOfferCountsDownUntilItIsOver) {
  auto* tile = engine::Layout::Open("ui/menu/MenuInterfaceNBPTile", canvas)->Get<FeatureTile>();
  tile->Create();
  EXPECT_FALSE(tile->available());
  // The offer is timed from this date. Without one it is unavailable, from now on it runs and
  // shows its time, and with a start 300 days back it is over.
  hero().nbpDate = ServerExtension::instance().GetDate();
  EXPECT_TRUE(tile->available());
  EXPECT_NE(Named("timeTxt")->Get<Text>()->text, "");
  hero().nbpDate = ServerExtension::instance().GetDate() - std::chrono::days(300);
  EXPECT_FALSE(tile->available());
}

TEST_F(MenuTest, ATooltipComesUnderTheMouseAndAfterALongPress) {
  auto* button = Open<Button>("<button/>")->object();
  auto* hint = button->Add<GameTextSprite>();
  hint->LoadGameTextSprite("Hits twice", false, TextTooltip::ARROW_POSITION_DOWN, button);
  // Leaving after 0.06 seconds cancels the wait, so nothing comes up even 0.2 seconds later, while
  // a rest of 0.14 seconds brings the hint.
  hint->OnPointerEnter({});
  Pass(0.06);
  hint->OnPointerExit({});
  Pass(0.2);
  EXPECT_FALSE(hint->active());
  hint->OnPointerEnter({});
  Pass(0.14);
  EXPECT_TRUE(hint->active());
  hint->OnPointerExit({});

  AppInfo::platform = AppInfo::PLATFORM_ANDROID;
  // The hint is loaded again after the change of platform and now answers to a press: hidden at
  // 0.4 seconds, shown at 0.6, and gone within 0.1 seconds after the finger lifts.
  hint->LoadGameTextSprite("Hits twice", false, TextTooltip::ARROW_POSITION_DOWN, button);
  hint->OnPointerDown({});
  Pass(0.4);
  EXPECT_FALSE(hint->active());
  Pass(0.2);
  EXPECT_TRUE(hint->active());
  hint->OnPointerUp({});
  EXPECT_TRUE(hint->active());  // for the click that follows
  Pass(0.1);
  EXPECT_FALSE(hint->active());
}

TEST_F(MenuTest, APromotionsTextStandsWhereItsRecordSaysAndCountsDown) {
  ShopBookData::Text raw;
  raw.size = 30, raw.content = "Ends in ", raw.position = "300,60", raw.date = "2030-01-01 00:00:00";
  GameTextRef record(raw);
  Object* text = engine::Layout::Open("ui/game/GameText", canvas);
  // The place 300,60 becomes a third of itself with y turned downwards, so 100 and -20, and the
  // size 30 grows by the 4 passed here to 34. The last argument is the present time: one hour
  // before the date leaves 3600 seconds to show, and one hour after it the words stay without a
  // countdown.
  text->Get<GameText>()->LoadDetails(record, 4, *record.date - std::chrono::hours(1));
  EXPECT_EQ(text->box().anchoredPosition, engine::Vector2(100, -20));
  EXPECT_EQ(text->Get<Text>()->text,
            "<size='34'><color=#FFFFFF>Ends in " + Util::TimeFormatClean(3600) + "</color></size>");
  text->Get<GameText>()->LoadDetails(record, 4, *record.date + std::chrono::hours(1));
  EXPECT_EQ(text->Get<Text>()->text, "<size='34'><color=#FFFFFF>Ends in </color></size>");
}

}  // namespace

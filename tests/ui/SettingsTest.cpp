/*
 * Flips rows of the settings window and checks where each change goes: into the device's settings
 * at once, into the mixer, or to the server in a request when the window closes. Tests set the
 * device's or the hero's values before OpenSettings, so that the rows open in that state. Rows
 * without a name of their own are reached by counting on from a named one.
 */
#include "audio/AudioManager.h"
#include "engine/input/Pointers.h"
#include "net/areas/CharacterDALC.h"
#include "tests/support/MenuStage.h"
#include "tests/support/SentRequests.h"
#include "ui/menu/settings/GameSettingsWindow.h"

using namespace stelmaran;
using namespace ServerConstants;

namespace {

class SettingsTest : public MenuStage {
 protected:
  void OpenSettings() {
    window = windows->NewGameSettingsWindow();
    Settle();
  }
  // The row of that name, or one of those below it.
  static engine::Toggle& Row(std::string_view name, int further = 0) {
    Object* row = Named(name);
    // The count runs over the children of one parent, so it depends on the order of the rows in
    // the window.
    return *row->parent()->child(row->siblingIndex() + further)->GetBelow<engine::Toggle>();
  }
  static void Flip(engine::Toggle& box) { box.OnPointerClick({}); }

  Ref<GameSettingsWindow> window;
};

TEST_F(SettingsTest, RowsAreStoredAtOnceAndSomeAsTheirOpposite) {
  OpenSettings();
  for (auto [row, stored] : {std::pair{"ui_ignore_boss", &Device().ignoreBoss},
                             {"ui_windowed", &Device().fullscreen},
                             {"ui_notifications", &Device().notificationsDisabled}}) {
    // Each stored flag begins as false. The box for the boss is off, but the other two are on,
    // since they show the opposite: windowed is on while fullscreen is false, and a flip turns it
    // off and fullscreen true.
    EXPECT_EQ(Row(row).isOn(), stored != &Device().ignoreBoss) << row;
    Flip(Row(row));
    EXPECT_TRUE(*stored) << row;
  }
}

TEST_F(SettingsTest, TheMixersSoundsFallByDecibels) {
  // SDL's dummy driver needs no sound device; it has to be chosen before the manager starts the
  // audio.
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  Object* audio = Object::New();
  GameData::instance().audioManager = audio->Add<AudioManager>();
  auto sounds = audio->FindBelow("AudioObj-0")->Get<engine::AudioSource>()->group;
  OpenSettings();
  // The slider does not set the gain directly: 0 gives -80 decibels, which is 0.0001, a quarter
  // gives -40, which is 0.01, and 1 leaves the sound as it is.
  for (auto [volume, gain] : {std::pair{0.f, 0.0001f}, {0.25f, 0.01f}, {1.f, 1.f}}) {
    window->object()->GetBelow<GameSettingsGeneralPanel>()->SetSoundVol(volume);
    EXPECT_FLOAT_EQ(sounds->volume, gain);
  }
}

TEST_F(SettingsTest, SubRowsAreLockedWhileTheirMasterIsOff) {
  Device().brawlRequests = false;
  OpenSettings();
  // While the master is off a flip of the row below it changes nothing; after the master is
  // switched on, the same flip counts.
  Flip(Row("ui_brawl_requests", 1));
  EXPECT_TRUE(Device().brawlRequestsFriend);
  Flip(Row("ui_brawl_requests"));
  Flip(Row("ui_brawl_requests", 1));
  EXPECT_FALSE(Device().brawlRequestsFriend);
}

TEST_F(SettingsTest, ARarityIsPaidWithGoldOrWithGems) {
  Device().autopersuadeFamiliarsGems = true;
  OpenSettings();
  // Taking a rarity for gems takes the same one from gold and leaves its neighbour alone. The size
  // is checked before the loop, which would prove nothing on an empty list.
  Flip(Row("ui_autopersuade_gems", 2));
  EXPECT_TRUE(Row("ui_autopersuade_gold", 1).isOn());
  EXPECT_FALSE(Row("ui_autopersuade_gold", 2).isOn());
  auto gold = Device().GetAutopersuadeFamiliarsGoldRarities(hero().id);
  auto gems = Device().GetAutopersuadeFamiliarsGemsRarities(hero().id);
  ASSERT_GE(gems.size(), 2);
  for (auto [rarity, on] : gems) EXPECT_NE(gold.at(rarity), on) << rarity;
}

TEST_F(SettingsTest, TheServerHearsOnlyOfItsOwnFlagsAndOnlyAtTheClose) {
  hero().duelRequestsEnabled = hero().friendRequestsEnabled = true;
  SentRequests sent;
  OpenSettings();
  // The first row belongs to the device, and the helm is flipped twice and so ends where it began:
  // the close has nothing to send.
  for (auto* row : {"ui_ignore_boss", "ui_show_helm", "ui_show_helm"}) Flip(Row(row));
  EXPECT_EQ(sent.By([&] { window->OnClose(); }), Sent());
  Settle();

  OpenSettings();
  Flip(Row("ui_duel_requests"));
  // The hero keeps the old flag after the flip. The request sent on closing carries the new one,
  // along with the friend flag that was not touched.
  EXPECT_TRUE(hero().duelRequestsEnabled);
  auto config = sent.By([&] { window->DoBack(); });
  EXPECT_EQ(config.action, CharacterDALC::SAVE_CONFIG);
  EXPECT_FALSE(config.keys.GetBool(CHARACTER_DUEL_REQUESTS_ENABLED));
  EXPECT_TRUE(config.keys.GetBool(CHARACTER_FRIEND_REQUESTS_ENABLED));
}

TEST_F(SettingsTest, APhoneHasNoWindowAndNoLogoutAndOnlyTheStaffItsButtons) {
  AppInfo::platform = AppInfo::PLATFORM_ANDROID;
  OpenSettings();
  // These two rows are not even built on a phone, whereas the buttons exist and are merely
  // inactive.
  EXPECT_FALSE(Named("ui_windowed") || Named("ui_resolution"));
  for (auto* button : {"logoutBtn", "adminBtn", "testBtn"}) EXPECT_FALSE(Named(button)->active()) << button;
  auto* languages = Named("gameSettingsLanguagePanel");
  EXPECT_GE(languages->FindBelow("checkBoxPrefab")->size().y, engine::Pointers::fingertip) << "for a finger";
}

}  // namespace

/*
 * Plays sounds and music through an AudioManager and checks which sources sound, how loud they are
 * and what they play. The fixture sets both volumes to one half, so products with a record's
 * volume are easy to tell apart. Fades advance with the frames that Wait runs, a quarter of a
 * second each, and not with real time.
 */
#include <gtest/gtest.h>

#include "audio/AudioManager.h"
#include "audio/MusicBook.h"
#include "audio/SoundBook.h"
#include "device/PersistentPlayerData.h"
#include "engine/scene/Loop.h"
#include "engine/system/Walk.h"
#include "engine/ui/Button.h"
#include "startup/Current.h"
#include "tests/core/LogRecord.h"
#include "tests/data/ReadRecord.h"

using namespace stelmaran;
using engine::AudioSource;

namespace {

// The packed sounds and two pieces of music.
struct AudioTest : testing::Test {
  AudioTest() {
    // Set before the manager exists, so that no sound device is needed. The 1 overwrites a value
    // that is already there.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    settings().soundVolume = 0.5f;
    settings().musicVolume = 0.5f;
    audio = engine::Object::New()->Add<AudioManager>();
  }
  ~AudioTest() override { engine::Scene::Reset(); }

  static PersistentPlayerData& settings() { return Current::device(); }
  std::vector<AudioSource*> Sounding() const {
    auto sources = audio->object()->GetAllBelow<AudioSource>();
    std::erase_if(sources, [](auto* source) { return !source->isPlaying(); });
    return sources;
  }
  void Wait(double seconds) {
    for (; seconds > 0; seconds -= 0.25) engine::Loop::Frame(0.25);
  }

  AudioManager* audio;
  // Declared before the refs made from its records, so it is built first and destroyed last.
  std::shared_ptr<const MusicBookData> music = ReadRecord<MusicBookData>(R"(<data>
    <music link="town" url="town" volume="0.8"/><music link="battle" url="battle" volume="0.6"/>
    <music link="lost" url="no_such_file"/></data>)");
  MusicRef town{music->lstMusic[0]}, battle{music->lstMusic[1]}, lost{music->lstMusic[2]};
};

TEST_F(AudioTest, SoundsMixAsOftenAsTheyArePlayed) {
  auto* pool = audio->object()->child("AudioSourcePool");
  EXPECT_EQ(pool->childList().size(), 10u);
  auto raw = ReadRecord<SoundBookData>(R"(<data><sound url="levelup" volume="0.8"/></data>)");
  SoundRef sound(raw->lstSound[0]);
  // The pool starts with ten sources, numbered from 0, so the eleventh sound adds AudioObj-10. Its
  // volume is 0.8 of the record times 0.5 of the settings. Once stopped, it is used again and the
  // pool stays at eleven.
  for (int i = 0; i < 11; ++i) audio->PlaySound(&sound);
  EXPECT_EQ(Sounding().size(), 11u);
  auto* last = pool->child("AudioObj-10")->Get<AudioSource>();
  EXPECT_FLOAT_EQ(last->volume, 0.4f);
  last->Stop();
  audio->PlaySoundPoolLink("grass");
  EXPECT_NE(last->clip, sound.sound());
  EXPECT_EQ(pool->childList().size(), 11u);
}

TEST_F(AudioTest, WhateverThePlayerUsesClicks) {
  auto* button = engine::Object::New()->Add<engine::Button>();
  std::vector<std::string> heard;
  engine::Walk::listener = [&](auto& sound) { heard.push_back(sound); };
  button->OnPointerClick({});
  EXPECT_TRUE(heard.empty()) << "it does nothing when it is clicked";
  button->clicked.Add(button, [] {});
  button->OnPointerClick({});
  // The listener refers to the local `heard`, so it must not outlive the test.
  engine::Walk::listener = {};
  EXPECT_EQ(heard, std::vector<std::string>{"buttonclick"});
}

TEST_F(AudioTest, WhatCannotBeHeardIsSilent) {
  LogRecord log;
  audio->PlaySoundLink("");
  audio->PlaySoundLink("no such sound");
  // Links are matched by case: levelup exists, LevelUp does not.
  audio->PlaySoundLink("LevelUp");
  audio->PlaySoundLink("levelup", 0);
  audio->PlaySoundPoolLink("no such pool");
  audio->PlayMusic(nullptr);
  settings().soundVolume = 0;
  audio->PlaySoundLink("levelup");
  EXPECT_TRUE(Sounding().empty());
  EXPECT_TRUE(log.entries.empty());
}

TEST_F(AudioTest, APoolKeepsAPlaceForWhatItLacks) {
  auto raw = ReadRecord<SoundBookData>(R"(<data><pool id="7" sounds="gold,no such sound,heal"/></data>)");
  SoundPoolRef pool(raw->pool[0]);
  ASSERT_EQ(pool.sounds.size(), 3u);
  // An unknown sound leaves a null in its place, so the sounds after it keep their index.
  EXPECT_TRUE(pool.sounds[0] && !pool.sounds[1] && pool.sounds[2]);
  EXPECT_FALSE(SoundPoolRef(ReadRecord<SoundBookData>("<data><pool/></data>")->pool[0]).getRandomSound());
}

TEST_F(AudioTest, MusicFadesInToItsOwnVolume) {
  audio->PlayMusic(&town);
  ASSERT_EQ(Sounding().size(), 1u);
  AudioSource* channel = Sounding()[0];
  EXPECT_EQ(channel->volume, 0);
  Wait(6);
  EXPECT_FLOAT_EQ(channel->volume, 0.4f);

  // Without a fade the music starts at the volume of the settings, 0.5, and the record's 0.6 is
  // not counted in. A position beyond the end starts the clip near its beginning.
  audio->PlayMusic(&battle, {.tween = false, .position = 1'000'000'000});
  EXPECT_EQ(channel->clip, battle.sound());
  EXPECT_FLOAT_EQ(channel->volume, 0.5f);
  EXPECT_LT(audio->GetMusicPosition(), 1000);
  audio->PlayMusic(&town, {.position = 5000});
  EXPECT_GE(audio->GetMusicPosition(), 5000);
}

TEST_F(AudioTest, MusicFadesOut) {
  // No music and music whose file is missing both fade out what is playing.
  for (const MusicRef* next : std::initializer_list<const MusicRef*>{nullptr, &lost}) {
    audio->PlayMusic(&town, {.tween = false});
    audio->PlayMusic(next);
    Wait(2.5);
    ASSERT_EQ(Sounding().size(), 1u);
    EXPECT_LT(Sounding()[0]->volume, 0.5f);
    Wait(3);
    EXPECT_TRUE(Sounding().empty());
  }
  // The settings have the last word.
  audio->PlayMusic(&town, {.tween = false});
  audio->StopMusic(true);
  // A new volume ends the fade that StopMusic(true) began, so the music is still heard six seconds
  // later.
  audio->UpdateVolume(0.9f);
  Wait(6);
  ASSERT_EQ(Sounding().size(), 1u);
  EXPECT_EQ(Sounding()[0]->volume, 0.9f);
  audio->StopMusic();
  EXPECT_TRUE(Sounding().empty());
}

TEST_F(AudioTest, ASoundFadesBesideTheMusic) {
  auto* sound = audio->object()->child("AudioSourcePool")->GetBelow<AudioSource>();
  audio->PlayMusic(&town);
  audio->TweenVolume(1, 0.2f, *sound, false);
  Wait(6);
  // Both fades reach their own goal, so starting the second does not replace the first.
  EXPECT_FLOAT_EQ(sound->volume, 0.2f);
  EXPECT_FLOAT_EQ(Sounding().at(0)->volume, 0.4f);
}

TEST_F(AudioTest, NothingBeginsInAPause) {
  audio->PlayMusic(&town, {.tween = false});
  audio->PauseMusic();
  // A sound asked for in a pause is dropped, not put off: after the pause only the music is heard.
  audio->PlaySoundLink("levelup");
  EXPECT_TRUE(Sounding().empty());
  audio->UnpauseMusic();
  EXPECT_EQ(Sounding().size(), 1u);
}

TEST_F(AudioTest, AClipLastsAsLongAsItsRecordSays) {
  auto raw = ReadRecord<MusicBookData>(
      R"(<data><music url="town" duration="2500"/><music url="town"/><music/></data>)");
  // Milliseconds become whole seconds, rounded down: 2500 gives 2. Without a duration the clip's
  // own length counts.
  EXPECT_EQ(MusicRef(raw->lstMusic[0]).duration(), 2);
  EXPECT_GT(MusicRef(raw->lstMusic[1]).duration(), 30);
  EXPECT_EQ(MusicRef(raw->lstMusic[2]).duration(), 0);
}

}  // namespace

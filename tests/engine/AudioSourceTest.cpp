/*
 * Checks playback through SDL_mixer with the dummy driver, so no sound device is needed. The
 * fixture writes silent WAV files into a temporary folder, loads them as clips, and the tests play
 * them through sources in the scene. Short clips and long music behave differently, which is why
 * both lengths occur. Playback runs in real time on the mixer's side, so tests wait for a state
 * where they depend on progress.
 */
#include "engine/sound/AudioSource.h"

#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <thread>

#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "tests/support/TempFolder.h"

using namespace engine;

namespace {

// Silence of that length as a WAV file: 8000 samples a second, one byte each.
std::string Silence(float seconds) {
  // Takes the first bytes of the value in memory, which gives the little-endian order of WAV on a
  // little-endian machine.
  auto number = [](uint32_t value, int bytes) {
    return std::string(reinterpret_cast<const char*>(&value), size_t(bytes));
  };
  uint32_t size = uint32_t(seconds * 8000);
  // The first size counts everything after itself, 36 bytes of header and the samples: 0.1 seconds
  // make 800 samples and a size of 836. Unsigned 8-bit samples have their zero line at 0x80, so
  // that byte is silence.
  return "RIFF" + number(size + 36, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) +
         number(8000, 4) + number(8000, 4) + number(1, 2) + number(8, 2) + "data" + number(size, 4) +
         std::string(size, '\x80');
}

class AudioSourceTest : public testing::Test {
 protected:
  AudioSourceTest() {
    // Has to be set before the first clip is loaded, since SDL reads it when it starts the audio.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    click = AudioClip::LoadFile(folder.Write("click.wav", Silence(0.1f)));
    song = AudioClip::LoadFile(folder.Write("song.wav", Silence(60)));
  }
  // The body runs before the members are destroyed, so the scene is emptied while clips and folder
  // still exist.
  ~AudioSourceTest() override { Scene::Reset(); }
  static AudioSource* NewSource(std::shared_ptr<AudioClip> clip) {
    auto* source = Object::New()->Add<AudioSource>();
    source->clip = std::move(clip);
    return source;
  }
  // Has no time limit, so the condition must be sure to come true.
  template <class Condition>
  static void Until(Condition condition) {
    while (!condition()) std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }

  // Declared before the clips, so it is destroyed after them.
  TempFolder folder;
  std::shared_ptr<AudioClip> click, song;
};

TEST_F(AudioSourceTest, PlaysToTheEndOrInALoop) {
  EXPECT_NEAR(click->Length(), 0.1f, 0.01f);
  auto *once = NewSource(click), *again = NewSource(click);
  again->loop = true;
  again->Play();
  once->Play();
  Until([&] { return again->position() > 0; });
  Until([&] { return !once->isPlaying(); });
  // A clip that has run out goes back to the start, while the looping one plays on until its
  // object is switched off.
  EXPECT_EQ(once->position(), 0);
  EXPECT_TRUE(again->isPlaying());
  again->object()->SetActive(false);
  EXPECT_FALSE(again->isPlaying());
}

TEST_F(AudioSourceTest, LongClipsStartAnywhereAndPause) {
  auto* music = NewSource(song);
  EXPECT_NEAR(song->Length(), 60, 0.1f);
  music->SetPosition(30);
  music->Play();
  EXPECT_GE(music->position(), 30);
  music->Pause();
  EXPECT_FALSE(music->isPlaying());
  EXPECT_GE(music->position(), 30);
  music->Resume();
  EXPECT_TRUE(music->isPlaying());

  auto* next = NewSource(song);
  next->Play();
  // Only one long song plays at a time, so starting the next ends the first. The late Stop of the
  // first must then not silence its successor.
  EXPECT_FALSE(music->isPlaying());
  EXPECT_LT(next->position(), 30);
  music->Stop();
  EXPECT_TRUE(next->isPlaying());
}

TEST_F(AudioSourceTest, ALongSoundLeavesTheMusicPlaying) {
  auto *music = NewSource(song),
       *sound = NewSource(AudioClip::LoadFile(folder.Write("storm.wav", Silence(20))));
  music->Play();
  sound->Play();
  EXPECT_TRUE(music->isPlaying());
  EXPECT_TRUE(sound->isPlaying());
}

TEST_F(AudioSourceTest, GroupsScaleTheVolume) {
  AudioMixer mixer({"Master/Music", "Master/Sound"});
  // A group is found by its full path only; "Master" exists as the parent of the two.
  EXPECT_FALSE(mixer.FindGroup("Music"));
  auto* music = NewSource(song);
  music->group = mixer.FindGroup("Master/Music");
  music->volume = 0.5f;
  music->Play();
  // Passing -1 asks for the volume without changing it.
  EXPECT_EQ(Mix_VolumeMusic(-1), MIX_MAX_VOLUME / 2);
  mixer.FindGroup("Master")->volume = 0.5f;
  // A changed group reaches a source that is already playing with the next frame: 0.5 times 0.5 is
  // a quarter.
  Loop::Frame(0.01);
  EXPECT_EQ(Mix_VolumeMusic(-1), MIX_MAX_VOLUME / 4);
}

TEST_F(AudioSourceTest, WhatCantBePlayedIsSilent) {
  EXPECT_FALSE(AudioClip::LoadFile(folder.Write("noise.ogg", "no sound at all")));
  EXPECT_FALSE(AudioClip::Load("assets/audio_sound/nothing"));
  // Files that can't be loaded give a null clip, and a source has to bear one in every call.
  auto* source = NewSource(nullptr);
  source->Play();
  source->Pause();
  source->Resume();
  source->Stop();
  EXPECT_FALSE(source->isPlaying());
}

}  // namespace

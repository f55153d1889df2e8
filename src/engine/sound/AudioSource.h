#pragma once
#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioMixer.h"

namespace engine {

// Plays one clip at a time. Silent and stopped while its object is inactive.
class AudioSource : public Component {
 public:
  ~AudioSource() override;

  std::shared_ptr<AudioClip> clip;  // the next Play's
  bool loop = false;                // the next Play's
  std::shared_ptr<AudioGroup> group;
  float volume = 1;  // below the group's; heard from the next frame on

  void Play();  // from the start, or from the position set before
  void Pause();
  void Resume();
  void Stop();
  bool isPlaying() const;  // not while paused

  // Seconds; 0 when stopped. Only long clips can start elsewhere than at their beginning.
  float position() const;
  void SetPosition(float seconds);

 protected:
  void OnFrame() override { ApplyVolume(); }
  void OnDisabled() override { Stop(); }

 private:
  bool Sounds() const;  // also while paused
  void ApplyVolume();

  std::shared_ptr<AudioClip> playing;
  int channel = -1;   // for short clips: this source's own
  float startAt = 0;  // for long ones
  bool paused = false;
  uint64_t startedAt = 0, pausedAt = 0;  // milliseconds; for short ones

  COMPONENT(AudioSource, Component, clip, group, volume, loop, Play, Pause, Resume, Stop)
};

}  // namespace engine

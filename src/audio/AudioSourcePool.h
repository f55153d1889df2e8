#pragma once
#include "engine/sound/AudioSource.h"

namespace stelmaran {

// The sources that sounds play on. There are as many as ever sounded at once.
class AudioSourcePool : public engine::Component {
 public:
  void LoadDetails(int initialObjects, const engine::AudioMixer& audioMixer);
  engine::AudioSource& GetAvailableAudioSource(float volume);
  engine::AudioSource& AddAudioSource(float volume);
  void SetDecibels(float level);  // of the mixer's group that they all play through; 0 is full

 private:
  std::shared_ptr<engine::AudioGroup> group;
  std::vector<engine::Ref<engine::AudioSource>> sources;

  COMPONENT(AudioSourcePool, engine::Component)
};

}  // namespace stelmaran

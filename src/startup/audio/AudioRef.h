#pragma once
#include "data/SoundBookData.h"
#include "engine/sound/AudioClip.h"

namespace stelmaran {

// A sound or a piece of music of the game data. Its file is read when it is first played.
class AudioRef {
 public:
  float duration() const;                     // seconds: the record's own, in whole ones, else the clip's
  const engine::AudioClipRef& sound() const;  // none when its file is missing

  std::string link;
  float volume;

 protected:
  AudioRef(const MusicBookData::Music& raw, int assetType);

 private:
  std::string url;
  int milliseconds;
  mutable engine::AudioClipRef clip;
  mutable bool loaded = false;
};

class MusicRef : public AudioRef {
 public:
  // What plays where the game data names no piece.
  static constexpr std::string_view LINK_MENU = "menu", LINK_BATTLE = "battle", LINK_BOSS = "boss",
                                    LINK_DUNGEON = "dungeon", LINK_VICTORY = "victory";
  explicit MusicRef(const MusicBookData::Music& raw);
};

class SoundRef : public AudioRef {
 public:
  explicit SoundRef(const SoundBookData::Sound& raw);
};

// Sounds of which one is drawn each time, such as footsteps.
class SoundPoolRef {
 public:
  static constexpr std::string_view DAMAGE = "damage";  // a fighter loses or gains health
  explicit SoundPoolRef(const SoundBookData::SoundPool& raw);
  const SoundRef* getRandomSound() const;  // none when the one drawn has no record

  int id;
  std::string link;
  std::vector<const SoundRef*> sounds;
};

}  // namespace stelmaran

#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// "MusicBook.xml".
struct MusicBookData : BaseBook {
  struct Music : BaseBookItem {
    int duration = 0;
    float volume = 0;
    RawText url, value, loadImmediatelyString;
    bool loadImmediately() const;
    MEMBERS_OF(Music, BaseBookItem, duration, volume, url, value, (loadImmediatelyString, "loadImmediately"))
  };

  RawList<Music> lstMusic;
  MEMBERS(MusicBookData, lstMusic)
};

// "SoundBook.xml": the sounds, and pools from which one is drawn, such as footsteps.
struct SoundBookData : BaseBook {
  struct Sound : MusicBookData::Music {
    float musicVolume = 0;
    MEMBERS_OF(Sound, MusicBookData::Music, musicVolume)
  };

  struct SoundPool {
    int id = 0;
    RawText link, sounds;
    MEMBERS(SoundPool, id, link, sounds)
  };

  RawList<Sound> lstSound;
  RawList<SoundPool> pool;
  MEMBERS(SoundBookData, lstSound, pool)
};

}  // namespace stelmaran

#pragma once
#include "data/records/SoundBookData.h"
#include "engine/sound/AudioClip.h"

namespace stelmaran {

// A sound or a piece of music of the game data. Its file is read when it is first played, and only once, also
// when it is missing.
class AudioRef {
 public:
  float duration() const;                     // seconds: the record's own, in whole ones, else the clip's
  const engine::AudioClipRef& sound() const;  // none when its file is missing
  void Load() const;

  bool operator==(const AudioRef& other) const { return link == other.link; }
  auto operator<=>(const AudioRef& other) const { return link <=> other.link; }

  std::string link, url, value;
  float volume;
  bool loadLocal;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void Destroy() const;  // lets go of the clip until it is played again

 protected:
  AudioRef(const MusicBookData::Music& raw, int assetType);

 private:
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
  // The sounds that the game itself plays.
  static constexpr std::string_view BUTTON_CLICK = "buttonclick", SCROLL_IN = "scrollin",
                                    SCROLL_OUT = "scrollout", CLICK_INDICATOR = "clickindicator",
                                    ENCOUNTER = "encounter", TREASURE = "treasure", SHRINE = "shrine",
                                    HEAL = "heal", CRITICAL = "critical", BLOCK = "block", EVADE = "evade",
                                    SHEEN = "sheen", GOLD = "gold", CREDITS = "credits",
                                    PURCHASE = "purchase", BATTLE_TRANSITION = "battletransition",
                                    FUSION = "fusion", VICTORY = "victory", VICTORY_SWORD = "victorysword",
                                    VICTORY_SHIELD = "victoryshield", MESSAGE = "message",
                                    MESSAGE_PRIVATE = "messageprivate", MESSAGE_GUILD = "messageguild",
                                    LEVEL_UP = "levelup", UPGRADE_ITEM = "upgradeitem",
                                    UPGRADE_STAT = "upgradestat", EXCHANGE = "exchange", EQUIP = "equip",
                                    UNEQUIP = "unequip", FAMILIAR_SUCCESS = "familiarsuccess",
                                    FAMILIAR_FAIL = "familiarfail", FAMILIAR_DECLINE = "familiardecline",
                                    DUNGEON_ENTER = "dungeonenter", DUNGEON_COMPLETE = "dungeoncomplete";
  explicit SoundRef(const SoundBookData::Sound& raw);

  float musicVolume;
};

// Sounds of which one is drawn each time, such as footsteps.
class SoundPoolRef {
 public:
  static constexpr std::string_view DAMAGE = "damage";  // a fighter loses or gains health
  explicit SoundPoolRef(const SoundBookData::SoundPool& raw);
  const SoundRef* getRandomSound() const;  // none when the one drawn has no record

  bool operator==(const SoundPoolRef& other) const { return id == other.id; }
  auto operator<=>(const SoundPoolRef& other) const { return id <=> other.id; }

  int id;
  std::string link;
  std::vector<const SoundRef*> sounds;
};

}  // namespace stelmaran

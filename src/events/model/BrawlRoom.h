#pragma once
#include "core/Messenger.h"
#include "net/ServerObject.h"

namespace stelmaran {

class BrawlTierDifficultyRef;
class CharacterData;

// A member of a brawl's room.
struct BrawlPlayer {
  using Slots = std::vector<std::shared_ptr<BrawlPlayer>>;                           // none in a free one
  static std::shared_ptr<BrawlPlayer> fromServerObject(const ServerObject& params);  // none without a hero
  static Slots listFromServerObject(const ServerObject& params);

  std::shared_ptr<CharacterData> characterData;
  bool ready = false;
};

// Who may join a room. What the bounds mean is the server's matter.
struct BrawlRules {
  static BrawlRules fromServerObject(const ServerObject& params);
  ServerObject toServerObject(ServerObject request = {}) const;

  bool isPublic = false;
  int minStats = 0, maxStats = std::numeric_limits<int>::max();
};

// Where players gather for a brawl, as the server has last told of it. The room's windows share one record,
// which announces "change".
class BrawlRoom : public Messenger {
 public:
  using List = std::vector<std::shared_ptr<BrawlRoom>>;
  // None for a brawl, tier or difficulty that the book doesn't know; a list leaves those out.
  static std::shared_ptr<BrawlRoom> fromServerObject(const ServerObject& params);
  static List listFromServerObject(const ServerObject& params);
  BrawlRoom(int index, const BrawlTierDifficultyRef* difficulty, int64_t created)
      : index(index), difficultyRef(difficulty), createMilliseconds(created) {}

  void checkChanges(const BrawlRoom& pushed);  // another room's are ignored

  int tierID() const;
  int difficultyID() const;

  std::shared_ptr<BrawlPlayer> getPlayer(int charID) const;
  bool hasPlayer(int charID) const { return getPlayer(charID) != nullptr; }
  BrawlPlayer::Slots getPlayers() const;  // without the free slots
  bool getReady() const;                  // all but the leader are
  bool isFull() const { return getPlayers().size() == slots.size(); }
  static std::vector<int> OrderOf(const BrawlPlayer::Slots& slots);  // the heroes' ids; 0 for a free slot

  const int index;
  const BrawlTierDifficultyRef* const difficultyRef;
  const int64_t createMilliseconds;
  int leader = 0;
  BrawlPlayer::Slots slots;
  BrawlRules rules;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  int brawlID() const;
  void addPlayer(std::shared_ptr<BrawlPlayer> player, int slot) { slots.at(slot) = std::move(player); }
  void removePlayer(int charID);
  bool isEmpty() const { return getPlayers().empty(); }
  std::vector<int> getPlayerOrder() const { return OrderOf(slots); }
};

}  // namespace stelmaran

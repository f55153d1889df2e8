#pragma once
#include "data/BaseRef.h"

namespace stelmaran {

struct ServerBookData;

// One of the instances of a game server. The login tells which one the player is on.
struct ServerInstanceRef {
  std::string id, url;
};

class ServerRef : public BaseRef {
 public:
  using BaseRef::BaseRef;
  const ServerInstanceRef* GetInstance(std::string_view instanceID) const;

  std::string url;
  bool recommended = false;
  std::vector<ServerInstanceRef> instances;
};

// The game servers, in the order of their list.
class ServerBook {
 public:
  static void Init(const ServerBookData& document);
  static const ServerRef* GetFirstServer() { return SERVERS.empty() ? nullptr : &SERVERS[0]; }
  static const ServerRef* Lookup(int id);

  static inline std::vector<ServerRef> SERVERS;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static int size() { return int(SERVERS.size()); }
};

}  // namespace stelmaran

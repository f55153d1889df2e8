#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// The list of game servers, fetched before the client connects.
struct ServerBookData : BaseBook {
  struct ServerInstance {
    RawText id, url;
    MEMBERS(ServerInstance, id, url)
  };

  struct Server : BaseBookItem {
    RawText url, recommended;
    RawList<ServerInstance> lstInstance;
    MEMBERS_OF(Server, BaseBookItem, url, recommended, lstInstance)
  };

  RawList<Server> lstServer;
  MEMBERS(ServerBookData, (lstServer, "servers/server"))
};

}  // namespace stelmaran

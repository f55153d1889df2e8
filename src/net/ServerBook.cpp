#include "net/ServerBook.h"

#include "core/util/Parse.h"
#include "net/ServerBookData.h"

namespace stelmaran {

void ServerBook::Init(const ServerBookData& document) {
  SERVERS.clear();
  for (const auto& raw : document.lstServer) {
    ServerRef& server = SERVERS.emplace_back(raw.id);
    server.url = raw.url.value_or("");
    server.recommended = Util::GetBoolFromStringProperty(raw.recommended);
    for (const auto& instance : raw.lstInstance)
      server.instances.push_back(
          {std::string(instance.id.value_or("")), std::string(instance.url.value_or(""))});
  }
}

const ServerRef* ServerBook::Lookup(int id) {
  auto found =
      std::find_if(SERVERS.begin(), SERVERS.end(), [id](const auto& server) { return server.id == id; });
  return found == SERVERS.end() ? nullptr : &*found;
}

const ServerInstanceRef* ServerRef::GetInstance(std::string_view instanceID) const {
  auto found =
      std::find_if(instances.begin(), instances.end(), [&](const auto& i) { return i.id == instanceID; });
  return found == instances.end() ? nullptr : &*found;
}

}  // namespace stelmaran

#include "net/areas/BaseDALC.h"

#include "core/platform/SystemInfoHelper.h"
#include "net/ServerConstants.h"
#include "net/ServerExtension.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {
std::map<int, BaseDALC*> areas;
}

BaseDALC::BaseDALC(int id) : id(id) { areas[id] = this; }
BaseDALC::~BaseDALC() { areas.erase(id); }

BaseDALC* BaseDALC::Find(int id) {
  auto found = areas.find(id);
  return found == areas.end() ? nullptr : found->second;
}

void BaseDALC::ClientCleared() {
  for (auto [id, area] : areas) area->Reset();
}

void BaseDALC::parse(const ServerObject& params) {
  if (params.Has(ACTION_TYPE)) dispatch(params.GetInt(ACTION_TYPE), params);
}

void BaseDALC::dispatch(int action, const ServerObject& params) {
  dispatcher.DispatchEvent({{CustomServerEvent::getEvent(action)}, params});
}

ServerObject BaseDALC::Send(int action, ServerObject params, bool idleTimer) {
  params.Put(ACTION_TYPE, action).Put(DALC_ID, id).Put(CLIENT_VERSION, SystemInfoHelper::bundleVersion());
  ServerExtension::instance().Send(params, idleTimer);
  return params;
}

}  // namespace stelmaran

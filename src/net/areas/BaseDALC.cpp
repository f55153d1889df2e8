#include "net/areas/BaseDALC.h"

#include "core/D.h"
#include "core/ErrorCode.h"
#include "data/platform/SystemInfoHelper.h"
#include "net/ServerConstants.h"
#include "net/ServerExtension.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

std::map<int, BaseDALC*> areas;
const ServerObject withoutWord{{ERROR_CODE, ErrorCode::NONE}};

// A long reply on a slow line is none that is missing.
bool IsSilent() {
  auto* link = ServerExtension::instance().client();
  return link && link->IsConnected() && !link->IsReceiving();
}

}  // namespace

BaseDALC::BaseDALC(int id) : id(id) { areas[id] = this; }
BaseDALC::~BaseDALC() { areas.erase(id); }

BaseDALC* BaseDALC::Find(int id) {
  auto found = areas.find(id);
  return found == areas.end() ? nullptr : found->second;
}

void BaseDALC::ClientCleared() {
  for (auto [id, area] : areas) {
    area->lines.clear();
    area->Reset();
  }
}

void BaseDALC::parse(const ServerObject& params) {
  if (params.Has(ACTION_TYPE)) dispatch(params.GetInt(ACTION_TYPE), params);
}

void BaseDALC::dispatch(int action, const ServerObject& params) {
  dispatcher.DispatchEvent({{CustomServerEvent::getEvent(action)}, params});
  if (!Awaits(action)) return;
  if (auto turn = EndTurn(action); turn.then) turn.then(params);
}

void BaseDALC::Announce(const Request& request) {
  dispatcher.DispatchEvent(
      {{CustomServerEvent::getEvent(request.message.GetInt(ACTION_TYPE))}, request.message});
}

Request BaseDALC::Send(int action, ServerObject keys, bool idleTimer) {
  return Post(
      keys.Put(ACTION_TYPE, action).Put(DALC_ID, id).Put(CLIENT_VERSION, SystemInfoHelper::bundleVersion()),
      idleTimer);
}

Request BaseDALC::Post(ServerObject message, bool idleTimer) {
  if (auto line = lines.find(message.GetInt(ACTION_TYPE)); line != lines.end())
    line->second.turns.push_back({message, idleTimer});
  else
    ServerExtension::instance().Send(message, idleTimer);
  return {*this, std::move(message)};
}

// ---- awaiting replies

void Request::Await(Then then) const {
  area ? area->Await(message.GetInt(ACTION_TYPE), {.then = then}) : then(withoutWord);
}
void Request::AwaitQuietly(Then then) const {
  area ? area->Await(message.GetInt(ACTION_TYPE), {.then = then, .quiet = true}) : then(withoutWord);
}

void BaseDALC::Await(int action, Turn turn) {
  auto [line, isFirst] = lines.try_emplace(action);
  auto& turns = line->second.turns;
  if (!isFirst && !turns.back().then) {  // it stands at the end of the line, unsent
    turn.message = std::move(turns.back().message);
    turn.idleTimer = turns.back().idleTimer;
    turns.pop_back();
  }
  turns.push_back(std::move(turn));
  if (isFirst) KeepTime(line->second, action);
}

BaseDALC::Turn BaseDALC::EndTurn(int action) {
  auto& line = lines.at(action);
  line.deadline.Stop();
  auto ended = std::move(line.turns.front());
  line.turns.pop_front();
  for (; !line.turns.empty(); line.turns.pop_front()) {
    auto& next = line.turns.front();
    if (!next.message.Empty()) ServerExtension::instance().Send(next.message, next.idleTimer);
    if (next.then) break;
  }
  if (line.turns.empty())
    lines.erase(action);
  else
    KeepTime(line, action);
  return ended;
}

void BaseDALC::KeepTime(Line& line, int action) {
  line.deadline = engine::Routines::Start(&line, GiveUpLater(action));
}

engine::Routine BaseDALC::GiveUpLater(int action) {
  co_await Patience::RunsOut(IsSilent);
  D::LogError(fmt::format("The server has not answered request {}/{}", id, action));
  if (!lines.at(action).turns.front().quiet) co_return ServerExtension::instance().Disconnect();
  EndTurn(action).then(withoutWord);
}

}  // namespace stelmaran

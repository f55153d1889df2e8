/*
 * Pairs the server's replies with the requests that wait for them, by action number and order
 * alone. An awaited request joins the line of its action, and only the first in a line is on its
 * way. A reply enters through `parse`; `dispatch` tells the listeners, ends the first turn, which
 * sends the next, and last runs the `then` of the request answered. Without a reply, a quiet turn
 * hears `withoutWord`, while any other ends the session.
 */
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

// Whether the line is open and nothing arrives. While a long reply still comes in over a slow line, none
// counts as lost.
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

// The waiting `then`s are dropped uncalled together with their turns; the listeners stay.
void BaseDALC::ClientCleared() {
  for (auto [id, area] : areas) {
    area->lines.clear();
    area->Reset();
  }
}

void BaseDALC::parse(const ServerObject& params) {
  // An absent number would read as 0, which is a real action in some areas, such as CREATE in
  // BrawlDALC.
  if (params.Has(ACTION_TYPE)) dispatch(params.GetInt(ACTION_TYPE), params);
}

void BaseDALC::dispatch(int action, const ServerObject& params) {
  dispatcher.DispatchEvent({{CustomServerEvent::getEvent(action)}, params});
  if (auto then = EndTurn(action)) then(params);
}

void BaseDALC::Announce(const Request& request) {
  dispatcher.DispatchEvent(
      {{CustomServerEvent::getEvent(request.message.GetInt(ACTION_TYPE))}, request.message});
}

Request BaseDALC::Send(int action, ServerObject keys, bool idleTimer) {
  return {
      *this,
      keys.Put(ACTION_TYPE, action).Put(DALC_ID, id).Put(CLIENT_VERSION, SystemInfoHelper::bundleVersion()),
      idleTimer};
}

// ---- replies

void Request::Leave(Then then, bool quiet) {
  // Taking the area out keeps the destructor from reporting this request. One that never had an
  // area hears its refusal before this returns.
  if (auto* to = std::exchange(area, nullptr))
    to->Enqueue({std::move(then), quiet, message, idleTimer});
  else
    then(withoutWord);
}

void Request::Forget() {
  if (std::exchange(area, nullptr)) ServerExtension::instance().Send(message, idleTimer);
}

void Request::ReportForgotten() const {
  engine::Log::Broken(fmt::format("nobody has sent request {}/{}\n{}", message.GetInt(DALC_ID),
                                  message.GetInt(ACTION_TYPE), engine::Log::StackTrace()));
}

void BaseDALC::Enqueue(Turn turn) {
  int action = turn.message.GetInt(ACTION_TYPE);
  auto& line = lines[action];
  bool first = line.turns.empty();
  // SendFirst doesn't start this clock anew, so IN_LINE has to last for the wait in line and the
  // reply together.
  if (!turn.quiet)
    turn.patience = engine::Routines::Start(
        &line, EndSessionAfter(first ? Patience::SECONDS : Patience::IN_LINE, action));
  line.turns.push_back(std::move(turn));
  if (first) SendFirst(action);
}

bool BaseDALC::Awaits(int action) const { return lines.contains(action); }

void BaseDALC::SendFirst(int action) {
  auto& line = lines.at(action);
  auto& turn = line.turns.front();
  ServerExtension::instance().Send(turn.message, turn.idleTimer);
  if (turn.quiet) turn.patience = engine::Routines::Start(&line, GiveUpLater(action));
}

Request::Then BaseDALC::EndTurn(int action) {
  auto found = lines.find(action);
  if (found == lines.end()) return {};
  auto& turns = found->second.turns;
  // Moved out before the pop destroys its turn. The caller runs it once the line is in order, so
  // it may ask for the same action again.
  auto then = std::move(turns.front().then);
  turns.front().patience.Stop();
  turns.pop_front();
  // `Awaits` goes by whether a line exists, so an empty one must not stay.
  turns.empty() ? void(lines.erase(found)) : SendFirst(action);
  return then;
}

engine::Routine BaseDALC::GiveUpLater(int action) {
  co_await Patience::RunsOut(IsSilent);
  LogLoss(action);
  EndTurn(action)(withoutWord);
}

engine::Routine BaseDALC::EndSessionAfter(float seconds, int action) {
  co_await Patience::RunsOut(IsSilent, seconds);
  LogLoss(action);
  ServerExtension::instance().Disconnect();
}

void BaseDALC::LogLoss(int action) const {
  D::LogError(fmt::format("The server has not answered request {}/{}", id, action));
}

}  // namespace stelmaran

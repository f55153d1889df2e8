#include "net/areas/BaseDALC.h"

#include "core/D.h"
#include "core/ErrorCode.h"
#include "core/TellPlayer.h"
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
  auto ended = EndTurn(action);
  bool restored = ended.restore && params.Has(ERROR_CODE) && Restore(action, ended);
  if (ended.then)
    ended.then(params);
  else if (restored)
    TellPlayer::refusal(params.GetInt(ERROR_CODE));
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

void Request::Leave(Answer answer) {
  if (auto* to = std::exchange(area, nullptr))
    to->Enqueue({std::move(answer), message, idleTimer});
  else if (answer.then)
    answer.then(withoutWord);
  else if (answer.restore)
    answer.restore();
}

void Request::ReportForgotten() const {
  engine::Log::Broken(fmt::format("nobody has sent request {}/{}\n{}", message.GetInt(DALC_ID),
                                  message.GetInt(ACTION_TYPE), engine::Log::StackTrace()));
}

void BaseDALC::Enqueue(Turn turn) {
  int action = turn.message.GetInt(ACTION_TYPE);
  auto& line = lines[action];
  if (turn.covers())
    turn.patience = engine::Routines::Start(
        &line, EndSessionAfter(line.turns.empty() ? Patience::SECONDS : Patience::IN_LINE, action));
  line.turns.push_back(std::move(turn));
  Advance(action);
}

bool BaseDALC::Awaits(int action) const {
  auto line = lines.find(action);
  return line != lines.end() &&
         std::ranges::any_of(line->second.turns, [](auto& turn) { return bool(turn.then); });
}

void BaseDALC::Advance(int action) {
  auto& line = lines.at(action);
  auto& turns = line.turns;
  auto before = line.sent;
  auto mayLeave = [&](size_t next) { return !next || (!turns[next - 1].then && !turns[next].then); };
  for (; line.sent < turns.size() && mayLeave(line.sent); ++line.sent)
    ServerExtension::instance().Send(turns[line.sent].message, turns[line.sent].idleTimer);
  if (line.sent == before) return;
  line.deadline.Stop();
  if (!turns.front().covers()) line.deadline = engine::Routines::Start(&line, GiveUpLater(action));
}

Request::Answer BaseDALC::EndTurn(int action) {
  auto found = lines.find(action);
  if (found == lines.end()) return {};
  auto& line = found->second;
  Request::Answer ended = std::move(line.turns.front());
  line.turns.front().patience.Stop();
  line.turns.pop_front();
  --line.sent;
  line.turns.empty() ? void(lines.erase(found)) : Advance(action);
  return ended;
}

bool BaseDALC::Restore(int action, const Request::Answer& refused) {
  if (auto line = lines.find(action); line != lines.end())
    for (auto& later : line->second.turns)
      if (later.subject == refused.subject) {
        later.restore = [later = std::move(later.restore), earlier = refused.restore] {
          if (later) later();
          earlier();
        };
        return false;
      }
  refused.restore();
  return true;
}

engine::Routine BaseDALC::GiveUpLater(int action) {
  auto& line = lines.at(action);  // this routine ends with it
  co_await Patience::RunsOut(IsSilent);
  if (line.turns.front().then) LogLoss(action);
  for (auto lost = line.sent; lost > 0; --lost)
    if (auto then = EndTurn(action).then) then(withoutWord);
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

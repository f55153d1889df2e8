#include "practice/World.h"

#include "core/util/Zlib.h"
#include "device/HeroRecords.h"
#include "net/ServerConstants.h"
#include "net/areas/BattleDALC.h"
#include "net/link/LinkFrames.h"
#include "practice/Answers.h"
#include "practice/Fee.h"
#include "practice/Folk.h"
#include "practice/Guilds.h"
#include "practice/Hero.h"
#include "practice/Presence.h"
#include "practice/Scenes.h"
#include "practice/battle/Fights.h"
#include "practice/brawl/BrawlHall.h"
#include "practice/dungeon/Runs.h"
#include "practice/events/Duels.h"

using namespace stelmaran::ServerConstants;
using namespace std::chrono_literals;
using engine::WallClock;
using stelmaran::LinkMessage;

namespace practice {

namespace {

// Without one of these there is no such thing, or it stays as it was.
constexpr std::string_view telling[] = {
    DALC_ID,
    ACTION_TYPE,
    ERROR_CODE,
    ITEM_ID,
    EVENT_ID,
    GUILD_ID,
    GUILD_RANK_UPDATED,
    FISHING_ROD_ID,
    MOUNT_UID,
    FAMILIAR_ID,
    FAMILIAR_ZONES,
    BOOSTER_ID,
    DUNGEON_OBJECT_ID,
    BATTLE_ACTION_ID,
    BATTLE_ENTITY_CAPTURE_FAMILIAR_ID,
    BATTLE_ENTITY_METER_TOTAL,
    BATTLE_TEAM_ATTACKER,
    CHARACTER_GOLD,
    CHARACTER_CREDITS,
    CHARACTER_CHANGENAME,
    CHARACTER_SHOP_ROTATION_ID,
    CHARACTER_SHOP_ROTATION_MILLISECONDS,
    CHARACTER_AD_MILLISECONDS,
    CHARACTER_ENERGY,
    CHARACTER_ENERGY_MILLISECONDS,
    CHARACTER_TICKETS,
    CHARACTER_TICKETS_MILLISECONDS,
    CHARACTER_SHARDS,
    CHARACTER_SHARDS_MILLISECONDS,
    CHARACTER_TOKENS,
    CHARACTER_TOKENS_MILLISECONDS,
    CHARACTER_BADGES,
    CHARACTER_BADGES_MILLISECONDS,
    CHARACTER_SEALS,
    CHARACTER_SEALS_MILLISECONDS,
};

ServerObject Sparse(ServerObject object) {
  for (auto& key : object.Keys()) {
    if (std::ranges::count(telling, key)) continue;
    if (auto inner = object.GetObject(key); !inner.Empty()) object.Put(key, Sparse(inner));
    if (auto list = object.GetObjects(key); !list.empty()) {
      std::ranges::transform(list, list.begin(), Sparse);
      object.Put(key, list);
    }
    // Whatever its kind is, these read it.
    if (!object.GetBool(key) && !object.GetDouble(key) && object.GetText(key).empty() &&
        object.GetBytes(key).empty() && object.GetObject(key).Empty() && object.GetBools(key).empty() &&
        object.GetLongs(key).empty() && object.GetTexts(key).empty() && object.GetObjects(key).empty())
      object.Put(key, nullptr);
  }
  return object;
}

}  // namespace

int Session::heroID() const { return hero.GetInt(CHARACTER_ID); }

ServerObject::Value Session::Packed(const std::string& text) const {
  std::string packed = stelmaran::Deflate(text);
  if (inBrowser) return stelmaran::HeroRecords::Encode(packed);
  return ServerObject::Value::Bytes(packed);
}

void Session::Handle(std::string_view command, const ServerObject& request, int room) {
  if (world.habit != Habit::Slow) return Answer(command, request, room);
  static Dice luck(1);
  unanswered.push_back([=, this, command = std::string(command)] { Answer(command, request, room); });
  world.after(luck.Between(200, 3000) * 1ms, engine::WhileAlive(this, [this] {
                auto oldest = std::move(unanswered.front());  // none overtakes another
                unanswered.pop_front();
                oldest();
              }));
}

void Session::Answer(std::string_view command, const ServerObject& request, int room) {
  auto scene = world.rooms.find(room);
  bool isThere = scene != world.rooms.end() && std::ranges::count(scene->second.members, this);
  if (replaced || (room && !isThere)) return;  // or he has been moved on meanwhile
  putOff.emplace();
  auto reply = Answers::To(*this, command, request);
  bool asksForResults = request.GetInt(DALC_ID) == stelmaran::ServerExtension::BATTLE_DALC &&
                        request.GetInt(ACTION_TYPE) == stelmaran::BattleDALC::RESULTS;
  if (asksForResults && reply && reply->Has(ERROR_CODE)) MissResults(*this);
  Save();
  auto followUp = [this, tasks = *std::exchange(putOff, std::nullopt)] {
    for (auto& task : tasks) task();
    if (Fee::Settle(world, hero) || !tasks.empty()) Save();
  };
  if (world.habit == Habit::Early) followUp();
  if (reply && (world.habit != Habit::Curt || !reply->Empty() || world.isAwaited(request))) {
    reply->Put(ACTION_TYPE, request.GetInt(ACTION_TYPE));
    if (request.Has(DALC_ID)) reply->Put(DALC_ID, request.GetInt(DALC_ID));
    Send(command, *reply, room);
  }
  if (world.habit == Habit::Late)
    world.after(1s, engine::WhileAlive(this, followUp));
  else if (world.habit != Habit::Early)
    followUp();
}

void Session::AfterReply(std::function<void()> task) {
  if (!putOff) return task();
  putOff->push_back(std::move(task));
}

void Session::Save() {
  if (!hero.Has(CHARACTER_ID)) return;
  std::string name = HeroName(hero.GetInt(CHARACTER_ID));
  ServerObject saved = world.records.Get(name);
  if (hero == saved) return;
  world.records.Put(name, hero);
  if (PublicHero(hero) == PublicHero(saved)) return;
  ShowNewLook(*this);
  Presence::TellOfChange(*this);
  UpdateRun(*this);
}

void Session::Push(int area, int action, const ServerObject& params) {
  Send("ServerExtension", ServerObject(params).Put(DALC_ID, area).Put(ACTION_TYPE, action));
}

void Session::Send(std::string_view command, const ServerObject& params, int room) {
  if (params.Has(DALC_ID) && world.withheld.erase({params.GetInt(DALC_ID), params.GetInt(ACTION_TYPE)}))
    return;
  ServerObject message{{"type", LinkMessage::Extension},
                       {"cmd", command},
                       {"params", world.habit == Habit::Sparse ? Sparse(params) : params}};
  if (room) message.Put("room", room);
  Write(message);
}

int Session::JoinRoom(const std::string& name) {
  auto found =
      std::find_if(world.rooms.begin(), world.rooms.end(), [&](auto& r) { return r.second.name == name; });
  int id = found != world.rooms.end() ? found->first : ++world.lastRoom;
  Room& room = world.rooms[id];
  room.name = name;
  if (std::find(room.members.begin(), room.members.end(), this) == room.members.end())
    room.members.push_back(this);
  Write({{"type", LinkMessage::JoinRoom}, {"room", id}, {"name", name}});
  return id;
}

void Session::LeaveRoom(int id) {
  auto room = world.rooms.find(id);
  if (room == world.rooms.end() || !std::erase(room->second.members, this)) return;
  Write({{"type", LinkMessage::LeaveRoom}, {"room", id}});
  if (room->second.members.empty()) world.rooms.erase(room);
}

void Session::Write(const ServerObject& message) {
  if (!world.silent) SendBytes(stelmaran::LinkFrame(message));
}

bool World::RefusesNow(std::string_view area, int action) {
  auto found = refused.find({std::string(area), action});
  return found != refused.end() && found->second > 0 && found->second--;
}

Session* World::FindHero(int id) {
  for (Session* session : sessions)
    if (session->hero.GetInt(CHARACTER_ID) == id) return session;
  return nullptr;
}

ServerObject World::HeroRecord(int id) {
  if (Session* online = FindHero(id)) return online->hero;
  auto folk = std::ranges::find(Folk(), id, [](auto& one) { return one.GetInt(CHARACTER_ID); });
  return folk != Folk().end() ? Guild::Tagged(*this, *folk) : records.Get(HeroName(id));
}

bool World::ChangeHero(int id, const std::function<void(ServerObject&)>& change) {
  ServerObject hero = records.Get(HeroName(id));
  if (hero.Empty()) return false;
  if (Session* online = FindHero(id)) {
    change(online->hero);
    online->Save();
  } else {
    change(hero);
    records.Put(HeroName(id), hero);
  }
  return true;
}

void World::Forget(Session& session) {
  LeaveScene(session);
  std::erase(sessions, &session);
  Presence::Leave(session);
  LeaveFight(session);
  if (int id = session.heroID(); brawls && !FindHero(id)) brawls->Leave(id);
  LeaveDuels(session);
  ChangeHero(session.heroID(), [this](auto& hero) { Fee::Settle(*this, hero); });
  for (auto& [id, room] : rooms) std::erase(room.members, &session);
  std::erase_if(rooms, [](const auto& room) { return room.second.members.empty(); });
}

}  // namespace practice

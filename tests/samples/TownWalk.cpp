// Words for walks through the town:
//   go 11 7           # taps that tile of the town's plan, and waits until the hero stands there
//   steer S 11 2.5    # that key, until he is there
//   use guild_house   # walks until that object is in sight and taps it: by its link, or its picture's name
//   in guild          # the hero stands in a place of that type
//   meet              # taps whoever passes by, until that hero's card shows
//   card Tobias       # asks the server for the card of that name
//   visitor comes     # another client, with a hero called Wanda; "goes" ends it
//   visitor walks     # she comes over, until the hero has seen her arrive
//   visitor sees      # she has heard where he walked last
//   visitor says Hi   # in the world's chat; "whispers Hi" to the hero, "accepts" his friendship, "mutes" him
//   visitor joins 3   # that brawl's room; she "follows" an invitation, "readies" and "remarks Hi" there, and
//                     # "hosts" one of her own, "calls" the hero into it and "kicks" him
//   visitor challenges   # the hero, to a duel
//   name Wanda        # taps that name in the chat
#include "engine/draw/Camera.h"
#include "engine/draw/HitBox.h"
#include "engine/input/Input.h"
#include "engine/system/Screen.h"
#include "engine/system/Walk.h"
#include "net/BrawlDALC.h"
#include "net/ChatDALC.h"
#include "net/EventDALC.h"
#include "net/EventNames.h"
#include "net/FriendDALC.h"
#include "net/GameDALC.h"
#include "net/PlayerDALC.h"
#include "net/Project.h"
#include "net/ServerConstants.h"
#include "social/chat/ChatStream.h"
#include "startup/GameData.h"
#include "tests/samples/PracticeHost.h"
#include "tests/samples/driver/Hand.h"
#include "ui/menu/GameNotification.h"
#include "world/town/Instance.h"
#include "world/town/InstancePlayer.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;
using driver::Hand;
using engine::Input;
using engine::Vector2;

namespace {

Instance* Town() {
  auto& project = GameData::instance().PROJECT;
  return project && project->instance && project->instance->focus ? project->instance.get() : nullptr;
}

// Of the plan's letters, which are two tiles wide and high.
Tile* Place(const std::string& x, const std::string& y) {
  return Town()->getTileByPosition(int(2 * std::stof(x)), int(2 * std::stof(y)) + 1);
}

// Presses there if the point is on the screen, and the pointer would meet that object or something in it.
bool PressOn(const engine::Object* object, Vector2 world) {
  auto point = engine::Camera::Main()->WorldToScreen(world);
  if (!engine::Rect::Between({}, engine::Screen::Size()).Contains(point)) return false;
  for (float slip : {-1.f, 1.f})  // the pointer lands on a whole pixel, which may be a tile's of the menu
    if (auto hits = engine::Camera::HitsAt(point + Vector2(slip, slip));
        hits.empty() || !hits.front().object->IsBelow(object))
      return false;
  Hand::Press(point);
  return true;
}

bool PressOn(const Tile& tile) {  // beside whoever stands there
  for (Vector2 part : {Vector2(0, 0), {-20, -20}, {20, -20}, {-20, 20}, {20, 20}})
    if (PressOn(Town()->object()->child("ground"), tile.GetPosition() + part)) return true;
  return false;
}

std::string Go(const std::vector<std::string>& words) {
  if (!Town()) return "the hero isn't in the town";
  if (Hand::IsDown()) return Hand::Lift(), "on the way";
  Tile* tile = Place(words.at(1), words.at(2));
  if (!tile) return "there is no such tile";
  GridObject& hero = *Town()->focus;
  if (hero.moving()) return "on the way";
  if (hero.tile == tile) return "";
  return PressOn(*tile) ? "on the way" : "something is in the way, or it is out of sight";
}

InstanceObject* Named(const std::string& name) {
  for (auto& object : Town()->objects) {
    auto* one = dynamic_cast<InstanceObject*>(object.get());
    if (!one || !one->objectRef || !one->objectRef->getClickable() || !one->asset) continue;
    if (name == one->objectRef->link || name == one->objectRef->definition || name == one->asset->name)
      return one;
  }
  return nullptr;
}

std::string Use(const std::vector<std::string>& words) {
  if (!Town()) return "the hero isn't in the town";
  if (Hand::IsDown()) return Hand::Lift(), "on the way";
  InstanceObject* object = Named(words.at(1));
  if (!object) return "there is no such thing here";
  if (Town()->obj == object) return Town()->obj = nullptr, "";
  if (Town()->focus->moving()) return "on the way";
  for (auto* box : object->object()->GetAllBelow<engine::HitBox>())
    for (engine::Rect at = box->bounds(); float height : {0.2f, 0.5f, 0.8f})
      if (PressOn(object->object(), {at.Center().x, at.y + height * at.height})) return "on the way";
  auto way = Town()->GeneratePath(*Town()->focus, Town()->GetNearestWalkableTile(*object->tile));
  for (const Tile* tile : way | std::views::reverse)
    if (PressOn(*tile)) return "on the way";
  return "something is in the way";
}

std::string InPlace(const std::vector<std::string>& words) {
  if (!Town() || !Town()->focus->asset) return "the hero stands nowhere";
  return Town()->instanceRef->typeName == words.at(1) ? "" : "he is in the " + Town()->instanceRef->typeName;
}

std::string Steer(const std::vector<std::string>& words) {
  if (!Town()) return "the hero isn't in the town";
  Hand::RequireKey(words.at(1));
  GridObject& hero = *Town()->focus;
  bool arrived = hero.tile == Place(words.at(2), words.at(3));
  arrived ? Input::KeyUp(words[1]) : Input::KeyDown(words[1]);
  return arrived && !hero.moving() ? "" : "on the way";
}

std::string Meet(const std::vector<std::string>&) {
  if (!Town()) return "the hero isn't in the town";
  if (Hand::IsDown()) return Hand::Lift(), "on the way";
  if (GameData::instance().windowGenerator->HasDialogByClass("CharacterProfileWindow")) return "";
  for (auto& player : Town()->players) {
    if (!player || player->isMe()) continue;
    for (auto* box : player->object()->GetAllBelow<engine::HitBox>())
      if (PressOn(player->object(), box->bounds().Center())) return "on the way";
  }
  return "nobody is in sight";
}

std::string ShowCard(const std::vector<std::string>& words) {
  GameData::instance().windowGenerator->ShowPlayer(0, -1, words.at(1));
  return "";
}

// Logs in, makes a hero and enters, as any client does.
class Visitor : public engine::Mortal {
 public:
  Visitor() {
    link.connection.Add(this, [this](bool) { link.Login("", "", "Server", {}); });
    link.login.Add(this, [this](auto&) {
      Ask(ServerExtension::PLAYER_DALC, PlayerDALC::CREATE_EMAIL, {{CHARACTER_EMAIL, "wanda@example.org"}});
      Ask(ServerExtension::PLAYER_DALC, PlayerDALC::CREATE_CHARACTER, {{CHARACTER_NAME, "Wanda"}});
      Ask(ServerExtension::GAME_DALC, GameDALC::PLAYERS_ONLINE, {{ACTION_UPDATE, true}});
    });
    link.extensionResponse.Add(this, &Visitor::Hear);
    link.Connect({.host = "localhost", .port = PracticePort(), .useSSL = false});
  }
  void Listen() { link.ProcessEvents(); }
  void WalkTo(int tile) {
    link.Send(ServerExtension::INSTANCE_EXTENSION,
              {{ACTION_TYPE, int(InstanceExtension::PLAYER_MOVEMENT)},
               {INSTANCE_TILE_ID, tile},
               {INSTANCE_SPEED_MULT, 1.f}},
              link.GetRoom(room));
    goal = tile;
  }
  void Talk(const std::string& verb, const std::string& text) {
    ServerObject keys{{CHARACTER_ID, Character::Playing()->id}, {CHAT_MESSAGE, text}};
    if (verb == "says") Ask(ServerExtension::CHAT_DALC, ChatDALC::CHAT_MESSAGE, keys);
    if (verb == "whispers") Ask(ServerExtension::CHAT_DALC, ChatDALC::PRIVATE_MESSAGE, keys);
    if (verb == "accepts") Ask(ServerExtension::FRIEND_DALC, FriendDALC::ACCEPT_REQUEST, keys);
    if (verb == "challenges") Ask(ServerExtension::PVP_DALC, PvPDALC::DUEL_SEND, keys);
    if (verb == "mutes")
      Ask(ServerExtension::CHAT_DALC, ChatDALC::MUTE, keys.Put(CHARACTER_CHAT_MUTE_TIME, 3600));
  }
  void Brawl(const std::string& verb, const std::string& text) {
    auto ask = [this](int action, const ServerObject& keys) {
      Ask(ServerExtension::BRAWL_DALC, action, keys);
    };
    ServerObject hero{{CHARACTER_ID, Character::Playing()->id}};
    if (verb == "joins") ask(BrawlDALC::JOIN, {{BRAWL_INDEX, std::stoi(text)}});
    if (verb == "follows") ask(BrawlDALC::JOIN, {{BRAWL_INDEX, invitedTo}, {BRAWL_INVITED, true}});
    if (verb == "readies") ask(BrawlDALC::READY, {{BRAWL_READY, true}});
    if (verb == "remarks") ask(BrawlDALC::MESSAGE, {{CHAT_MESSAGE, text}});
    if (verb == "hosts")
      ask(BrawlDALC::CREATE, {{BRAWL_ID, 1}, {BRAWL_TIER_ID, 1}, {BRAWL_TIER_DIFFICULTY_ID, 1}});
    if (verb == "calls") ask(BrawlDALC::INVITE, hero);
    if (verb == "kicks") ask(BrawlDALC::KICK, hero);
  }

  std::optional<int> goal;
  std::map<int, int64_t> mounts;  // what each hero who changed rides
  int invitedTo = 0;              // the index of a brawl's room
  std::map<int, int> walks;       // the last tile of each hero who walked

 private:
  void Hear(const ServerObject& message) {
    auto news = message.GetObject("params");
    if (news.GetInt(NOTIFICATION_TYPE) == GameNotification::TYPE_BRAWL_INVITE)
      invitedTo = std::stoi(news.GetText(NOTIFICATION_DATA));
    if (news.Has(ROOM_ID)) room = news.GetInt(ROOM_ID);
    if (message.GetText("cmd") != ServerExtension::INSTANCE_EXTENSION) return;
    int action = news.GetInt(ACTION_TYPE), hero = news.GetInt(CHARACTER_ID);
    if (action == InstanceExtension::PLAYER_MOVEMENT) walks[hero] = news.GetInt(INSTANCE_TILE_ID);
    if (action == InstanceExtension::PLAYER_UPDATE)
      mounts[hero] = news.GetObject(MOUNTS).GetLong(MOUNT_EQUIPPED);
  }
  void Ask(int area, int action, ServerObject keys) {
    link.Send(ServerExtension::SERVER_EXTENSION, keys.Put(DALC_ID, area).Put(ACTION_TYPE, action));
  }
  LinkClient link;
  int room = 0;
};

std::string Visit(const std::vector<std::string>& words) {
  static std::unique_ptr<Visitor> visitor;
  if (words.at(1) == "goes") return visitor.reset(), "";
  if (!visitor) visitor = std::make_unique<Visitor>();
  visitor->Listen();
  if (!Town()) return "the hero isn't in the town";
  auto wanda =
      std::ranges::find(Town()->players, "Wanda", [](auto& one) { return one->characterData->name; });
  if (wanda == Town()->players.end()) return "nobody has come";
  if (!Town()->focus->tile) return "the hero stands nowhere";
  Tile& here = *Town()->focus->tile;
  if (words[1] == "sees")
    return visitor->walks[Character::Playing()->id] == here.id ? "" : "she hasn't heard";
  if (words[1] == "admires")  // the hero's new mount
    return visitor->mounts[Character::Playing()->id] ? "" : "she sees no mount";
  if (words[1] == "follows" && !visitor->invitedTo) return "nobody has invited her";
  if (words[1] != "walks") {
    visitor->Talk(words[1], words.back());
    visitor->Brawl(words[1], words.back());
    return "";
  }
  Tile* beside = Town()->GetNearestWalkableTile(here);
  if (!beside) return "there is no room beside the hero";
  if (!visitor->goal) visitor->WalkTo(beside->id);
  Tile* hers = (*wanda)->tile;
  return !(*wanda)->moving() && hers && hers->id == visitor->goal ? "" : "she is on her way";
}

std::string TapName(const std::vector<std::string>& words) {
  if (Hand::IsDown()) return Hand::Lift(), "";
  for (auto* line : GameData::instance().windowGenerator->canvas->GetAllBelow<ChatLine>()) {
    size_t at = line->text.find(words.at(1) + "</color>");
    if (at == std::string::npos) continue;
    Vector2 letter = line->layout().CaretAt(at + 1).Center();
    if (PressOn(line->object()->GetAbove<ChatStream>()->object(), line->object()->ToWorld(letter)))
      return "pressing";
  }
  return "no line in view has that name";
}

const bool known = [] {
  auto& words = engine::Walk::Words();
  words["go"] = Go;
  words["use"] = Use;
  words["in"] = InPlace;
  words["steer"] = Steer;
  words["meet"] = Meet;
  words["card"] = ShowCard;
  words["name"] = TapName;
  words["visitor"] = Visit;
  return true;
}();

}  // namespace

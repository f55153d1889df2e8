// One more line in a full chat of 100, against one of 10 and one that is closed; and a guildmate who comes or
// goes while the list shows 200 members, against 20. Each with its frame, and with what that draws.
#include <benchmark/benchmark.h>

#include "bench/GameCanvas.h"
#include "character/drawing/CharacterDisplay.h"
#include "character/model/Character.h"
#include "engine/draw/DrawOrder.h"
#include "engine/scene/Loop.h"
#include "net/ServerConstants.h"
#include "net/areas/ChatDALC.h"
#include "practice/Chatter.h"
#include "practice/Folk.h"
#include "social/chat/ChatWindow.h"
#include "social/guild/home/GuildWindow.h"

using namespace stelmaran;

namespace {

// Times a chat line or a guildmate's coming and going, each together with the frame that follows.
// DrawnFrames runs a frame, collects the draw order and draws into a list that is thrown away, so
// the making of the batches counts as well; its order is static and serves all calls. Both
// benchmarks open their window, let 60 such frames pass, and then time one event and one frame per
// turn. At the end they count what the window holds and reset the scene.
void DrawnFrames(int count = 1) {
  static engine::DrawOrder order;
  for (int frame = 0; frame < count; ++frame) {
    engine::Loop::Frame(1. / 60);
    engine::DrawList drawn;
    order.Collect();
    order.Draw(*engine::Camera::Main(), drawn);
  }
}

void ChatLineArrives(benchmark::State& state, int lines, bool open) {
  WindowGenerator& windows = Begin();
  Character::Playing()->chatEnabled = true;
  ChatWindow* chat = windows.NewChatWindow();
  ChatBox& box = *chat->GetPanel(ChatWindow::TAB_GLOBAL);
  box.LoadDetails(lines, 150, true);
  box.shown = false;
  if (open) windows.ShowChat(*chat, GameContainer::LAYER_CHAT_WINDOWS);
  auto line =
      practice::Chatter::Line(practice::Folk()[1], "Does anybody know where the goblins keep their gold?");
  // As many lines as LoadDetails was given arrive beforehand, by the same way as the timed ones,
  // so that each timed line meets a filled chat.
  for (int i = 0; i < lines; ++i) ChatDALC::instance().dispatch(ChatDALC::CHAT_MESSAGE, line);
  DrawnFrames(60);
  for (auto _ : state) {
    ChatDALC::instance().dispatch(ChatDALC::CHAT_MESSAGE, line);
    DrawnFrames();
  }
  state.counters["lines set"] =
      double(chat->object()->GetAllBelow<ChatLine>(true).size() - 2);  // less the patterns
  engine::Scene::Reset();
}

void GuildmateLogsIn(benchmark::State& state) {
  constexpr int firstID = 1000;
  WindowGenerator& windows = Begin();
  std::vector<ServerObject> members;
  for (int i = 0; i < state.range(); ++i)
    members.push_back(ServerObject(practice::Folk()[i % practice::Folk().size()])
                          .Put(Keys::CHARACTER_ID, firstID + i)
                          .Put(Keys::GUILD_RANK, Guild::RANK_MEMBER));
  Character& hero = *Character::Playing();
  hero.guildData =
      CharacterGuildData::fromServerObject({{Keys::GUILD_ID, 1}, {Keys::GUILD_MEMBERS, members}});
  GuildWindow* window = GuildWindow::New(windows);
  window->SetTab(GuildWindow::TAB_MEMBERS);
  DrawnFrames(60);
  for (int64_t push = 0; auto _ : state) {
    // With 20 members, pushes 0 to 19 bring IDs 1000 to 1019 online, 20 to 39 take them offline,
    // and 40 starts over. So from the second round on, each push changes a member's state.
    hero.setPlayerOnline(firstID + int(push % state.range()), push / state.range() % 2 == 0);
    DrawnFrames();
    ++push;
  }
  state.counters["portraits"] = double(window->object()->GetAllBelow<CharacterDisplay>(true).size());
  engine::Scene::Reset();
}

BENCHMARK_CAPTURE(ChatLineArrives, Of10, 10, true)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(ChatLineArrives, Of100, 100, true)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(ChatLineArrives, Closed, 100, false)->Unit(benchmark::kMicrosecond);
BENCHMARK(GuildmateLogsIn)->Arg(20)->Arg(200)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();

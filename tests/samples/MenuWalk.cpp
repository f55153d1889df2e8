// Words for walks through the menu:
//   listen                  # clicks through the story that is being told
//   dismiss                 # closes whatever window opens next
//   announce 7 Owls 12      # the server pushes a notification: its type, a name and its data
//   checked ui_music        # that box is ticked; "unchecked"
#include "engine/ui/Toggle.h"
#include "net/areas/GameDALC.h"
#include "practice/World.h"
#include "startup/Current.h"
#include "tests/samples/PracticeHost.h"
#include "tests/samples/driver/Moves.h"
#include "tests/samples/driver/WalkPlayer.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/story/DialogPopup.h"

using namespace stelmaran;

namespace driver {

namespace {

std::string IsStoryTold(const Words&) { return Find("DialogPopup") ? "" : "nobody speaks"; }

engine::Routine ListenToStory(Words) {
  for (Ref<Object> story = Find("DialogPopup"); story;) co_await WalkPlayer::Take("tap 400 60");
}

std::string IsWindowOpen(const Words&) {
  auto* window = Current::windows().GetLastDialog();
  return window && !window->disabled() ? "" : "no window is open";
}

engine::Routine DismissWindow(Words) {
  Ref<WindowsMain> window = Current::windows().GetLastDialog();
  for (int tries = 0; window; ++tries) {
    if (tries == 100) throw WalkPlayer::Failure("the window stays");
    std::string move = window->disabled() ? "" : Leave(*window);
    co_await WalkPlayer::Take(move.empty() ? "wait 0.1" : move);
  }
}

std::string Announce(const Words& words) {
  using namespace ServerConstants;
  ServerObject news{{NOTIFICATION_TYPE, std::stoi(words.at(1))},
                    {CHARACTER_ID, 1},
                    {CHARACTER_NAME, words.at(2)},
                    {NOTIFICATION_DATA, words.size() > 3 ? words[3] : ""}};
  InPracticeWorld([&](practice::World& world) {
    for (auto* session : world.sessions)
      session->Push(ServerExtension::GAME_DALC, GameDALC::NOTIFICATION, news);
  });
  return "";
}

std::string IsTicked(const Words& words) {
  Object* row = Find(words.at(1));
  auto* box = row ? row->GetBelow<engine::Toggle>() : nullptr;
  if (!box) return "there is no such box";
  return box->isOn() == (words[0] == "checked") ? "" : "it is the other way";
}

const engine::Walk::Word menuWords[] = {
    {"announce", Announce}, {"checked", IsTicked}, {"unchecked", IsTicked}};
const Deed menuDeeds[] = {{"listen", IsStoryTold, ListenToStory}, {"dismiss", IsWindowOpen, DismissWindow}};

}  // namespace

}  // namespace driver

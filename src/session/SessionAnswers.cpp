// What the models, the analytics and the publisher's services ask of the session.
#include "audio/AudioManager.h"
#include "core/analytics/AnalyticsSources.h"
#include "data/AppInfo.h"
#include "data/HeroFacts.h"
#include "data/language/LanguageLink.h"
#include "dungeon/Dungeon.h"
#include "net/ServerExtension.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/GameData.h"
#include "startup/LoadingScreen.h"
#include "startup/Main.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// Turns a member of the session into a question that can be asked at any time. The session is
// looked up at each call, so the answer is false before there is one and follows a new one later.
template <class Scene>
auto WhetherIn(engine::Ref<Scene> ProjectContext::* scene) {
  return [scene] {
    auto& project = GameData::instance().PROJECT;
    return project && (*project).*scene;
  };
}

auto WhetherOpen(std::string_view windowClass) {
  return [windowClass] {
    auto& windows = GameData::instance().windowGenerator;
    return windows && windows->HasDialogByClass(windowClass);
  };
}

bool LinkAccount(int platform, const std::string& id, const std::string& name, const std::string& token) {
  // Linking needs a hero who stands in an instance and isn't linked to this platform yet.
  auto& project = GameData::instance().PROJECT;
  if (!project || !project->character || !project->instance || project->character->hasPlatform(platform))
    return false;
  // True means only that the request is on its way; doPlatformLink deals with the reply. No
  // particular hero is selected here, hence -1.
  project->doPlatformLink({platform, id, name, token}, -1);
  return true;
}

// The same for the roots of GameData, but it hands out the object itself, or null while there is
// none.
template <class Root>
auto RootOf(engine::Ref<Root> GameData::* root) {
  return [root] { return (GameData::instance().*root).get(); };
}

Character* HeroWhoPlays() {
  auto& project = GameData::instance().PROJECT;
  return project ? project->character.get() : nullptr;
}

CoroutineTimer* Timers() {
  auto& main = GameData::instance().main;
  return main ? main->coroutineTimer.get() : nullptr;
}

bool IsAway() {
  auto& project = GameData::instance().PROJECT;
  // An instance doesn't count as away.
  return project && (project->battle || project->dungeon);
}

std::optional<HeroFacts::Dungeon> CurrentDungeon() {
  auto& project = GameData::instance().PROJECT;
  // A dungeon without its ref gives no answer here, although IsAway is true for it.
  if (!project || !project->dungeon || !project->dungeon->dungeonRef) return {};
  return HeroFacts::Dungeon{project->dungeon->dungeonType, project->dungeon->dungeonRef->id};
}

// False means that nothing was asked and `onAnswer` won't be called, so the caller has to manage
// without an answer.
bool AskWhetherThere(std::function<void()> onAnswer) {
  auto& windows = GameData::instance().windowGenerator;
  if (!windows || windows->HasDialogByClass("BattleCaptureWindow")) return false;
  if (IsLoading()) return false;  // a message would end the cover, say of a payment
  auto* question =
      windows->NewConfirmMessageWindow({.title = Language::GetString(LanguageLink::ERROR_NAME),
                                        .description = Language::GetString(LanguageLink::SERVER_IDLE_MESSAGE),
                                        .okLabel = Language::GetString(LanguageLink::UI_YES),
                                        .layer = GameContainer::LAYER_ERROR});
  // However it goes, also by the back key or swept away by a battle: nobody could answer it any more.
  if (question)
    question->SCROLL_OUT_START.Add(&ServerExtension::instance(), [onAnswer](WindowsMain*) { onAnswer(); });
  return true;
}

// The value itself isn't used: initializing it runs the lambda once at program start and hands
// these functions to classes that don't know the session. No session need exist by then, which is
// why the functions look it up when they are called.
const bool sessionKnown = [] {
  ServerExtension::askWhetherThere = AskWhetherThere;
  ServerExtension::dayChanged = [] {
    // Without a session there is nothing to carry into the new day.
    if (auto& project = GameData::instance().PROJECT) project->doDayChange();
  };
  ServerExtension::ended = [](const ServerExtension::Ending& ending) {
    if (auto& main = GameData::instance().main) main->OnConnectionClosed(ending);
  };
  Request::askCovered = [](Request request, Request::Then then) {
    GameData::instance().PROJECT->request(std::move(request), std::move(then));
  };
  Character::playing = HeroWhoPlays;
  CoroutineTimer::current = Timers;
  AudioManager::current = RootOf(&GameData::audioManager);
  HeroFacts::Get().isAway = IsAway;
  HeroFacts::Get().dungeon = CurrentDungeon;
  auto& events = AnalyticsSources::Get();
  events.inBattle = WhetherIn(&ProjectContext::battle);
  events.inDungeon = WhetherIn(&ProjectContext::dungeon);
  events.inInstance = WhetherIn(&ProjectContext::instance);
  events.inShopWindow = WhetherOpen("ShopWindow");
  events.inServiceWindow = WhetherOpen("ServiceWindow");
  // Wrapped in a function so that the date is read when an event asks for it and not at program
  // start.
  events.serverDate = [] { return ServerExtension::instance().GetDate(); };
  AppInfo::linkAccount = LinkAccount;
  return true;
}();

}  // namespace

}  // namespace stelmaran

// Words for walks through dungeons:
//   explore until DungeonMerchantWindow   # plays as a beginner would, until that is there and takes input
//   explore until hurt                    # or until one of the party has lost health
//   explore until town                    # or until nothing is in the way there
//   quest until 5                         # plays the first zone from the town, until that node is won, and
//                                         # fails where one lesson of the town follows upon another
//   proceed 5                             # explores for some seconds, or until a window opens
//   in-dungeon ashvale_road               # the party stands in it, and takes orders
//   leads 1                               # the member with that index walks first
#include "battle/Battle.h"
#include "data/language/Language.h"
#include "dungeon/Dungeon.h"
#include "dungeon/map/DungeonObject.h"
#include "dungeon/map/DungeonPlayer.h"
#include "engine/motion/Clock.h"
#include "items/icon/ItemIcon.h"
#include "items/model/goods/ConsumableBook.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "tests/samples/driver/Hand.h"
#include "tests/samples/driver/Moves.h"
#include "tests/samples/driver/WalkPlayer.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "world/model/ZoneBook.h"

using namespace stelmaran;

namespace driver {

namespace {

// While it shows, with nothing over it.
Dungeon* OpenDungeon() {
  auto& root = GameData::instance();
  Dungeon* dungeon = root.PROJECT ? root.PROJECT->dungeon.get() : nullptr;
  bool open = dungeon && dungeon->running() && dungeon->focus && !dungeon->extension.busy() &&
              root.windowGenerator->GetDialogCountWithout({"DungeonUI"}) == 0;
  return open ? dungeon : nullptr;
}

std::optional<Vector2> PointOnMap(const Dungeon& dungeon, const Tile& tile) {
  Vector2 point = engine::Camera::Main()->WorldToScreen(tile.GetPosition());
  return WholeScreen().Contains(point) && TopAt(point) == dungeon.object() ? std::optional(point)
                                                                           : std::nullopt;
}

// On the nearest object, the boss last; or on the way to it, as far as the screen shows.
std::optional<Vector2> NextTap(Dungeon& dungeon) {
  auto distances = DungeonMap::GetRoomDistances(*dungeon.focusNode);
  auto goals = dungeon.objectNodes;
  std::erase_if(goals, [](auto* room) { return room->empty(); });
  if (goals.empty()) return {};
  auto turn = [&](auto* room) {
    return std::pair(room->obj->objectType == DungeonObject::TYPE_BOSS, distances[room]);
  };
  DungeonObject& goal = *std::ranges::min(goals, {}, turn)->obj;
  if (auto point = goal.asset && goal.asset->active() ? PointOn(*goal.asset) : std::nullopt) return point;
  auto path = dungeon.GeneratePath(*dungeon.focus, goal.tile);
  for (auto tile = path.rbegin(); tile != path.rend(); ++tile)
    if (auto point = PointOnMap(dungeon, **tile)) return point;
  return {};
}

std::string FollowTutorial() {
  if (Find("TutorialPopup/closeBtn")) return TapOn("TutorialPopup/closeBtn");
  for (Object* object : ActiveObjects())
    if (GameData::instance().tutorialManager->TargetObjectEquals(object))
      if (auto point = PointOn(*object)) return Tap(*point);
  return Tap(WholeScreen().Center());
}

bool HasKey() {
  return Character::Playing()->getItemQty(
             ConsumableBook::GetFirstConsumableByType(ConsumableRef::CONSUMABLE_TYPE_KEY)) > 0;
}

// The first of these buttons that it has; any other window is left.
std::string AnswerWindow(WindowsMain& window) {
  if (window.Is("DialogPopup")) return "tap 400 60";
  if (window.Is("BattleEntitySelectWindow"))
    return Find("=" + Language::GetString("battle_entity_select_potion")) ? TapOn("cancelBtn")
                                                                          : PickTarget(window);
  if (window.Is("BattleCaptureWindow") && window.closeBtn->usable())
    return "click BattleCaptureWindow/closeBtn";
  if (window.Is("DungeonTreasureWindow") && !HasKey()) return TapOn("DungeonTreasureWindow/declineBtn");
  for (auto name : {"greenCloseBtn", "redCloseBtn", "chanceBtn", "yesBtn", "useBtn", "declineBtn"}) {
    Object* button = window.object()->FindBelow(name);
    if (!button || !button->active()) continue;
    auto point = button->Get<Button>()->usable() ? PointOn(*button) : std::nullopt;
    return point ? Tap(*point) : "";
  }
  return Leave(window);
}

// Empty while there is nothing to do but wait.
std::string NextMove() {
  auto& root = GameData::instance();
  if (!Character::Playing() || root.main->isLoading()) return "";
  if (TutorialManager::IsShowing()) return FollowTutorial();
  WindowsMain* top = root.windowGenerator->GetLastDialog();
  bool autoPilot = Character::Playing()->autoPilot;
  if (top && !top->Is("DungeonUI") && !top->Is("BattleUI")) {
    bool isLoot = top->Is("ItemListWindow") && root.PROJECT->dungeon && root.PROJECT->dungeon->dungeonUI &&
                  root.windowGenerator->GetDialogCountWithout({"DungeonUI"}) == 1;
    bool isPlainVictory = top->type().name == "VictoryWindow" && !Find("VictoryWindow/placehoderLevelUp");
    bool closesItself = autoPilot && (isPlainVictory || isLoot);
    return top->disabled() || top->Is("TransitionScreen") || closesItself ? "" : AnswerWindow(*top);
  }
  if (autoPilot) return "";
  if (auto& battle = root.PROJECT->battle)
    return battle->GetMyTurn() && !battle->GetLocked() ? UseFirstAbility() : "";
  Dungeon* dungeon = OpenDungeon();
  auto point = dungeon && !dungeon->focus->moving() ? NextTap(*dungeon) : std::nullopt;
  return point ? Tap(*point) : "";
}

bool HasCome(const std::string& awaited) {
  if (awaited == "hurt") return OpenDungeon() && !OpenDungeon()->party()->CheckTeamFullHealth();
  if (awaited == "town")
    return Current::project().instance && !Current::windows().hasPopup() && !TutorialManager::IsShowing();
  Object* object = Find(awaited);
  return object && TakesInput(*object);
}

// Makes a move five times a second.
engine::Routine PlayUntil(std::string goal, std::function<bool()> isReached,
                          std::function<std::string()> nextMove) {
  constexpr double patience = 900;
  for (double end = engine::Clock::RealNow() + patience; !isReached();) {
    if (engine::Clock::RealNow() > end) throw WalkPlayer::Failure(goal + " never came: " + ScreenSays());
    if (std::string move = nextMove(); !move.empty()) co_await WalkPlayer::Take(move);
    co_await engine::RealSeconds(0.2);
  }
}

engine::Routine Explore(Words words) {
  return PlayUntil(words.at(2), [awaited = words.at(2)] { return HasCome(awaited); }, NextMove);
}

// ---- the campaign

// Between two lessons in the town comes a moment when the player may click what she likes.
class Pace {
 public:
  void Look() {
    if (!Current::project().instance || HasCome("town")) return lesson.clear();
    if (!TutorialManager::IsShowing() || Current::windows().hasPopup()) return;
    auto* box = Find("TutorialPopup/displayTxt");
    std::string says = box ? box->Get<engine::Text>()->text : lesson;
    if (!lesson.empty() && says != lesson)
      WalkPlayer::NoteFault(fmt::format("no free click between \"{}\" and \"{}\"", lesson, says));
    lesson = says;
  }

 private:
  std::string lesson;  // since the town was last free
};

bool IsWon(int nodeID) {
  return Character::Playing() &&
         Character::Playing()->zones.nodeIsCompleted(ZoneNodeID{1, nodeID}.getNodeRef());
}

std::string WearBetterGear(WindowsMain& window) {
  if (!window.Is("VictoryWindow") && !window.Is("ItemListWindow")) return "";
  if (Hand::touches && Find("ItemTooltipContainer/selectBtn")) return TapOn("ItemTooltipContainer/selectBtn");
  ItemIcon* better = ItemIcon::GetEquipmentTile(true, window.object()->GetAllBelow<ItemIcon>());
  auto point = better ? PointOn(*better->object()) : std::nullopt;
  return point ? Tap(*point) : "";
}

// What a beginner does between the fights: he goes for that node, spends his points, and wears what he finds.
std::string NextMoveTowards(int nodeID) {
  auto& root = GameData::instance();
  WindowsMain* top = root.windowGenerator->GetLastDialog();
  if (root.main->isLoading() || TutorialManager::IsShowing() || (top && top->disabled())) return NextMove();
  if (!top) return root.PROJECT->instance && !IsWon(nodeID) ? TapOn("questTile") : "";
  if (top->Is("CharacterStatWindow")) {
    if (!Find("powerAddBtn")->Get<Button>()->usable()) return TapOn("CharacterStatWindow/saveBtn");
    return TapOn(Util::randomInt(0, 1) ? "powerAddBtn" : "staminaAddBtn");
  }
  if (top->Is("VictoryWindow") && Character::Playing()->points > 0 && Find("statsBtn"))
    return TapOn("statsBtn");
  if (std::string move = WearBetterGear(*top); !move.empty()) return move;
  if (IsWon(nodeID)) return NextMove();
  if (top->Is("ZoneWindow")) return TapOn(fmt::format("nodes/node{}", nodeID));
  if (top->Is("ZoneOfferWindow")) return TapOn("enterBtn");
  if (top->Is("ZoneNodeDifficultyWindow")) return TapOn("normalBtn");
  if (top->Is("TeamSelectWindow")) return TapOn("teamSelectList/selectBtn[1]");
  if (top->Is("TeamWindow"))
    return TapOn(Find("teamList/addBtn") ? "teamList/addBtn[1]" : "TeamWindow/acceptBtn");
  return NextMove();
}

engine::Routine Quest(Words words) {
  Pace pace;
  for (int node = 1; node <= std::stoi(words.at(2)); ++node)
    if (!IsWon(node))
      co_await PlayUntil(
          fmt::format("the victory in node {}", node), [node] { return IsWon(node) && HasCome("town"); },
          [node, &pace] {
            pace.Look();
            return NextMoveTowards(node);
          });
}

engine::Routine Proceed(Words words) {
  for (double end = engine::Clock::RealNow() + std::stod(words.at(1)); engine::Clock::RealNow() < end;) {
    if (std::string move = NextMove(); !move.empty()) co_await WalkPlayer::Take("maybe " + move);
    co_await engine::RealSeconds(0.2);
    if (Current::windows().GetDialogCountWithout({"DungeonUI", "BattleUI"}) > 0) break;
  }
}

std::string IsInDungeon(const Words& words) {
  return OpenDungeon() && OpenDungeon()->dungeonRef->link == words.at(1) ? ""
                                                                         : "the party isn't free to go there";
}

std::string Leads(const Words& words) {
  bool leads = OpenDungeon() && OpenDungeon()->party()->entities.front()->index == std::stoi(words.at(1));
  return leads ? "" : "another one leads";
}

const engine::Walk::Word dungeonWords[] = {{"in-dungeon", IsInDungeon}, {"leads", Leads}};
const Deed dungeonDeeds[] = {
    {"explore", AtOnce, Explore}, {"quest", AtOnce, Quest}, {"proceed", AtOnce, Proceed}};

}  // namespace

}  // namespace driver

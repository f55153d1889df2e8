// The steps of a walk that look and listen.
#include "core/Const.h"
#include "engine/scene/Layout.h"
#include "engine/text/Text.h"
#include "engine/ui/Selectable.h"
#include "net/ServerExtension.h"
#include "startup/GameData.h"
#include "tests/samples/driver/Run.h"
#include "tests/samples/driver/Sight.h"
#include "tests/samples/driver/WalkPlayer.h"

using namespace engine;
using namespace stelmaran;

namespace driver {

namespace {

std::vector<std::string> soundsHeard;

std::string IsSeen(const Words& words) {
  Object* object = Find(words.at(1));
  if (!object) return words[1] + " is not there";
  auto* control = object->Get<Selectable>();
  return control && !control->usable() ? words[1] + " can't be used" : "";
}

std::string IsGone(const Words& words) { return Find(words.at(1)) ? words[1] + " is still there" : ""; }

// In a window that is in use: while that slides, all its controls are off.
std::string IsDisabled(const Words& words) {
  Object* object = Find(words.at(1));
  auto* control = object ? object->Get<Selectable>() : nullptr;
  if (!control || !TakesInput(*object)) return words[1] + " is no control of a window in use";
  return control->usable() ? words[1] + " can be used" : "";
}

std::string SaysText(const Words& words) {
  Object* object = Find(words.at(1));
  if (!object) return words[1] + " is not there";
  std::string said;
  for (Text* text : object->GetAllBelow<Text>()) {
    if (RichText(text->text, text->richText).shown.find(words.at(2)) != std::string::npos) return "";
    said += fmt::format(" \"{}\"", text->text);
  }
  return fmt::format("{} says{:.400}", words[1], said.empty() ? " nothing" : said);
}

// Since the last sound that a step asked for. step_* is any that begins so.
std::string WasHeard(const Words& words) {
  std::string_view name = words.at(1);
  bool any = name.ends_with('*');
  if (any) name.remove_suffix(1);
  auto found = std::ranges::find_if(
      soundsHeard, [&](auto& sound) { return any ? sound.starts_with(name) : sound == name; });
  if (found == soundsHeard.end()) return "the sound " + words[1] + " was not played";
  soundsHeard.erase(soundsHeard.begin(), found + 1);
  return "";
}

std::string WasUnheard(const Words& words) {
  return std::ranges::count(soundsHeard, words.at(1)) ? "it was played" : "";
}

std::string OpenScene(const Words& words) {
  if (!Layout::load("scenes/" + words.at(1))) return "there is no such scene";
  if (words[1] == Const::Scenes::SCENE_MAIN) {  // as in the game, where a session ends before the next start
    ServerExtension::instance().ClearClient();
    GameData::instance().Clear();
  }
  Scene::Load(words[1]);
  return "";
}

Routine TakePhoto(Words words) { return Shoot(words.at(1)); }
Routine InspectNow(Words) { return NoteFindings(""); }

Routine TakeShot(Words words) {
  co_await ComeToRest();
  co_await Shoot(words.at(1));
  co_await NoteFindings(words[1]);
}

const Walk::Word eyeWords[] = {{"see", IsSeen},    {"gone", IsGone},    {"disabled", IsDisabled},
                               {"text", SaysText}, {"heard", WasHeard}, {"unheard", WasUnheard}};
const Deed eyeDeeds[] = {{"shot", AtOnce, TakeShot},
                         {"photo", AtOnce, TakePhoto},
                         {"inspect", AtOnce, InspectNow},
                         {"open", OpenScene, [](Words) -> Routine { co_await NextFrame(); }}};

}  // namespace

void ListenToSounds() {
  Walk::listener = [](const std::string& sound) { soundsHeard.push_back(sound); };
}

}  // namespace driver

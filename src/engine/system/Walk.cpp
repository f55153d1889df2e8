#include "engine/system/Walk.h"

#include <fstream>
#include <iomanip>
#include <sstream>

#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/motion/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/system/Application.h"
#include "engine/text/Text.h"
#include "engine/ui/Selectable.h"

namespace engine {

namespace {

constexpr double patience = 10;
bool walking = false;
std::vector<std::string> heard;

// "HeroSelectWindow/confirmBtn": each name somewhere below the one before it. The newest of several is meant.
Object* Find(std::string_view path, Object* below = nullptr) {
  auto end = std::min(path.find('/'), path.size());
  std::string_view name = path.substr(0, end), rest = path.substr(std::min(end + 1, path.size()));
  Object* found = nullptr;
  auto visit = [&](Object* object, auto& self) -> void {
    if (!object->active()) return;
    if (object->name == name)
      if (Object* match = rest.empty() ? object : Find(rest, object)) found = match;
    for (Object* child : object->children()) self(child, self);
  };
  if (below) {
    for (Object* child : below->children()) visit(child, visit);
  } else {
    for (Scene* scene : Scene::All())
      for (Object* root : scene->roots()) visit(root, visit);
  }
  return found;
}

Vector2 ScreenPoint(Object* object) {
  Vector2 center = object->hasBox() ? object->worldBox().Center() : Vector2(object->position());
  auto cameras = Camera::All();
  for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera)
    if (!(*camera)->target && (*camera)->layers.Has(object->renderLayer))
      return (*camera)->WorldToScreen(center);
  return {};
}

std::string Missing(std::string_view name) {
  std::string shown;
  for (Scene* scene : Scene::All())
    for (Text* text : Scene::FindComponents<Text>())
      if (text->object()->scene() == scene && !text->text.empty() && shown.size() < 600)
        shown += fmt::format("\n    {}: {}", text->object()->name, text->text);
  return fmt::format("{} is not there; the screen says:{}", name, shown);
}

std::string See(const std::vector<std::string>& words) {
  Object* object = Find(words.at(1));
  if (!object) return Missing(words[1]);
  auto* control = object->Get<Selectable>();
  return control && !control->usable() ? words[1] + " can't be used" : "";
}

// The pointer must meet it, or something in it, where it is drawn.
std::string Reach(const std::string& name) {
  if (auto missing = See({"see", name}); !missing.empty()) return missing;
  Object* object = Find(name);
  auto hits = Camera::HitsAt(ScreenPoint(object));
  if (hits.empty()) return name + " doesn't take the pointer";
  Object* top = hits.front().object.get();
  if (top && (top->IsBelow(object) || object->IsBelow(top))) return "";
  return fmt::format("{} lies under {}", name, top ? top->name : "something gone");
}

std::string ReadText(const std::vector<std::string>& words) {
  Object* object = Find(words.at(1));
  auto* text = object ? object->GetBelow<Text>() : nullptr;
  if (!text) return Missing(words[1]);
  if (RichText(text->text, text->richText).shown.find(words.at(2)) != std::string::npos) return "";
  return fmt::format("{} says \"{}\"", words[1], text->text);
}

std::vector<std::string> Split(const std::string& line) {
  std::vector<std::string> words;
  std::istringstream in(line);
  for (std::string word; in >> std::quoted(word) && word[0] != '#';) words.push_back(word);
  return words;
}

// A line that lacks a word, or has one that is no number, fails like any other.
std::string Take(const Walk::Step& step, const std::vector<std::string>& words) {
  try {
    return step(words);
  } catch (const std::logic_error&) {
    return "the line makes no sense";
  }
}

void End(int exitCode) { Application::Current()->Quit(exitCode); }

}  // namespace

std::map<std::string, Walk::Step>& Walk::Words() {
  static std::map<std::string, Step> words{
      {"see", See},
      {"gone", [](auto& words) { return Find(words.at(1)) ? words[1] + " is still there" : ""; }},
      {"text", ReadText},
      {"click", [](auto& words) { return Reach(words.at(1)); }},
      {"type", [](auto& words) { return words.at(2), Reach(words.at(1)); }},
      {"drag", [](auto& words) { return Reach(words.at(1)) + (Find(words.at(2)) ? "" : Missing(words[2])); }},
      {"key",
       [](auto& words) {
         Input::Key(words.at(1));
         return "";
       }},
      {"open",
       [](auto& words) {
         if (!Layout::load("scenes/" + words.at(1))) return "there is no such scene";
         Scene::Load(words.at(1));
         return "";
       }},
      {"wait", [](auto& words) { return std::stod(words.at(1)) < 0 ? "it is in the past" : ""; }},
      {"shot", [](auto& words) { return words.at(1).empty() ? "it has no name" : ""; }},
      {"unheard", [](auto& words) { return std::ranges::count(heard, words.at(1)) ? "it was played" : ""; }},
      {"heard", [](auto& words) {
         std::string_view name = words.at(1);
         bool any = name.ends_with('*');  // step_* is any step
         if (any) name.remove_suffix(1);
         auto found = std::find_if(heard.begin(), heard.end(), [&](auto& sound) {
           return any ? sound.starts_with(name) : sound == name;
         });
         if (found == heard.end()) return "the sound " + words[1] + " was not played";
         heard.erase(heard.begin(), found + 1);
         return std::string();
       }}};
  return words;
}

void Walk::Hear(const std::string& sound) {
  if (walking) heard.push_back(sound);
}

void Walk::Start(const std::filesystem::path& file) {
  walking = true;
  Routines::Start(&forever, Play(file));
}
void Walk::ShootAndQuit(const std::filesystem::path& png, double afterSeconds) {
  Routines::Start(&forever, Shoot(png, afterSeconds));
}

Routine Walk::Shoot(std::filesystem::path png, double afterSeconds) {
  co_await RealSeconds(afterSeconds);
  co_await FrameEnd();
  End(Renderer::Current()->Screenshot(png) ? 0 : 1);
}

// Down, along and up again, a frame each, as a hand would.
Routine Walk::Click(Vector2 from, Vector2 to) {
  Input::MoveTo(from);
  co_await NextFrame();
  Input::Press();
  co_await NextFrame();
  for (int i = 1; i <= 5 && !(from == to); ++i) {
    Input::MoveTo(Lerp(from, to, i / 5.f));
    co_await NextFrame();
  }
  Input::Release();
  co_await NextFrame();
}

Routine Walk::Play(std::filesystem::path file) {
  std::ifstream in(file);
  if (!in) Log::Error("no walk " + file.string());
  int number = 0;
  for (std::string line; std::getline(in, line);) {
    ++number;
    auto words = Split(line);
    if (words.empty()) continue;
    std::string complaint = "no such step";
    if (auto step = Words().find(words[0]); step != Words().end()) {
      for (double waited = 0; !(complaint = Take(step->second, words)).empty() && waited < patience;) {
        co_await NextFrame();
        waited += std::min(Clock::RealDelta(), 1 / 30.f);  // a busy machine gets as many tries
      }
    }
    if (!complaint.empty()) {
      Log::Error(fmt::format("{}:{}: {}: {}", file.string(), number, line, complaint));
      co_await FrameEnd();
      Renderer::Current()->Screenshot("build/failed-walk.png");
      co_return End(1);
    }
    if (words[0] == "click") co_await Click(ScreenPoint(Find(words[1])), ScreenPoint(Find(words[1])));
    if (words[0] == "drag") co_await Click(ScreenPoint(Find(words[1])), ScreenPoint(Find(words[2])));
    if (words[0] == "wait") co_await RealSeconds(std::stod(words.at(1)));
    if (words[0] == "type") {
      co_await Click(ScreenPoint(Find(words[1])), ScreenPoint(Find(words[1])));
      Input::Type(words.at(2));
      co_await NextFrame();
    }
    if (words[0] == "shot") {
      co_await FrameEnd();
      Renderer::Current()->Screenshot(words.at(1));
    }
  }
  Log::Info("the walk is through: " + file.string());
  End(in.eof() ? 0 : 1);
}

}  // namespace engine

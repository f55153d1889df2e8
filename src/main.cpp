#include <cstring>

#include "engine/draw/Renderer.h"
#include "engine/scene/Scene.h"
#include "engine/system/Application.h"
#include "engine/system/Walk.h"
#include "net/store/DeviceStore.h"
#include "ui/framework/Sample.h"

// stelmaran [--headless] [--size 1920x1080] [--open WINDOW|SCENE] [--walk FILE] [--shot FILE [--after
// SECONDS]]
int main(int argc, char** argv) {
  engine::Window::Settings settings;
  std::string open, walk, shot;
  double after = 1;
  for (int i = 1; i < argc; ++i) {
    std::string_view option = argv[i];
    const char* value = i + 1 < argc ? argv[i + 1] : "";
    if (option == "--headless") {
      settings.headless = true;
      continue;
    }
    ++i;
    if (option == "--size") {
      settings.width = std::atoi(value);
      if (const char* x = std::strchr(value, 'x')) settings.height = std::atoi(x + 1);
    } else if (option == "--open") {
      open = value;
    } else if (option == "--walk") {
      walk = value;
    } else if (option == "--shot") {
      shot = value;
    } else if (option == "--after") {
      after = std::atof(value);
    } else {
      fmt::print(stderr, "unknown option {}\n", option);
      return 2;
    }
  }

  if (stelmaran::Sample::All().contains(open)) {
    stelmaran::Sample::chosen = open;
    open = "Sample";
  }

  engine::Application application(settings);
  if (settings.headless) {  // nobody looks, and the processor would do the drawing
    application.window().SetFrameRate(60);
    engine::Renderer::Current()->everyFrame = false;
  }
  // What a player's device remembers lasts; walks, pictures and samples begin with nothing.
  auto folder = engine::Application::DataFolder();
  if (!settings.headless && walk.empty() && open.empty() && !folder.empty())
    stelmaran::DeviceStore::Open(folder / "settings.db");
  engine::Scene::Load(open.empty() ? "Main" : open);
  if (!walk.empty()) engine::Walk::Start(walk);
  if (!shot.empty()) engine::Walk::ShootAndQuit(shot, after);
  return application.Run();
}

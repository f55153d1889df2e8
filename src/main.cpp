#include <cstdio>

#include "engine/draw/Renderer.h"
#include "engine/scene/Scene.h"
#include "engine/system/Application.h"
#include "net/store/DeviceStore.h"
#include "startup/LaunchOption.h"
#include "ui/framework/Sample.h"

using namespace stelmaran;

namespace {

LaunchOption helpOption{"--help", "", "tells these options"};
LaunchOption headlessOption{"--headless", "", "runs without a display"};
LaunchOption sizeOption{"--size", "WxH", "of the window, such as 1920x1080"};
LaunchOption openOption{"--open", "NAME", "begins with that scene, or that sample of a window"};

std::string FirstScene() {
  std::string name = openOption.ValueOr("Main");
  if (!Sample::All().contains(name)) return name;
  Sample::chosen = name;
  return "Sample";
}

int Refuse(const std::string& complaint) {
  fmt::print(stderr, "{}\n{}", complaint, LaunchOption::Help());
  return 2;
}

}  // namespace

int main(int argc, char** argv) {
  if (auto complaint = LaunchOption::Read({argv + 1, argv + argc}); !complaint.empty())
    return Refuse(complaint);
  if (helpOption) {
    fmt::print("{}", LaunchOption::Help());
    return 0;
  }

  bool isPlayed = !headlessOption && !LaunchOption::AnyDrives();
  engine::Window::Settings settings{.headless = bool(headlessOption),
                                    .suitsDisplay = isPlayed && !sizeOption};
  int read = std::sscanf(sizeOption.ValueOr("800x480").c_str(), "%5dx%5d", &settings.width, &settings.height);
  if (read != 2 || settings.width < 1 || settings.height < 1) return Refuse("that is no size");

  engine::Application application(settings);
  if (settings.headless) {  // nobody looks, and the processor would do the drawing
    application.window().SetFrameRate(60);
    engine::Renderer::Current()->everyFrame = false;
  }
  // What a player's device remembers lasts; walks, pictures and samples begin with nothing.
  auto folder = engine::Application::DataFolder();
  if (isPlayed && !openOption && !folder.empty()) DeviceStore::Open(folder / "settings.db");
  engine::Scene::Load(FirstScene());
  LaunchOption::StartDrivers();
  return application.Run();
}

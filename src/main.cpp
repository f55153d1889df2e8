#include <cstdio>

#include "data/config/LaunchOption.h"
#include "device/DeviceStore.h"
#include "device/PersistentPlayerData.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scene.h"
#include "engine/system/Application.h"
#include "engine/system/Resources.h"
#include "startup/Current.h"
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

// The size that is asked for, else the one that the player has chosen, else one that suits his display.
engine::Window::Settings WindowSettings(bool isPlayed) {
  engine::Window::Settings settings{.headless = bool(headlessOption)};
  auto& device = Current::device();
  if (sizeOption) {
    settings.width = settings.height = 0;
    std::sscanf(sizeOption.ValueOr("").c_str(), "%5dx%5d", &settings.width, &settings.height);
  } else if (device.resolutionX > 0 && device.resolutionY > 0) {
    settings.width = device.resolutionX;
    settings.height = device.resolutionY;
    settings.fitsDisplay = true;  // it may have been a larger one
  } else {
    settings.suitsDisplay = isPlayed;
  }
  return settings;
}

int Refuse(const std::string& complaint) {
  fmt::print(stderr, "{}\n{}", complaint, LaunchOption::Help());
  return 2;
}

std::unique_ptr<engine::Application> Open(const engine::Window::Settings& settings) try {
  return std::make_unique<engine::Application>(settings);
} catch (const std::runtime_error& missing) {
  fmt::print(stderr, "Stelmaran can't start: {}\n", missing.what());
  return nullptr;
}

}  // namespace

int main(int argc, char** argv) {
  if (auto complaint = LaunchOption::Read({argv + 1, argv + argc}); !complaint.empty())
    return Refuse(complaint);
  if (helpOption) {
    fmt::print("{}", LaunchOption::Help());
    return 0;
  }
  std::string scene = FirstScene();
  if (!engine::Resources::Instance().Find(engine::ResourceType::Layout, "scenes/" + scene))
    return Refuse("unknown scene " + scene);

  bool isPlayed = !headlessOption && !LaunchOption::AnyDrives();
  // What a player's device remembers lasts; walks, pictures and samples begin with nothing.
  auto folder = engine::Application::DataFolder();
  if (isPlayed && !openOption && !folder.empty()) DeviceStore::Open(folder / "settings.db");
  auto settings = WindowSettings(isPlayed);
  if (settings.width < 1 || settings.height < 1) return Refuse("that is no size");

  auto application = Open(settings);
  if (!application) return 1;
  if (!sizeOption && Current::device().fullscreen) application->window().SetFullScreen(true);
  if (settings.headless) {  // nobody looks, and the processor would do the drawing
    application->window().SetFrameRate(60);
    engine::Renderer::Current()->everyFrame = false;
  }
  engine::Scene::Load(scene);
  LaunchOption::StartDrivers();
  return application->Run();
}

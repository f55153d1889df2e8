#pragma once
#include <thread>

#include "device/PersistentPlayerData.h"
#include "engine/text/Text.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "tests/engine/Stage.h"
#include "tests/support/GameLayouts.h"
#include "ui/framework/WindowGenerator.h"

// A canvas with the game's own layouts.
class WidgetStage : public Stage {
 protected:
  template <class T>
  T* Open(std::string_view xml) {
    return canvas->Adopt(engine::Layout::Parse(xml))->GetBelow<T>(true);
  }

  static void Pass(double seconds) { Frame(int(std::lround(seconds * 50))); }
  // Frames pass until another thread or a server has done its part; false if that never happens.
  static bool Wait(const std::function<bool()>& holds) {
    for (int i = 0; i < 40'000 && !holds(); ++i) {
      std::this_thread::sleep_for(std::chrono::microseconds(200));
      engine::Loop::Frame(0.01);
    }
    return holds();
  }

  GameLayouts layouts;
};

// The same with the game's windows on it.
class GameStage : public WidgetStage {
 protected:
  void SetUp() override { SetUpWith<stelmaran::WindowGenerator>(); }
  template <class Generator>
  void SetUpWith() {
    WidgetStage::SetUp();
    engine::Camera::Main()->object()->name = "UICamera";
    canvas->name = "Canvas";
    windows = canvas->Add<Generator>();
  }

  // With its loading screen, for the windows that wait for the server.
  void AddIdleMain() {
    auto* main = Open<stelmaran::Main>(R"(
      <object class="Main">
        <object name="loadingWindow" class="LoadingWindow" active="false">
          <image name="background"/><text name="nameTxt"/><text name="descTxt"/>
          <object name="loadingAnimation"/><object name="bar"><object name="fill"/></object>
        </object>
      </object>)");
    main->SetEnabled(false);  // or it would start the game
  }

  static void Settle() { Pass(0.7); }  // until windows have slid in or out
  // What the open dialog says.
  static std::string Told() {
    auto* dialog = engine::Scene::FindComponent<stelmaran::DialogWindow>();
    return dialog ? dialog->object()->FindBelow("descriptionTxt")->Get<engine::Text>()->text : "";
  }
  static stelmaran::PersistentPlayerData& Device() { return *stelmaran::GameData::instance().SAVE_STATE; }

  stelmaran::WindowGenerator* windows = nullptr;
};

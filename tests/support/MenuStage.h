/*
 * Extends GameStage with a playing hero of level 30 whose tutorial steps are all marked as done.
 * SetUp changes the global platform and project; TearDown first takes down the stage, then drops
 * the project and restores the platform.
 */
#pragma once
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "session/Project.h"
#include "tests/samples/SampleWorld.h"
#include "tests/support/GameStage.h"
#include "ui/menu/tutorial/TutorialManager.h"

// A hero of the sample world who has seen the whole tutorial, on a desktop that remembers nothing.
class MenuStage : public GameStage {
 protected:
  void SetUp() override {
    using namespace stelmaran;
    GameStage::SetUp();
    AppInfo::platform = AppInfo::PLATFORM_DESKTOP;
    Language::Init(*Language::LoadLangFromDLC(false));
    GameData::instance().PROJECT = nullptr;
    PlaySampleHero();
    tutorial = canvas->Add<TutorialManager>();
    for (int step = 0; step < Tutorial::TOTAL_STEPS; ++step) hero().tutorial.states[step] = true;
    hero().level = 30;
  }
  void TearDown() override {
    GameStage::TearDown();
    stelmaran::GameData::instance().PROJECT = nullptr;
    stelmaran::AppInfo::platform = platform;
  }

  static stelmaran::Project& project() { return *stelmaran::GameData::instance().PROJECT; }
  static stelmaran::Character& hero() { return *project().character; }
  static engine::Object* Named(std::string_view name) { return engine::Scene::FindObject(name, true); }

  stelmaran::TutorialManager* tutorial = nullptr;

 private:
  // Read while the fixture is constructed, before SetUp overwrites the platform, so that TearDown
  // has the earlier value to put back.
  int platform = stelmaran::AppInfo::platform;
};

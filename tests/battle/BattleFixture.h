#pragma once
#include <gmock/gmock.h>

#include "battle/Battle.h"
#include "battle/fighters/BattleEntity.h"
#include "battle/hud/BattleUI.h"
#include "battle/text/BattleText.h"
#include "data/language/Language.h"
#include "net/areas/BattleDALC.h"
#include "session/Project.h"
#include "tests/samples/BattleScript.h"
#include "tests/samples/SampleWorld.h"
#include "tests/support/GameStage.h"
#include "tests/support/SentRequests.h"

// Battles by script in the sample world, with a server that hears the requests and answers none.
class BattleFixture : public GameStage {
 protected:
  using Battle = stelmaran::Battle;
  using BattleDALC = stelmaran::BattleDALC;

  void SetUp() override {
    GameStage::SetUp();
    stelmaran::AppInfo::platform = stelmaran::AppInfo::PLATFORM_DESKTOP;
    stelmaran::Language::Init(*stelmaran::Language::LoadLangFromDLC(false));
    stelmaran::GameData::instance().PROJECT.reset();
    PlaySampleHero();
    hero().level = 10;
    Device().SetBattleSpeed(0);
  }

  static stelmaran::Character& hero() { return *stelmaran::Character::Playing(); }
  stelmaran::BattleEntity& At(int index) const { return *battle->GetEntity(index); }

  void Start(stelmaran::BattleScript& script, bool walkIn = false) { battle = script.Start(walkIn); }
  // To the player's turn; how many seconds that took.
  double Play(stelmaran::BattleScript& script) {
    double begun = engine::Clock::RealNow();
    battle ? script.Push() : Start(script);
    for (int frame = 0; frame < 2000 && battle->GetLocked(); ++frame) Frame();
    return engine::Clock::RealNow() - begun;
  }

  // What floats now, with its colour, in the order of the pool.
  using Painted = std::pair<engine::Color, std::string>;
  static std::vector<Painted> Floating() {
    std::vector<Painted> texts;
    for (auto* text : engine::Scene::FindComponents<stelmaran::BattleText>())
      if (!text->readyForUse()) texts.emplace_back(text->displayTxt->color, text->displayTxt->text);
    return texts;
  }
  static std::vector<int> Indexes(const Battle::Fighters& fighters) {
    std::vector<int> indexes;
    for (auto& fighter : fighters) indexes.push_back(fighter->index);
    return indexes;
  }
  // The battle's request in that call. The rest of the game has its own, which don't count.
  Sent Asked(const std::function<void()>& call) {
    bool waited = BattleDALC::instance().waiting();
    Sent last = sent.By(call);
    bool asked = !waited && BattleDALC::instance().waiting();
    return asked || last.area == stelmaran::ServerExtension::BATTLE_DALC ? last : Sent();
  }
  static void Refuse(int request) {
    using namespace stelmaran::ServerConstants;
    BattleDALC::instance().parse({{ACTION_TYPE, request}, {ERROR_CODE, 1}});
  }
  Sent ByKey(const char* key) {
    return Asked([&] {
      engine::Input::Key(key);
      Frame(2);
    });
  }

  SentRequests sent;
  engine::Ref<Battle> battle;
};

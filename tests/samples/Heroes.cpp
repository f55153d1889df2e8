// Heroes to look at: `./play --open Heroes`.
#include "startup/GameData.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/hero/drawing/CharacterDisplay.h"

using namespace stelmaran;

namespace {

CharacterDisplay* AddHero(WindowGenerator& windows, const CharacterPuppetInfo& info, engine::Vector2 place) {
  CharacterDisplay* hero = windows.GetCharacterDisplay(info);
  hero->SetCharacterDisplay(info);
  hero->object()->SetParent(windows.canvas.get());
  hero->SetLocalPosition({place.x, place.y, 0});
  auto* group = hero->object()->Add<engine::SortingGroup>();
  group->sortingLayer = "UI";
  group->sortingOrder = 1;
  return hero;
}

const Sample heroes{"Heroes", [](WindowGenerator& windows) {
                      for (int i = 0; i < 12; ++i) {
                        CharacterPuppetInfoDefault info(Gender(i % 2), 1 + i, i % 11, i, {}, {}, true, 3);
                        AddHero(windows, info, {-330.f + i % 6 * 132, i < 6 ? 40.f : -160.f});
                      }
                    }};

}  // namespace

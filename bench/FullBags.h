#pragma once
#include "bench/GameCanvas.h"
#include "character/model/Character.h"
#include "items/model/equipment/EquipmentBook.h"
#include "session/Project.h"
#include "startup/GameData.h"

namespace stelmaran {

constexpr int FIRST_ID = 1000;

// The sample world with so many more records in one book, numbered from FIRST_ID. The hero has two of each.
template <class Book>
WindowGenerator& BeginWithMore(const std::string& document, std::string_view record, int count) {
  engine::Scene::Reset();
  GameData::instance().Init();
  GameData::instance().PROJECT.reset();
  LoadChangedSampleWorld([&](const std::string& name, std::string& text) {
    if (name != document) return;
    std::string more;
    for (int i = 0; i < count; ++i) more += fmt::format(fmt::runtime(record), FIRST_ID + i);
    text.insert(text.rfind("</data>"), more);
  });
  auto& windows = Begin();
  for (int i = 0; i < count; ++i) Character::Playing()->inventory.setQty(Book::Lookup(FIRST_ID + i), 2);
  return windows;
}

// A hero with that many stacks of swords.
inline WindowGenerator& BeginWithStacks(int stacks) {
  return BeginWithMore<EquipmentBook>(
      "EquipmentBook.xml",
      R"(<equipment id="{0}" name="equipment_rusty_sword_name" icon="short_sword1" type="mainhand" rarity="common"
           power="{0}" subtypes="blade"><upgrade id="2" link="weapon_1"/></equipment>)",
      stacks);
}

}  // namespace stelmaran

/*
 * Checks which part of an L-shaped area a wanderer picks, by gathering the answers of many calls,
 * and which sorting band two rules give a picture at several heights on one parsed map.
 */
#include <gtest/gtest.h>

#include "engine/scene/Layout.h"
#include "world/grid/prototypes/FreeMapWalkers.h"

using namespace stelmaran;
using engine::Vector2;

namespace {

TEST(PrototypesTest, AWandererNeverCutsTheCornerOfAnL) {
  struct Case {
    Vector2 place;
    bool mirrored;
    std::set<bool> second;
  };
  const Case cases[] = {{{5, 1}, false, {false}},        {{5, 1}, true, {false}},
                        {{0, 0}, false, {true}},         {{-1, 0}, true, {true}},
                        {{-1, 0}, false, {false, true}}, {{0, 0}, true, {false, true}}};
  for (const auto& [place, mirrored, second] : cases) {
    std::set<bool> chosen;
    // An expected pair needs both answers within 60 calls; a single value needs the same answer
    // each time.
    for (int i = 0; i < 60; ++i) chosen.insert(Wandering{.L = true}.ChoosesSecond(place, {}, mirrored));
    EXPECT_EQ(chosen, second) << place.x << " " << place.y << " " << mirrored;
  }
  EXPECT_FALSE(Wandering().ChoosesSecond({1, -1}, {}, false)) << "a rectangle has no second part";
}

TEST(PrototypesTest, WhatStandsLowerOnTheMapIsDrawnInFront) {
  constexpr int unchanged = -1;
  auto map = engine::Layout::Parse(R"(<node class="LayerAdjustment" parts="4" mapSizeX="8" mapSizeY="8">
      <node name="house"><component class="SpriteRenderer"/></node></node>)");
  engine::Object* house = map->child("house");
  auto* picture = house->Get<engine::SpriteRenderer>();
  struct Case {
    float height;
    int band, bandBefore;  // by the present rule and by the older one
  };
  // A map 8 high in 4 parts has bands of 2, counted from the top: -1 lies in band 2, 3.9 in band
  // 0.
  for (auto [height, band, bandBefore] :
       {Case{-10, 3, unchanged}, {-3.5f, 3, unchanged}, {-1, 2, 3}, {3.9f, 0, 1}, {4, unchanged, 1}}) {
    house->SetLocalPosition(Vector2(0, height));
    picture->sortingOrder = unchanged;
    map->Get<LayerAdjustment>()->SmartChangeLayer({picture}, *house);
    EXPECT_EQ(picture->sortingOrder, band) << height;
    // At -10 the present rule writes 3 and the older one nothing, so without this reset the second
    // check would see that 3.
    picture->sortingOrder = unchanged;
    map->Get<LayerAdjustment>()->ChangeLayer({picture}, *house);
    EXPECT_EQ(picture->sortingOrder, bandBefore) << height;
  }
}

}  // namespace

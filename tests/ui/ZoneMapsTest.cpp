/*
 * Compares the zone layouts with the nodes of the loaded sample world: number, place, stars and
 * tag must agree.
 */
#include <gtest/gtest.h>

#include "engine/scene/Layout.h"
#include "tests/samples/SampleWorld.h"
#include "tests/support/GameLayouts.h"
#include "world/model/ZoneBook.h"

using namespace stelmaran;

// The maps are made by hand, beside the documents.
TEST(ZoneMapsTest, EveryNodeStandsWhereItsDocumentSays) {
  GameLayouts layouts;
  LoadSampleWorld();
  ASSERT_GE(ZoneBook::size(), 2);
  for (const auto& zone : ZoneBook::zones()) {
    auto* places = engine::Layout::Find(fmt::format("assets/zone/Zone{}", zone.id))->child("nodes");
    ASSERT_EQ(places->childCount(), std::ssize(zone.nodes));
    for (const auto& node : zone.nodes) {
      // Node ids start at 1 and children at 0.
      auto* place = places->child(node.nodeID - 1);
      auto* stars = place->child("Stars");
      // Documents measure from the upper left with y downwards, layouts from the centre upwards:
      // (400, 200) becomes (16, 24).
      EXPECT_EQ(place->box().anchoredPosition,
                (engine::Vector2{node.position.x - 384, 224 - node.position.y}))
          << *node.rawName;
      EXPECT_EQ(stars ? stars->childCount() : 0, node.getStarCount()) << *node.rawName;
      EXPECT_EQ(place->tag == "flag", !node.repeatable) << *node.rawName;
    }
  }
}

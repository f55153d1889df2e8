/*
 * Reads two particle effects from a record and checks that the first starts a particle system with
 * the record's values, while the second makes nothing.
 */
#include <gtest/gtest.h>

#include "audio/ParticleRef.h"
#include "engine/draw/ParticleSystem.h"
#include "tests/data/ReadRecord.h"
#include "tests/support/GameLayouts.h"

using namespace stelmaran;

namespace {

TEST(ParticleTest, ThrowsOutWhatItsRecordSays) {
  GameLayouts layouts;
  auto book = ReadRecord<BattleBookData>(R"(<data><effects>
    <effect startColor="FF8000" maxParticles="4" minSize="2" maxSize="5" minDuration="500" maxDuration="500" maxAlpha="0.5"
            minVelocityX="3" maxVelocityX="3" minVelocityY="-7" maxVelocityY="-7" gravityY="2"/>
    <effect startColor="FF8000"/></effects></data>)");
  engine::Object* place = engine::Object::New();
  place->SetLocalPosition({5, 5, 0});
  ParticleRef fire(book->effects[0]), nothing(book->effects[1]);
  // The refs outlive the book, so createEffects must not need it any more.
  book.reset();
  auto* effect = fire.createEffects(1, {30, 40}, place);
  ASSERT_TRUE(effect && effect->parent() == place);
  // 40 and not 45: the position is meant in the world, not within the place at 5, 5.
  EXPECT_EQ(effect->position().y, 40);
  auto* system = effect->Get<engine::ParticleSystem>();
  EXPECT_TRUE(system->isPlaying());
  EXPECT_EQ(system->duration, 500);
  EXPECT_EQ(system->startSize, engine::Vector2(2, 5));
  EXPECT_EQ(system->startSpeed, engine::Vector2(3, -7));
  EXPECT_EQ(system->gravity, engine::Vector2(0, 2));
  // Only the greatest alpha is given, so the particles range from 0 to 0.5 in the same colour.
  EXPECT_EQ(system->startColor, engine::Color(1, 128 / 255.f, 0, 0));
  EXPECT_EQ(system->startColorTo, engine::Color(1, 128 / 255.f, 0, 0.5f));
  EXPECT_FALSE(nothing.createEffects(1, {}, place));
  engine::Scene::Reset();
}

}  // namespace

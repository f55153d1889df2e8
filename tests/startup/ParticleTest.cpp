#include <gtest/gtest.h>

#include "engine/draw/ParticleSystem.h"
#include "startup/audio/ParticleRef.h"
#include "tests/data/ReadRecord.h"
#include "tests/support/GameLayouts.h"

using namespace stelmaran;

namespace {

TEST(ParticleTest, ThrowsOutWhatItsRecordSays) {
  GameLayouts layouts;
  auto book = ReadRecord<BattleBookData>(R"(<data><effects>
    <effect startColor="FFFFFF" endColor="FF8000" minParticles="4" maxParticles="4" minDuration="500" maxDuration="500" maxAlpha="0.5"/>
    <effect startColor="FF8000"/></effects></data>)");
  engine::Object* place = engine::Object::New();
  auto* effect = ParticleRef(book->effects[0]).createEffects({30, 40}, place);
  ASSERT_TRUE(effect && effect->parent() == place);
  EXPECT_EQ(effect->position().y, 40);
  auto* system = effect->Get<engine::ParticleSystem>();
  EXPECT_EQ(system->burst, 4);
  EXPECT_EQ(system->lifetime.x, 0.5f);
  EXPECT_EQ(system->startColorTo, engine::Color(1, 128 / 255.f, 0, 0.5f));
  EXPECT_FALSE(ParticleRef(book->effects[1]).createEffects({}, place));
  engine::Scene::Reset();
}

}  // namespace

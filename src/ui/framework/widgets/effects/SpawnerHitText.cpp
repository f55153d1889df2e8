/*
 * Spawns a random sample text each time countdown reaches a second. Spawn prefers a copy of
 * textHit that has become inactive and makes a new one only when it finds none. The copies stay
 * listed in textsExisting for later use.
 */
#include "ui/framework/widgets/effects/SpawnerHitText.h"

#include "core/util/Random.h"
#include "engine/motion/Clock.h"

namespace stelmaran {

using namespace engine;

void SpawnerHitText::OnFrame() {
  countdown += Clock::Delta();
  if (countdown < 1) return;
  constexpr std::pair<const char*, const char*> texts[] = {{"+232", "#00FF00"},
                                                           {"-2321", "#FF0000"},
                                                           {"-4052", "#FF0000"},
                                                           {"Evade!", "#7979FF"},
                                                           {"Electrical", "#FFFF00"}};
  auto [text, color] = texts[Util::randomInt(0, std::size(texts) - 1)];
  Spawn(text, color);
  constexpr float begins[] = {0, 0.3f, 0.7f};
  // Starting part way varies the gaps: from 0.7 the next text comes after 0.3 seconds, from 0
  // after a full one.
  countdown = begins[Util::randomInt(0, std::size(begins) - 1)];
}

void SpawnerHitText::Spawn(const std::string& text, std::string_view color) {
  auto free = std::ranges::find_if(textsExisting, [](auto& t) { return t && !t->object()->activeSelf(); });
  // Growing the vector can invalidate the iterator, so the one that insert returns takes its
  // place.
  if (free == textsExisting.end())
    free = textsExisting.insert(free, textHit->Copy(object())->GetOrAdd<TextOnStage>());
  TextOnStage& shown = **free;
  shown.object()->SetActive(true);
  shown.Set(text, color);
  shown.CallLater("Destroy", 2);
}

}  // namespace stelmaran

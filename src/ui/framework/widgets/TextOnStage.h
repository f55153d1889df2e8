#pragma once
#include "engine/text/Text.h"

namespace stelmaran {

// A coloured text that rises once, like "Level up!". It stays afterwards, for the next one.
class TextOnStage : public engine::Component {
 public:
  void Set(const std::string& text, std::string_view color);
  void Hide() { object()->SetActive(false); }

 private:
  COMPONENT(TextOnStage, Component, (Hide, "Destroy"))
};

// Lets battle texts float up, one after the other: a demonstration.
class SpawnerHitText : public engine::Component {
 public:
  void Spawn(const std::string& text, std::string_view color);

 protected:
  void OnFrame() override;

 private:
  engine::Ref<engine::Object> textHit;  // to be copied
  float countdown = 0;
  std::vector<engine::Ref<TextOnStage>> textsExisting;
  COMPONENT(SpawnerHitText, Component, textHit)
};

}  // namespace stelmaran

#pragma once
#include "ui/framework/widgets/TextOnStage.h"

namespace stelmaran {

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

#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

class AssetDisplayRef;
class CharacterData;

// A face for a frame of about 40 x 40 in a window; the frame clips it. It is drawn just above its canvas,
// wherever that lies.
class Portrait : public engine::Component {
 public:
  // New ones in the middle of the frame; none without a look.
  static engine::Object* Of(const CharacterData& hero, engine::Object* frame);     // head and shoulders
  static engine::Object* Of(const AssetDisplayRef* beast, engine::Object* frame);  // all of it

 protected:
  void OnLateFrame() override;

 private:
  static engine::Object* Hang(engine::Object* figure, engine::Object* frame, float feet);
  COMPONENT(Portrait, engine::Component)
};

}  // namespace stelmaran

#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

class AssetDisplayRef;
class CharacterData;

// A face for a frame of about 40 x 40 in a window: an object with a ClipBox and a FigureHolder.
struct Portrait {
  // New ones in the middle of the frame; none without a look.
  static engine::Object* Of(const CharacterData& hero, engine::Object* frame);     // head and shoulders
  static engine::Object* Of(const AssetDisplayRef* beast, engine::Object* frame);  // all of it
};

}  // namespace stelmaran

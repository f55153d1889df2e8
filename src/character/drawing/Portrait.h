#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

class AssetDisplayRef;
class AvatarBackground;
class AvatarGenerationBanner;
class CharacterData;

// A face for a frame of about 40 x 40 in a window: an object with a ClipBox and a FigureHolder.
struct Portrait {
  // New ones in the middle of the frame; none without a look.
  static engine::Object* Of(const CharacterData& hero, engine::Object* frame);     // head and shoulders
  static engine::Object* Of(const AssetDisplayRef* beast, engine::Object* frame);  // all of it
  // For a larger frame: a hero that breathes, its feet at the origin of the place.
  static engine::Object* Standing(const CharacterData& hero, engine::Object* place);

  // The card behind an NFT hero's portrait and its pennant; for anybody else, and for nobody, both are
  // hidden.
  static void ShowCard(const CharacterData* hero, AvatarBackground& card, AvatarGenerationBanner& pennant);
  static engine::Color FrameColor(const CharacterData* hero);  // that of an NFT hero's rarity, else white
};

}  // namespace stelmaran

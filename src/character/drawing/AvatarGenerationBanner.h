#pragma once
#include "engine/draw/SpriteMask.h"
#include "engine/text/Text.h"

namespace stelmaran {

class RarityRef;

// The pennant on an NFT hero's card that tells its generation. A mythic hero's is red and bears a sword.
class AvatarGenerationBanner : public engine::Component {
 public:
  enum class Frame { orange, red };
  enum class Ornament { none, sword };

  // A rarity that the game doesn't know is none, and looks like an ordinary one.
  void LoadDetails(int generation, const RarityRef* rarity, bool isFreezed);
  void LoadDetails(std::string_view generation, std::string_view rarity, bool isFreezed);

  void SetGeneration(int generation);
  void SetRarity(const RarityRef* rarity);
  void SetOrnament(const RarityRef* rarity);
  void SetFrame(const RarityRef* rarity);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void SetSpriteMaskRange(int front, int back);  // keeps a hero of these orders off the pennant

 private:
  void Show(engine::Object& container, engine::Object& node, bool show) const;

  bool _isFreezed = false;
  engine::Ref<engine::Object> framesContainer, ornamentsContainer, redFrame, swordOrnament;
  engine::Ref<engine::Text> generationNumber;
  engine::Ref<engine::SpriteMask> spriteMask;

  COMPONENT(AvatarGenerationBanner, Component, framesContainer, ornamentsContainer, redFrame, swordOrnament,
            generationNumber, spriteMask)
};

}  // namespace stelmaran

/*
 * Puts shared pictures on a screen's images. A handler asks Library for the component whose layout
 * bears its class's name, lets it choose a sprite by number, and passes that to Show, which leaves
 * the image alone when there is none. Trophies bring their animation as well, and augments are
 * mirrored by slot.
 */
#include "ui/framework/widgets/SpriteLibraries.h"

#include "engine/motion/Animator.h"
#include "engine/scene/Layout.h"

namespace stelmaran {

using namespace engine;

namespace {

// The component of a parsed layout, which is never copied into a scene.
template <class T>
const T& Library() {
  // Stands in when the layout or its component isn't found: its lists and sprites are empty, so
  // callers get no picture rather than a null library.
  static const T none;
  auto* layout = Layout::Find(fmt::format("Prefabs/{}", T::StaticClass().name));
  auto* library = layout ? layout->template Get<T>() : nullptr;
  return library ? *library : none;
}

void Show(Image* image, SpriteRef sprite) {
  if (image && sprite) image->sprite = std::move(sprite);  // none: it keeps its own
}

struct AugmentShape {
  int entry;
  bool mirrored;
};
// Indexed by slot. Slots 0 and 2 share entry 1, the latter mirrored; 3 and 5 share entry 2
// likewise; 1 and 4 both use entry 0.
constexpr AugmentShape augmentShapes[] = {{1, false}, {0, false}, {1, true},
                                          {2, false}, {0, false}, {2, true}};

// Writes the scale for unmirrored slots too, so an image that moves from slot 2 to slot 0 is
// turned back.
void Mirror(Image* image, int slot) {
  if (image && slot >= 0 && slot < std::ssize(augmentShapes))
    image->object()->SetLocalScale({augmentShapes[slot].mirrored ? -1.f : 1.f, 1, 1});
}

}  // namespace

Object* TrophyComponent::GetTrophy(int rank) const {
  if (trophies.empty()) return nullptr;
  // Ranks count from 1: of three trophies, rank 2 gets the second, while 0 and 7 both get the
  // third.
  return (rank >= 1 && rank <= std::ssize(trophies) ? trophies[rank - 1] : trophies.back()).get();
}

SpriteRef DotsComponent::GetDot(int index) const {
  // The order must match RED_DOT, GREEN_DOT and BLUE_DOT.
  const SpriteRef dots[] = {red, green, blue};
  return index >= 0 && index < std::ssize(dots) ? dots[index] : nullptr;
}

SpriteRef AugmentsComponent::Find(const Images& images, int slot) {
  // A slot outside the table falls back to entry 0, and Mirror then leaves the image's scale
  // alone.
  int entry = slot >= 0 && slot < std::ssize(augmentShapes) ? augmentShapes[slot].entry : 0;
  return entry < std::ssize(images) ? images[entry]->sprite : nullptr;
}

SpriteRef RankComponent::GetRank(int rank) const {
  const SpriteRef ranks[] = {empty, green, blue};
  return rank >= 1 && rank <= std::ssize(ranks) ? ranks[rank - 1] : nullptr;
}
SpriteRef RankComponent::Rank(int rank) { return Library<RankComponent>().GetRank(rank); }

void TrophyHandler::ReplaceTrophy(Object* origin, int rank) {
  Object* trophy = Library<TrophyComponent>().GetTrophy(rank);
  if (!origin || !trophy) return;
  // Each trophy in the library must carry an Image, as it is read without a check.
  Show(origin->Get<Image>(), trophy->Get<Image>()->sprite);
  if (auto* old = origin->Get<Animator>()) {
    old->SetController(nullptr);  // out of its pose
    old->Destroy();
  }
  auto* animator = trophy->Get<Animator>();
  // The old animator is gone by now, so a trophy without one leaves a still picture.
  if (!animator) return;
  auto* own = origin->Add<Animator>();
  own->SetController(animator->controller());
  Log::Info(fmt::format("************************** {} rank: {}", origin->name, rank));
  constexpr std::string_view triggers[] = {"gold", "silver", "bronze"};
  // Any other rank shows the last trophy but starts no trigger.
  if (rank >= 1 && rank <= std::ssize(triggers)) own->SetTrigger(triggers[rank - 1]);
}

void TrophyHandler::ReplaceTrophyByRarity(Object* origin, std::string_view rarityLink) {
  constexpr std::pair<std::string_view, int> ranks[] = {
      {"generic", 3}, {"rare", 2}, {"epic", 2}, {"legendary", 2}, {"set", 2}};
  auto found = std::ranges::find(ranks, rarityLink, [](auto& r) { return r.first; });
  // "rare" becomes 2 and so silver; an unknown rarity becomes 0, which means the last trophy
  // without a trigger.
  ReplaceTrophy(origin, found == std::end(ranks) ? 0 : found->second);
}

void StarHandler::ReplaceStar(Image* image, bool fill) {
  Show(image, Library<StarComponent>().GetStar(fill));
}
void DotsHandler::ReplaceDot(Image* image, int index) { Show(image, Library<DotsComponent>().GetDot(index)); }

void AugmentsHandler::ReplaceAugmentBG(Image* image, int slot) {
  Show(image, Library<AugmentsComponent>().GetAugmentBG(slot));
  Mirror(image, slot);
}
void AugmentsHandler::ReplaceAugmentColor(Image* image, int slot) {
  Show(image, Library<AugmentsComponent>().GetAugmentColor(slot));
  Mirror(image, slot);
}

}  // namespace stelmaran

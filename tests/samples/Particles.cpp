// The particles of the sample world: `./play --open Particles`.
#include <fstream>

#include "audio/ParticleRef.h"
#include "core/Tween.h"
#include "data/records/RecordReader.h"
#include "engine/draw/Canvas.h"
#include "engine/text/Text.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;

namespace {

// Again and again at one place.
class Fountain : public engine::Component {
 public:
  // Empty until the sample fills it, right after Add has made the component. Burst doesn't check,
  // so it has to be filled before the first burst.
  std::optional<ParticleRef> particles;

 private:
  void OnEnabled() override { CallLater("Burst", 0, 1); }
  void Burst() {
    // Each burst lasts two seconds and the next comes after one, so neighbours overlap and the
    // place is never bare.
    if (auto* effect = particles->createEffects(1, object()->position(), object())) effect->DestroyAfter(2);
  }
  COMPONENT(Fountain, engine::Component, Burst)
};

const Sample particles{"Particles", [](WindowGenerator& windows) {
                         std::ifstream in("practice/world/books/BattleBook.xml");
                         // The path is relative, so the sample has to be started from the folder
                         // that holds `practice`.
                         auto book =
                             RecordReader::Read<BattleBookData>({std::istreambuf_iterator<char>(in), {}});
                         int i = 0;
                         for (auto& raw : book->effects) {
                           auto* place = engine::Object::New(std::string(*raw.link), windows.canvas.get());
                           // Four to a row, 180 apart, with rows 140 apart. The division drops the
                           // remainder: i = 5 gives column 1 and row 1, so x = -90 and y = 0.
                           place->SetLocalPosition({-270.f + i % 4 * 180, 140.f - i / 4 * 140, 0});
                           auto* group = place->Add<engine::SortingGroup>();
                           group->sortingLayer = "UI";
                           group->sortingOrder = 1;
                           place->Add<Fountain>()->particles.emplace(raw);
                           ++i;
                         }
                       }};

}  // namespace

// The screen behind `./play --open TownSample`: the real town, with strangers who walk about.
#include "audio/AudioManager.h"
#include "core/util/Random.h"
#include "core/util/Zlib.h"
#include "data/XMLBook.h"
#include "practice/Folk.h"
#include "practice/GameData.h"
#include "startup/BookConversions.h"
#include "startup/GameData.h"
#include "world/town/Instance.h"
#include "world/town/InstancePlayer.h"

using namespace stelmaran;
using namespace ServerConstants;

namespace {

class TownSample : public engine::Component {
  engine::Ref<Instance> town;

  void OnFirstFrame() override {
    GameData::instance().audioManager = Get<AudioManager>();
    std::vector<XMLBook::Document> documents;
    for (auto& [name, text] : practice::GameData("practice/world/books"))
      documents.push_back({name, Deflate(text)});
    // The listener is added before loading starts, so the end of it can't be missed.
    XMLBook::instance().OnProcessXMLComplete.Add(this, [this] { StartRoutine(Open()); });
    XMLBook::instance().LoadFromServerObject(std::move(documents));
  }

  engine::Routine Open() {
    // One book after another, and all of them before the town is made, which is itself looked up
    // in a book.
    for (const auto& book : bookConversions) co_await book.Init({});
    town = engine::Object::New("Instance")->Add<Instance>();
    town->Create(*InstanceBook::GetFirstInstanceByType(InstanceRef::INSTANCE_TYPE_TOWN));
    // `hero` is a copy, so the tile is put into it and not into the shared folk.
    for (auto hero : practice::Folk()) town->AddPlayer(hero.Put(INSTANCE_TILE_ID, AnyTile()->id));
    // The first of the folk is the focus; the loop below never sends him anywhere, only the
    // others, and only once they stand still.
    town->SetFocus(town->players[0].get());
    town->UpdateCamera(false);
    while (true) {
      for (auto& player : town->players)
        if (!player->moving() && player != town->focus)
          player->SetPath(town->GeneratePath(*player, AnyTile()));
      co_await engine::Seconds(Util::RandomNumber(1, 3));
    }
  }

  // Draws again until the tile is walkable, so the town must have at least one such tile or this
  // never returns.
  Tile* AnyTile() {
    Tile* tile;
    do tile = &town->tiles[size_t(Util::randomInt(0, int(town->tiles.size()) - 1))];
    while (!tile->walkable);
    return tile;
  }

  COMPONENT(TownSample, engine::Component)
};

}  // namespace

// Small components that a developer puts into a running game. For walks: place TestInstance
#include "core/D.h"
#include "data/XMLBook.h"
#include "engine/input/Input.h"
#include "engine/scene/Layout.h"
#include "engine/system/Walk.h"
#include "events/modes/DifficultyEventWindows.h"
#include "net/ServerConstants.h"
#include "net/areas/GameDALC.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "world/model/InstanceRef.h"

using namespace stelmaran;

namespace {

// What the animation of a title may call at its end.
class GameTitleAnim : public engine::Component {
  void GameTitleEnd() {}
  COMPONENT(GameTitleAnim, engine::Component, GameTitleEnd)
};

// Asks the server for the place with the id 0, and logs what it answers.
class TestInstance : public engine::Component {
  void OnFirstFrame() override {
    // Only the id travels, so a blank record serves once the documents are gone.
    const auto& book = XMLBook::instance().instanceBook;
    InstanceRef place(
        0, book && !book->lstInstance.empty() ? book->lstInstance[0] : InstanceBookData::Instance());
    GameDALC::instance().doEnterInstance(place, true).Await(engine::WhileAlive(this, [this](auto& reply) {
      OnEnterInstanceResponse(reply);
    }));
    D::Log("TestInstance -> Entering Instance");
  }
  void OnEnterInstanceResponse(const ServerObject& reply) {
    D::Log("OnEnterInstanceResponse -> Obtained information from server");
    D::Log(reply.Has(ServerConstants::ERROR_CODE) ? "OnEnterInstanceResponse -> ServerConstants.ERROR_CODE "
                                                  : "OnEnterInstanceResponse -> SUCCESS ");
  }
  COMPONENT(TestInstance, engine::Component)
};

// F2 opens the window of the rifts.
class TestWindowCreation : public engine::Component {
  void OnFrame() override {
    if (engine::Input::IsKeyPressed("F2")) Current::windows().NewRiftEventWindow();
  }
  COMPONENT(TestWindowCreation, engine::Component)
};

std::string PlaceProbe(const std::vector<std::string>& words) {
  engine::Object::New(words.at(1))->Adopt(engine::Layout::Parse(fmt::format("<node class='{}'/>", words[1])));
  return "";
}
const bool placeWord = engine::Walk::Words().emplace("place", PlaceProbe).second;

}  // namespace

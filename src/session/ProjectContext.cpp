/*
 * Carries the requests of all parts of the game state and keeps the loading screen up while
 * covered ones are under way. request builds on requestRaw and adds the showing of errors; both
 * tie their callbacks to the life of this object. The rest are short ways to the windows, the
 * music and the tutorial.
 */
#include "session/ProjectContext.h"

#include "audio/AudioManager.h"
#include "net/ServerConstants.h"
#include "startup/GameData.h"
#include "startup/LoadingScreen.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

WindowGenerator* ProjectContext::windows() { return GameData::instance().windowGenerator.get(); }

void ProjectContext::request(Request request, Then then, bool overlay) {
  requestRaw(
      std::move(request),
      [this, then = std::move(then)](const ServerObject& reply) {
        // On a refusal then is not called; an empty one is allowed here, while requestRaw calls
        // its own unchecked.
        if (!refused(reply) && then) then(reply);
      },
      overlay);
}

void ProjectContext::requestRaw(Request request, Then then, bool overlay, bool enters) {
  if (!overlay) return request.AwaitQuietly(engine::WhileAlive(this, std::move(then)));
  ShowLoading();
  ++covered;
  request.Await(engine::WhileAlive(this, [this, then = std::move(then), enters](const ServerObject& reply) {
    // With two requests covered is 2; the first reply makes it 1 and the screen stays, the second
    // makes it 0 and hides it. The count drops first in the condition, so it also drops for one
    // that enters. Hiding before then lets that cover the screen again with a new request.
    if (--covered == 0 && (!enters || reply.Has(ERROR_CODE))) HideLoading();
    then(reply);
  }));
}

bool ProjectContext::refused(const ServerObject& reply) const {
  if (!reply.Has(ERROR_CODE)) return false;
  if (auto* generator = windows()) generator->ShowErrorCode(reply.GetInt(ERROR_CODE));
  return true;
}

ProjectContext::Call ProjectContext::whileAlive(Call call) const {
  return engine::WhileAlive(this, std::move(call));
}

void ProjectContext::PlayMusic(const MusicRef* music, int fromMilliseconds) {
  if (auto& audio = GameData::instance().audioManager)
    audio->PlayMusic(music, {.position = fromMilliseconds});
}
bool ProjectContext::TutorialShows() {
  auto& tutorial = GameData::instance().tutorialManager;
  return tutorial && tutorial->hasPopup();
}

}  // namespace stelmaran

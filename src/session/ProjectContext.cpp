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

void ProjectContext::request(BaseDALC& area, int action, Then then, bool overlay) {
  requestRaw(
      area, action,
      [this, then = std::move(then)](const ServerObject& reply) {
        if (!refused(reply) && then) then(reply);
      },
      overlay);
}

void ProjectContext::requestRaw(BaseDALC& area, int action, Then then, bool overlay) {
  if (overlay) ShowLoading();
  auto [askers, isFirst] = awaited.try_emplace({&area, action});
  askers->second.waiting.push_back({std::move(then), overlay});
  if (!isFirst) return;
  area.AddEventListener(action, &askers->second, [this, &area, action](const DALCEvent& event) {
    Deliver(area, action, event.serverObject);
  });
}

void ProjectContext::Deliver(BaseDALC& area, int action, const ServerObject& reply) {
  auto& waiting = awaited.at({&area, action}).waiting;
  auto [then, overlay] = std::move(waiting.front());
  waiting.erase(waiting.begin());
  if (overlay && std::ranges::none_of(waiting, &Askers::Asker::overlay)) HideLoading();
  if (waiting.empty()) forget(area, action);
  if (then) then(reply);
}

bool ProjectContext::refused(const ServerObject& reply) const {
  if (!reply.Has(ERROR_CODE)) return false;
  if (auto* generator = windows()) generator->ShowErrorCode(reply.GetInt(ERROR_CODE));
  return true;
}

ProjectContext::Call ProjectContext::whileAlive(Call call) const {
  return engine::WhileAlive(this, std::move(call));
}

void ProjectContext::ShowLoading() { stelmaran::ShowLoading(); }
void ProjectContext::HideLoading() { stelmaran::HideLoading(); }
void ProjectContext::PlayMusic(const MusicRef* music, int fromMilliseconds) {
  if (auto& audio = GameData::instance().audioManager) audio->PlayMusic(music, true, true, fromMilliseconds);
}
bool ProjectContext::TutorialShows() {
  auto& tutorial = GameData::instance().tutorialManager;
  return tutorial && tutorial->hasPopup();
}

}  // namespace stelmaran

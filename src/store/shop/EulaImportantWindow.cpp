#include "store/shop/EulaImportantWindow.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "net/areas/CharacterDALC.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

EulaImportantWindow* EulaImportantWindow::New(WindowGenerator& windows, std::function<void()> onAccepted,
                                              WindowPlace place) {
  return windows.Open<EulaImportantWindow>(windows.EULA, place, onAccepted);
}

void EulaImportantWindow::LoadDetails(std::function<void()> onAccepted) {
  callback = std::move(onAccepted);
  contentTxt->SetText(
      Util::ParseString(Util::parseMultiLine(Language::GetString(LanguageLink::EULA_IMPORTANT))));
  CreateWindow();
}

void EulaImportantWindow::OnAgreeBtn() {
  Current::device().eulaVerified = agreeCheckBox->isOn();
  CharacterDALC::instance().doSaveConfig(*Character::Playing()).Forget();
  if (callback) callback();
  OnClose();
}

}  // namespace stelmaran

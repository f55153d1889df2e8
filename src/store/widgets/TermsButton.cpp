#include "store/widgets/TermsButton.h"

#include "character/model/Character.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void TermsButton::OnCreated() {
  auto* hero = Character::Playing();
  if (!always && !(hero && hero->imxG0Data)) object()->SetActive(false);
}

void TermsButton::OnEulaBtn() {
  Current::windows().NewTextWindow(Language::GetString(LanguageLink::EULA),
                                   Language::GetString(LanguageLink::EULA_NOTICE),
                                   object()->GetAbove<WindowsMain>()->object());
}

}  // namespace stelmaran

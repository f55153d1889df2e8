/*
 * Keeps the bonus only as the content of the Text below the button: SetText writes it there and a
 * click reads it back for a message window.
 */
#include "ui/menu/modifiers/GameModifierBtn.h"

#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void GameModifierBtn::SetText(const std::string& text) { object()->GetBelow<Text>(true)->SetText(text); }

void GameModifierBtn::OnClicked() {
  Current::windows().NewConfirmMessageWindow(Language::GetString(LanguageLink::UI_BONUS),
                                             object()->GetBelow<Text>(true)->text);
}

}  // namespace stelmaran

// Every copy of a layout is in the player's language: text="@ui_yes" is the text of that link.
#include "data/language/Language.h"
#include "engine/text/Text.h"

namespace stelmaran {

namespace {

void TranslateLayout(engine::Object& copy) {
  for (auto* text : copy.GetAllBelow<engine::Text>(true))
    if (text->text.starts_with('@')) text->SetText(Language::GetString(text->text.substr(1)));
}

const bool layoutsTranslated = (engine::Object::finishCopy = TranslateLayout, true);

}  // namespace

}  // namespace stelmaran

/*
 * Dresses a button in one of the theme's colours: sprites for its three states from AssetLoader,
 * and the label's outline from a small layout parsed for the purpose. Apply runs on every enabling
 * and after SetCustom, always from the stored colour.
 */
#include "ui/framework/widgets/OverrideUIButtonColor.h"

#include "engine/scene/Layout.h"
#include "engine/text/Text.h"

namespace stelmaran {

using namespace engine;

namespace {

// The theme's button of each colour: its label has the outline that suits it.
constexpr std::pair<ButtonSquareColor, std::string_view> looks[] = {
    {ButtonSquareColor::Green, "<button role='green'/>"},
    {ButtonSquareColor::Red, "<button role='red'/>"},
    {ButtonSquareColor::Orange, "<button/>"},
    {ButtonSquareColor::Blue, "<button role='blue'/>"},
    {ButtonSquareColor::DarkBlue, "<button role='grey'/>"},
    {ButtonSquareColor::Purple, "<button role='purple'/>"},
};

}  // namespace

void OverrideUIButtonColor::SetCustom(int code) {
  // Returns before storing, so a colour chosen earlier stays.
  if (ButtonSquareColor(code) == ButtonSquareColor::Default) return;
  color = code;
  Apply();
}

void OverrideUIButtonColor::Apply() {
  auto* button = Get<Button>();
  auto look = std::ranges::find(looks, ButtonSquareColor(color), [](auto& l) { return l.first; });
  // Default has no entry in the table, so an unset colour leaves the button as it was designed.
  if (!button || look == std::end(looks)) return;
  // A state without a picture of this colour keeps the sprite it had.
  auto take = [&](SpriteRef& sprite, ButtonSquareState state) {
    if (auto found = AssetLoader::GetButtonSprite(look->first, state)) sprite = found;
  };
  // The button's own graphic goes first; the image on the same object serves only when there is
  // none.
  if (Image* image = button->graphic ? button->graphic.get() : Get<Image>())
    take(image->sprite, ButtonSquareState::Up);
  take(button->pressedSprite, ButtonSquareState::Down);
  take(button->hoverSprite, ButtonSquareState::Over);
  if (auto* label = object()->GetBelow<Text>(true))
    label->outlineColor = Layout::Parse(look->second)->GetBelow<Text>(true)->outlineColor;
  button->RefreshLook();
}

}  // namespace stelmaran

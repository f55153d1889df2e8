#include "ui/framework/widgets/OverrideUIButtonColor.h"

#include "engine/scene/Layout.h"
#include "engine/text/Text.h"

namespace stelmaran {

using namespace engine;

namespace {

// The theme's button of each colour.
constexpr std::pair<int, std::string_view> looks[] = {
    {OverrideUIButtonColor::Green, "<button role='green'/>"},
    {OverrideUIButtonColor::Red, "<button role='red'/>"},
    {OverrideUIButtonColor::Orange, "<button/>"},
    {OverrideUIButtonColor::Blue, "<button role='blue'/>"},
    {OverrideUIButtonColor::DarkBlue, "<button role='grey'/>"},
    {OverrideUIButtonColor::Purple, "<button role='purple'/>"},
};

}  // namespace

void OverrideUIButtonColor::SetCustom(int code) {
  if (code == Default) return;
  color = code;
  Apply();
}

void OverrideUIButtonColor::Apply() {
  auto* button = Get<Button>();
  auto* image = Get<Image>();
  auto look = std::ranges::find(looks, color, [](auto& l) { return l.first; });
  if (!button || !image || look == std::end(looks)) return;
  auto other = Layout::Parse(look->second);
  image->sprite = other->Get<Image>()->sprite;
  button->pressedSprite = other->Get<Button>()->pressedSprite;
  if (auto* label = object()->GetBelow<Text>(true))
    label->outlineColor = other->GetBelow<Text>(true)->outlineColor;
  button->RefreshLook();
}

}  // namespace stelmaran

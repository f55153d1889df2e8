/*
 * Lays out a promotion's text from its record and keeps the time left behind it up to date.
 * LoadDetails stores the record and draws it once; OnEnabled then starts a routine that draws it
 * anew each second if the record has a date. UpdateText needs the record, so LoadDetails has to
 * come before any drawing.
 */
#include "ui/menu/widgets/GameText.h"

#include "core/D.h"
#include "core/util/Markup.h"
#include "net/ServerExtension.h"

namespace stelmaran {

using namespace engine;

void GameText::LoadDetails(const GameTextRef& details, int sizeModifier, std::optional<Util::DateTime> date) {
  record = details;
  size = details.size + sizeModifier;
  customDate = date;
  object()->SetSize({float(details.width), object()->size().y});
  // The record counts downwards and the canvas upwards, hence the minus: {300, 150} becomes {100,
  // -50}.
  object()->SetAnchoredPosition({details.position.x / 3, details.position.y / -3});

  auto* text = Get<Text>();
  text->wrap = details.multiline;
  if (details.multiline) text->lineSpacing = -18;
  text->autoSize = details.autoSize != "none";
  if (details.align == "center") {
    text->align = Align::Center;
  } else {
    D::LogWarning(D::DATA, "Not implemented");
  }
  UpdateText();
  // A component that already runs may have missed its start of the countdown, as there was no
  // record or another one then.
  if (running()) OnEnabled();
}

void GameText::OnEnabled() {
  // Ends an earlier countdown first, so that loading again does not leave two running.
  StopRoutines();
  if (record && record->date) StartRoutine(Countdown());
}

Routine GameText::Countdown() {
  while (true) {
    UpdateText();
    co_await Seconds(1);
  }
}

void GameText::UpdateText() {
  std::string content = record->content + Util::TimeFormatClean(float(GetMillisecondsRemaining()) / 1000);
  auto* text = Get<Text>();
  text->SetText(Util::parseStringSize(Util::colorString(Util::ParseString(content), record->color), size));
  // Keeps the width from LoadDetails and fits the height; an empty text takes no height.
  object()->SetSize({object()->size().x, content.empty() ? 0 : text->Preferred(Axis::Height)});
}

int64_t GameText::GetMillisecondsRemaining() const {
  if (!record->date) return 0;
  auto now = customDate ? *customDate : ServerExtension::instance().GetDate();
  // A date that has passed counts as zero, so the time never turns negative.
  return std::max<int64_t>(0, (*record->date - now).count());
}

}  // namespace stelmaran

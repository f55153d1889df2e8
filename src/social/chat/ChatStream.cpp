#include "social/chat/ChatStream.h"

#include "core/D.h"
#include "engine/text/GlyphAtlas.h"

namespace stelmaran {

namespace {

constexpr float CHAT_LINE_GAP = 2;

}  // namespace

void ChatLine::Draw(engine::DrawList& list) {
  auto& atlas = engine::GlyphAtlas::Instance();
  if (selectedFrom < selectedTo)
    for (auto& box : layout().Selection(selectedFrom, selectedTo))
      list.AddQuad(object()->toWorld(), box, {atlas.texture(), atlas.white(), selectionColor});
  Text::Draw(list);
}

// ---- lines

void ChatStream::Append(std::string richText, int mostLines) {
  for (; !lines.empty() && lineCount() >= mostLines; ++dropped) {
    droppedHeight += lines.front()->height;
    lines.front()->object()->Destroy();
    lines.pop_front();
  }
  lines.push_back(line->object()->Copy(content.get())->Get<ChatLine>());
  lines.back()->SetText(std::move(richText));
  changed = true;
}

void ChatStream::Clear() {
  for (auto& old : std::exchange(lines, {})) old->object()->Destroy();
  changed = true;
}

std::string ChatStream::text() const {
  std::string all;
  for (auto& one : lines) all += one->text + "<br>";
  return all;
}

void ChatStream::ScrollLines(int up) {
  SetOffset({0, std::clamp(offset().y - float(up) * wheelStep, 0.f, range().y)});
}

// Only the lines in view are drawn.
void ChatStream::OnLateFrame() {
  if (std::exchange(changed, false) || content->size().x != placedWidth) PlaceLines();
  ScrollView::OnLateFrame();
  float from = offset().y, to = from + view()->size().y;
  for (auto& one : lines) one->object()->SetActive(one->top < to && one->top + one->height > from);
}

void ChatStream::PlaceLines() {
  bool follows = offset().y >= range().y - 1;
  float reading = offset().y - std::exchange(droppedHeight, 0);
  bool wrapsAnew = std::exchange(placedWidth, content->size().x) != content->size().x;
  float top = 0;
  for (auto& one : lines) {
    if (wrapsAnew || one->height == 0) {
      one->height = one->Preferred(engine::Axis::Height) + CHAT_LINE_GAP;
      one->object()->SetSizeDelta({0, one->height});
    }
    one->top = std::exchange(top, top + one->height);
    one->object()->SetAnchoredPosition({0, -one->top});
  }
  content->SetSizeDelta({0, top});
  SetOffset({0, follows ? range().y : std::clamp(reading, 0.f, range().y)});
}

// ---- links and the selection

ChatStream::Place ChatStream::PlaceAt(engine::Vector2 world) const {
  if (lines.empty()) return {};
  float depth = content->localBox().Top() - content->ToLocal(world).y;
  auto found = std::find_if(lines.begin(), lines.end() - 1,
                            [depth](auto& one) { return depth < one->top + one->height; });
  return {dropped + (found - lines.begin()), (*found)->layout().PlaceAt((*found)->object()->ToLocal(world))};
}

void ChatStream::Select(Place from, Place to) {
  if (to < from) std::swap(from, to);
  for (int64_t number = dropped; auto& one : lines) {
    bool inside = number >= from.line && number <= to.line;
    one->selectedFrom = number == from.line ? from.at : 0;
    one->selectedTo = !inside ? 0 : number == to.line ? to.at : one->text.size();
    ++number;
  }
}

std::string ChatStream::selectedText() const {
  std::string selected;
  for (auto& one : lines) {
    if (one->selectedFrom >= one->selectedTo) continue;
    engine::RichText rich(one->text, true);
    size_t from = rich.ToShown(one->selectedFrom), to = rich.ToShown(one->selectedTo);
    selected += (selected.empty() ? "" : "\n") + rich.shown.substr(from, to - from);
  }
  return selected;
}

void ChatStream::OnPointerDown(const engine::PointerEvent& event) {
  if (event.button != engine::PointerButton::Left) return;
  anchor = PlaceAt(event.world);
  Select(anchor, anchor);
}

void ChatStream::OnPointerClick(const engine::PointerEvent& event) {
  if (event.button == engine::PointerButton::Right) return RIGHT_CLICKED.Raise();
  bool scrolled = event.IsFinger() && isDragged();
  if (event.button != engine::PointerButton::Left || scrolled || lines.empty() || !selectedText().empty())
    return;
  if (auto* link = lines[size_t(PlaceAt(event.world).line - dropped)]->LinkAt(event.world))
    LINK_CLICKED.Raise(std::string(*link));
}

void ChatStream::OnBeginDrag(const engine::PointerEvent& event) {
  if (!event.IsFinger()) return;
  D::Log(D::UI, fmt::format("OnContentBeginDrag ({}, {})", event.world.x, event.world.y));
  ScrollView::OnBeginDrag(event);
}

void ChatStream::OnDrag(const engine::PointerEvent& event) {
  if (event.IsFinger()) {
    D::Log(D::UI, fmt::format("OnContentDrag Distance {} - {}", std::abs(event.delta.y), isDragged()));
    return ScrollView::OnDrag(event);
  }
  if (event.button == engine::PointerButton::Left) Select(anchor, PlaceAt(event.world));
}

void ChatStream::OnEndDrag(const engine::PointerEvent& event) {
  if (event.IsFinger()) ScrollView::OnEndDrag(event);
}

}  // namespace stelmaran

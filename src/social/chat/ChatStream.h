#pragma once
#include <deque>

#include "engine/text/Text.h"
#include "engine/ui/ScrollView.h"

namespace stelmaran {

// One entry of a chat, with the part of it that is selected.
class ChatLine : public engine::Text {
 public:
  void Draw(engine::DrawList& list) override;

  size_t selectedFrom = 0, selectedTo = 0;  // in its source
  float top = 0, height = 0;                // in its stream; no height until it is measured
  engine::Color selectionColor{0.3f, 0.5f, 0.9f, 0.5f};
  COMPONENT(ChatLine, Text, selectionColor)
};

// The lines of a chat. Each is a text of its own: no markup reaches from one into the next, and a new one
// leaves the others as they are set. It follows the newest line unless the reader has scrolled away from it.
// A mouse selects by dragging, a finger scrolls.
class ChatStream : public engine::ScrollView {
 public:
  engine::Event<const std::string&> LINK_CLICKED;  // with its id
  engine::Event<> RIGHT_CLICKED;

  void Append(std::string richText, int mostLines);  // the oldest make room
  void Clear();
  int lineCount() const { return int(lines.size()); }
  std::string text() const;          // all of it, with its markup
  std::string selectedText() const;  // as it shows
  void ScrollLines(int up);

  int Takes() const override { return ScrollView::Takes() | Press | Click | Selection; }
  void OnPointerDown(const engine::PointerEvent& event) override;
  void OnPointerClick(const engine::PointerEvent& event) override;
  void OnBeginDrag(const engine::PointerEvent& event) override;
  void OnDrag(const engine::PointerEvent& event) override;
  void OnEndDrag(const engine::PointerEvent& event) override;
  void OnDeselect() override { Select({}, {}); }

 private:
  struct Place {
    int64_t line = 0;  // counted from the first that there ever was
    size_t at = 0;
    auto operator<=>(const Place&) const = default;
  };
  void OnLateFrame() override;
  void PlaceLines();
  Place PlaceAt(engine::Vector2 world) const;
  void Select(Place from, Place to);

  engine::Ref<ChatLine> line;  // to be copied
  std::deque<engine::Ref<ChatLine>> lines;
  int64_t dropped = 0;
  float droppedHeight = 0;  // since the lines were placed
  float placedWidth = 0;
  bool changed = false;
  Place anchor;  // of the selection
  COMPONENT(ChatStream, ScrollView, line, ScrollLines)
};

}  // namespace stelmaran

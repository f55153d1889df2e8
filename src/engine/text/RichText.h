#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

// A text with its markup taken out, and where everything in it came from. Tags may be written in any letter
// case: <color=#ff8800> <color=red> <size=20> <size=+4> <size=120%> <b> <i> <br> <link="id"> <noparse>.
// What isn't a known tag is text. Line breaks of every kind become '\n'.
class RichText {
 public:
  struct Format {
    std::optional<Color> color;
    float scale = 1;  // of the text's own size
    bool bold = false, italic = false;
    friend bool operator==(const Format&, const Format&) = default;
  };
  struct Span {
    size_t from;  // in `shown`, up to the next span
    Format format;
  };
  struct Link {
    size_t from, to;
    std::string id;
  };

  RichText() = default;
  // Plain text keeps its tags. Absolute sizes are taken as parts of the text's own.
  RichText(std::string_view source, bool withMarkup, float ownSize = 1);

  std::string shown;
  std::vector<Span> spans{{0, {}}};  // never empty
  std::vector<Link> links;

  size_t ToSource(size_t shownAt) const;  // a place between tags is behind them
  size_t ToShown(size_t sourceAt) const;

 private:
  friend class MarkupReader;
  struct Piece {
    size_t shown, source;
  };
  std::vector<Piece> pieces{{0, 0}};  // from here on both run side by side
  size_t sourceSize = 0;
};

}  // namespace engine

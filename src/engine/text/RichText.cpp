/*
 * Takes the markup out of a text in one pass and notes formats, links and the origin of what is
 * left. At each '<' the reader tries a tag; all else goes byte by byte through Put, which appends
 * to the shown text and keeps the pieces in step with it. Tags change stacks and counters, from
 * which Begin makes the next span. Later ToSource and ToShown search the pieces to translate
 * places both ways.
 */
#include "engine/text/RichText.h"

#include <charconv>

#include "engine/text/Unicode.h"

namespace engine {

namespace {

// Only ASCII letters change, so the bytes of longer UTF-8 characters pass through whole.
char Lower(char c) { return c >= 'A' && c <= 'Z' ? char(c + 'a' - 'A') : c; }
std::string Lower(std::string_view text) {
  std::string lower(text);
  for (char& c : lower) c = Lower(c);
  return lower;
}

std::string_view WithoutQuotes(std::string_view value) {
  constexpr std::string_view around = " \"'";
  auto first = value.find_first_not_of(around);
  if (first == value.npos) return {};
  return value.substr(first, value.find_last_not_of(around) - first + 1);
}

}  // namespace

class MarkupReader {
 public:
  MarkupReader(RichText& out, std::string_view source, float ownSize)
      : out(out), source(source), ownSize(ownSize) {}

  void Read(bool withMarkup) {
    out.sourceSize = source.size();
    for (size_t at = 0; at < source.size();) {
      if (withMarkup && source[at] == '<')
        if (size_t length = ReadTag(at)) {
          at += length;
          continue;
        }
      at += ReadPlain(at);
    }
    // A link still open at the end of the text reaches up to there.
    CloseLink();
  }

 private:
  struct Tag {
    std::string_view name;
    void (MarkupReader::*open)(std::string_view value);
    void (MarkupReader::*close)();
  };

  // The length of the tag that begins here, 0 when it is none.
  size_t ReadTag(size_t at) {
    static constexpr Tag tags[] = {
        {"color", &MarkupReader::OpenColor, &MarkupReader::CloseColor},
        {"size", &MarkupReader::OpenSize, &MarkupReader::CloseSize},
        {"b", &MarkupReader::OpenBold, &MarkupReader::CloseBold},
        {"i", &MarkupReader::OpenItalic, &MarkupReader::CloseItalic},
        {"br", &MarkupReader::Break, &MarkupReader::Nothing},
        {"char", &MarkupReader::Character, &MarkupReader::Nothing},
        {"link", &MarkupReader::OpenLink, &MarkupReader::CloseLink},
        {"noparse", &MarkupReader::OpenVerbatim, &MarkupReader::CloseVerbatim},
    };
    // Another '<' before the '>' means that this one is text: in "a < b <i>" the first is shown
    // and the second still starts a tag.
    size_t end = source.find_first_of("<>", at + 1);
    if (end == source.npos || source[end] != '>') return 0;
    std::string_view inside = source.substr(at + 1, end - at - 1);
    bool closing = inside.starts_with('/');
    if (closing) inside.remove_prefix(1);
    // Without '=' all of it is the name and the value is empty.
    auto equals = std::min(inside.find('='), inside.size());
    std::string name = Lower(WithoutQuotes(inside.substr(0, equals)));
    // Between noparse tags only the closing one counts, and the rest is shown as written.
    if (verbatim && !(closing && name == "noparse")) return 0;
    for (auto& tag : tags) {
      if (tag.name != name) continue;
      tagAt = at;
      if (closing) {
        (this->*tag.close)();
      } else {
        (this->*tag.open)(WithoutQuotes(inside.substr(std::min(equals + 1, inside.size()))));
      }
      return end + 1 - at;
    }
    return 0;
  }

  // One byte, or a line break; other control characters show nothing.
  size_t ReadPlain(size_t at) {
    char c = source[at];
    // "\r\n" shows one '\n' but uses up two bytes of the source.
    bool twoBytes = c == '\r' && at + 1 < source.size() && source[at + 1] == '\n';
    if (c == '\r') c = '\n';
    if (c == '\t') c = ' ';
    // Compared without a sign, or bytes above 127 would count as control characters and vanish.
    if (uint8_t(c) >= ' ' || c == '\n') Put(c, at);
    return twoBytes ? 2 : 1;
  }

  void Put(char c, size_t at) {
    auto& last = out.pieces.back();
    // A new piece begins only where the source has jumped. In "a<b>c" the c is shown at 1, where
    // the last piece would expect source 1, but it comes from 4: piece {1, 4}.
    if (out.shown.size() - last.shown + last.source != at) out.pieces.push_back({out.shown.size(), at});
    out.shown += c;
  }

  void Begin(const RichText::Format& format) {
    // A span that covers no text yet is replaced, and one like its forerunner isn't added:
    // "x<b></b>y" keeps a single span.
    if (out.spans.back().from == out.shown.size()) out.spans.pop_back();
    if (out.spans.empty() || !(out.spans.back().format == format))
      out.spans.push_back({out.shown.size(), format});
  }
  void FormatChanged() {
    Begin({colors.empty() ? std::nullopt : colors.back(), scales.empty() ? 1 : scales.back(), bold > 0,
           italic > 0});
  }

  // A colour or size that makes no sense leaves the text as it is, but its closing tag still belongs to it.
  void OpenColor(std::string_view value) {
    auto color = Color::Parse(Lower(value));
    // Something is pushed even for an unreadable colour, the surrounding one if there is one, so
    // that the closing tag pops its own entry.
    colors.push_back(color || colors.empty() ? color : colors.back());
    FormatChanged();
  }
  void CloseColor() {
    if (!colors.empty()) colors.pop_back();
    FormatChanged();
  }

  void OpenSize(std::string_view value) {
    bool relative = value.starts_with('+') || value.starts_with('-');
    // from_chars takes a minus but no plus, so the plus is cut off here.
    std::string_view digits = value.starts_with('+') ? value.substr(1) : value;
    float number = 0, scale = scales.empty() ? 1 : scales.back();
    auto end = std::from_chars(digits.data(), digits.data() + digits.size(), number).ptr;
    std::string_view unit(end, size_t(digits.data() + digits.size() - end));
    // With an own size of 20, "30" gives 1.5, "+4" gives 24 / 20 = 1.2, "-4" gives 0.8 and "120%"
    // gives 1.2. Sizes are parts of the text's own, not of the surrounding tag's. Without digits,
    // or at 0 and below, the surrounding scale stays.
    float wanted = unit == "%" ? number / 100 : (number + (relative ? ownSize : 0)) / ownSize;
    if (wanted > 0 && end != digits.data()) scale = std::min(wanted, 50.f);
    scales.push_back(scale);
    FormatChanged();
  }
  void CloseSize() {
    if (!scales.empty()) scales.pop_back();
    FormatChanged();
  }

  void OpenBold(std::string_view) { ++bold, FormatChanged(); }
  // A closing tag too many is ignored, and nested ones are counted, so the inner closing tag
  // doesn't end the outer bold.
  void CloseBold() { bold = std::max(0, bold - 1), FormatChanged(); }
  void OpenItalic(std::string_view) { ++italic, FormatChanged(); }
  void CloseItalic() { italic = std::max(0, italic - 1), FormatChanged(); }

  void Break(std::string_view) { Put('\n', tagAt); }
  // <char=60> is the character of that code, and never the start of anything.
  void Character(std::string_view value) {
    uint16_t code = 0;
    // On failure the code stays 0 and the next line drops it.
    std::from_chars(value.data(), value.data() + value.size(), code);
    if (code < ' ' || code > 0xFF) return;
    std::string bytes;
    Append(bytes, code);
    // Codes above 127 take two bytes in UTF-8; their source places run on from the '<', so they
    // stay in one piece.
    for (size_t i = 0; i < bytes.size(); ++i) Put(bytes[i], tagAt + i);
  }
  void Nothing() {}

  void OpenLink(std::string_view value) {
    // Links don't nest: a new one ends the one before.
    CloseLink();
    link = RichText::Link{out.shown.size(), 0, std::string(value)};
  }
  void CloseLink() {
    if (!link) return;
    link->to = out.shown.size();
    out.links.push_back(std::move(*link));
    link.reset();
  }

  void OpenVerbatim(std::string_view) { verbatim = true; }
  void CloseVerbatim() { verbatim = false; }

  RichText& out;
  std::string_view source;
  float ownSize;
  std::vector<std::optional<Color>> colors;
  std::vector<float> scales;
  int bold = 0, italic = 0;
  bool verbatim = false;
  std::optional<RichText::Link> link;
  size_t tagAt = 0;
};

RichText::RichText(std::string_view source, bool withMarkup, float ownSize) {
  shown.reserve(source.size());
  // OpenSize divides by the own size, so it must not be 0.
  MarkupReader(*this, source, std::max(ownSize, 0.01f)).Read(withMarkup);
}

size_t RichText::ToSource(size_t shownAt) const {
  if (shownAt >= shown.size()) return sourceSize;
  // Finds the last piece that starts at or before the place; the first is {0, 0}, so there is one.
  // In "a<b>c" place 1 leads to 4, behind the tag.
  auto piece = std::upper_bound(pieces.begin(), pieces.end(), shownAt,
                                [](size_t at, const Piece& p) { return at < p.shown; }) -
               1;
  return piece->source + (shownAt - piece->shown);
}

size_t RichText::ToShown(size_t sourceAt) const {
  auto next = std::upper_bound(pieces.begin(), pieces.end(), sourceAt,
                               [](size_t at, const Piece& p) { return at < p.source; });
  auto piece = next - 1;
  // A place inside a tag is held at the start of the next piece: in "a<b>c" source 2 would give 2,
  // but becomes 1.
  return std::min(piece->shown + (sourceAt - piece->source),
                  next == pieces.end() ? shown.size() : next->shown);
}

}  // namespace engine

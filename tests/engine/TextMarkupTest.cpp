/*
 * Checks how tagged text is parsed into shown text, spans of format and links, and how places in
 * the source and in the shown text map to each other. Describe writes a parsed text as one string
 * with its marks in place, so that a case is a single comparison.
 */
#include <gtest/gtest.h>

#include "engine/text/RichText.h"

using namespace engine;

namespace {

// The shown text with the format in braces wherever it changes, links in brackets.
std::string Describe(const RichText& text) {
  std::string out;
  // Goes one past the last character, or marks that fall on the end, such as a closing bracket or
  // the return to no format, would be lost.
  for (size_t i = 0; i <= text.shown.size(); ++i) {
    for (auto& link : text.links) {
      if (link.to == i) out += "]";
      if (link.from == i) out += "[" + link.id + ":";
    }
    for (auto& span : text.spans)
      if (auto& f = span.format; span.from == i && (i > 0 || !(f == RichText::Format{}))) {
        out += "{";
        if (f.color)
          out += fmt::format("{:.0f},{:.0f},{:.0f}", f.color->r * 255, f.color->g * 255, f.color->b * 255);
        if (f.scale != 1) out += fmt::format("x{}", f.scale);
        out += std::string(f.bold ? "b" : "") + (f.italic ? "i" : "") + "}";
      }
    if (i < text.shown.size()) out += text.shown[i];
  }
  return out;
}

TEST(TextMarkup, TakesTagsOutOfTheText) {
  // The base size is 10, so 20 and +10 both give x2, while 50% and -5 both give x0.5 and so make
  // no new span. A value that can't be read changes nothing, but its closing tag still pairs with
  // it: after "nonsense" the c is red as before.
  for (auto [source, expected] : std::initializer_list<std::pair<std::string_view, std::string_view>>{
           {"plain", "plain"},
           {"a<color=#ff8000>b</color>c", "a{255,128,0}b{}c"},
           {"<COLOR=Blue>b</COLOR>", "{0,0,255}b{}"},
           {"<color=red>a<color=blue>b</color>c</color>", "{255,0,0}a{0,0,255}b{255,0,0}c{}"},
           {"<color=#>a</color>b", "ab"},
           {"<color=red>a<color=nonsense>b</color>c", "{255,0,0}abc"},
           {"<size=20>a</size><size='5'>b</size><size=\"+10\">c</size>", "{x2}a{x0.5}b{x2}c{}"},
           {"<size=50%>a</size><size=-5>b</size>", "{x0.5}ab{}"},
           {"<size=nan>a</size><size=0>b</size><size=>c", "abc"},
           {"<b>a<i>b</b>c</i>", "{b}a{bi}b{i}c{}"},
           {"a<br>b<br></br>c<BR>", "a\nb\nc\n"},
           {"a\r\nb\rc\nd\te\x01", "a\nb\nc\nd e"},
           {"<link=\"7,Mara\">Mara</link>: <link=x>y</LINK>", "[7,Mara:Mara]: [x:y]"},
           {"<noparse><b>a</b></noparse><b>b", "<b>a</b>{b}b"},
           {"1 < 2 <unknown>x</unknown> <> <b", "1 < 2 <unknown>x</unknown> <> <b"},
           {"</b></color></size></link>a", "a"},
       }) {
    EXPECT_EQ(Describe(RichText(source, true, 10)), expected) << source;
  }
  EXPECT_EQ(Describe(RichText("<b>a</b>", false)), "<b>a</b>");
}

TEST(TextMarkup, KnowsWhereEverythingCameFrom) {
  //                    0         1         2
  //                    0123456789012345678901234567
  std::string source = "a<b>b</b><br>\r\nc<i></i>";
  RichText text(source, true);
  ASSERT_EQ(text.shown, "ab\n\nc");
  // The break of the tag comes from 9 and the one of \r\n from 13, two bytes for one character, so
  // c stands at 15. The tags at the end belong to no character, and the last place is the source's
  // end.
  const size_t places[] = {0, 4, 9, 13, 15, source.size()};
  for (size_t i = 0; i < std::size(places); ++i) {
    EXPECT_EQ(text.ToSource(i), places[i]) << i;
    EXPECT_EQ(text.ToShown(places[i]), i) << i;
  }
  EXPECT_EQ(text.ToShown(2), 1u);  // within a tag
}

}  // namespace

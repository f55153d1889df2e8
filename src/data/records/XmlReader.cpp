#include "data/records/XmlReader.h"

#include <unicode/utf8.h>

#include <charconv>
#include <cstring>

namespace stelmaran {

namespace {

enum Kind : unsigned char { SPACE = 1, ENDS_NAME = 2, STOPS_VALUE = 4, STOPS_TEXT = 8 };

constexpr auto kinds = [] {
  std::array<unsigned char, 256> all{};
  auto mark = [&](std::string_view characters, unsigned char kind) {
    for (char c : characters) all[static_cast<unsigned char>(c)] |= kind;
    all[0] |= kind;
  };
  mark(" \t\r\n", SPACE | ENDS_NAME);
  mark("<>/=\"'", ENDS_NAME);
  mark("\"'&\r\n\t", STOPS_VALUE);
  mark("<&\r", STOPS_TEXT);
  all[0] &= static_cast<unsigned char>(~SPACE);
  return all;
}();

constexpr size_t deepest = 100;  // each level is a call of whoever reads, and a thread's stack has an end

bool Is(char c, Kind kind) { return kinds[static_cast<unsigned char>(c)] & kind; }

// Goes past an entity and writes what it stands for, which is never longer; an unknown one stays as it is.
char* Unescape(char*& at, char* to) {
  for (auto [entity, character] :
       {std::pair("&lt;", '<'), {"&gt;", '>'}, {"&amp;", '&'}, {"&quot;", '"'}, {"&apos;", '\''}})
    if (size_t length = std::strlen(entity); std::strncmp(at, entity, length) == 0)
      return at += length, *to = character, to + 1;
  if (at[1] == '#') {
    bool hex = at[2] == 'x';
    const char* digits = at + (hex ? 3 : 2);
    uint32_t code = 0;
    auto [end, error] =
        std::from_chars(digits, digits + std::strspn(digits, "0123456789abcdefABCDEF"), code, hex ? 16 : 10);
    if (error == std::errc() && *end == ';' && code > 0 && code <= 0x10FFFF) {
      int length = 0;
      U8_APPEND_UNSAFE(to, length, code);
      return at += end + 1 - at, to + length;
    }
  }
  return *to = *at++, to + 1;
}

}  // namespace

XmlReader::XmlReader(char* document) : begin(document), at(document) {
  if (std::string_view(document).starts_with("\xEF\xBB\xBF")) at += 3;
}

void XmlReader::Fail(const char* why) const {
  throw DataError(fmt::format("{} at byte {}", why, at - begin));
}

void XmlReader::PassSpace() {
  while (Is(*at, SPACE)) ++at;
}

void XmlReader::PassUntil(const char* last) {
  char* found = std::strstr(at, last);
  if (!found) Fail("something doesn't end");
  at = found + std::strlen(last);
}

char* XmlReader::Name() {
  char* start = at;
  while (!Is(*at, ENDS_NAME)) ++at;
  if (at == start) Fail("a name is missing");
  return start;
}

// After the name of an element, its last attribute or the space behind them.
void XmlReader::EndTag(char last) {
  if (!last || (last == '/' && *at++ != '>')) Fail("a tag is broken");
  place = last == '/' ? EMPTY_TAG : last == '>' ? CONTENT : TAG;
}

// Ends the text before its last character, and goes past that one.
char* XmlReader::Text(char last) {
  const Kind stops = last == '<' ? STOPS_TEXT : STOPS_VALUE;
  char* start = at;
  while (!Is(*at, stops)) ++at;  // most texts are as they should be
  char* to = at;
  while (*at != last) {
    if (!*at) Fail("a text doesn't end");
    if (*at == '&') {
      to = Unescape(at, to);
    } else if (Is(*at, SPACE) && (*at == '\r' || last != '<')) {  // a line may end in two characters
      at += at[0] == '\r' && at[1] == '\n' ? 2 : 1;
      *to++ = last == '<' ? '\n' : ' ';
    } else {
      *to++ = *at++;
    }
  }
  ++at;
  *to = 0;
  return start;
}

char* XmlReader::Section() {
  char* start = at;
  PassUntil("]]>");
  char* to = start;
  for (char* from = start; from != at - 3; ++from)
    if (*from != '\r')
      *to++ = *from;
    else if (from[1] != '\n')
      *to++ = '\n';
  *to = 0;
  return start;
}

bool XmlReader::NextAttribute() {
  if (place != TAG) return false;
  PassSpace();
  if (*at == '/' || *at == '>') return EndTag(*at++), false;
  char* start = Name();
  char* end = at;
  PassSpace();
  if (*at++ != '=') Fail("an attribute has no value");
  PassSpace();
  if (*at != '"' && *at != '\'') Fail("an attribute has no value");
  name = start;
  value = Text(*at++);
  *end = 0;
  if (!Is(*at, SPACE) && *at != '/' && *at != '>') Fail("a tag is broken");
  return true;
}

void XmlReader::CloseElement() {
  char* start = Name();
  char* end = at;
  PassSpace();
  if (*at++ != '>') Fail("a tag is broken");
  *end = 0;
  if (open.empty() || std::strcmp(start, open.back()) != 0) Fail("an element ends where another began");
  open.pop_back();
  place = CONTENT;
}

XmlReader::Part XmlReader::Next() {
  while (place == TAG) NextAttribute();
  if (place == EMPTY_TAG) return open.pop_back(), place = CONTENT, END;
  for (;;) {
    if (place == CONTENT) {
      char* start = at;
      PassSpace();
      bool blank = *at == '<';
      if (!*at && open.empty()) return END;
      at = blank ? at + 1 : start;
      if (!blank) value = Text('<');
      place = MARKUP;
      if (!blank && !open.empty()) return TEXT;
    }
    place = CONTENT;
    if (*at == '/') return ++at, CloseElement(), END;
    if (*at == '?') {
      PassUntil("?>");
    } else if (std::strncmp(at, "!--", 3) == 0) {
      at += 3, PassUntil("-->");
    } else if (std::strncmp(at, "![CDATA[", 8) == 0) {
      at += 8, value = Section();
      return TEXT;
    } else if (*at == '!') {  // what a document says of its type
      for (int depth = 1; depth > 0; ++at) {
        if (!*at) Fail("something doesn't end");
        depth += *at == '<' ? 1 : *at == '>' ? -1 : 0;
      }
    } else {
      name = Name();
      if (open.size() == deepest) Fail("the elements nest too deep");
      open.push_back(name);
      char last = *at;
      *at++ = 0;
      EndTag(last);
      return ELEMENT;
    }
  }
}

void XmlReader::Skip() {
  for (size_t depth = open.size(); open.size() >= depth;) Next();
}

}  // namespace stelmaran

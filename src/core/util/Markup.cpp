#include "core/util/Markup.h"

#include <charconv>

#include "core/util/Parse.h"
#include "core/util/Pattern.h"

namespace stelmaran::Util {

namespace {

struct {
  std::string_view start, end, color;
} constexpr marks[] = {{"^", "^", "green"},
                       {"{", "}", "yellow"},
                       {"~", "~", "#FF0000"},
                       {"¬", "¬", "#D6A71C"},
                       {"´", "´", "#FE33FF"}};

// The bytes that any markup starts with; most texts hold none.
constexpr auto mayStart = [] {
  std::array<bool, 256> bytes{};
  for (unsigned char c : std::string_view("^{~!*\xC2")) bytes[c] = true;
  return bytes;
}();

// By item type.
constexpr std::string_view itemMarks[] = {
    "!none!",     "!equipment!", "!material!", "!currency!", "!consumable!", "!service!",
    "!familiar!", "!fusion!",    "!mount!",    "!rune!",     "!guild!",      "!enchant!",
    "!fish!",     "!bait!",      "!bobber!",   "!augment!",  "!armory!",     "!!",
    "!!",         "!!",          "!!",         "!!"};

// How many texts are being expanded inside one another: an item's name is such a text too.
struct Nesting {
  Nesting() { ++depth; }
  ~Nesting() { --depth; }
  static inline int depth = 0;
};

// The first run of characters between two marks of one line; without data when there is none.
std::string_view FindRun(std::string_view text, std::string_view start, std::string_view end) {
  for (size_t at = 0; (at = text.find(start, at)) != text.npos; ++at) {
    size_t first = at + start.size(), last = text.find(end, first);
    if (last == text.npos) break;
    if (auto run = text.substr(first, last - first); run.find('\n') == run.npos) return run;
  }
  return {};
}

// `replace` gets each run and gives what stands for it and its marks, or none to leave them.
template <class Replace>
std::string ReplaceRuns(std::string text, std::string_view start, std::string_view end, Replace replace) {
  std::string output;
  std::string_view rest = text;
  for (std::string_view run; run = FindRun(rest, start, end), run.data();) {
    size_t first = run.data() - start.size() - rest.data(), length = start.size() + run.size() + end.size();
    std::optional<std::string> replacement = replace(run);
    output.append(rest, 0, first).append(replacement ? *replacement : rest.substr(first, length));
    rest.remove_prefix(first + length);
  }
  return rest.size() == text.size() ? text : output.append(rest);
}

}  // namespace

std::string ParseString(std::string text, bool color) {
  if (std::none_of(text.begin(), text.end(), [](unsigned char c) { return mayStart[c]; })) return text;
  for (auto& mark : marks)
    text = ReplaceStringsWithColor(mark.start, mark.end, std::move(text), color ? mark.color : "");
  if (Nesting nesting; nesting.depth <= 3)
    text = ReplaceStringsWithRarities(ReplaceStringsWithItems(std::move(text)));
  return ReplaceStringsWithString(std::move(text), "!break!", "\n");
}

std::string ParseStringValues(std::string text, const TextValues& values, bool color) {
  for (size_t i = 0; i < values.size(); ++i)
    text = ReplaceStringsWithString(std::move(text), fmt::format("#value{}#", i + 1),
                                    color ? NumberColor(values[i]) : values[i]);
  return ParseString(std::move(text));
}

std::string ReplaceStringsWithColor(std::string_view start, std::string_view end, std::string input,
                                    std::string_view color) {
  return ReplaceRuns(std::move(input), start, end, [&](std::string_view run) {
    return color.empty() ? std::string(run) : fmt::format("<COLOR={}>{}</COLOR>", color, run);
  });
}

std::string ReplaceStringsWithItems(std::string text) {
  if (std::count(text.begin(), text.end(), '!') < 4) return text;
  for (int type = 0; type < int(std::size(itemMarks)); ++type)
    text = ReplaceRuns(std::move(text), itemMarks[type], itemMarks[type], [type](std::string_view run) {
      auto id = ToNumber<int>(run);
      return id ? Lookups::Get().itemName(*id, type) : std::nullopt;
    });
  return text;
}

std::string ReplaceStringsWithRarities(std::string text) {
  bool known = true;  // an unknown rarity stops the later ones too
  return ReplaceRuns(std::move(text), "*", "*", [&known](std::string_view run) {
    auto name = known ? Lookups::Get().rarityName(ToLower(Trim(run))) : std::nullopt;
    known = name.has_value();
    return name;
  });
}

std::string ReplaceStringsWithString(std::string text, std::string_view search,
                                     std::string_view replacement) {
  auto same = [](char a, char b) { return (a >= 'A' && a <= 'Z' ? a + 'a' - 'A' : a) == b; };
  for (int i = 0; i < 500 && !search.empty(); ++i) {
    auto at = std::search(text.begin(), text.end(), search.begin(), search.end(), same);
    if (at == text.end()) break;
    text.replace(at, at + search.size(), replacement);
  }
  return text;
}

std::string colorString(std::string_view text, std::string_view color) {
  if (color.empty()) return fmt::format("<color=white>{}</color>", text);
  return fmt::format("<color={}{}>{}</color>", color.starts_with('#') ? "" : "#", color, text);
}

std::string NumberColor(std::string_view text) { return fmt::format("^{}^", text); }

std::string parseStringSize(std::string_view text, int size) {
  return fmt::format("<size='{}'>{}</size>", size, text);
}

std::string ParseGuildInitials(std::string_view initials, bool color) {
  if (initials.empty()) return {};
  return color ? ParseString(fmt::format("{{[{}]}}", initials)) : fmt::format("[{}]", initials);
}

std::string ParseName(std::string_view name, std::string_view initials, bool color) {
  if (initials.empty()) return std::string(name);
  return ParseGuildInitials(initials, color) + " " + ParseString(std::string(name));
}

std::string_view GetNumberColor(double first, double second, double third) {
  if (first > second && first > third) return COLOR_HIGH;
  return first < second && first < third ? COLOR_LOW : COLOR_MEDIUM;
}

std::string_view getCurrentColor(double highest, double current, double lowest) {
  if (current >= highest) return COLOR_HIGH;
  return current > lowest ? COLOR_MEDIUM : COLOR_LOW;
}

engine::Color GetColorFromHex(std::string_view hex) {
  return engine::Color::Parse(fmt::format("{}{}", hex.starts_with('#') ? "" : "#", hex))
      .value_or(engine::Color());
}

unsigned colorUint(std::string_view color) {
  unsigned value = 0;
  std::from_chars(color.data(), color.data() + color.size(), value, 16);
  return value;
}

engine::Color UIntToColor(unsigned color) {
  return {float(color >> 16 & 255), float(color >> 8 & 255), float(color & 255), float(color >> 24)};
}

unsigned InterpolateColor(unsigned fromColor, unsigned toColor, float progress) {
  unsigned color = 0;
  for (int shift : {24, 16, 8, 0})
    color |= unsigned((1 - progress) * (fromColor >> shift & 255) + progress * (toColor >> shift & 255))
             << shift;
  return color;
}

std::string ConvertFlashHTML(std::string html) {
  static const std::pair<Pattern, const char*> steps[] = {
      {Pattern(R"re(<(textformat|p)[^>\n]*>)re"), ""},
      {Pattern(R"re(<font[^>\n]*?color="([^"\n]*)"[^>\n]*>)re"), "<COLOR=$1>"},
      {Pattern(R"re(<a[^>\n]*?href=['"]event:([^'"\n]*)['"][^>\n]*>)re"), "<link=\"$1\">"},
      {Pattern("(?-i)</FONT>"), "</color>"},
      {Pattern("(?-i)</TEXTFORMAT>"), ""},
      {Pattern("(?-i)</P>"), "\n"},
      {Pattern("(?-i)</A>"), "</link>"}};
  for (auto& [pattern, replacement] : steps) html = pattern.Replace(html, replacement);
  return html;
}

std::string GetRawString(std::string html) {
  for (size_t at = 0, end;
       (at = html.find('<', at)) != html.npos && (end = html.find('>', at + 2)) != html.npos;)
    html.erase(at, end + 1 - at);
  return html;
}

std::string HTMLSpecialChars(std::string_view html) {
  std::string escaped;
  for (size_t at; (at = html.find(" & ")) != html.npos; html.remove_prefix(at + 2))
    escaped.append(html, 0, at).append(" &amp;");
  return escaped.append(html);
}

}  // namespace stelmaran::Util

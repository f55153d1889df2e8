#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class TextLayout;

// Single lines scroll sideways, wrapped ones downwards; Return starts a new line only where there may be
// many.
enum class InputLines { Single, Wrapped, Many };
constexpr std::string_view EnumNames(InputLines) { return "single wrapped many"; }

// What may be typed.
struct TypingRules {
  // Answers the character to add, 0 for none.
  using Filter = std::function<char32_t(const std::string& text, size_t place, char32_t typed)>;

  InputLines lines = InputLines::Single;
  bool readOnly = false;  // still lets select and copy
  bool secret = false;    // shown as dots, and never copied
  bool integersOnly = false;
  int characterLimit = 0;       // 0: none
  std::vector<Filter> filters;  // all are asked; the last one's answer counts
};

// A text while somebody works on it, with its caret and selection. Places are bytes of the text, always
// between two letters.
class TextEditor {
 public:
  explicit TextEditor(const TypingRules& rules) : rules(rules) {}
  explicit TextEditor(const TypingRules&&) = delete;  // would outlive its rules

  const std::string& text() const { return written; }
  bool SetText(std::string text);  // as it is, whatever may be typed; false when it was the same

  size_t caret() const { return at; }
  size_t from() const { return std::min(at, anchor); }
  size_t to() const { return std::max(at, anchor); }
  bool hasSelection() const { return at != anchor; }
  std::string selected() const { return written.substr(from(), to() - from()); }
  void MoveTo(size_t place, bool select = false);
  void Select(size_t from, size_t to);
  void SelectWord(size_t place);

  // These tell whether the text has changed. The layout is that of the text as it is shown.
  bool Insert(std::string_view typed);
  bool Delete(size_t from, size_t to);
  bool Key(std::string_view key, bool select, bool byWord, const TextLayout& layout);
  // What an input method has put together so far, shown at the caret until it is typed.
  bool Compose(std::string letters);

  std::string Shown() const;
  size_t ToShown(size_t place) const;
  size_t FromShown(size_t place) const;

 private:
  char32_t Accept(char32_t typed) const;
  bool DeleteBeside(bool right, bool byWord);
  void MoveToLine(bool down, bool select, const TextLayout& layout);

  const TypingRules& rules;
  std::string written, composed;
  size_t at = 0, anchor = 0;
  std::optional<float> column;  // that the caret keeps to from line to line
};

}  // namespace engine

#pragma once
#include <string>
#include <string_view>
#include <vector>

// Texts are UTF-8 and places in them are counted in bytes. Broken bytes read as U+FFFD, so no text can do
// harm.
namespace engine {

char32_t ReadCharacter(std::string_view text, size_t& at);  // moves `at` behind it
size_t PreviousCharacter(std::string_view text, size_t at);
void Append(std::string& text, char32_t character);
int CountCharacters(std::string_view text);

// What a reader takes for one letter, with its accents and tone marks: the caret stands only between letters.
size_t NextLetter(std::string_view text, size_t at);
size_t PreviousLetter(std::string_view text, size_t at);
// For Ctrl with the arrow keys, and for a double click.
size_t NextWord(std::string_view text, size_t at);
size_t PreviousWord(std::string_view text, size_t at);
std::pair<size_t, size_t> WordAt(std::string_view text, size_t at);

// The places where a line may end, by the rules of each script: Thai has no blanks, Chinese breaks nearly
// anywhere.
std::vector<size_t> FindLineBreaks(std::string_view text);

}  // namespace engine

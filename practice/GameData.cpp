/*
 * Loads each file of a folder into a map by file name, turning its day marks into dates counted
 * from today. The instance book is then expanded as well.
 */
#include "practice/GameData.h"

#include <charconv>
#include <fstream>

#include "engine/system/WallClock.h"
#include "practice/Hero.h"
#include "practice/Places.h"

namespace practice {

std::map<std::string, std::string> GameData(const std::filesystem::path& books) {
  using namespace std::chrono;
  constexpr std::string_view mark = "%DAY";
  auto today = floor<days>(engine::WallClock::Now());
  std::map<std::string, std::string> documents;
  std::error_code none;
  for (const auto& entry : std::filesystem::directory_iterator(books, none)) {
    std::ifstream file(entry.path(), std::ios::binary);
    std::string text{std::istreambuf_iterator<char>(file), {}};
    for (size_t at = 0; (at = text.find(mark, at)) != text.npos;) {
      const char* number = text.c_str() + at + mark.size();
      int offset = 0;
      // from_chars takes a minus but no plus, so a leading "+" is skipped. It stops at the closing
      // "%", which end + 1 takes into the replaced part: "%DAY+2%" goes as a whole.
      const char* end = std::from_chars(number + (*number == '+'), text.c_str() + text.size(), offset).ptr;
      text.replace(at, end + 1 - (text.c_str() + at), Date(today + days(offset)));
    }
    documents.emplace(entry.path().filename().string(), std::move(text));
  }
  if (auto places = documents.find("InstanceBook.xml"); places != documents.end())
    places->second = ExpandPlaces(places->second);
  return documents;
}

}  // namespace practice

#pragma once
#include <filesystem>

namespace practice {

// The documents of the sample world's game data, by name. So that its events never run out, they count their
// dates from today: "%DAY-3%" stands for the midnight three days ago.
std::map<std::string, std::string> GameData(const std::filesystem::path& books);

}  // namespace practice

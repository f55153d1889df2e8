// Who may include whom.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>

namespace {

struct LayerRule {
  const char* says;
  std::regex files, forbidden;  // by their paths from the checkout, and as included
};

std::vector<std::string> IncludedBy(const std::filesystem::path& source) {
  constexpr std::string_view directive = "#include \"";
  std::vector<std::string> headers;
  std::ifstream file(source);
  for (std::string line; std::getline(file, line);)
    if (line.starts_with(directive))
      headers.push_back(line.substr(directive.size(), line.find('"', directive.size()) - directive.size()));
  return headers;
}

TEST(Layers, NothingIncludesWhatLiesAboveIt) {
  using std::regex;
  // Models and the ground below them: data, the device's memory, the link, assets and sounds.
  const std::string models = "(data|device|net|assets|audio|[a-z]+/model)/";
  const LayerRule rules[] = {
      {"the engine knows nothing of the game", regex("^src/engine/"), regex("^(?!engine/)")},
      {"core knows only the engine", regex("^src/core/"), regex("^(?!engine/|core/)")},
      {"a model knows no screen, no scene and no running session", regex("^src/" + models),
       regex("^(?!engine/|core/|" + models + ")")},
      {"the client knows neither the practice server nor the tests", regex("^src/(?!main)"),
       regex("^(practice|tests)/")},
  };
  for (const auto& rule : rules) {
    int checked = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("src")) {
      std::string file = entry.path().generic_string();
      if (!entry.is_regular_file() || !std::regex_search(file, rule.files)) continue;
      ++checked;
      for (const auto& header : IncludedBy(file))
        EXPECT_FALSE(std::regex_search(header, rule.forbidden))
            << file << " includes " << header << ", but " << rule.says;
    }
    EXPECT_GT(checked, 0) << "no file is left for: " << rule.says;
  }
}

}  // namespace

#pragma once
#include <map>
#include <optional>
#include <string>

namespace stelmaran {

// Names of assets by key, from a text of two columns without a heading.
class KeyTable {
 public:
  // What the log calls an asset of the table, the table's file, and the table while it is read.
  struct Words {
    std::string_view asset, file, config;
  };
  explicit KeyTable(Words words) : words(words) {}

  // Replaces the former rows, unless the first one already isn't of two columns.
  void LoadCSV(std::string_view text);
  std::optional<std::string> GetName(std::string_view key, bool suppressDebugLog) const;
  size_t size() const { return names.size(); }

 private:
  Words words;
  std::map<std::string, std::string, std::less<>> names;
};

}  // namespace stelmaran

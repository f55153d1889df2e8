#pragma once
#include <optional>
#include <string>
#include <vector>

namespace stelmaran {

// A titled section of names and values, as the windows about a hero list them.
struct CharacterInfoData {
  using Color = std::optional<std::string>;
  struct Value {
    std::string name, value;
    Color color;
  };

  void addValue(std::string name, std::string value, Color color = {}) {
    values.push_back({std::move(name), std::move(value), std::move(color)});
  }

  std::string name;
  bool outline = true;
  int offset = 0;
  Color colorName = {}, colorValue = {};
  std::vector<Value> values = {};
};

}  // namespace stelmaran

#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace stelmaran {

// The kinds of values in the former client's settings file.
enum SOTypes {
  TYPE_UNDEFINED,
  TYPE_NULL,
  TYPE_BOOL_FALSE,
  TYPE_BOOL_TRUE,
  TYPE_INT,
  TYPE_DOUBLE,
  TYPE_STRING
};

// One setting: only the member that fits its type is set.
struct SOValue {
  std::string key;
  int type = TYPE_UNDEFINED;
  std::string string_val;
  bool bool_val = false;
  int int_val = 0;
  double double_val = 0;
  bool operator==(const SOValue&) const = default;
};

// The former client's settings, in the order of their file.
struct SharedObject {
  std::vector<SOValue> values;
  SOValue Get(std::string_view keyword) const;  // the first of that name; TYPE_UNDEFINED without one
};

class SharedObjectParser {
 public:
  // A missing file gives an empty object; one that breaks off or can't be read throws a std::runtime_error.
  static SharedObject Parse(const std::filesystem::path& file);
  static SharedObject ParseBytes(std::string_view bytes);
};

}  // namespace stelmaran

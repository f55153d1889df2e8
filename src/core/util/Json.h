#pragma once
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <vector>

namespace stelmaran {

using Json = nlohmann::ordered_json;

template <class T>
constexpr bool isVector = false;
template <class T>
constexpr bool isVector<std::vector<T>> = true;

// A record as an object of its members, in their order; an absent value is null.
template <class T>
Json ToJson(const T& value) {
  if constexpr (requires { T::Members([](auto&&...) {}); }) {
    Json object = Json::object();
    T::Members([&](const char* name, auto member) { object[name] = ToJson(value.*member); });
    return object;
  } else if constexpr (isVector<T>) {
    Json array = Json::array();
    for (const auto& item : value) array.push_back(ToJson(item));
    return array;
  } else if constexpr (requires { value.has_value(); }) {
    return value ? ToJson(*value) : Json();
  } else {
    return value;
  }
}

// The other way; what the text doesn't name keeps its value. Throws a Json::exception for a value of another
// kind.
template <class T>
void FromJson(const Json& json, T& value) {
  if constexpr (requires { T::Members([](auto&&...) {}); }) {
    T::Members([&](const char* name, auto member) {
      if (auto found = json.find(name); found != json.end() && !found->is_null())
        FromJson(*found, value.*member);
    });
  } else if constexpr (isVector<T>) {
    value.clear();
    for (const auto& item : json) FromJson(item, value.emplace_back());
  } else {
    json.get_to(value);
  }
}

// Never fails: bytes that are no UTF-8 are replaced.
inline std::string JsonText(const Json& json, int indent = -1) {
  return json.dump(indent, ' ', false, Json::error_handler_t::replace);
}

}  // namespace stelmaran

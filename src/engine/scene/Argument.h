#pragma once
#include <string>
#include <type_traits>
#include <variant>

#include "engine/core/Math.h"

namespace engine {

class Object;

// What a named message, a handler or an animation event may carry.
using Argument = std::variant<std::monostate, bool, int, float, std::string, Rect, Object*>;

// The argument as the receiver wants it: numbers convert into each other, what doesn't fit reads as zero or
// none.
template <class T>
T ReadArgument(const Argument& argument) {
  return std::visit(
      [](const auto& value) -> T {
        using V = std::decay_t<decltype(value)>;
        if constexpr (std::is_same_v<V, T> || (std::is_arithmetic_v<V> && std::is_arithmetic_v<T>)) {
          return T(value);
        } else {
          return T{};
        }
      },
      argument);
}

}  // namespace engine

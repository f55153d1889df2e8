#pragma once
#include <functional>
#include <string>
#include <vector>

namespace stelmaran {

class ServerObject;

// A place where a familiar can be met.
struct FamiliarPlace {
  // Without those that the books don't know.
  static std::vector<FamiliarPlace> listFromServerObject(const ServerObject& reply);
  void Visit() const;  // opens its window, or tells why not

  std::string title;
  std::function<void()> open;  // none: its event isn't running
};

}  // namespace stelmaran

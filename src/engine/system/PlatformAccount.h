#pragma once
#include <memory>
#include <string>

namespace engine {

// Who is signed in to the platform that the game runs on, such as a store's game service. This class itself
// is the absent service.
class PlatformAccount {
 public:
  virtual ~PlatformAccount() = default;
  static PlatformAccount& Get() { return *current; }
  static void Use(std::unique_ptr<PlatformAccount> service) { current = std::move(service); }

  virtual std::string GetUserId() const { return {}; }  // empty: nobody

 private:
  static inline std::unique_ptr<PlatformAccount> current = std::make_unique<PlatformAccount>();
};

}  // namespace engine

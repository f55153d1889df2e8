#pragma once
#include <memory>
#include <string>

namespace engine {

// Shows web pages outside the game. Addresses may come from game data or chat: only http and https are
// opened.
class SystemBrowser {
 public:
  virtual ~SystemBrowser() = default;
  static SystemBrowser& Get() { return *current; }
  static void Use(std::unique_ptr<SystemBrowser> browser) { current = std::move(browser); }

  void Open(const std::string& url);

 protected:
  virtual void Show(const std::string& url);

 private:
  static inline std::unique_ptr<SystemBrowser> current = std::make_unique<SystemBrowser>();
};

}  // namespace engine

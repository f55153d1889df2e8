#pragma once
#include <string>

#include "engine/system/Service.h"

namespace engine {

// Shows web pages outside the game. Addresses may come from game data or chat: only http and https are
// opened.
class SystemBrowser : public Service<SystemBrowser> {
 public:
  void Open(const std::string& url);

 protected:
  virtual void Show(const std::string& url);
};

}  // namespace engine

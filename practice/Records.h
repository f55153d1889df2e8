#pragma once
#include <filesystem>

#include "net/ServerObject.h"

struct sqlite3;

namespace practice {

using stelmaran::ServerObject;

// Everything that outlives the server, in one file: objects under names such as "hero/7".
class Records {
 public:
  explicit Records(const std::filesystem::path& file);  // in memory when empty
  ~Records();
  Records(const Records&) = delete;

  ServerObject Get(const std::string& name);  // empty when there is none
  void Put(const std::string& name, const ServerObject& object);
  std::vector<std::string> Names(const std::string& prefix);
  int NextId();  // 1, 2, 3…

 private:
  class Statement;
  sqlite3* file = nullptr;
};

}  // namespace practice

#pragma once
#include <filesystem>

namespace engine {

// Many files in one, as downloads come: first a line for each, "LENGTH PATH", and an empty line, then all the
// files. Only the index is kept; a file is read when it is asked for.
class AssetBundle {
 public:
  static std::string Pack(const std::filesystem::path& folder);
  // None, and a log entry, when it is damaged.
  static std::shared_ptr<const AssetBundle> Open(const std::filesystem::path& file);

  struct Part {
    size_t from, length;
  };
  const std::map<std::string, Part>& parts() const { return index; }  // by path
  std::optional<std::string> Read(const Part& part) const;

 private:
  std::filesystem::path file;
  std::map<std::string, Part> index;
};

}  // namespace engine

#include "engine/system/AssetBundle.h"

#include <fstream>
#include <sstream>

namespace fs = std::filesystem;

namespace engine {

std::string AssetBundle::Pack(const fs::path& folder) {
  std::map<std::string, fs::path> files;
  for (auto& file : fs::recursive_directory_iterator(folder))
    if (file.is_regular_file()) files[file.path().lexically_relative(folder).generic_string()] = file.path();
  std::ostringstream index, content;
  for (auto& [path, file] : files) {
    index << fs::file_size(file) << ' ' << path << '\n';
    if (fs::file_size(file) > 0) content << std::ifstream(file, std::ios::binary).rdbuf();
  }
  return index.str() + '\n' + content.str();
}

std::shared_ptr<const AssetBundle> AssetBundle::Open(const fs::path& file) {
  auto bundle = std::make_shared<AssetBundle>();
  bundle->file = file;
  std::ifstream in(file, std::ios::binary);
  std::error_code missing;
  const size_t size = fs::file_size(file, missing);
  size_t next = 0;
  while (in && in.peek() != '\n') {
    size_t length = 0;
    std::string path;
    if (!(in >> length) || length > size || in.get() != ' ' || !std::getline(in, path))
      in.setstate(in.failbit);
    bundle->index[path] = {next, length};
    next += length;
  }
  const size_t begin = in ? size_t(in.tellg()) + 1 : 0;
  if (missing || begin == 0 || begin + next != size) {
    Log::Error(fmt::format("{} is no asset bundle, or a damaged one", file.string()));
    return nullptr;
  }
  for (auto& entry : bundle->index) entry.second.from += begin;
  return bundle;
}

std::optional<std::string> AssetBundle::Read(const Part& part) const {
  std::string bytes(part.length, '\0');
  std::ifstream in(file, std::ios::binary);
  if (in.seekg(std::streamoff(part.from)).read(bytes.data(), std::streamsize(part.length))) return bytes;
  Log::Error(fmt::format("{} can't be read", file.string()));
  return {};
}

}  // namespace engine

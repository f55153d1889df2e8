#pragma once
#include <filesystem>

namespace practice {

// Answers one HTTP request, given whole, with one whole response. Hands out the files below a folder, also in
// parts, and writes its own ports for %LINK_PORT% and %HTTP_PORT% in documents. A folder comes as one asset
// bundle, and "NAME.brelvix" as the manifest of the folders beside it.
class HttpSide {
 public:
  HttpSide(std::filesystem::path root, int linkPort, int secondPort, int httpPort)
      : root(std::move(root)), linkPort(linkPort), secondPort(secondPort), httpPort(httpPort) {}
  std::string Respond(const std::string& request) const;

  // Hears of each POST: its path, and the fields of its query.
  using Fields = std::map<std::string, std::string>;
  std::function<void(const std::string& path, Fields fields)> onPost;

 private:
  std::filesystem::path root;
  int linkPort, secondPort, httpPort;
};

}  // namespace practice

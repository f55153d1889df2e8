#include "practice/HttpSide.h"

#include <fstream>
#include <sstream>

namespace practice {

namespace {

std::string HttpReply(std::string_view status, std::string_view headers = {}, std::string_view body = {},
                      size_t length = std::string::npos) {
  return fmt::format("HTTP/1.1 {}\r\nContent-Length: {}\r\nConnection: close\r\n{}\r\n{}", status,
                     length == std::string::npos ? body.size() : length, headers, body);
}

void ReplaceAll(std::string& text, std::string_view from, const std::string& to) {
  for (size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size())
    text.replace(at, from.size(), to);
}

}  // namespace

std::string HttpSide::Respond(const std::string& request) const {
  std::istringstream line(request);
  std::string method, path;
  line >> method >> path;
  if (method == "POST") return HttpReply("200 OK");
  if (method != "GET" && method != "HEAD") return HttpReply("405 Method Not Allowed");

  auto file =
      std::filesystem::weakly_canonical(root / path.substr(path.starts_with('/'), path.find('?') - 1));
  auto inside = std::filesystem::weakly_canonical(root).string() + "/";
  std::ifstream stream(file, std::ios::binary);
  if (!file.string().starts_with(inside) || !std::filesystem::is_regular_file(file))
    return HttpReply("404 Not Found");
  std::string body{std::istreambuf_iterator<char>(stream), {}};
  if (file.extension() == ".xml" || file.extension() == ".json")
    for (auto [name, port] : {std::pair{"%LINK_PORT%", linkPort}, {"%HTTP_PORT%", httpPort}})
      ReplaceAll(body, name, std::to_string(port));

  auto tag = fmt::format("\"{}-{}\"", body.size(),
                         std::filesystem::last_write_time(file).time_since_epoch().count());
  auto headers = "Accept-Ranges: bytes\r\nETag: " + tag + "\r\n";
  if (method == "HEAD") return HttpReply("200 OK", headers, {}, body.size());
  size_t range = request.find("\r\nRange: bytes=");
  bool isOther = request.find("\r\nIf-Range: ") != std::string::npos &&
                 request.find("If-Range: " + tag) == std::string::npos;
  if (range == std::string::npos || isOther) return HttpReply("200 OK", headers, body);
  size_t first = std::strtoull(request.c_str() + range + 15, nullptr, 10);
  if (first >= body.size()) return HttpReply("416 Range Not Satisfiable");
  headers += fmt::format("Content-Range: bytes {}-{}/{}\r\n", first, body.size() - 1, body.size());
  return HttpReply("206 Partial Content", headers, std::string_view(body).substr(first));
}

}  // namespace practice

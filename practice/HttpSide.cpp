/*
 * Answers one HTTP request, given as text, with the full text of the reply. A POST goes to a
 * callback; GET and HEAD serve what lies under the root folder. Files go out as they are, folders
 * packed as asset bundles, and a manifest is made up on the spot. Port marks in XML and JSON are
 * filled in before the tag, length and range are worked out, so these fit the bytes that are sent.
 */
#include "practice/HttpSide.h"

#include <fstream>
#include <sstream>

#include "core/util/Codec.h"
#include "engine/system/AssetBundle.h"

namespace fs = std::filesystem;

namespace practice {

namespace {

// `length` is for HEAD, which must tell the size of a body that it does not send.
std::string HttpReply(std::string_view status, std::string_view headers = {}, std::string_view body = {},
                      size_t length = std::string::npos) {
  return fmt::format("HTTP/1.1 {}\r\nContent-Length: {}\r\nConnection: close\r\n{}\r\n{}", status,
                     length == std::string::npos ? body.size() : length, headers, body);
}

void ReplaceAll(std::string& text, std::string_view from, const std::string& to) {
  // Goes on behind the inserted text, so a replacement that contains `from` is not replaced again.
  for (size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size())
    text.replace(at, from.size(), to);
}

HttpSide::Fields FieldsOfQuery(const std::string& query) {
  HttpSide::Fields fields;
  std::istringstream pairs(query);
  // Reads up to "=" for the name, then up to "&" for the value: "a=1&b=2" gives two fields. A
  // repeated name keeps its last value.
  for (std::string name; std::getline(pairs, name, '=');) std::getline(pairs, fields[name], '&');
  return fields;
}

std::string ReadAll(const fs::path& file) {
  std::ifstream in(file, std::ios::binary);
  return {std::istreambuf_iterator<char>(in), {}};
}

// The folders beside it, as the asset bundles that they are handed out as.
std::string ListBundles(const fs::path& folder) {
  // A set sorts the folders, since a directory is listed in no fixed order. The manifest, and with
  // it its tag, stays the same while the folders do.
  std::set<fs::path> bundles;
  for (auto& entry : fs::directory_iterator(folder))
    if (entry.is_directory()) bundles.insert(entry.path());
  std::string manifest;
  for (auto& bundle : bundles) {
    std::istringstream bytes(engine::AssetBundle::Pack(bundle));
    manifest += fmt::format("{}  {}\n", stelmaran::Util::SHA256(bytes), bundle.filename().string());
  }
  return manifest;
}

}  // namespace

std::string HttpSide::Respond(const std::string& request) const {
  std::istringstream line(request);
  std::string method, path;
  line >> method >> path;
  if (method == "POST") {
    // Without a "?" the whole path counts as path and the fields are empty. Both limits keep
    // substr within the text.
    size_t query = std::min(path.find('?'), path.size());
    if (onPost) onPost(path.substr(0, query), FieldsOfQuery(path.substr(std::min(query + 1, path.size()))));
    return HttpReply("200 OK");
  }
  if (method != "GET" && method != "HEAD") return HttpReply("405 Method Not Allowed");

  // The leading slash is dropped, because joining an absolute path would replace the root. The
  // count is one less for it: "/a/b.xml?v=2" gives "a/b.xml".
  auto file = fs::weakly_canonical(root / path.substr(path.starts_with('/'), path.find('?') - 1));
  // Both paths are resolved before comparing, so ".." has no effect on the test. The final slash
  // keeps a neighbour such as "root2" from matching "root".
  auto inside = fs::weakly_canonical(root).string() + "/";
  // A manifest need not exist as a file; its folder is enough.
  bool isManifest = file.extension() == ".brelvix" && fs::is_directory(file.parent_path());
  if (!file.string().starts_with(inside) || !(fs::exists(file) || isManifest))
    return HttpReply("404 Not Found");
  std::string body = isManifest               ? ListBundles(file.parent_path())
                     : fs::is_directory(file) ? engine::AssetBundle::Pack(file)
                                              : ReadAll(file);
  if (file.extension() == ".xml" || file.extension() == ".json")
    for (auto [name, port] :
         {std::pair{"%LINK_PORT%", linkPort}, {"%SECOND_PORT%", secondPort}, {"%HTTP_PORT%", httpPort}})
      ReplaceAll(body, name, std::to_string(port));

  auto tag = fmt::format("\"{:x}\"", std::hash<std::string>()(body));
  auto headers = "Accept-Ranges: bytes\r\nETag: " + tag + "\r\n";
  if (method == "HEAD") return HttpReply("200 OK", headers, {}, body.size());
  size_t range = request.find("\r\nRange: bytes=");
  // The client holds part of a body with another tag. The rest of this one would not fit it, so it
  // gets the whole.
  bool isOther = request.find("\r\nIf-Range: ") != std::string::npos &&
                 request.find("If-Range: " + tag) == std::string::npos;
  if (range == std::string::npos || isOther) return HttpReply("200 OK", headers, body);
  // 15 is the length of the header text searched for, line break included.
  size_t first = std::strtoull(request.c_str() + range + 15, nullptr, 10);
  if (first >= body.size()) return HttpReply("416 Range Not Satisfiable");
  // The part runs to the end of the body: from 100 in a body of 1000 it is "bytes 100-999/1000".
  headers += fmt::format("Content-Range: bytes {}-{}/{}\r\n", first, body.size() - 1, body.size());
  return HttpReply("206 Partial Content", headers, std::string_view(body).substr(first));
}

}  // namespace practice

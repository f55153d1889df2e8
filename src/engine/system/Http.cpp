#include "engine/system/Http.h"

#include <fstream>

#include "engine/scene/Lifecycle.h"
#include "engine/scene/Loop.h"
#include "engine/system/WallClock.h"

namespace fs = std::filesystem;

namespace engine {

namespace {

constexpr size_t longestText = 64 << 20;

fs::path Beside(const fs::path& file, const char* ending) { return fs::path(file) += ending; }

std::string FirstLine(const fs::path& file) {
  std::string line;
  std::ifstream in(file);
  std::getline(in, line);
  return line;
}

std::string Header(CURL* handle, const char* name) {
  curl_header* header = nullptr;
  return curl_easy_header(handle, name, 0, CURLH_HEADER, -1, &header) == CURLHE_OK ? header->value : "";
}

bool IsOfThisMachine(std::string_view url) {
  if (!url.starts_with("http://")) return false;
  url.remove_prefix(std::size("http://") - 1);
  std::string_view host = url.substr(0, url.find('/'));
  if (size_t port = host.find_last_not_of("0123456789"); port != host.npos && host[port] == ':')
    host = host.substr(0, port);
  return host == "localhost" || host == "127.0.0.1" || host == "[::1]";
}

}  // namespace

float HttpRequest::Progress() const {
  if (done) return error.empty() ? 1 : 0;
  curl_off_t length = 0, come = 0;
  curl_easy_getinfo(handle.get(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
  curl_easy_getinfo(handle.get(), CURLINFO_SIZE_DOWNLOAD_T, &come);
  return length > 0 ? float(double(resumedAt + come) / double(resumedAt + length)) : 0;
}

void HttpRequest::Cancel() {
  if (done) return;
  done = true;
  error = "cancelled";
  part.reset();
}

// The document begins to come: either the rest that we asked for, or all of it.
bool HttpRequest::Open() {
  if (status == 206) {
    std::string rest = fmt::format("bytes {}-", resumedAt);
    if (resumedAt == 0 || !Header(handle.get(), "Content-Range").starts_with(rest)) return false;
    part.reset(std::fopen(Beside(target, ".part").c_str(), "ab"));
    return bool(part);
  }
  resumedAt = size = 0;
  std::string tag = Header(handle.get(), "ETag");
  std::ofstream(Beside(target, ".tag")) << (tag.empty() ? Header(handle.get(), "Last-Modified") : tag);
  part.reset(std::fopen(Beside(target, ".part").c_str(), "wb"));
  return bool(part);
}

size_t HttpRequest::Receive(char* bytes, size_t, size_t count, void* data) {
  auto& request = *static_cast<HttpRequest*>(data);
  request.ReadStatus();
  if (request.target.empty() || request.status >= 300) {
    if (request.text.size() + count > longestText) return 0;
    request.text.append(bytes, count);
    return count;
  }
  if (!request.part && !request.Open()) return 0;
  if ((request.size += int64_t(count)) > request.largest) return 0;
  return std::fwrite(bytes, 1, count, request.part.get());
}

void HttpRequest::ReadStatus() {
  long code = 0;
  curl_easy_getinfo(handle.get(), CURLINFO_RESPONSE_CODE, &code);
  status = int(code);
}

void HttpRequest::Finish(CURLcode result) {
  ReadStatus();
  if (result == CURLE_OK && status / 100 != 2) error = fmt::format("the server answered {}", status);
  if (result != CURLE_OK) error = curl_easy_strerror(result);
  if (!target.empty()) {
    std::error_code problem;
    bool tooLarge = size > largest || result == CURLE_FILESIZE_EXCEEDED;
    if (tooLarge) error = "the document is too large";
    if (error.empty() && ((!part && !Open()) || std::fflush(part.get()) != 0))
      error = "the file can't be written";
    part.reset();
    if (error.empty()) fs::rename(Beside(target, ".part"), target, problem);
    if (problem) error = problem.message();
    // What we have doesn't fit the document any more (416): the next try starts anew.
    if (error.empty() || status == 416 || tooLarge) fs::remove(Beside(target, ".tag"), problem);
    if (tooLarge) fs::remove(Beside(target, ".part"), problem);
  }
  done = true;
  Lifecycle::Guard([&] { completed.Raise(); });
}

Http& Http::Instance() {
  static Http http;
  static const bool joined = (Loop::Network().Add(&forever, [] { http.Update(); }), true);
  (void)joined;
  return http;
}

bool Http::IsSafe(std::string_view url) { return url.starts_with("https://") || IsOfThisMachine(url); }

Http::Http() {
  curl_global_init(CURL_GLOBAL_DEFAULT);
  multi = curl_multi_init();
}

Http::~Http() {
  for (auto& request : running) curl_multi_remove_handle(multi, request->handle.get());
  curl_multi_cleanup(multi);
}

std::shared_ptr<HttpRequest> Http::Get(const std::string& url, double seconds) {
  auto request = Create(url);
  curl_easy_setopt(request->handle.get(), CURLOPT_TIMEOUT_MS, long(seconds * 1000));
  return request;
}

std::shared_ptr<HttpRequest> Http::Post(const std::string& url, const HttpFields& form, double seconds) {
  auto request = Get(url, seconds);
  auto escape = [](const std::string& text) {
    std::unique_ptr<char, decltype(&curl_free)> escaped(
        curl_easy_escape(nullptr, text.c_str(), int(text.size())), curl_free);
    return std::string(escaped.get());
  };
  std::string body;
  for (auto& [name, value] : form) body += (body.empty() ? "" : "&") + escape(name) + "=" + escape(value);
  curl_easy_setopt(request->handle.get(), CURLOPT_POSTFIELDSIZE, long(body.size()));
  curl_easy_setopt(request->handle.get(), CURLOPT_COPYPOSTFIELDS, body.c_str());
  return request;
}

std::shared_ptr<HttpRequest> Http::Download(const std::string& url, const fs::path& file, double seconds,
                                            int64_t largest) {
  auto request = Create(url);
  CURL* handle = request->handle.get();
  request->target = file;
  request->largest = largest;
  curl_easy_setopt(handle, CURLOPT_MAXFILESIZE_LARGE, curl_off_t(largest));  // if its length is told
  curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
  curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, std::max(1L, std::lround(seconds)));

  std::error_code none;
  auto come = fs::file_size(Beside(file, ".part"), none);
  std::string tag = FirstLine(Beside(file, ".tag"));
  if (none || come == 0 || tag.empty()) return request;
  request->resumedAt = request->size = int64_t(come);
  request->headers.reset(curl_slist_append(nullptr, ("If-Range: " + tag).c_str()));
  curl_easy_setopt(handle, CURLOPT_HTTPHEADER, request->headers.get());
  curl_easy_setopt(handle, CURLOPT_RANGE, fmt::format("{}-", come).c_str());
  return request;
}

std::shared_ptr<HttpRequest> Http::Create(const std::string& url) {
  auto request = std::make_shared<HttpRequest>();
  CURL* handle = curl_easy_init();
  request->handle.reset(handle);
  curl_easy_setopt(handle, CURLOPT_URL, url.c_str());
  curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, url.starts_with("https:") ? "https" : "http,https");
  curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
  curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
  if (IsOfThisMachine(url)) curl_easy_setopt(handle, CURLOPT_NOPROXY, "*");  // a proxy would look on its own
  curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &HttpRequest::Receive);
  curl_easy_setopt(handle, CURLOPT_WRITEDATA, request.get());
  curl_multi_add_handle(multi, handle);  // begins with the next Update
  running.push_back(request);
  return request;
}

void Http::Update() {
  std::erase_if(running, [this](auto& request) {
    if (request->done) curl_multi_remove_handle(multi, request->handle.get());
    return request->done;
  });
  int left;
  curl_multi_perform(multi, &left);
  while (left > 0 && WallClock::IsStepped()) {
    curl_multi_poll(multi, nullptr, 0, 100, nullptr);
    curl_multi_perform(multi, &left);
  }
  while (CURLMsg* message = curl_multi_info_read(multi, &left)) {
    CURLcode result = message->data.result;
    auto request = std::find_if(running.begin(), running.end(),
                                [&](auto& r) { return r->handle.get() == message->easy_handle; });
    auto finished = *request;
    if (!finished->done) finished->Finish(result);  // its listeners may start or cancel others
  }
}

}  // namespace engine

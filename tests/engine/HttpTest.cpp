#include "engine/system/Http.h"

#include <gtest/gtest.h>

#include "tests/support/HttpPeer.h"
#include "tests/support/TempFolder.h"

using engine::Http;
using engine::HttpRequest;

namespace {

void Finish(Http& http, const std::shared_ptr<HttpRequest>& request) {
  while (!request->IsDone()) {
    http.Update();
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
}

std::string Content(const std::filesystem::path& file) {
  std::ifstream in(file, std::ios::binary);
  return {std::istreambuf_iterator<char>(in), {}};
}

TEST(HttpTest, GetsAndPosts) {
  setenv("http_proxy", "http://127.0.0.1:1", 1);  // is not for this machine
  HttpPeer peer([](const std::string& request) {
    if (request.starts_with("GET /news ")) return HttpPeer::Ok("all quiet");
    if (request.starts_with("GET /moved "))
      return std::string("HTTP/1.1 302 Found\r\nLocation: /news\r\n\r\n");
    if (request.starts_with("GET /trap "))
      return std::string("HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\n\r\n");
    if (request.starts_with("POST /log ")) return HttpPeer::Ok(request.substr(request.find("\r\n\r\n") + 4));
    return std::string("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone");
  });
  Http http;
  struct {
    std::shared_ptr<HttpRequest> request;
    int status;
    const char* text;
    bool fails;
  } cases[] = {
      {http.Get(peer.Url("/news")), 200, "all quiet", false},
      {http.Get(peer.Url("/moved")), 200, "all quiet", false},
      {http.Get(peer.Url("/nothing")), 404, "gone", true},
      {http.Get(peer.Url("/trap")), 302, "", true},
      {http.Get("file:///etc/passwd"), 0, "", true},
      {http.Get("http://127.0.0.1:1/"), 0, "", true},
      {http.Post(peer.Url("/log"), {{"text", "1 + 1 = 2 & more"}, {"tag", "é"}}), 200,
       "text=1%20%2B%201%20%3D%202%20%26%20more&tag=%C3%A9", false},
  };
  for (auto& [request, status, text, fails] : cases) {
    Finish(http, request);
    EXPECT_EQ(request->Status(), status);
    EXPECT_EQ(request->Text(), text);
    EXPECT_EQ(!request->Error().empty(), fails) << request->Error();
  }
}

TEST(HttpTest, GivesUpWhenNoAnswerComes) {
  std::atomic<bool> over = false;
  HttpPeer peer([&](auto&) {
    while (!over) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    return "";
  });
  Http http;
  auto request = http.Get(peer.Url("/"), 0.05);
  Finish(http, request);
  over = true;
  EXPECT_FALSE(request->Error().empty());
}

TEST(HttpTest, TellsOnceWhoListensButNotAfterCancel) {
  HttpPeer peer([](auto&) { return HttpPeer::Ok(""); });
  Http http;
  engine::Mortal listener;
  int heard = 0;
  auto cancelled = http.Get(peer.Url("/")), request = http.Get(peer.Url("/"));
  cancelled->completed.Add(&listener, [&] { ADD_FAILURE(); });
  request->completed.Add(&listener, [&] { ++heard; });
  cancelled->Cancel();
  Finish(http, request);
  http.Update();
  EXPECT_EQ(heard, 1);
  EXPECT_EQ(request->Error(), "");
}

TEST(HttpTest, ResumesAnInterruptedDownload) {
  const std::string document(100'000, 'x');
  std::string tag = "\"one\"";
  std::vector<std::string> requests;
  bool interrupt = true;
  HttpPeer peer([&](const std::string& request) {
    requests.push_back(request);
    std::string headers = "ETag: " + tag + "\r\n";
    auto range = request.find("Range: bytes=");
    if (range != request.npos && request.find("If-Range: " + tag) != request.npos) {
      size_t from = std::stoul(request.substr(range + 13));
      return fmt::format(
                 "HTTP/1.1 206 Partial Content\r\nContent-Length: {}\r\nContent-Range: bytes "
                 "{}-{}/{}\r\n\r\n",
                 document.size() - from, from, document.size() - 1, document.size()) +
             std::string(document.size() - from, 'y');
    }
    std::string answer = HttpPeer::Ok(document, headers);
    return interrupt ? answer.substr(0, answer.size() - 40'000) : answer;
  });

  TempFolder folder;
  auto file = folder.path / "bundle";
  auto download = [&] {
    Http http;
    auto request = http.Download(peer.Url("/bundle"), file);
    Finish(http, request);
    return request->Error().empty();
  };
  EXPECT_FALSE(download());
  EXPECT_FALSE(std::filesystem::exists(file));
  EXPECT_TRUE(download());
  EXPECT_EQ(Content(file), std::string(60'000, 'x') + std::string(40'000, 'y'));

  // Another document by now: nothing of the old one may stay.
  EXPECT_FALSE(download());
  tag = "\"two\"";
  interrupt = false;
  EXPECT_TRUE(download());
  EXPECT_EQ(Content(file), document);
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path), {}), 1);
}

TEST(HttpTest, KeepsNothingOfADocumentThatIsTooLarge) {
  bool tellsLength = true;
  HttpPeer peer([&](auto&) {
    std::string body(100'000, 'x');
    return tellsLength ? HttpPeer::Ok(body, "ETag: \"one\"\r\n") : "HTTP/1.1 200 OK\r\n\r\n" + body;
  });
  TempFolder folder;
  for (auto [length, largest, comes] :
       {std::tuple{true, 100'000, true}, {true, 99'999, false}, {false, 99'999, false}}) {
    tellsLength = length;
    std::filesystem::remove(folder.path / "bundle");
    Http http;
    auto request = http.Download(peer.Url("/bundle"), folder.path / "bundle", 30, largest);
    Finish(http, request);
    EXPECT_EQ(request->Error().empty(), comes) << request->Error();
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path), {}), comes) << "no part stays";
  }
}

}  // namespace

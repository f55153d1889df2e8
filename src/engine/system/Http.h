#pragma once
#include <curl/curl.h>

#include <filesystem>

namespace engine {

// One request of Http: goes on by itself, whether or not somebody holds it.
class HttpRequest : public Mortal {
 public:
  Event<> completed;  // also after an error; never after Cancel

  bool IsDone() const { return done; }
  const std::string& Error() const { return error; }  // what went wrong, in words; empty when all is well
  int Status() const { return status; }               // such as 404; 0 while there is no answer
  const std::string& Text() const { return text; }    // what came back, unless it went to a file
  float Progress() const;                             // 0 to 1; 0 while the length isn't known
  void Cancel();

 private:
  friend class Http;
  struct Free {
    void operator()(CURL* handle) const { curl_easy_cleanup(handle); }
    void operator()(curl_slist* list) const { curl_slist_free_all(list); }
    void operator()(FILE* file) const { std::fclose(file); }
  };
  static size_t Receive(char* bytes, size_t, size_t count, void* request);
  void ReadStatus();
  bool Open();
  void Finish(CURLcode result);

  std::unique_ptr<CURL, Free> handle;
  std::unique_ptr<curl_slist, Free> headers;
  bool done = false;
  int status = 0;
  std::string error, text;

  // A download grows beside its target and takes the target's name when it is complete.
  std::filesystem::path target;
  std::unique_ptr<FILE, Free> part;
  int64_t resumedAt = 0, size = 0, largest = 0;
};

// For routines.
inline Until Answered(std::shared_ptr<HttpRequest> request) {
  return {[request] { return request->IsDone(); }};
}

using HttpFields = std::vector<std::pair<std::string, std::string>>;

// HTTP without waiting: all requests advance in Update, once a frame. Only http and https, also when
// redirected, and never from https to http.
class Http {
 public:
  static Http& Instance();

  // Whether nobody on the way could change the answer: by https, or from this machine itself.
  static bool IsSafe(std::string_view url);

  Http();
  ~Http();
  Http(const Http&) = delete;

  // `seconds` limits the whole exchange.
  std::shared_ptr<HttpRequest> Get(const std::string& url, double seconds = 30);
  std::shared_ptr<HttpRequest> Post(const std::string& url, const HttpFields& form, double seconds = 30);
  // Goes on where an earlier download to that file was interrupted, if the server still has the same
  // document. `seconds` limits how long nothing may come; nothing is kept of a document above `largest`
  // bytes.
  std::shared_ptr<HttpRequest> Download(const std::string& url, const std::filesystem::path& file,
                                        double seconds = 30, int64_t largest = 512 << 20);
  void Update();

 private:
  std::shared_ptr<HttpRequest> Create(const std::string& url);

  CURLM* multi;
  std::vector<std::shared_ptr<HttpRequest>> running;
};

}  // namespace engine

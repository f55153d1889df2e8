#pragma once
#include <filesystem>
#include <future>

#include "engine/system/Http.h"

namespace stelmaran {

// One bundle on its way. What comes counts only when its hash is the right one; a failure is tried again, but
// not for ever. Destroyed before its end, it leaves what has come for the next time.
class AssetBundleRequestEntry {
 public:
  AssetBundleRequestEntry(std::string url, std::string hash, const std::filesystem::path& folder)
      : url(std::move(url)), hash(std::move(hash)), target(folder / this->hash) {}
  ~AssetBundleRequestEntry() {
    if (request) request->Cancel();
  }
  AssetBundleRequestEntry(const AssetBundleRequestEntry&) = delete;

  const std::string url, hash;

  void Step();  // once a frame
  bool IsDone() const { return done; }
  bool HasFailed() const { return triesLeft == 0; }
  float Progress() const { return request ? request->Progress() : 0; }

 private:
  void SendRequest();
  void Fail(const std::string& error);
  std::filesystem::path Unchecked() const { return std::filesystem::path(target) += ".new"; }

  const std::filesystem::path target;
  std::shared_ptr<engine::HttpRequest> request;
  std::future<std::string> found;  // the hash of what came
  double restsUntil = 0;
  int triesLeft = 3;
  bool done = false;
};

}  // namespace stelmaran

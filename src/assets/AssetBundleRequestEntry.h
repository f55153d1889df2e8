#pragma once
#include <filesystem>
#include <future>

#include "engine/system/Http.h"

namespace stelmaran {

// One bundle on its way. What comes counts only when its hash is the right one. Part of a bundle stays for
// the next start, which goes on from there.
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
  bool HasFailed() const { return failed; }
  float Progress() const { return request ? request->Progress() : 0; }

 private:
  void Fail(const std::string& error);

  const std::filesystem::path target;
  std::shared_ptr<engine::HttpRequest> request;
  std::future<std::string> found;  // the hash of what came
  bool done = false, failed = false;
};

}  // namespace stelmaran

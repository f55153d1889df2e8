#include "assets/AssetBundleRequestEntry.h"

#include <fstream>

#include "core/D.h"
#include "core/util/Codec.h"
#include "engine/motion/Clock.h"
#include "engine/system/WallClock.h"

namespace fs = std::filesystem;

namespace stelmaran {

constexpr double secondsBetweenTries = 2;

void AssetBundleRequestEntry::Step() {
  if (done || HasFailed() || engine::Clock::RealNow() < restsUntil) return;
  const fs::path unchecked = Unchecked();
  if (found.valid()) {
    if (!engine::IsFinished(found)) return;
    std::error_code problem;
    if (found.get() == hash) {
      fs::rename(unchecked, target, problem);
      if (problem) return Fail(problem.message());
      done = true;
    } else {
      fs::remove(unchecked, problem);
      Fail("it isn't what the manifest says");
    }
  } else if (!request) {
    SendRequest();
  } else if (request->IsDone()) {
    if (request->IsTooLarge()) triesLeft = 1;
    if (!request->Error().empty()) return Fail(request->Error());
    found = std::async(std::launch::async, [unchecked] {  // a large one would hold up the frame
      std::ifstream in(unchecked, std::ios::binary);
      return Util::SHA256(in);
    });
  }
}

void AssetBundleRequestEntry::SendRequest() {
  D::Log("requestEntry.url " + url);
  request = engine::Http::Instance().Download(url, Unchecked());
}

void AssetBundleRequestEntry::Fail(const std::string& error) {
  engine::Log::Error(fmt::format("Download {} failed with \\nError: {}", url, error));
  --triesLeft;
  request.reset();
  restsUntil = engine::Clock::RealNow() + secondsBetweenTries;
}

}  // namespace stelmaran

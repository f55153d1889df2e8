/*
 * Brings one bundle to disk in steps that the caller drives: fetch it into a ".new" file, hash
 * that on another thread, then rename it to the target if the hash matches. A mismatch deletes the
 * file and ends in failure.
 */
#include "assets/AssetBundleRequestEntry.h"

#include <fstream>

#include "core/D.h"
#include "core/util/Codec.h"
#include "engine/system/WallClock.h"

namespace fs = std::filesystem;

namespace stelmaran {

void AssetBundleRequestEntry::Step() {
  if (done || failed) return;
  const fs::path unchecked = fs::path(target) += ".new";
  // get() empties the future, so both ways out of this branch must set done or failed. Otherwise
  // the next Step would hash the file again.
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
    D::Log("requestEntry.url " + url);
    request = engine::Http::Instance().Download(url, unchecked);
  } else if (request->IsDone()) {
    if (!request->Error().empty()) return Fail(request->Error());
    found = std::async(std::launch::async, [unchecked] {  // a large one would hold up the frame
      std::ifstream in(unchecked, std::ios::binary);
      return Util::SHA256(in);
    });
  }
}

void AssetBundleRequestEntry::Fail(const std::string& error) {
  engine::Log::Error(fmt::format("Download {} failed with \\nError: {}", url, error));
  failed = true;
}

}  // namespace stelmaran

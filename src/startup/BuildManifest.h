#pragma once
#include <string>

#include "engine/core/Members.h"

namespace stelmaran {

// Which build this is. The build service packs it with the game; a build at home has the values below.
struct BuildManifest {
  std::string scmCommitId = "BuildCommitId", scmBranch = "LocalBranch", buildNumber = "0", buildStartTime,
              projectId = "local-build", bundleId, engineVersion, xcodeVersion,
              cloudBuildTargetName = "local-target";
  MEMBERS(BuildManifest, scmCommitId, scmBranch, buildNumber, buildStartTime, projectId, bundleId,
          engineVersion, xcodeVersion, cloudBuildTargetName)

  static const BuildManifest& GetLocalManifest();
  static std::string GetInfoText() { return GetLocalManifest().InfoText(); }
  std::string InfoText() const;  // "9.4.1b215 prod"
};

}  // namespace stelmaran

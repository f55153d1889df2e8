#pragma once
#include <string>

#include "core/util/Json.h"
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

  // ---- The game's own interface names these too, but nobody in the game calls them.
  // Whatever else the build service tells, if it hands its manifest over.
  static void InitBuildManifestObject(Json manifest) { buildManifestObject = std::move(manifest); }
  template <class T>
  static bool TryGetValue(const std::string& key, T& value) {
    value = buildManifestObject.is_object() ? buildManifestObject.value(key, T()) : T();
    return buildManifestObject.is_object();
  }

 private:
  static inline Json buildManifestObject;
};

}  // namespace stelmaran

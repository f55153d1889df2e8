#pragma once
#include "engine/system/AssetBundle.h"

namespace engine {

enum class ResourceType { Layout, Text, Picture, Sound, Font };

// Where a sprite of the packed art lies, in pixels from the top left: on a page, and in the cell that it
// fills.
struct PackedSprite {
  int page;  // the picture "sprites0", "sprites1"…
  int x, y, width, height;
  int left, top, cellWidth, cellHeight;
};

// The files that come with the game, found by type and by path without file ending, in any letter case:
//   Resources::Instance().Read(ResourceType::Layout, "ui/mount/MountWindow")
// Only what was below a root at the start is ever found, so a path from game data can't lead elsewhere.
class Resources {
 public:
  // The folder `resources` of the checkout or installation, then the packed art.
  static Resources& Instance();

  // A file of an earlier root hides the ones of the same name in later roots.
  explicit Resources(const std::vector<std::filesystem::path>& roots);

  // None when there is no such resource.
  std::optional<std::string> Read(ResourceType type, std::string_view path) const;
  const std::filesystem::path* Find(ResourceType type, std::string_view path) const;  // only packed ones

  // What was downloaded lies over the packed assets: "npc/wolf.png" of a bundle is found as
  // "assets/npc/wolf". Of bundles that hold the same file, the first counts. These replace the ones before.
  void SetBundles(std::vector<std::shared_ptr<const AssetBundle>> bundles);
  bool IsBundled(ResourceType type, std::string_view path) const { return FindBundled(type, path); }

  // Small pictures share a few large ones: ask here before asking for a picture of its own.
  const PackedSprite* FindSprite(std::string_view path) const;

  // The paths of all resources of that type below a folder ("" = all), sorted, as they are spelled on disk.
  std::vector<std::string> List(ResourceType type, std::string_view folder) const;

 private:
  struct Entry {
    std::string path;  // without ending
    std::filesystem::path file;
  };
  struct Bundled {
    std::shared_ptr<const AssetBundle> bundle;
    AssetBundle::Part part;
  };
  const Bundled* FindBundled(ResourceType type, std::string_view path) const;

  std::map<std::string, Entry> entries;    // by lower-case path with ending
  std::map<std::string, Bundled> bundled;  // likewise
  std::unordered_map<std::string, PackedSprite> sprites;
};

}  // namespace engine

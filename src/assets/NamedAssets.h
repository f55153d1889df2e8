#pragma once
#include "assets/AssetManager.h"
#include "engine/motion/Routine.h"
#include "engine/system/Resources.h"

namespace stelmaran {

// What the managers of sprites and of layouts share: the packed assets of one folder by their bare names, and
// a key table, which is a text of two columns without a heading.
class NamedAssets : public engine::Mortal {
 public:
  engine::Routine Initialize();  // registers the folder, and reads the packed key table
  void Restore() { initialized = false; }
  // Replaces the former rows, unless the first one already isn't of two columns.
  void LoadCSV(std::string_view text);

 protected:
  struct Kind {
    engine::ResourceType type;
    std::string_view folder, table;
    std::string_view title, word, file;  // what the log calls them, within a line, and the table's file
  };
  explicit NamedAssets(Kind kind) : kind(kind) {}
  virtual void OnAssetsUpdated() = 0;

  template <class T>
  T FindRegistered(std::string_view name) const {
    auto found = registered.find(name);
    return found == registered.end() ? T() : AssetManager::LoadResource<T>(found->second);
  }
  std::optional<std::string> GetName(std::string_view key, bool suppressDebugLog) const;
  size_t keyCount() const { return names.size(); }

 private:
  const Kind kind;
  std::map<std::string, std::string, std::less<>> registered, names;  // paths by name, names by key
  bool initialized = false;
};

}  // namespace stelmaran

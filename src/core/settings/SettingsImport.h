#pragma once
#include <filesystem>
#include <string>

namespace stelmaran {

// The device's settings, as far as the import writes them; every write is kept at once.
class SettingsStore {
 public:
  virtual ~SettingsStore() = default;
  virtual int GetInt(const std::string& key, int defaultValue) = 0;
  virtual void SetInt(const std::string& key, int value) = 0;
  virtual void SetFloat(const std::string& key, float value) = 0;
  virtual void SetString(const std::string& key, const std::string& value) = 0;
  virtual void SetFlag(const std::string& key,
                       bool value) = 0;                         // with whatever a change of that flag entails
  virtual std::string Digest(const std::string& password) = 0;  // a password is never stored itself
};

namespace Util {

// Where the former client kept its settings; empty on platforms that it never ran on.
std::filesystem::path SharedObjectsFolder(int platform, const std::string& applicationId,
                                          const std::filesystem::path& persistentDataFolder);

// Carries the former client's settings over, if there are any. Throws a std::runtime_error, with nothing
// written, when its file can't be read or names no user.
void GetSharedObjects(const std::filesystem::path& folder, SettingsStore& store);

}  // namespace Util
}  // namespace stelmaran

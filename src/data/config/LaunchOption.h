#pragma once
#include <functional>
#include <map>
#include <optional>
#include <span>
#include <string>

namespace stelmaran {

// An option of the command line, declared where it is used. One with a `drive` takes the player's place once
// the first scene is asked for.
class LaunchOption {
 public:
  using Drive = std::function<void(const std::string& value)>;
  LaunchOption(const std::string& name, std::string argument, std::string help, Drive drive = {});

  explicit operator bool() const { return given.has_value(); }
  std::string ValueOr(const std::string& usual) const { return given.value_or(usual); }

  static std::string Read(std::span<char* const> words);  // what is wrong with them, if anything
  static std::string Help();
  static bool AnyDrives();
  static void StartDrivers();

 private:
  static std::map<std::string, LaunchOption*>& All();
  virtual bool IsDriver() const { return bool(drive); }

  std::string argument, help;
  Drive drive;
  std::optional<std::string> given;
};

// One whose drive only prepares the game, and leaves the playing to the player.
class PreparingOption : public LaunchOption {
 public:
  using LaunchOption::LaunchOption;

 private:
  bool IsDriver() const override { return false; }
};

}  // namespace stelmaran

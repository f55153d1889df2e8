#include "data/config/LaunchOption.h"

namespace stelmaran {

LaunchOption::LaunchOption(const std::string& name, std::string argument, std::string help, Drive drive)
    : argument(std::move(argument)), help(std::move(help)), drive(std::move(drive)) {
  All()[name] = this;
}

std::map<std::string, LaunchOption*>& LaunchOption::All() {
  static std::map<std::string, LaunchOption*> options;
  return options;
}

std::string LaunchOption::Read(std::span<char* const> words) {
  for (auto word = words.begin(); word != words.end(); ++word) {
    auto found = All().find(*word);
    if (found == All().end()) return fmt::format("unknown option {}", *word);
    auto& [name, option] = *found;
    bool takesValue = !option->argument.empty();
    if (takesValue && ++word == words.end()) return fmt::format("{} needs its {}", name, option->argument);
    option->given = takesValue ? *word : "";
  }
  return "";
}

std::string LaunchOption::Help() {
  std::string text = "stelmaran [options]\n";
  for (auto& [name, option] : All())
    text += fmt::format("  {:<22}{}\n", name + " " + option->argument, option->help);
  return text;
}

bool LaunchOption::AnyDrives() {
  return std::ranges::any_of(All(),
                             [](auto& entry) { return entry.second->given && entry.second->IsDriver(); });
}

void LaunchOption::StartDrivers() {
  for (auto& [name, option] : All())
    if (option->given && option->drive) option->drive(*option->given);
}

}  // namespace stelmaran

#pragma once
#include <string_view>
#include <vector>

namespace stelmaran {

// What a line that begins with "/" can ask of the chat.
struct ChatCommands {
  enum : int { NONE = -1, HELP, CLEAR, PROFILE, TIME };
  struct Command {
    std::vector<std::string_view> aliases;  // the help lists the first
    std::string_view desc;
  };
  static inline const Command commands[] = {
      {{"help", "h", "info", "i", "all", "options"}, "chat_command_help_desc"},
      {{"clear", "c"}, "chat_command_clear_desc"},
      {{"view", "v", "profile", "p", "player"}, "chat_command_profile_desc"},
      {{"time", "t", "date", "d"}, "chat_command_time_desc"},
  };

  static int getCommand(std::string_view word) {
    for (int command = HELP; command <= TIME; ++command)
      if (std::ranges::count(commands[command].aliases, word)) return command;
    return NONE;
  }
};

}  // namespace stelmaran

#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class CharacterData;
class TeammateData;

// The ways to another player's profile: at once when the client knows the hero, else from the server.
class WindowProfiles {
 public:
  // A name without a herotag finds its namesakes when the id is unknown.
  void ShowPlayer(int charID, WindowPlace place = {}, const std::string& name = "");
  void ShowPlayer(const std::shared_ptr<CharacterData>& hero, WindowPlace place = {});
  void ShowTeammate(const TeammateData& teammate, WindowPlace place = {}, const std::string& name = "");
  void ShowHistoryNames(int charID, int layer);  // at least there
};

}  // namespace stelmaran

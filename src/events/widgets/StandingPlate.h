#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// A rank with its trophy, and what has earned it. Without a rank all its numbers are blank.
class StandingPlate : public engine::Component {
 public:
  static constexpr const char* BLANK = "-";
  void SetStats(int rank, double value, double altValue = 0);
  void SetNames(const std::string& valueName, const std::string& altName);
  void AllowButtons(bool allowed);

  Ref<Button> leaderboardBtn, rewardsBtn;

 private:
  Ref<Text> rankTxt, pointsNameTxt, pointsTxt, altNameTxt, altTxt;
  Ref<Object> trophyImage;

  COMPONENT(StandingPlate, Component, rankTxt, pointsNameTxt, pointsTxt, altNameTxt, altTxt, trophyImage,
            leaderboardBtn, rewardsBtn)
};

}  // namespace stelmaran

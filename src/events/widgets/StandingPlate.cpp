/*
 * Fills a plate with a rank and its values, and names or locks what belongs to it.
 */
#include "events/widgets/StandingPlate.h"

#include "core/Util.h"
#include "ui/framework/widgets/SpriteLibraries.h"

namespace stelmaran {

void StandingPlate::SetStats(int rank, double value, double altValue) {
  // The rank decides for all three numbers: at rank 0 even a value of 500 shows as BLANK, while at
  // rank 1 it is formatted.
  auto shown = [&](double number) { return rank < 1 ? BLANK : Util::NumberFormat(number, false); };
  rankTxt->SetText(shown(rank));
  pointsTxt->SetText(shown(value));
  altTxt->SetText(shown(altValue));
  TrophyHandler::ReplaceTrophy(trophyImage.get(), rank);
}

void StandingPlate::SetNames(const std::string& valueName, const std::string& altName) {
  pointsNameTxt->SetText(valueName);
  altNameTxt->SetText(altName);
}

void StandingPlate::AllowButtons(bool allowed) {
  leaderboardBtn->SetInteractable(allowed);
  rewardsBtn->SetInteractable(allowed);
}

}  // namespace stelmaran

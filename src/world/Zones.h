#pragma once

namespace stelmaran {

// The hero's progress in the campaign.
class Zones {
 public:
  int getHighestCompletedZoneID() const { return highestCompleted; }
  int highestCompleted = 0;
};

}  // namespace stelmaran

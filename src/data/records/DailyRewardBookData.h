#pragma once
#include "data/records/BaseBookItem.h"

namespace stelmaran {

// "DailyRewardBook.xml": what each day's login brings, in calendars that the server names by their link.
struct DailyRewardBookData : BaseBook {
  struct Daily {
    int day = 0;
    RawList<RawItem> lstItem;
    MEMBERS(Daily, day, (lstItem, "items/item"))
  };

  struct Rewards {
    RawText link;
    RawList<Daily> lstDaily;
    MEMBERS(Rewards, link, lstDaily)
  };

  RawList<Rewards> lstRewards;
  MEMBERS(DailyRewardBookData, lstRewards)
};

}  // namespace stelmaran

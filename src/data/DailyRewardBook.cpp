/*
 * Keeps the login calendars as a catalogue of catalogues, first by reward key and then by day.
 * Init refills it from the XML book and the lookups read it; a pointer from Lookup holds only
 * until the next Clear or Init.
 */
#include "data/DailyRewardBook.h"

#include "core/D.h"
#include "data/Catalogue.h"
#include "data/records/DailyRewardBookData.h"
#include "store/model/DailyRewardRef.h"

namespace stelmaran {

namespace {

using Days = Catalogue<DailyRewardRef>;
Catalogue<Days, std::string> dailies;

}  // namespace

void DailyRewardBook::Clear() { dailies.clear(); }

engine::Routine DailyRewardBook::Init(XMLBook::Progress onUpdatedProgress) {
  // Needed first, since Add refuses a key that is already taken and would keep the old records.
  Clear();
  // A second calendar with the same link is skipped with all its days.
  for (const auto& raw : XMLBook::instance().dailyRewardBook->lstRewards)
    if (Days* days = dailies.Add(std::string(raw.link.value_or(""))))
      for (const auto& daily : raw.lstDaily)
        days->Add(daily.day, DailyRewardRef{daily.day, ItemData::FromRecords(daily.lstItem)});
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const DailyRewardRef* DailyRewardBook::Lookup(int day, std::string_view rewardKey) {
  const Days* days = dailies.Find(rewardKey);
  const DailyRewardRef* reward = days ? days->Find(day) : nullptr;
  // An unknown reward key gives null without a word; only a day missing from a known calendar is
  // logged.
  if (days && !reward) D::Log("DailyRewardBook::Lookup ::::::::: DAY NOT EXIST");
  return reward;
}

int DailyRewardBook::getSizeByRewardKey(std::string_view rewardKey) {
  const Days* days = dailies.Find(rewardKey);
  return days ? days->size() : 0;
}

int DailyRewardBook::size() { return dailies.size(); }

}  // namespace stelmaran

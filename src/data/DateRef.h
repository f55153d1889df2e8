#pragma once
#include <functional>
#include <optional>

#include "core/util/Format.h"

namespace stelmaran {

// The time in which something counts, by the server's clock. Without both dates it is long past.
class DateRef {
 public:
  using Date = Util::DateTime;

  DateRef() = default;
  DateRef(std::optional<std::string_view> start, std::optional<std::string_view> end) {
    SetDates(start, end);
  }
  void SetDates(std::optional<std::string_view> start, std::optional<std::string_view> end);
  void SetDates(Date start, Date end) { startDate = start, endDate = end; }

  int64_t getMillisecondsUntilStart(Date from = Now()) const { return (startDate - from).count(); }
  int64_t getMillisecondsUntilEnd(Date from = Now()) const { return (endDate - from).count(); }
  int64_t getMillisecondsDuration() const { return (endDate - startDate).count(); }
  bool getActive(Date at = Now()) const { return startDate < at && at < endDate; }

  auto operator<=>(const DateRef&) const = default;

  Date startDate, endDate;

  static Date Now() { return serverDate(); }
  static std::function<Date()> serverDate;  // the clock of this device until the server tells its own
};

}  // namespace stelmaran

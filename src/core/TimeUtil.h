#pragma once
#include "core/util/Format.h"

namespace stelmaran {

struct TimeUtil {
  static int ToUnixTimestamp(Util::DateTime date) {
    return int(std::chrono::duration_cast<std::chrono::seconds>(date.time_since_epoch()).count());
  }
};

}  // namespace stelmaran

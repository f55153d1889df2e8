#include "core/analytics/AndroidAnalytics.h"

#include <gmock/gmock.h>

using namespace stelmaran;
using testing::ElementsAre;

namespace {

struct ScriptedLibrary : IAndroidWrapper {
  explicit ScriptedLibrary(std::vector<std::string>& calls) : calls(calls) {}
  Value Call(const std::string& method, const std::vector<Value>& arguments) override {
    std::string call = method;
    for (auto& argument : arguments)
      std::visit(
          [&](auto value) {
            if constexpr (fmt::is_formattable<decltype(value)>()) call += fmt::format(" {}", value);
          },
          argument);
    calls.push_back(call);
    return method.ends_with("LongProperty") ? Value(int64_t(1) << 40) : Value();
  }
  void RunWithActivity(const std::function<void(void*)>& call) override { call(nullptr); }
  std::vector<std::string>& calls;
};

TEST(AndroidAnalyticsTest, ReachesTheNativeLibrary) {
  std::vector<std::string> calls;
  AndroidAnalytics analytics(std::make_unique<ScriptedLibrary>(calls));
  analytics.SetCommonPropsCallback([] { return Json{{"level", 3}}; });
  analytics.StartPurchase("gems", 1, "{}");
  analytics.AddEvent("ad_end", "{\"a\":1}");
  analytics.AddSimpleIapTransaction(0.99, "EUR", "gems", "{}");
  EXPECT_EQ(analytics.GetAutoLongProperty("installed"), int64_t(1) << 40);
  EXPECT_EQ(analytics.GetResourceAsInt("shop", "rows", 4), 0);
  EXPECT_THAT(calls, ElementsAre("PembroltAPIAnalyticsStart 0x0",
                                 "PembroltAPIAnalyticsUpdateCommonProps {\"level\":3}",
                                 "PembroltAPIAnalyticsStartPurchase gems 1 {}",
                                 "PembroltAPIAnalyticsAddEvent ad_end {\"a\":1} {\"level\":3}",
                                 "PembroltAPIAnalyticsUpdateCommonProps {\"level\":3}",
                                 "PembroltAPIAddIAPTransactionWithoutReceipt 0.99 EUR gems {}",
                                 "PembroltAPIAnalyticsGetAutoLongProperty installed",
                                 "PembroltAPIAnalyticsGetResourceAsInt shop rows 4"));
}

}  // namespace

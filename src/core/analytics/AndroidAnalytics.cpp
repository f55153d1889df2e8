#include "core/analytics/AndroidAnalytics.h"

namespace stelmaran {

namespace {

void WarnOfQuantity(int quantity, const char* what) {
  if (quantity != 1)
    engine::Log::Warning(fmt::format(
        "Android doesn't support purchase of more than 1 instance of a productID. Tracking a single {}.",
        what));
}

}  // namespace

AndroidAnalytics::AndroidAnalytics(std::unique_ptr<IAndroidWrapper> wrapper) : wrapper(std::move(wrapper)) {
  if (!DeferAnalytics) Start();
}

void AndroidAnalytics::Start() {
  wrapper->RunWithActivity([this](void* activity) { Call("Start", activity); });
}

void AndroidAnalytics::UpdateCommonProps() {
  if (commonProps) common = JsonText(commonProps());
  Call("UpdateCommonProps", common);
}

void AndroidAnalytics::AddEvent(const std::string& collection, const std::string& json) {
  Call("AddEvent", collection, json, common);
}

void AndroidAnalytics::StartPurchase(const std::string& product, int quantity,
                                     const std::string& gameFields) {
  WarnOfQuantity(quantity, "attempt");
  UpdateCommonProps();
  Call("StartPurchase", product, quantity, gameFields);
}

void AndroidAnalytics::FinishPurchase(const std::string& result, const std::string& transaction,
                                      const std::string& gameFields, const std::string& signature) {
  UpdateCommonProps();
  Call("FinishPurchase", result, transaction, gameFields, signature);
}

void AndroidAnalytics::TrackPurchase(const std::string& product, int quantity, const std::string& fields) {
  WarnOfQuantity(quantity, "purchase");
  Call("TrackPurchase", product, fields);
}

void AndroidAnalytics::AddGoogleIapTransactionWithCurrency(const GoogleReceipt& paid,
                                                           const std::string& gameFields) {
  UpdateCommonProps();
  wrapper->Call("PembroltAPIAddIAPTransaction",
                {paid.revenue, paid.currency, paid.receipt, paid.signature, gameFields});
}

void AndroidAnalytics::AddSimpleIapTransaction(double revenue, const std::string& currency,
                                               const std::string& product, const std::string& gameFields) {
  UpdateCommonProps();
  wrapper->Call("PembroltAPIAddIAPTransactionWithoutReceipt", {revenue, currency, product, gameFields});
}

}  // namespace stelmaran

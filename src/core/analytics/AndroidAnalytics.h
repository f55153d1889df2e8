#pragma once
#include <functional>
#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "core/util/Json.h"
#include "engine/system/PublisherSdk.h"

namespace stelmaran {

// The publisher's native Android library, reached by method name.
class IAndroidWrapper {
 public:
  using Value = std::variant<std::monostate, bool, int, int64_t, double, std::string, void*>;

  virtual ~IAndroidWrapper() = default;
  virtual Value Call(const std::string& method, const std::vector<Value>& arguments) = 0;
  virtual void RunWithActivity(const std::function<void(void* activity)>& call) = 0;
};

// The publisher's analytics on Android: each operation goes to the native method of its name.
class AndroidAnalytics : public engine::PublisherSdk {
 public:
  static inline bool DeferAnalytics = false;  // otherwise it starts with its creation

  explicit AndroidAnalytics(std::unique_ptr<IAndroidWrapper> wrapper);
  bool Exists() const override { return true; }
  using PublisherSdk::Start;
  void Start();

  void SetCommonPropsCallback(std::function<Fields()> callback) override {
    commonProps = std::move(callback);
  }
  void SetCommonProperties(const Fields& fields) override { common = JsonText(fields); }
  void UpdateCommonProps() override;
  void AddEvent(const std::string& collection, const std::string& json) override;

  // One unit of a product at a time.
  void StartPurchase(const std::string& product, int quantity, const std::string& gameFields) override;
  void FinishPurchase(const std::string& result, const std::string& transaction,
                      const std::string& gameFields, const std::string& signature) override;
  struct GoogleReceipt {
    double revenue = 0;
    std::string currency, receipt, signature;
  };

  using Text = std::string;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void TrackPurchase(const std::string& product, int quantity, const std::string& fields);
  void AddGoogleIapTransactionWithCurrency(const GoogleReceipt& paid, const std::string& gameFields);
  void AddSimpleIapTransaction(double revenue, const std::string& currency, const std::string& product,
                               const std::string& gameFields);
  void SetAutoEventListener(const std::string& object, const std::string& function) {
    Call("SetAutoEventListener", object, function);
  }
  void SetPushToken(const std::string& token) { Call("SetPushToken", token); }
  void AddFilterType(const std::string& type) { Call("AddFilterType", type); }
  void GameUserUpdate(const std::string& properties) { Call("GameUserUpdate", properties); }
  void FinishPromoAward(const std::string& promotion) { Call("FinishPromoAward", promotion); }
  Text GetInstallReferrer() { return Call<Text>("GetInstallReferrer"); }
  Text GetAutoPropertiesJSON() { return Call<Text>("GetAutoPropertiesJSON"); }
  int64_t GetAutoLongProperty(const Text& field) { return Call<int64_t>("GetAutoLongProperty", field); }
  Text GetAutoStringProperty(const Text& field) { return Call<Text>("GetAutoStringProperty", field); }
  bool GetAutoBoolProperty(const Text& field) { return Call<bool>("GetAutoBoolProperty", field); }
  double GetAutoDoubleProperty(const Text& field) { return Call<double>("GetAutoDoubleProperty", field); }
  int GetAutoIntProperty(const Text& field) { return Call<int>("GetAutoIntProperty", field); }
  Text GetAutoUTCProperty(const Text& field) { return Call<Text>("GetAutoUTCProperty", field); }
  Text GetResourceNames() { return Call<Text>("GetResourceNames"); }
  Text GetResourceAsString(const Text& resource, const Text& attribute, const Text& absent) {
    return Call<Text>("GetResourceAsString", resource, attribute, absent);
  }
  int GetResourceAsInt(const Text& resource, const Text& attribute, int absent) {
    return Call<int>("GetResourceAsInt", resource, attribute, absent);
  }
  double GetResourceAsFloat(const Text& resource, const Text& attribute, double absent) {
    return Call<double>("GetResourceAsFloat", resource, attribute, absent);
  }
  bool GetResourceAsBool(const Text& resource, const Text& attribute, bool absent) {
    return Call<bool>("GetResourceAsBool", resource, attribute, absent);
  }

 private:
  template <class Result = std::monostate, class... Arguments>
  Result Call(const std::string& operation, const Arguments&... arguments) {
    auto value = wrapper->Call("PembroltAPIAnalytics" + operation, {arguments...});
    auto* result = std::get_if<Result>(&value);
    return result ? *result : Result();
  }

  std::unique_ptr<IAndroidWrapper> wrapper;
  std::function<Fields()> commonProps;
  std::string common = "{}";
};

}  // namespace stelmaran

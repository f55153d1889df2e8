#pragma once
#include <functional>
#include <nlohmann/json_fwd.hpp>
#include <string>

#include "engine/core/Event.h"
#include "engine/system/Service.h"

namespace engine {

// The publisher's service of this platform: the player's account there, statistics, analytics and the
// tracking of purchases. This class itself is the absent service: it knows nobody and drops what it gets.
// Where there is one, its calls return at once but may throw.
class PublisherSdk : public Service<PublisherSdk> {
 public:
  using Fields = nlohmann::ordered_json;

  virtual bool Exists() const { return false; }
  virtual void Start(const std::string& /*configuration*/) {}
  Event<> eventReady, eventUserChanged, eventGameAuthChanged, eventClosePanel;

  virtual int64_t GetUserId() const { return 0; }              // 0 or less: nobody
  virtual std::string GetUsername() const { return {}; }       // "guest" in any case: no name
  virtual std::string GetGameAuthToken() const { return {}; }  // empty: not signed in
  virtual void OpenPembroltWindow() {}                         // the account panel
  virtual void ButtonSetNativeRendering(bool) {}

  virtual void Submit(const std::string& /*statistic*/, int /*value*/) {}

  // The common fields go with every event.
  virtual void SetCommonPropsCallback(std::function<Fields()>) {}
  virtual void SetCommonProperties(const Fields&) {}
  virtual void UpdateCommonProps() {}
  virtual void AddEvent(const std::string& /*name*/, const std::string& /*json*/) {}
  virtual void StartPurchase(const std::string& /*product*/, int /*quantity*/,
                             const std::string& /*gameFields*/) {}
  virtual void FinishPurchase(const std::string& /*result*/, const std::string& /*transaction*/,
                              const std::string& /*gameFields*/, const std::string& /*signature*/) {}
};

}  // namespace engine

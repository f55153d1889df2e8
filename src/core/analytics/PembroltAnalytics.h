#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "core/analytics/AnalyticsTerms.h"
#include "core/analytics/PembroltAnalyticsSchema.h"

namespace stelmaran {

// Gold and credits in an answer of the server: after it and, where it tells them, before.
struct CurrencyBalances {
  std::optional<int> gold, credits, goldBefore, creditsBefore;

  CurrencyBalances() = default;
  template <class Answer>
    requires requires(const Answer& answer) { answer.GetInt(""); }
  CurrencyBalances(const Answer& answer) {
    auto read = [&](const char* key) {
      return answer.Has(key) ? std::optional(answer.GetInt(key)) : std::nullopt;
    };
    gold = read("cha9"), credits = read("cha10"), goldBefore = read("cha128"), creditsBefore = read("cha129");
  }
};

// The stacks of a transaction: "-2 Iron Ore, +1 Longsword", and the gold and credits among them.
struct TradedStacks {
  std::string summary;
  int goldRemoved = 0, goldAdded = 0, creditsRemoved = 0, creditsAdded = 0;
};

// The item that was bought or used.
struct OriginItem {
  std::string name;
  int id = 0, type = 0;
};

// What gave and took gold, credits or items.
struct EconomyTransaction {
  std::string_view type, context = {};  // none: that of the open window
  int currencyType = -1;                // by which the hero's counters tell it apart
  bool currencyUpdate = true;           // and then the common fields, too
  OriginItem origin = {};
  bool checkCurrencyChange = true;  // it is only worth an event with a change of gold or credits
};

// Tells the publisher what players do. Nothing here waits for an answer, and a missing or failing service
// never disturbs the caller.
class PembroltAnalytics : public AnalyticsTerms {
 public:
  using Schema = PembroltAnalyticsSchema;

  // An id or difficulty below 0 is none. The end of some missions is an event of its own too.
  static void trackPlayStarts(Schema::PlayStarts play);
  static void trackPlayEnds(Schema::PlayEnds play);
  static const char* getBattleEconomyType(int battleType);
  static const char* getBattleEconomyContext(int battleType);
  static const char* getDungeonEconomyType(int dungeonType);
  static const char* getDungeonEconomyContext(int dungeonType);

  static int getGoldChange(const CurrencyBalances& reply);
  static int getCreditsChange(const CurrencyBalances& reply);

  static void checkEconomyTransaction(const EconomyTransaction& deal, const TradedStacks& stacks,
                                      const CurrencyBalances& reply);
  static void trackEconomyTransaction(const EconomyTransaction& deal, std::string_view summary,
                                      int creditsChange, int goldChange);
  static const char* getCurrentEconomyContext();          // by the open window
  static const char* GetCurrentEconomyContextLocation();  // by the scene

  static void trackAdStart(std::string_view context, std::string_view type);
  static void trackAdEnd(std::string_view reward, std::string_view context, std::string_view type);
  static std::string getOfferwallMatch(std::string_view network);

  static void trackTutorialStep(const std::optional<Schema::TutorialStepEnd>& step);
  struct Hero {
    int id = 0;
    std::string name, type;
  };
  static void TrackSwitchHeroes(const Hero& former, const Hero& next);

  // Events that advertisers count; only those with a token of the deployment are sent.
  static void TrackCPEEvent(std::string_view name);
  static std::string GetCPETokenForEvent(std::string_view name);

  // As the server reads them. Without a context, that of the open window counts.
  static std::string getPaymentGameFields(Schema::PaymentFields payment);
  static void trackPaymentStart(const std::string& product, const std::string& gameFields);
  // The game server hears of a purchase in this way alone. False when no service has taken the receipt.
  static bool trackPaymentSuccess(const std::string& transaction, const std::string& gameFields,
                                  const std::string& signature);
  static void trackPaymentFail(const std::string& gameFields);

  static Json CommonPropsCallback();
  static void updateCommonFields();  // after a change of the hero
  static const char* GetClientBuildTarget();

  // The one way out for events.
  static void Send(const std::string& name, const Json& fields);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static void trackPaymentReceiptFail(const std::string& gameFields);
};

}  // namespace stelmaran

#include "core/analytics/PembroltAnalytics.h"

#include <fmt/chrono.h>

#include "core/D.h"
#include "core/Lookups.h"
#include "core/analytics/AnalyticsSources.h"
#include "core/util/Saturating.h"
#include "engine/system/PublisherSdk.h"

namespace stelmaran {

namespace {

using engine::PublisherSdk;

template <class Call>
void Guard(std::string_view failure, Call call) try {
  call(PublisherSdk::Get());
} catch (const std::exception& e) {
  D::LogError(fmt::format("{} {}", failure, e.what()));
}

int Change(std::optional<int> now, std::optional<int> before, int current) {
  return now ? Util::Difference(*now, before.value_or(current)) : 0;
}

}  // namespace

void PembroltAnalytics::trackPlayStarts(Schema::PlayStarts play) {
  play.defender_id = std::max(play.defender_id, 0);
  play.mastery_number = std::max(play.mastery_number, 0);
  Send("play_starts", ToJson(play));
}

void PembroltAnalytics::trackPlayEnds(Schema::PlayEnds play) {
  play.defender_id = std::max(play.defender_id, 0);
  play.mastery_number = std::max(play.mastery_number, 0);
  play.with_friend = play.TS_friend_max > 0;
  play.autoplay = AnalyticsSources::CurrentHero().autoPilot;
  Send("play_ends", ToJson(play));

  constexpr std::pair<int, const char*> missions[] = {{5, CPE_EVENT_PEMB_FINISH_ZONE1_FLAG5},
                                                      {12, CPE_EVENT_PEMB_ENTER_WINTERMARSH},
                                                      {51, CPE_EVENT_PEMB_FINISH_ASHVALE}};
  for (auto [mission, event] : missions)
    if (play.mission_number == mission) TrackCPEEvent(event);
}

// As BattleRecord numbers them, which core doesn't know.
constexpr int PVP_EVENT = 2, GAUNTLET_EVENT = 6;

const char* PembroltAnalytics::getBattleEconomyType(int battleType) {
  if (battleType == PVP_EVENT) return ECONOMY_TYPE_BATTLE_COMPLETE_PVP;
  return battleType == GAUNTLET_EVENT ? ECONOMY_TYPE_BATTLE_COMPLETE_GAUNTLET : ECONOMY_TYPE_BATTLE_COMPLETE;
}

const char* PembroltAnalytics::getBattleEconomyContext(int battleType) {
  if (battleType == PVP_EVENT) return ECONOMY_CONTEXT_PVP_EVENT;
  return battleType == GAUNTLET_EVENT ? ECONOMY_CONTEXT_GAUNTLET_EVENT : ECONOMY_CONTEXT_BATTLE;
}

const char* PembroltAnalytics::getDungeonEconomyType(int dungeonType) {
  constexpr const char* types[] = {ECONOMY_TYPE_DUNGEON_LOOT, ECONOMY_TYPE_DUNGEON_LOOT_ZONE,
                                   ECONOMY_TYPE_DUNGEON_LOOT_RAID, ECONOMY_TYPE_DUNGEON_LOOT_RIFT};
  return types[dungeonType >= 1 && dungeonType <= 3 ? dungeonType : 0];
}

const char* PembroltAnalytics::getDungeonEconomyContext(int dungeonType) {
  constexpr const char* contexts[] = {ECONOMY_CONTEXT_DUNGEON, ECONOMY_CONTEXT_ZONE, ECONOMY_CONTEXT_RAID,
                                      ECONOMY_CONTEXT_RIFT_EVENT};
  return contexts[dungeonType >= 1 && dungeonType <= 3 ? dungeonType : 0];
}

int PembroltAnalytics::getGoldChange(const CurrencyBalances& reply) {
  return Change(reply.gold, reply.goldBefore, AnalyticsSources::CurrentHero().gold);
}

int PembroltAnalytics::getCreditsChange(const CurrencyBalances& reply) {
  return Change(reply.credits, reply.creditsBefore, AnalyticsSources::CurrentHero().credits);
}

void PembroltAnalytics::checkEconomyTransaction(const EconomyTransaction& deal, const TradedStacks& stacks,
                                                const CurrencyBalances& reply) {
  int gold = 0, credits = 0;
  if (deal.checkCurrencyChange) {
    auto first = [](auto... changes) {
      int change = 0;
      ((change = change ? change : changes), ...);
      return change;
    };
    gold = first(getGoldChange(reply), stacks.goldAdded, -stacks.goldRemoved);
    credits = first(getCreditsChange(reply), stacks.creditsAdded, -stacks.creditsRemoved);
    if (gold == 0 && credits == 0) return;
  }
  auto& origin = deal.origin.name;
  trackEconomyTransaction(
      deal, origin.empty() ? stacks.summary : fmt::format("{}: {}", origin, stacks.summary), credits, gold);
}

void PembroltAnalytics::trackEconomyTransaction(const EconomyTransaction& deal, std::string_view summary,
                                                int creditsChange, int goldChange) {
  bool counted = false;
  auto count = [&](int firstCounter, int change) {
    int kind = deal.currencyType;
    if (kind == CURRENCY_TYPE_SPENT) change = -change;
    if (kind < CURRENCY_TYPE_BOUGHT || kind > CURRENCY_TYPE_EARNED || change <= 0) return;
    AnalyticsSources::Get().adjustCounter(AnalyticsHero::Counter(firstCounter + kind), change);
    counted = true;
  };
  count(AnalyticsHero::CREDITS_BOUGHT, creditsChange);
  count(AnalyticsHero::GOLD_BOUGHT, goldChange);
  if (counted && deal.currencyUpdate) updateCommonFields();

  auto event = ToJson(Schema::EconomyTransaction{
      .type = std::string(deal.type),
      .resources_summary = std::string(summary),
      .hard_currency_change = creditsChange,
      .soft_currency_change = goldChange,
      .context_of_offer = std::string(deal.context.empty() ? getCurrentEconomyContext() : deal.context),
      .item_id = deal.origin.id,
      .item_type = deal.origin.type,
  });
  D::Log("[Analytics] economy_transactions *** START *** ");
  D::Log(JsonText(event));
  D::Log("[Analytics] economy_transactions *** END *** ");
  Send("economy_transactions", event);
}

const char* PembroltAnalytics::getCurrentEconomyContext() {
  if (AnalyticsSources::Get().inServiceWindow()) return ECONOMY_CONTEXT_SERVICE;
  return AnalyticsSources::Get().inShopWindow() ? ECONOMY_CONTEXT_SHOP : ECONOMY_CONTEXT_GAME;
}

const char* PembroltAnalytics::GetCurrentEconomyContextLocation() {
  if (AnalyticsSources::Get().inBattle()) return ECONOMY_CONTEXT_BATTLE;
  if (AnalyticsSources::Get().inDungeon()) return ECONOMY_CONTEXT_DUNGEON;
  return AnalyticsSources::Get().inInstance() ? ECONOMY_CONTEXT_INSTANCE : ECONOMY_CONTEXT_GAME;
}

void PembroltAnalytics::trackAdStart(std::string_view context, std::string_view type) {
  Send("ad_start",
       ToJson(Schema::AdStart{.ad_type = std::string(type), .context_of_offer = std::string(context)}));
}

void PembroltAnalytics::trackAdEnd(std::string_view reward, std::string_view context, std::string_view type) {
  Send("ad_end", ToJson(Schema::AdEnd{std::string(reward), std::string(type), std::string(context)}));
}

std::string PembroltAnalytics::getOfferwallMatch(std::string_view network) {
  return network == "RevU" ? "Offerwall Revu" : "Offerwall";
}

void PembroltAnalytics::trackTutorialStep(const std::optional<Schema::TutorialStepEnd>& step) {
  if (step) Send("tutorial_step_ends", ToJson(*step));
}

void PembroltAnalytics::TrackSwitchHeroes(const Hero& former, const Hero& next) {
  for (auto* hero : {&former, &next})
    if (hero->id < 1 || hero->name.empty() || hero->type.empty()) return;
  auto text = [](const Hero& hero) { return fmt::format("{}|{}|{}", hero.id, hero.name, hero.type); };
  Send("hero_switches", {{"old_hero_id", text(former)}, {"new_hero_id", text(next)}});
}

void PembroltAnalytics::TrackCPEEvent(std::string_view name) {
  std::string token = GetCPETokenForEvent(name);
  D::Log(fmt::format("Tracking CPE Event: {}{}", name, token.empty() ? " - Token Not Found" : ""));
  if (!token.empty()) Send(token, {});
}

std::string PembroltAnalytics::GetCPETokenForEvent(std::string_view name) {
  std::string token = Lookups::Get().configText(fmt::format("cpe/{}", name));
  return token.empty() ? token : "adjust." + token;
}

std::string PembroltAnalytics::getPaymentGameFields(Schema::PaymentFields payment) {
  if (payment.context_of_offer.value_or("").empty()) payment.context_of_offer = getCurrentEconomyContext();
  return JsonText(ToJson(payment));
}

void PembroltAnalytics::trackPaymentStart(const std::string& product, const std::string& gameFields) {
  Guard("PembroltAnalytics::trackPaymentStart",
        [&](auto& sdk) { sdk.StartPurchase(product, 1, gameFields); });
}

bool PembroltAnalytics::trackPaymentSuccess(const std::string& transaction, const std::string& gameFields,
                                            const std::string& signature) {
  bool taken = false;
  Guard("PembroltAnalytics::trackPaymentSuccess", [&](auto& sdk) {
    sdk.FinishPurchase("SUCCESS", transaction, gameFields, signature);
    taken = sdk.Exists();
  });
  return taken;
}

void PembroltAnalytics::trackPaymentFail(const std::string& gameFields) {
  Guard("PembroltAnalytics::trackPaymentFail",
        [&](auto& sdk) { sdk.FinishPurchase("FAIL", "", gameFields, ""); });
}

void PembroltAnalytics::trackPaymentReceiptFail(const std::string& gameFields) {
  Guard("PembroltAnalytics::trackPaymentReceiptFail",
        [&](auto& sdk) { sdk.FinishPurchase("RECEIPT_FAIL", "", gameFields, ""); });
}

Json PembroltAnalytics::CommonPropsCallback() {
  auto& sources = AnalyticsSources::Get();
  AnalyticsHero hero = AnalyticsSources::CurrentHero();
  return {
      {"soft_currency_balance", hero.gold},
      {"soft_currency_bought", hero.counters[hero.GOLD_BOUGHT]},
      {"soft_currency_spent", hero.counters[hero.GOLD_SPENT]},
      {"soft_currency_earned", hero.counters[hero.GOLD_EARNED]},
      {"hard_currency_balance", hero.credits},
      {"hard_currency_bought", hero.counters[hero.CREDITS_BOUGHT]},
      {"hard_currency_spent", hero.counters[hero.CREDITS_SPENT]},
      {"hard_currency_earned", hero.counters[hero.CREDITS_EARNED]},
      {"num_pve_played", hero.counters[hero.DUNGEONS_PLAYED]},
      {"num_pvp_played", hero.counters[hero.PVP_BATTLES_PLAYED]},
      {"num_pve_won", hero.counters[hero.DUNGEONS_WON]},
      {"num_pvp_won", hero.counters[hero.PVP_BATTLES_WON]},
      {"current_pve_energy", hero.energy},
      {"current_pvp_energy", hero.tickets},
      {"max_pve_energy", hero.energyMax},
      {"max_pvp_energy", hero.ticketsMax},
      {"player_total_stats", hero.totalStats},
      {"player_power", hero.power},
      {"player_stamina", hero.stamina},
      {"player_agility", hero.agility},
      {"game_username", hero.name},
      {"player_level", hero.level},
      {"guild_id", hero.guildId},
      {"hero_id", hero.id},
      {"hero_name", fmt::format("{}#{}", hero.name, hero.herotag)},
      {"hero_type", hero.heroType},
      {"server_player_id", sources.playerID()},
      {"server_event_time_gmt", fmt::format("{:%Y-%m-%dT%H:%M:%S}", fmt::gmtime(sources.serverDate()))},
      {"player_state", hero.admin ? 1 : 0},
      {"client_build_platform", "stelmaran engine"},
      {"application_version", sources.version()},
      {"client_build_target", GetClientBuildTarget()},
  };
}

void PembroltAnalytics::updateCommonFields() {
  auto& sources = AnalyticsSources::Get();
  if (auto hero = sources.hero()) sources.storeHero(*hero);
  Guard("AnalyticsFlow doPembroltAnalyticsEvent", [](auto& sdk) {
    sdk.SetCommonProperties(CommonPropsCallback());
    sdk.UpdateCommonProps();
  });
}

const char* PembroltAnalytics::GetClientBuildTarget() {
  constexpr const char* targets[] = {"local", "android", "ios",   "local",    "pembrolt",
                                     "local", "local",   "steam", "tessaloom"};
  int platform = AnalyticsSources::Get().platform();
  return platform >= 0 && platform < int(std::size(targets)) ? targets[platform] : "local";
}

void PembroltAnalytics::Send(const std::string& name, const Json& fields) {
  Guard("AnalyticsFLow ::", [&](auto& sdk) { sdk.AddEvent(name, fields.is_null() ? "" : JsonText(fields)); });
}

}  // namespace stelmaran

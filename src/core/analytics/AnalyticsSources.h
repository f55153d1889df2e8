#pragma once
#include <array>
#include <functional>
#include <optional>
#include <string>

#include "core/util/Format.h"

namespace stelmaran {

// What the events tell of the hero.
struct AnalyticsHero {
  int id = 0, guildId = 0, gold = 0, credits = 0, level = 0;
  int energy = 0, energyMax = 0, tickets = 0, ticketsMax = 0;
  int totalStats = 0, power = 0, stamina = 0, agility = 0;
  std::string name, herotag, heroType = "Basic Hero";
  bool admin = false, autoPilot = false;

  // The lifetime counters, by their ids.
  enum Counter {
    GOLD_BOUGHT,
    GOLD_SPENT,
    GOLD_EARNED,
    CREDITS_BOUGHT,
    CREDITS_SPENT,
    CREDITS_EARNED,
    DUNGEONS_PLAYED,
    DUNGEONS_WON,
    PVP_BATTLES_PLAYED,
    PVP_BATTLES_WON
  };
  std::array<int, 10> counters{};
};

// What the rest of the game knows and the events tell; each owner sets its own.
struct AnalyticsSources {
  // The hero who is logged in, and the device's copy of the last one for the time before.
  std::function<std::optional<AnalyticsHero>()> hero = [] { return std::nullopt; };
  std::function<AnalyticsHero()> storedHero = [] { return AnalyticsHero(); };
  std::function<void(const AnalyticsHero&)> storeHero = [](auto&) {};
  std::function<void(AnalyticsHero::Counter, int amount)> adjustCounter = [](auto, int) {};
  std::function<bool()> inServiceWindow = [] { return false; }, inShopWindow = inServiceWindow;
  std::function<bool()> inBattle = inServiceWindow, inDungeon = inServiceWindow, inInstance = inServiceWindow;
  std::function<Util::DateTime()> serverDate = [] { return Util::DateTime(); };
  std::function<int()> playerID = [] { return -1; }, platform = playerID;
  std::function<std::string()> version = [] { return ""; };

  static AnalyticsSources& Get() {
    static AnalyticsSources sources;
    return sources;
  }
};

}  // namespace stelmaran

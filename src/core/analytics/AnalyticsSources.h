#pragma once
#include <array>
#include <optional>
#include <string>

#include "core/Hook.h"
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
  Hook<std::optional<AnalyticsHero>()> hero;
  Hook<AnalyticsHero()> storedHero;
  Hook<void(const AnalyticsHero&)> storeHero;
  Hook<void(AnalyticsHero::Counter, int amount)> adjustCounter;
  Hook<bool()> inServiceWindow, inShopWindow;
  Hook<bool()> inBattle, inDungeon, inInstance;
  Hook<Util::DateTime()> serverDate;
  Hook<int()> playerID, platform;
  Hook<std::string()> version;

  static AnalyticsSources& Get() {
    static AnalyticsSources sources;
    return sources;
  }
  static AnalyticsHero CurrentHero() {  // or that copy
    auto playing = Get().hero();
    return playing ? *playing : Get().storedHero();
  }
};

}  // namespace stelmaran

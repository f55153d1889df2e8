/*
 * Holds the data shapes that PembroltAnalytics works with, some of them as parameters, such as
 * PlayStarts and PlayEnds. A caller sets what it knows and leaves the rest at its default, so an
 * unset number looks just like a real 0, while an unset Text stays null. The structs share no
 * state; LoadOutStats is built from two of the smaller ones.
 */
#pragma once
#include "core/util/Json.h"
#include "engine/core/Members.h"

namespace stelmaran {

// The publisher's events: the members are their fields, in this order. Hard currency is credits, soft
// currency gold, pve energy the hero's energy and pvp energy its tickets.
struct PembroltAnalyticsSchema {
  using Text = std::optional<std::string>;  // null until set

  struct PlayStarts {
    Text play_id, mode;
    int enemyCharID = 0;  // always 0
    int defender_id = 0, mastery_number = 0;
    Text map_name;
    int mission_number = 0;
    // The list repeats the members in declaration order, so a new field belongs both above and in
    // here.
    MEMBERS(PlayStarts, play_id, mode, enemyCharID, defender_id, mastery_number, map_name, mission_number)
  };

  // Has play_id, mode, defender_id, mastery_number, map_name and mission_number in common with
  // PlayStarts; rename one here and the two events no longer match.
  struct PlayEnds {
    Text play_id, mode, end_type;
    int hard_currency_change = 0, soft_currency_change = 0, pve_energy_used = 0, pvp_energy_used = 0;
    bool with_friend = false;
    int TS_friend_max = 0, rival_total_stats = 0, event_id = 0;
    bool autoplay = false;
    int defender_id = 0, mastery_number = 0;
    Text map_name;
    int mission_number = 0;
    MEMBERS(PlayEnds, play_id, mode, end_type, hard_currency_change, soft_currency_change, pve_energy_used,
            pvp_energy_used, with_friend, TS_friend_max, rival_total_stats, event_id, autoplay, defender_id,
            mastery_number, map_name, mission_number)
  };

  struct AdStart {
    // trackAdStart has no parameter for this, only for the context and the type, in the reverse
    // order of the two members below.
    bool is_optional = true;
    Text ad_type, context_of_offer;
    MEMBERS(AdStart, is_optional, ad_type, context_of_offer)
  };

  struct AdEnd {
    // trackAdEnd takes the context before the type, so filling this by position in the order of
    // its parameters would swap the two.
    Text reward, ad_type, context_of_offer;
    MEMBERS(AdEnd, reward, ad_type, context_of_offer)
  };

  // Not the EconomyTransaction of the enclosing namespace, which describes a deal; inside
  // PembroltAnalyticsSchema the plain name means this one.
  struct EconomyTransaction {
    Text type, resources_summary;
    int hard_currency_change = 0, soft_currency_change = 0;
    Text context_of_offer;
    int item_id = 0, item_type = 0;
    MEMBERS(EconomyTransaction, type, resources_summary, hard_currency_change, soft_currency_change,
            context_of_offer, item_id, item_type)
  };

  struct TutorialStepEnd {
    Text tutorial_type, description;
    int step_number = 0;
    bool is_final = false;
    MEMBERS(TutorialStepEnd, tutorial_type, description, step_number, is_final)
  };

  struct PaymentFields {
    int hard_currency_change = 0, soft_currency_change = 0;
    Text type;
    float discount_percent = 0;
    Text context_of_offer;
    MEMBERS(PaymentFields, hard_currency_change, soft_currency_change, type, discount_percent,
            context_of_offer)
  };

  struct CharacterInventory {
    Text state, update_type;
    std::vector<Json> items_full_inventory;
    MEMBERS(CharacterInventory, state, update_type, items_full_inventory)
  };

  // Must be declared before LoadOutStats, whose runes and gear hold it.
  struct ItemStat {
    Text item_name;
    int rarity = 0, type = 0;
    MEMBERS(ItemStat, item_name, rarity, type)
  };

  struct LoadOutStatsFriend {
    int index = 0, stats = 0;
    MEMBERS(LoadOutStatsFriend, index, stats)
  };

  struct LoadOutStats {
    int mode = 0;
    Text loadout_context;
    int player_total_stats = 0;
    std::vector<LoadOutStatsFriend> friends;
    std::vector<ItemStat> runes, gear;
    std::vector<Json> boosts, familiars;
    MEMBERS(LoadOutStats, mode, loadout_context, player_total_stats, friends, runes, gear, boosts, familiars)
  };

  // "loading_ends" tells how long a stage of the start took: in seconds, whatever its field is called.
  static constexpr const char *ANALYTICS_LOADING_ENDS = "loading_ends",
                              *ANALYTICS_LOADING_ENDS_TIME = "load_time_ms",
                              *ANALYTICS_LOADING_ENDS_TYPE = "loading_type";
  // Compare these by text: == on const char* compares addresses and doesn't look at the
  // characters.
  static constexpr const char *ANALYTICS_LOAD_INIT_COMPLETE = "init_complete",
                              *ANALYTICS_LOAD_SERVER_CONNECT = "server_connect",
                              *ANALYTICS_LOAD_LOGGED_IN = "logged_in",
                              *ANALYTICS_LOAD_BOOKS_DOWNLOADED = "books_downloaded",
                              *ANALYTICS_LOAD_BOOKS_PARSED = "books_parsed",
                              *ANALYTICS_LOAD_DLC_DOWNLOADED = "dlc_downloaded",
                              *ANALYTICS_LOAD_TOWN_ENTER = "town_enter";
};

}  // namespace stelmaran

/*
 * Turns an error code into a text for the player. getErrorMessage first looks for the code among
 * the currency shortages, which share one text, and otherwise builds the code's own link. ValuesOf
 * then supplies the names and limits that go into that text, read from Lookups at the time of the
 * call.
 */
#include "core/ErrorCode.h"

#include "core/Lookups.h"
#include "core/util/Format.h"

namespace stelmaran {

namespace {

std::string Text(std::string_view link) { return Lookups::Get().getString(link, {}, false); }
std::string ItemName(int type) { return Text(fmt::format("item_type_{}_name", type)); }
std::string ItemNamePlural(int type) { return Text(fmt::format("item_type_{}_plural_name", type)); }
// For limits shown as formatted numbers; other cases below print the bare number with
// fmt::to_string.
std::string Limit(std::string_view variable) {
  return Util::NumberFormat(Lookups::Get().gameVariable(variable));
}

// The order within each list matters, as the values carry no names: DUNGEON_CONSUMABLE_LIMIT
// passes the limit first, then the item's name.
TextValues ValuesOf(int code) {
  auto& game = Lookups::Get();
  switch (code) {
    case ErrorCode::NO_MAINHAND:
      return {Text("equipment_type_1_name")};
    case ErrorCode::DUNGEON_CONSUMABLE_LIMIT:
      return {Limit("dungeonConsumableLimit"), ItemName(4)};
    // The one currency shortage handled here: it has no entry in the table of getErrorMessage, so
    // it gets its own text with the name of currency 7.
    case ErrorCode::NOT_ENOUGH_HONOR:
      return {game.currencyName(7)};
    case ErrorCode::BATTLE_CONSUMABLE_LIMIT:
    case ErrorCode::BATTLE_CONSUMABLE_DISABLED:
    case ErrorCode::NO_CONSUMABLE_TARGETS:
      return {ItemNamePlural(4)};
    case ErrorCode::FUSION_FAMILIARS_REQUIRED:
      return {fmt::to_string(game.gameVariable("fusionFamiliarsRequired")), ItemNamePlural(6)};
    case ErrorCode::HAS_RUNE_SLOT_MEMORY:
      return {ItemName(9)};
    case ErrorCode::MAX_GUILD_EVENT_PLAYERS:
      return {fmt::to_string(game.guildMemberLimit())};
    case ErrorCode::FAMILIAR_STABLE_MAX:
      return {Limit("familiarStableMaxQty"), ItemName(6), Text("ui_stable")};
    case ErrorCode::MAX_ENCHANTS:
      return {Limit("enchantMax"), ItemNamePlural(11)};
    case ErrorCode::MAX_MOUNTS:
      return {Limit("mountMax"), ItemNamePlural(8)};
    case ErrorCode::NOT_ENOUGH_SEASHELLS:
      return {game.fishingShopItem()};
    case ErrorCode::MAX_AUGMENTS:
      return {Limit("augmentMax"), ItemNamePlural(15)};
    case ErrorCode::CHANGENAME_COOLDOWN:
      // Divided by 1000 and cut to a whole number before formatting: 90500 becomes 90.
      return {Util::TimeFormat(int(game.changenameCooldown() / 1000), true)};
    // Codes without values, also those the enum doesn't name, still get their text by number.
    default:
      return {};
  }
}

}  // namespace

// Code 20 gives "error_code_20_desc".
std::string ErrorCode::getLink(int code) { return fmt::format("error_code_{}_desc", code); }

std::string ErrorCode::getErrorMessage(int errorCode) {
  // Pairs an error code with the number of the currency that is short; NOT_ENOUGH_ENERGY leads to
  // the name of currency 4. A code listed here never reaches its own error_code text.
  constexpr std::pair<int, int> currencies[] = {
      {NOT_ENOUGH_GOLD, 1},   {NOT_ENOUGH_CREDITS, 2}, {NOT_ENOUGH_ENERGY, 4},  {NOT_ENOUGH_TICKETS, 5},
      {NOT_ENOUGH_SHARDS, 8}, {NOT_ENOUGH_TOKENS, 9},  {NOT_ENOUGH_BADGES, 10}, {NOT_ENOUGH_SEALS, 13}};
  auto& game = Lookups::Get();
  for (auto [code, currency] : currencies)
    if (code == errorCode)
      return game.getString("error_not_enough_currency", {game.currencyName(currency)}, false);
  return game.getString(getLink(errorCode), ValuesOf(errorCode), errorCode == CHANGENAME_COOLDOWN);
}

}  // namespace stelmaran

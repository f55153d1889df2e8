/*
 * Decides whether a feature of the game is open to the hero and, if not, which sentence tells the
 * player what is missing. The constructor copies one raw record and turns its type name into a
 * number through the table of names. Generated then holds the record against the facts about the
 * hero, anew at each call, so the answer follows the hero's progress. GetRequirementsText builds
 * on it, and RequirementsMet merely asks whether there is a text.
 */
#include "data/GameRequirement.h"

#include "core/D.h"
#include "core/Util.h"
#include "data/HeroFacts.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/ItemRef.h"
#include "ui/model/DialogBook.h"

namespace stelmaran {

namespace {

using Needed = GameRequirement;
// The names are in lower case because GetType lowers the name it looks for but compares it with
// these as they stand. GetTypeName reads the same table the other way round.
constexpr std::pair<int, std::string_view> requirementNames[] = {
    {Needed::TYPE_QUEST, "quest"},
    {Needed::TYPE_PVP, "pvp"},
    {Needed::TYPE_CRAFT, "craft"},
    {Needed::TYPE_RAID, "raid"},
    {Needed::TYPE_CHAT, "chat"},
    {Needed::TYPE_FRIENDS, "friends"},
    {Needed::TYPE_SHOP, "shop"},
    {Needed::TYPE_LEADERBOARD, "leaderboard"},
    {Needed::TYPE_GUILD, "guild"},
    {Needed::TYPE_SETTINGS, "settings"},
    {Needed::TYPE_AUTO_PILOT, "autopilot"},
    {Needed::TYPE_DAILY_REWARDS, "dailyrewards"},
    {Needed::TYPE_NEWS, "news"},
    {Needed::TYPE_FAMILIARS, "familiars"},
    {Needed::TYPE_BATTLE_SPEED, "battlespeed"},
    {Needed::TYPE_BATTLE_FORMATION, "battleformation"},
    {Needed::TYPE_BATTLE_CONSUMABLES, "battleconsumables"},
    {Needed::TYPE_DAILY_QUESTS, "dailyquests"},
    {Needed::TYPE_AD, "ad"},
    {Needed::TYPE_FUSION, "fusion"},
    {Needed::TYPE_MOUNTS, "mounts"},
    {Needed::TYPE_RIFTS, "rifts"},
    {Needed::TYPE_RUNE, "rune"},
    {Needed::TYPE_GAUNTLET, "gauntlet"},
    {Needed::TYPE_PEMBROLT, "pembrolt"},
    {Needed::TYPE_FISHING, "fishing"},
    {Needed::TYPE_NBP_UNLOCK, "nbpunlock"},
    {Needed::TYPE_NBP_LOCK, "nbplock"},
    {Needed::TYPE_RATINGS_UNLOCK, "ratingsunlock"},
    {Needed::TYPE_RATINGS_LOCK, "ratingslock"},
    {Needed::TYPE_GVG, "gvg"},
    {Needed::TYPE_FAMILIAR_STABLE, "familiarstable"},
    {Needed::TYPE_ENCHANTS, "enchants"},
    {Needed::TYPE_INVASION, "invasion"},
    {Needed::TYPE_BRAWL, "brawl"},
    {Needed::TYPE_GVE, "gve"},
    {Needed::TYPE_AUGMENTS, "augments"},
    {Needed::TYPE_PLAYER_VOTING, "playervoting"},
    {Needed::TYPE_STAT_RESET, "statreset"},
    {Needed::TYPE_SERVICES, "services"}};

}  // namespace

// An absent text becomes an empty one here. The type is declared before typeName and so is set
// first, which is why it reads raw rather than typeName.
GameRequirement::GameRequirement(const VariableBookData::Requirement& raw)
    : type(GetType(raw.type.value_or(""))),
      typeName(raw.type.value_or("")),
      hide(raw.hide),
      levelReq(raw.levelReq),
      itemReqQty(raw.itemReqQty),
      zoneCompleteReq(raw.zoneCompleteReq),
      zoneCompleteNodeReq(raw.zoneCompleteNodeReq),
      zoneUnlockReq(raw.zoneUnlockReq),
      zoneUnlockNodeReq(raw.zoneUnlockNodeReq),
      itemReqType(raw.itemReqType.value_or("")),
      message(raw.message.value_or("")),
      dialogLocked(raw.dialogLocked.value_or("")) {
  // A record with an unknown name is logged but still built, with -1 as its type.
  if (type < 0) D::LogWarning(D::DATA, fmt::format("A requirement names no feature: {}", typeName));
}

// Generated decides before the message is looked at. A record's own message replaces the generated
// sentence, but can't lock a feature whose conditions are met.
std::optional<std::string> GameRequirement::GetRequirementsText() const {
  std::string text = Generated();
  if (text.empty()) return {};
  return message.empty() ? text : message;
}

const DialogRef* GameRequirement::GetDialogLocked() const { return DialogBook::Lookup(dialogLocked); }

// The first thing that is missing, "" when nothing is.
std::string GameRequirement::Generated() const {
  const auto& hero = HeroFacts::Get();
  // This has to come first, since the conditions below ask about a hero.
  if (!hero.exists()) return Language::GetString(LanguageLink::ERROR_REQUIREMENT_LOGIN);
  if (hero.level() < levelReq)
    return Language::GetString(LanguageLink::ERROR_REQUIREMENT_LEVEL, {Util::NumberFormat(levelReq)}, true);

  // Without an item type the quantity demands nothing, as 0 fails the test below. With a type and
  // a quantity of 3, a hero who has 2 gets the text and one who has 3 passes.
  int itemType = itemReqType.empty() ? 0 : ItemRef::getItemType(itemReqType);
  if (itemType > 0 && hero.itemQty(itemType) < itemReqQty)
    return Language::GetString(LanguageLink::ERROR_REQUIREMENT_ITEM_TYPE,
                               {Util::NumberFormat(itemReqQty), ItemRef::GetItemNamePlural(itemType)}, true);

  // Without a zone to complete the first one counts, though only its node.
  int zone = zoneCompleteReq ? zoneCompleteReq : 1;
  // With no zone to complete and node 4, zone 1 is fetched, its own completion is ignored and its
  // node 4 is tested. A zone or node that HeroFacts gives no answer for blocks nothing.
  if (auto place = hero.zone(zone)) {
    if (zoneCompleteReq && !place->completed)
      return Language::GetString(LanguageLink::ERROR_REQUIREMENT_COMPLETE, {place->name});
    if (auto node = hero.node(zone, zoneCompleteNodeReq); node && !node->completed)
      return Language::GetString(LanguageLink::ERROR_REQUIREMENT_COMPLETE, {node->name});
  }

  // Here no other zone steps in: the number is asked as it is, and without a place the node isn't
  // asked for either.
  auto place = hero.zone(zoneUnlockReq);
  if (place && !place->unlocked)
    return Language::GetString(LanguageLink::ERROR_REQUIREMENT_UNLOCK, {place->name});
  auto node = place ? hero.node(zoneUnlockReq, zoneUnlockNodeReq) : std::nullopt;
  // A completed node counts as open even if it isn't marked as unlocked.
  if (node && !node->unlocked && !node->completed)
    return Language::GetString(LanguageLink::ERROR_REQUIREMENT_UNLOCK, {node->name});
  return "";
}

int GameRequirement::GetType(std::string_view name) {
  auto found =
      std::ranges::find(requirementNames, Util::ToLower(name), &std::pair<int, std::string_view>::second);
  return found == std::end(requirementNames) ? -1 : found->first;
}

std::string_view GameRequirement::GetTypeName(int type) {
  auto found = std::ranges::find(requirementNames, type, &std::pair<int, std::string_view>::first);
  return found == std::end(requirementNames) ? "" : found->second;
}

}  // namespace stelmaran

#include "data/GameRequirement.h"

#include "core/D.h"
#include "core/Util.h"
#include "data/HeroFacts.h"
#include "data/language/Language.h"
#include "items/model/ItemRef.h"
#include "ui/model/DialogBook.h"

namespace stelmaran {

namespace {

// By type.
constexpr std::string_view requirementTypes[] = {"quest",
                                                 "pvp",
                                                 "craft",
                                                 "raid",
                                                 "chat",
                                                 "friends",
                                                 "shop",
                                                 "leaderboard",
                                                 "guild",
                                                 "settings",
                                                 "autopilot",
                                                 "dailyrewards",
                                                 "news",
                                                 "familiars",
                                                 "battlespeed",
                                                 "battleformation",
                                                 "battleconsumables",
                                                 "dailyquests",
                                                 "ad",
                                                 "fusion",
                                                 "mounts",
                                                 "rifts",
                                                 "rune",
                                                 "gauntlet",
                                                 "pembrolt",
                                                 "fishing",
                                                 "nbpunlock",
                                                 "nbplock",
                                                 "ratingsunlock",
                                                 "ratingslock",
                                                 "gvg",
                                                 "familiarstable",
                                                 "enchants",
                                                 "invasion",
                                                 "brawl",
                                                 "gve",
                                                 "augments",
                                                 "playervoting",
                                                 "statreset",
                                                 "services"};

}  // namespace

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
  if (type < 0) D::LogWarning(D::DATA, fmt::format("A requirement names no feature: {}", typeName));
}

std::optional<std::string> GameRequirement::GetRequirementsText() const {
  std::string text = Generated();
  if (text.empty()) return {};
  return message.empty() ? text : message;
}

const DialogRef* GameRequirement::GetDialogLocked() const { return DialogBook::Lookup(dialogLocked); }

// The first thing that is missing, "" when nothing is.
std::string GameRequirement::Generated() const {
  const auto& hero = HeroFacts::Get();
  if (!hero.exists()) return Language::GetString("error_requirement_login");
  if (hero.level() < levelReq)
    return Language::GetString("error_requirement_level", {Util::NumberFormat(levelReq)}, true);

  int itemType = itemReqType.empty() ? 0 : ItemRef::getItemType(itemReqType);
  if (itemType > 0 && hero.itemQty(itemType) < itemReqQty)
    return Language::GetString("error_requirement_item_type",
                               {Util::NumberFormat(itemReqQty), ItemRef::GetItemNamePlural(itemType)}, true);

  // Without a zone to complete the first one counts, though only its node.
  int zone = zoneCompleteReq ? zoneCompleteReq : 1;
  if (auto place = hero.zone(zone)) {
    if (zoneCompleteReq && !place->completed)
      return Language::GetString("error_requirement_complete", {place->name});
    if (auto node = hero.node(zone, zoneCompleteNodeReq); node && !node->completed)
      return Language::GetString("error_requirement_complete", {node->name});
  }

  auto place = hero.zone(zoneUnlockReq);
  if (place && !place->unlocked) return Language::GetString("error_requirement_unlock", {place->name});
  auto node = place ? hero.node(zoneUnlockReq, zoneUnlockNodeReq) : std::nullopt;
  if (node && !node->unlocked && !node->completed)
    return Language::GetString("error_requirement_unlock", {node->name});
  return "";
}

int GameRequirement::GetType(std::string_view name) {
  auto found = std::ranges::find(requirementTypes, Util::ToLower(name));
  return found == std::end(requirementTypes) ? -1 : found - requirementTypes;
}

std::string_view GameRequirement::GetTypeName(int type) {
  return type >= 0 && type < int(std::size(requirementTypes)) ? requirementTypes[type] : "";
}

}  // namespace stelmaran

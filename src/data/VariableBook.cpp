/*
 * Holds the game-wide settings in one object that is replaced as a whole. Init builds a new one
 * from the raw document. Its constructor copies the raw members and then converts those that need
 * more than a copy, for instance ids into references. It asks the books of abilities, items,
 * equipment, music and consumables, so these have to be filled first. The static queries search
 * the lists it made, and the pointers they return into those lists end with the object.
 */
#include "data/VariableBook.h"

#include "audio/MusicBook.h"
#include "battle/model/AbilityBook.h"
#include "character/model/CharacterBase.h"
#include "core/D.h"
#include "core/Lookups.h"
#include "core/Util.h"
#include "items/model/ItemBook.h"
#include "items/model/ItemRewardRef.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/goods/ConsumableBook.h"
#include "social/model/ChatChannel.h"
#include "store/model/AdgorRef.h"
#include "ui/model/TutorialRef.h"

namespace stelmaran {

namespace {

using Raw = VariableBookData::Variables;

// Goes through the members by name and returns the one asked for as an int, or 0 for an unknown
// name. Members that don't convert to an integer, such as texts and lists, are passed over at
// compile time, as the cast wouldn't compile for them. A fraction is cut off, so 1.5 would give 1.
int Number(std::string_view name) {
  int number = 0;
  Raw::Members([&](std::string_view member, auto field) {
    if constexpr (std::is_convertible_v<decltype(VariableBook::Get().*field), int64_t>)
      if (member == name) number = int(VariableBook::Get().*field);
  });
  return number;
}

// Runs as the program starts. The functions handed over ask for the book when they are called, so
// they answer from the one in force at that time.
const bool variablesKnown = (
    Lookups::Get().gameVariable = Number,
    Lookups::Get().fishingShopItem =
        [] {
          auto* item = VariableBook::Get().fishingShopItem;
          return item ? item->coloredName() : "";
        },
    true);

}  // namespace

std::unique_ptr<const VariableBook> VariableBook::current(new VariableBook);

// Puts an object with default values in place instead of leaving the pointer null.
void VariableBook::Clear() { current.reset(new VariableBook); }

engine::Routine VariableBook::Init(XMLBook::Progress onUpdatedProgress) {
  if (!XMLBook::instance().variableBook->variables) D::LogError("VariableBook.xml has no variables");
  // The new object is complete before reset destroys the old one.
  current.reset(new VariableBook(XMLBook::instance().variableBook));
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

VariableBook::VariableBook()
    : characterBase(std::make_unique<CharacterBase>()), adgorRef(std::make_unique<AdgorRef>()) {}
// Destroying the unique_ptr members takes the complete types CharacterBase and AdgorRef, which are
// included here.
VariableBook::~VariableBook() = default;

// Runs the default constructor first, so characterBase and adgorRef are set even when the document
// has no variables and this returns early.
VariableBook::VariableBook(Book<VariableBookData> source) : VariableBook() {
  // The object keeps the document, and raw below refers into it. The source is empty after the
  // move, so everything has to be read through the member.
  document = std::move(source);
  if (!document->variables) return;
  const Raw& raw = *document->variables;
  // Copies the raw base part in one go. Number reads its values from there, while the lines below
  // fill the converted members.
  static_cast<Raw&>(*this) = raw;

  abilitiesDefault = AbilityBook::LookupAbilities(raw.abilitiesDefault);
  for (const auto& channel : raw.worldChatChannels)
    worldChatChannels.push_back({channel.id, std::string(channel.name.value_or(""))});
  for (const auto& size : raw.gameResolutions)
    gameResolutions.push_back({float(size.width), float(size.height)});
  for (const auto& requirement : raw.requirements) requirements.emplace_back(requirement);
  // The size before the insertion numbers the reward, so the first one gets 0.
  for (const auto& reward : raw.rewards) rewards.emplace_back(rewards.size(), reward);
  // Without such a record the default one from the delegated constructor stays.
  if (raw.characterBase) characterBase = std::make_unique<CharacterBase>(*raw.characterBase);
  modifiersBase = GameModifier::GetGameModifierFromData(nullptr, raw.modifiersBase);
  adgorRef = std::make_unique<AdgorRef>(raw.adgor);
  tutorials.assign(raw.tutorials.begin(), raw.tutorials.end());

  if (raw.fishingShopItem)
    fishingShopItem = ItemBook::Lookup(raw.fishingShopItem->id, raw.fishingShopItem->type);
  if (raw.tutorialShopItem)
    tutorialShopItem = ItemBook::Lookup(raw.tutorialShopItem->id, raw.tutorialShopItem->type);
  fishingEquipmentSubtype = EquipmentBook::LookupSubtypeLink(raw.fishingEquipmentSubtype);
  // A record that names no music falls back on "battle".
  pvpDuelBattleMusic = MusicBook::Lookup(raw.pvpDuelBattleMusic.value_or("battle"));
  // Ids that ConsumableBook doesn't know are dropped, so the list holds no null pointers.
  for (const auto& consumable : raw.excludedBoostWindow)
    if (auto* found = ConsumableBook::Lookup(consumable.id)) excludedBoostWindow.push_back(found);

  shopQuantities = Util::GetStringArrayFromStringProperty(raw.shopQuantities);
  chatMuteReasons = Util::GetStringListFromStringProperty(raw.chatMuteReasons, ',', true);
  // Keeps just the ids. An absent one becomes an empty text, so the places still match those of
  // the raw list.
  for (const auto& payment : raw.boosters) paymentsIDNBPZone.emplace_back(payment.id.value_or(""));
  chatMuteSeconds = Util::GetIntListFromStringProperty(raw.chatMuteSeconds);
  CharacterBaseForceConsumableIds = Util::GetIntListFromStringProperty(raw.characterBaseForceConsumableIds);
  float multiplier = Util::GetFloatFromStringProperty(raw.battleSpeedMultiplier);
  battleSpeedMultiplier = multiplier > 0 ? multiplier : 1;  // else a fight would never end
  brawlVisible = Util::GetBoolFromStringProperty(raw.brawlVisible);
  raidVisible = Util::GetBoolFromStringProperty(raw.raidVisible);
  shopRotationVisible = Util::parseBoolean(raw.shopRotationVisible, true);
  tutorialBootyId = Util::GetIntFromStringProperty(raw.tutorialBootyId, -1);
  tutorialAugmentsId = Util::GetIntFromStringProperty(raw.tutorialAugmentsId, -1);
  tutorialRunesId = Util::GetIntFromStringProperty(raw.tutorialRunesId, -1);
}

// The first requirement of that type counts, and null means that the document has none.
const GameRequirement* VariableBook::GetGameRequirement(int type) {
  auto found = std::ranges::find(Get().requirements, type, &GameRequirement::type);
  return found == Get().requirements.end() ? nullptr : &*found;
}

// The default is for a feature without a requirement. Where there is one, the hero's present state
// decides.
bool VariableBook::GameRequirementMet(int type, bool defaultValue) {
  auto* requirement = GetGameRequirement(type);
  return requirement ? requirement->RequirementsMet() : defaultValue;
}

// An unlisted length gives 0, the same as the first entry. With the lengths 60, 300 and 900,
// asking for 300 gives 1, and both 60 and 45 give 0.
int VariableBook::GetChatMuteSecondsIndex(int seconds) {
  const auto& all = Get().chatMuteSeconds;
  auto found = std::ranges::find(all, seconds);
  return found == all.end() ? 0 : found - all.begin();
}

// An index outside the list gives an empty text, so a caller may pass on a number it hasn't
// checked.
std::string VariableBook::GetChatMuteReason(int index) {
  const auto& reasons = Get().chatMuteReasons;
  return index >= 0 && index < int(reasons.size()) ? reasons[index] : "";
}

const ItemRewardRef* VariableBook::GetItemReward(std::string_view link) {
  if (link.empty()) return nullptr;
  // Lowers the link it looks for but not the kept one, so a reward is found only if its own link
  // is in lower case.
  auto found = std::ranges::find(Get().rewards, Util::ToLower(link), &ItemRewardRef::link);
  return found == Get().rewards.end() ? nullptr : &*found;
}

std::vector<const ItemRewardRef*> VariableBook::GetItemRewards(std::string_view links) {
  auto wanted = Util::GetStringArrayFromStringProperty(links);
  std::vector<const ItemRewardRef*> found;
  // The outer loop runs over the rewards, so the result has their order, not that of the links,
  // and a link given twice adds its reward once.
  for (const auto& reward : Get().rewards)
    if (std::ranges::find(wanted, reward.link) != wanted.end()) found.push_back(&reward);
  return found;
}

std::vector<const ItemRewardRef*> VariableBook::GetItemRewardsByType(int type) {
  std::vector<const ItemRewardRef*> found;
  for (const auto& reward : Get().rewards)
    if (reward.type == type) found.push_back(&reward);
  return found;
}

// Both sides are lowered, so letter case doesn't matter here. The first match wins, and an empty
// type finds nothing, not even a tutorial without a type.
const TutorialRef* VariableBook::LookUpTutorial(std::string_view type) {
  if (type.empty()) return nullptr;
  for (const auto& tutorial : Get().tutorials)
    if (Util::ToLower(tutorial.type) == Util::ToLower(type)) return &tutorial;
  return nullptr;
}

}  // namespace stelmaran

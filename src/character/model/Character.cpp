/*
 * Builds the playing hero from the server's record, answers questions about it and makes the
 * snapshot that others see. fromServerObject runs the Read functions in a fixed order, as some
 * figures depend on earlier ones. toCharacterData combines looks, gear and figures, and puts a
 * battle loadout over the worn gear if one is selected. Changes to the nameplate and the enchants
 * go out as requests whose results come back as events, and the hero takes over what the server
 * confirms.
 */
#include "character/model/Character.h"

#include "character/model/AchievementBook.h"
#include "character/model/others/CharacterData.h"
#include "character/model/others/CharacterPuppetInfo.h"
#include "character/model/slots/Augments.h"
#include "companions/model/FamiliarStable.h"
#include "companions/model/Mounts.h"
#include "core/D.h"
#include "core/TellPlayer.h"
#include "core/analytics/AnalyticsSources.h"
#include "core/analytics/PembroltAnalytics.h"
#include "core/util/Saturating.h"
#include "data/AppInfo.h"
#include "data/ServiceBook.h"
#include "data/VariableBook.h"
#include "events/model/EventMode.h"
#include "items/model/armory/Armory.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "items/model/goods/ServiceRef.h"
#include "net/areas/CharacterDALC.h"
#include "world/model/ZoneBook.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

// The hero listens from its creation on, because the requests for nameplate and enchants are sent
// with Forget() and their results reach it through these events.
Character::Character(int id, int playerID) : CharacterRecord(id, playerID) {
  auto& area = CharacterDALC::instance();
  area.AddEventListener(CharacterDALC::SHOW_NAMEPLATE, this, &Character::onShowNameplate);
  area.AddEventListener(CharacterDALC::ENCHANT_EQUIP, this, &Character::OnEnchantEquip);
  area.AddEventListener(CharacterDALC::ARMORY_ENCHANT_EQUIP, this, &Character::OnArmoryEnchantEquip);
}

// ---- the record

namespace {

CharacterRecord::Date ReadDate(const ServerObject& params, std::string_view key) {
  return Util::GetDateFromString(params.GetText(key));
}

void ReadLooks(Character& hero, const ServerObject& params) {
  hero.name = params.GetText(CHARACTER_NAME);
  hero.herotag = params.GetText(CHARACTER_HEROTAG);
  hero.nameHasChanged = params.GetBool(CHARACTER_NAMEHASCHANGED);
  hero.gender = params.GetText(CHARACTER_GENDER);
  hero.hairID = params.GetInt(CHARACTER_HAIR);
  hero.hairColorID = params.GetInt(CHARACTER_HAIR_COLOR);
  hero.skinColorID = params.GetInt(CHARACTER_SKIN_COLOR);
  hero.showHelm = params.GetBool(CHARACTER_SHOW_HELM);
  hero.showMount = params.GetBool(CHARACTER_SHOW_MOUNT);
  hero.showBody = params.GetBool(CHARACTER_SHOW_BODY);
  hero.showAccessory = params.GetBool(CHARACTER_SHOW_ACCESSORY);
  hero.imxG0Data = IMXG0Data::FromJson(params.GetText(NFT_CHARACTER_RAW_DATA));
  // Needs the line above, since the rarity comes from the data just read. Without that data the
  // hero isn't ad-free.
  hero.nftIsAdFree = hero.imxG0Data && IMXG0Data::IsAdFree(hero.imxG0Data->rarity);
  hero.nftToken = params.GetText(NFT_CHARACTER_TOKEN);
  hero.nftState = ToNFTState(params.GetInt(NFT_CHARACTER_STATE));
}

void ReadProgress(Character& hero, const ServerObject& params) {
  // Must come before the experience: the other way round, this line would overwrite a level that
  // the experience had just raised.
  hero.level = Plausible(params.GetInt(CHARACTER_LEVEL));
  hero.exp = Util::Believable(params.GetLong(CHARACTER_EXP));  // which may raise the level
  hero.gold = params.GetInt(CHARACTER_GOLD);
  hero.credits = params.GetInt(CHARACTER_CREDITS);
  hero.ReadStats(params);
  hero.zoneID = params.GetInt(CHARACTER_ZONE_ID);
  hero.dailyID = params.GetInt(CHARACTER_DAILY_ID);
  hero.dailyDate = ReadDate(params, CHARACTER_DAILY_DATE);
  hero.dailyFishingDate = ReadDate(params, CHARACTER_DAILY_FISHING_DATE);
  hero.nbpDate = ReadDate(params, CHARACTER_NBP_DATE);
  hero.eventsWon = params.GetInts(EVENTS_WON);

  // Each mode names a key and the member of the hero that belongs to it. A key that the record
  // lacks leaves its member as it was.
  for (const EventMode& mode : EventMode::All())
    if (params.Has(mode.loot.key)) hero.*mode.loot.pending = params.GetInt(mode.loot.key);
}

void ReadChoices(Character& hero, const ServerObject& params) {
  hero.admin = params.GetBool(CHARACTER_ADMIN);
  hero.moderator = params.GetBool(CHARACTER_MODERATOR);
  hero.autoPilot = params.GetBool(CHARACTER_AUTO_PILOT);
  hero.chatEnabled = params.GetBool(CHARACTER_CHAT_ENABLED);
  hero.chatChannel = params.GetInt(CHARACTER_CHAT_CHANNEL);
  hero.friendRequestsEnabled = params.GetBool(CHARACTER_FRIEND_REQUESTS_ENABLED);
  hero.duelRequestsEnabled = params.GetBool(CHARACTER_DUEL_REQUESTS_ENABLED);
  hero.lockedItems = ItemRef::listFromServerObject(params, CHARACTER_LOCKED_ITEMS);
}

// The hero's own screens count on these.
template <class Part>
std::shared_ptr<Part> ReadOrEmpty(const ServerObject& params) {
  // A record without this part gives an empty object instead of null, so equipment, runes,
  // enchants, augments and mounts can be used without a check after loading.
  auto part = Part::fromServerObject(params);
  return part ? part : std::make_shared<Part>();
}

void ReadBelongings(Character& hero, const ServerObject& params) {
  hero.armory = Armory::FromServerObject(params);
  hero.equipment = ReadOrEmpty<Equipment>(params);
  hero.runes = ReadOrEmpty<Runes>(params);
  hero.enchants = ReadOrEmpty<Enchants>(params);
  hero.augments = ReadOrEmpty<Augments>(params);
  hero.mounts = ReadOrEmpty<Mounts>(params);
  hero.tutorial = Tutorial::fromServerObject(params);
  hero.inventory = Inventory::fromServerObject(params);
  hero.zones = Zones::fromServerObject(params);
  hero.dailyQuests = DailyQuests::fromServerObject(params);
  hero.characterAchievements = CharacterAchievements::fromServerObject(params);
  hero.familiarStable = FamiliarStable::fromServerObject(params);
  hero.consumableModifiers = ConsumableModifierData::listFromServerObject(params);
  hero.teams = Teams::fromServerObject(params);
  hero.extraInfo.FromServerObject(params);
}

void ReadContacts(Character& hero, const ServerObject& params) {
  hero.platforms = params.GetInts(CHARACTER_PLATFORMS);
  hero.friends = FriendData::listFromServerObject(params);
  hero.requests = RequestData::listFromServerObject(params);
  hero.chatIgnores = ChatPlayerData::listFromServerObject(params);
  hero.guildData = CharacterGuildData::fromServerObject(params);
}

}  // namespace

// Returns null for a record without a hero's ID, so the caller has to check. The ID is needed
// first, as the hero is constructed with it.
std::unique_ptr<Character> Character::fromServerObject(const ServerObject& params) {
  if (!params.Has(CHARACTER_ID)) return nullptr;
  auto hero = std::make_unique<Character>(params.GetInt(CHARACTER_ID), params.GetInt(PLAYER_ID));
  ReadLooks(*hero, params);
  ReadProgress(*hero, params);
  ReadChoices(*hero, params);
  ReadBelongings(*hero, params);
  ReadContacts(*hero, params);
  hero->ReadTimers(params);  // last: what refills depends on all that the hero has
  hero->GetCurrentBoosters();
  return hero;
}

// ---- itself

const ZoneRef* Character::getZoneRef() const {
  auto* zone = ZoneBook::Lookup(zoneID);
  return zone ? zone : ZoneBook::GetStarterZone();
}

// In milliseconds: with a date 1,200,000 ago and a span of 3,600,000, the sum is -1,200,000 +
// 3,600,000 = 2,400,000 left. It turns negative once the span is over, and a hero without a date
// gets 0.
int64_t Character::nbpMilliseconds() const {
  if (!nbpDate) return 0;
  return (*nbpDate() - ServerExtension::instance().GetDate()).count() + VariableBook::Get().nbpMilliseconds;
}

bool Character::getForceCharacterCustomize() const {
  // Holding at least one customize service counts as a change that is paid for but not yet made.
  return name().empty() ||
         getItemQty(ServiceBook::GetFirstServiceByType(ServiceRef::SERVICE_TYPE_CUSTOMIZE)) > 0;
}

// Without equipment the answer is no, not yes.
bool Character::hasAnySlotEmpty() const { return equipment && equipment->hasAnySlotEmpty(); }

int Character::getGuildMemberLimit() const {
  int limit = VariableBook::Get().guildMemberLimit;
  // The modifiers count for guild members only. A limit of 50 with modifiers of 4.6 gives 50 + 5 =
  // 55.
  return guildData
             ? Util::Sum(limit, Util::Rounded(getGameModifierValueTotal(GameModifier::TYPE_GUILD_MEMBERS)))
             : limit;
}

// The gear and mounts are parameters, so a snapshot can pass duplicated mounts without touching
// the hero's.
std::shared_ptr<CharacterPuppetInfo> Character::Looks(std::shared_ptr<Equipment> worn,
                                                      std::shared_ptr<Mounts> ridden) const {
  auto shownGender = ParseGender(gender());
  PuppetDress dress{.equipment = std::move(worn),
                    .mounts = std::move(ridden),
                    .showHelm = showHelm,
                    .showMount = showMount,
                    .showBody = showBody,
                    .showAccessory = showAccessory};
  // This data takes precedence: hair and skin choices are then left out, while gender, gear and
  // the show settings still apply.
  if (imxG0Data) return std::make_shared<CharacterPuppetInfoIMXG0>(*imxG0Data, shownGender, dress);
  CharacterPuppetInfoDefault::Looks looks{shownGender, hairID, hairColorID, skinColorID};
  return std::make_shared<CharacterPuppetInfoDefault>(looks, dress);
}

namespace {

// Puts a saved loadout over a snapshot that already holds the hero's own gear. Parts that the
// loadout lacks become empty; the hero's own runes or enchants don't shine through.
void WearLoadout(CharacterData& snapshot, const ArmoryEquipment& loadout) {
  snapshot.setEquipment(ArmoryEquipment::ArmoryEquipmentToEquipment(loadout));
  snapshot.runes = std::make_shared<Runes>(loadout.runes ? loadout.runes->runeSlots : Runes::Slots());
  snapshot.enchants = loadout.enchants ? std::make_shared<Enchants>(loadout.enchants->slots,
                                                                    loadout.enchants->getEnchantsEquipped())
                                       : std::make_shared<Enchants>();
  const auto& mounts = snapshot.mounts();
  // The loadout only refers to its mount, which is looked up among those in the snapshot and may
  // no longer be found.
  auto* mount = mounts ? mounts->getMount(loadout.mount) : nullptr;
  // This changes the Mounts object itself, which is why toCharacterData duplicates it whenever
  // there is a loadout.
  if (mount) mounts->setEquipped(mount, false);
  if (mounts) mounts->setCosmetic(mounts->getCosmeticMount(loadout.mountCosmetic));
  // Replaces the hero's own choice: the mount shows exactly when the loadout's mount was found.
  snapshot.setShowMount(mount);
}

}  // namespace

std::shared_ptr<CharacterData> Character::toCharacterData(bool duplicateMounts) const {
  // Null means that the hero's own gear counts: without an armory, with the battle armory not
  // selected, or with no current slot.
  auto* loadout = armory && armory->battleArmorySelected ? armory->currentArmoryEquipmentSlot() : nullptr;
  auto ridden = mounts();
  // A loadout's mount never becomes the hero's own.
  if (ridden && (duplicateMounts || loadout))
    ridden = std::make_shared<Mounts>(ridden->getMountEquippedUID(), ridden->cosmetic(), ridden->mounts);

  auto snapshot = std::make_shared<CharacterData>();
  snapshot->puppetInfo = Looks(equipment, ridden);
  snapshot->runes = runes;
  snapshot->enchants = enchants;
  // Has to follow the three assignments above. Done earlier, the hero's own looks, runes and
  // enchants would overwrite those of the loadout.
  if (loadout) WearLoadout(*snapshot, *loadout);
  snapshot->charID = id;
  snapshot->playerID = playerID;
  snapshot->name = name;
  snapshot->herotag = herotag;
  snapshot->nameHasChanged = nameHasChanged;
  snapshot->customconsum = customconsum;
  snapshot->level = level;
  snapshot->power = power;
  snapshot->stamina = stamina;
  snapshot->agility = agility;
  snapshot->zoneCompleted = zoneCompleted();
  snapshot->armory = armory;
  // Without a guild the snapshot's guild info stays as it was created.
  if (guildData) snapshot->guildInfo = guildData->toGuildInfo();
  if (imxG0Data) snapshot->nftToken = nftToken, snapshot->nftState = nftState;
  return snapshot;
}

// ---- what others hear of it

void Character::saveShowNameplate(bool show) { CharacterDALC::instance().doShowNameplate(show).Forget(); }

// The new nameplate is taken from the reply, not at the time of asking, so a refused change leaves
// the old one in place and is merely logged.
void Character::onShowNameplate(const DALCEvent& event) {
  auto& reply = event.serverObject;
  if (reply.Has(ERROR_CODE))
    return D::Log(fmt::format("Character::onShowNamePlate {}", reply.GetInt(ERROR_CODE)));
  extraInfo.setJsonData(CharacterExtraInfo::NAMEPLATE, reply.GetText(CHANGE_NAMEPLATE));
}

// Sends the wish only; the slots change when the matching event arrives. For a set, nothing is
// sent if there is no current one or it has no enchants.
void Character::equipEnchant(int slot, int64_t uid, bool inSet) {
  auto& area = CharacterDALC::instance();
  if (!inSet) return area.doEnchantEquip(slot, uid).Forget();
  auto set = armory ? armory->currentSet() : nullptr;
  if (!set || !set->enchants) return;
  // Stored before the request goes out, so that the handler finds its target. The shared pointer
  // also keeps the enchants alive if the armory lets go of the set meanwhile.
  enchanted = set->enchants;
  area.doArmoryEnchantEquip(slot, uid, set->id).Forget();
}

// Common end of both enchant requests. A refusal is told to the player and leaves the slots alone;
// otherwise the server's list is handed over whole, so nothing has to be worked out from the slot
// that was asked for.
static void TakeSlots(Enchants* enchants, const ServerObject& reply, std::string_view slots) {
  if (reply.Has(ERROR_CODE)) return TellPlayer::refusal(reply.GetInt(ERROR_CODE));
  if (enchants) enchants->setEnchantSlots(reply.GetLongs(slots));
}

void Character::OnEnchantEquip(const DALCEvent& event) {
  TakeSlots(enchants().get(), event.serverObject, ENCHANT_SLOTS);
}

void Character::OnArmoryEnchantEquip(const DALCEvent& event) {
  // Goes to the remembered enchants, not to those of the set that is current now.
  TakeSlots(enchanted.get(), event.serverObject, ARMORY_ENCHANT_SLOTS);
}

void Character::updateAchievements() {
  // On other platforms, Steam among them, this call does nothing.
  if (AppInfo::platform == AppInfo::PLATFORM_ANDROID || AppInfo::platform == AppInfo::PLATFORM_IOS)
    AchievementBook::updateMobileAchievements();
}

// Touches only the points and the three stats, so a reply that carries these keys can update a
// hero without building it anew. Each key is read unconditionally, so the record should hold all
// four.
void Character::ReadStats(const ServerObject& record) {
  points = record.GetInt(CHARACTER_POINTS);
  power = Plausible(record.GetInt(CHARACTER_POWER));
  stamina = Plausible(record.GetInt(CHARACTER_STAMINA));
  agility = Plausible(record.GetInt(CHARACTER_AGILITY));
}

void Character::TrackSetStats(const std::string& state) {
  PembroltAnalytics::Send("inventory", ToJson(PembroltAnalyticsSchema::CharacterInventory{
                                           state, "full", inventory.statItems(this)}));
}

SRAnalytics& Character::analytics() {
  // Made on first use with the hero's ID. Later calls return the same object, and the reference
  // lives no longer than the hero.
  if (!counters) counters.emplace(id);
  return *counters;
}

}  // namespace stelmaran

/*
 * Builds a hero's snapshot from a server message and answers questions about its names, looks,
 * strength and NFT card. ReadLooks puts gear, mounts and looks into one drawing info, and
 * equipment(), mounts() and the NFT queries read that object, so it must be set before they are
 * asked. Totals and modifiers aren't stored: they are worked out at each question.
 */
#include "character/model/others/CharacterData.h"

#include "character/model/Character.h"
#include "character/model/others/CharacterPuppetInfo.h"
#include "character/model/slots/Augments.h"
#include "companions/model/Mounts.h"
#include "core/Util.h"
#include "core/util/Literal.h"
#include "data/RarityBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/motion/Clock.h"
#include "items/model/RarityRef.h"
#include "items/model/armory/Armory.h"
#include "net/ServerConstants.h"
#include "store/model/AdGor.h"
#include "store/model/DailyBonusBook.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

// The ID alone decides whether there is a guild; name and initials are read without a test.
std::optional<CharacterGuildInfo> CharacterGuildInfo::fromServerObject(const ServerObject& params) {
  if (!params.Has(GUILD_ID)) return {};
  return CharacterGuildInfo{params.GetInt(GUILD_ID), params.GetText(GUILD_NAME),
                            params.GetText(GUILD_INITIALS)};
}

// ---- the message

namespace {

// Gear and display switches are read first, since both kinds of hero have them. The NFT data then
// decides the kind: if FromJson yields nothing, the hero is drawn from its hair and skin numbers.
std::shared_ptr<CharacterPuppetInfo> ReadLooks(const ServerObject& params) {
  auto gender = ParseGender(params.GetText(CHARACTER_GENDER));
  PuppetDress dress{.equipment = Equipment::fromServerObject(params),
                    .mounts = Mounts::fromServerObject(params),
                    .showHelm = params.GetBool(CHARACTER_SHOW_HELM),
                    .showMount = params.GetBool(CHARACTER_SHOW_MOUNT),
                    .showBody = params.GetBool(CHARACTER_SHOW_BODY),
                    .showAccessory = params.GetBool(CHARACTER_SHOW_ACCESSORY)};
  if (auto nft = IMXG0Data::FromJson(params.GetText(NFT_CHARACTER_RAW_DATA)))
    return std::make_shared<CharacterPuppetInfoIMXG0>(*nft, gender, dress);
  CharacterPuppetInfoDefault::Looks looks{gender, params.GetInt(CHARACTER_HAIR),
                                          params.GetInt(CHARACTER_HAIR_COLOR),
                                          params.GetInt(CHARACTER_SKIN_COLOR)};
  return std::make_shared<CharacterPuppetInfoDefault>(looks, dress);
}

}  // namespace

CharacterData::CharacterData()
    : puppetInfo(std::make_shared<CharacterPuppetInfoDefault>(CharacterPuppetInfoDefault::Looks())) {}

std::shared_ptr<CharacterData> CharacterData::fromServerObject(const ServerObject& params) {
  // Two kinds of message will do: one with both ID and level, or one with both raw NFT data and
  // token. An ID without a level and without that NFT pair gives null.
  if (!(params.Has(CHARACTER_ID) && params.Has(CHARACTER_LEVEL)) &&
      !(params.Has(NFT_CHARACTER_RAW_DATA) && params.Has(NFT_CHARACTER_TOKEN)))
    return nullptr;
  auto hero = std::make_shared<CharacterData>();
  hero->charID = params.GetInt(CHARACTER_ID);
  hero->playerID = params.GetInt(PLAYER_ID);
  hero->name = params.GetText(CHARACTER_NAME);
  hero->herotag = params.GetText(CHARACTER_HEROTAG);
  hero->nameHasChanged = params.GetBool(CHARACTER_NAMEHASCHANGED);
  hero->customconsum = params.GetText(CONSUMABLE_TYPE_CUSTOMCONSUM);
  hero->hasVipgor = params.GetBool(CHARACTER_HAS_VIPGOR);
  hero->level = Plausible(params.GetInt(CHARACTER_LEVEL));
  hero->power = Plausible(params.GetInt(CHARACTER_POWER));
  hero->stamina = Plausible(params.GetInt(CHARACTER_STAMINA));
  hero->agility = Plausible(params.GetInt(CHARACTER_AGILITY));
  hero->zoneCompleted = Plausible(params.GetInt(CHARACTER_ZONE_COMPLETED));
  hero->runes = Runes::fromServerObject(params);
  hero->enchants = Enchants::fromServerObject(params);
  hero->guildInfo = CharacterGuildInfo::fromServerObject(params);
  hero->armory = Armory::FromServerObject(params);
  hero->augments = Augments::fromServerObject(params);
  // Must come before the NFT test, which asks for the type of puppetInfo. With the constructor's
  // default info still in place, token and state would stay unread.
  hero->puppetInfo = ReadLooks(params);
  if (hero->isIMXG0()) {
    hero->nftToken = params.GetText(NFT_CHARACTER_TOKEN);
    hero->nftState = ToNFTState(params.GetInt(NFT_CHARACTER_STATE));
  }
  hero->setLoginMilliseconds(params.GetLong(CHARACTER_LOGIN_MILLISECONDS));
  return hero;
}

std::shared_ptr<CharacterData> CharacterData::Duplicate() const {
  auto copy = std::make_shared<CharacterData>(*this);
  // The copy made above still shares its drawing info with the original. It must be cloned before
  // the gear is set, because setEquipment and SetMounts write into that info and would change the
  // original's gear too. Runes, enchants and armory stay shared.
  copy->puppetInfo = puppetInfo->Clone();
  if (auto& worn = equipment())
    copy->setEquipment(std::make_shared<Equipment>(worn->equipmentSlots(), worn->cosmeticSlots()));
  if (auto& owned = mounts())
    copy->SetMounts(std::make_shared<Mounts>(owned->getMountEquippedUID(), owned->cosmetic(), owned->mounts));
  copy->augments = nullptr;
  copy->loginAtStart = copy->loginStart = 0;
  return copy;
}

// ---- names

std::string CharacterData::parsedName() const {
  return Util::ParseName(Util::Literal(name), guildInfo ? Util::Literal(guildInfo->initials) : "", true);
}

std::string CharacterData::nameplate() const {
  return hasVipgor ? AdGor::GetNameplateColorString(Util::Literal(name)) : Util::Literal(name);
}

std::string CharacterData::nameplateWithGuild() const {
  auto initials = guildInfo ? Util::Literal(guildInfo->initials) : "";
  return fmt::format("{} {}", Util::ParseGuildInitials(initials, true), nameplate());
}

std::string CharacterData::heroType() const { return isIMXG0() ? "hero #" + nftName() : "Basic Hero"; }

std::string CharacterData::getLoginText(bool online) const {
  if (online) return Language::GetString(LanguageLink::UI_ONLINE_NOW);
  // Whole seconds are passed on and the rest is cut off: 90,500 milliseconds give 90.
  return Language::GetString(LanguageLink::UI_OFFLINE_FOR_TIME,
                             {Util::TimeFormatShort(int(loginMilliseconds() / 1000))});
}

int64_t CharacterData::loginMilliseconds() const {
  return loginAtStart + std::llrint((engine::Clock::RealNow() - loginStart) * 1000);
}

void CharacterData::setLoginMilliseconds(int64_t milliseconds) {
  loginAtStart = milliseconds;
  loginStart = int64_t(engine::Clock::RealNow());
}

// ---- looks

namespace {

// Null for an NFT hero. The cast is made at each call, since puppetInfo is public and can be
// replaced.
const CharacterPuppetInfoDefault* Choices(const CharacterData& hero) {
  return dynamic_cast<const CharacterPuppetInfoDefault*>(hero.puppetInfo.get());
}

}  // namespace

int CharacterData::hairID() const { return Choices(*this) ? Choices(*this)->hairID : 17; }
int CharacterData::hairColorID() const { return Choices(*this) ? Choices(*this)->hairColorID : 11; }
int CharacterData::skinColorID() const { return Choices(*this) ? Choices(*this)->skinColorID : 6; }

// ---- strength

HeroBuild CharacterData::build() const {
  // The build gets bare pointers to things that this hero holds, so it is made for one question
  // and not kept. A hero may have no mounts, hence the test before the equipped one is asked for.
  return {{power, stamina, agility},
          tier(),
          equipment().get(),
          runes.get(),
          enchants.get(),
          mounts() ? mounts()->getMountEquipped() : nullptr};
}

// Compares IDs, not objects: a snapshot of the hero now being played takes its total from the
// living Character. With force, or for another hero, the total comes from the snapshot's own
// points and gear.
int CharacterData::getTotalStat(int stat, bool force) const {
  auto* playing = Character::Playing();
  return playing && playing->id == charID && !force ? playing->getTotalStat(stat)
                                                    : build().getTotalStat(stat);
}

int CharacterData::getTotalStats(bool force) const {
  return getTotalPower(force) + getTotalStamina(force) + getTotalAgility(force);
}

// The result is an index in the order power, stamina, agility. max_element returns the first top
// value, so totals of 40, 55 and 55 give 1.
int CharacterData::getHighestStat() const {
  int totals[] = {getTotalPower(), getTotalStamina(), getTotalAgility()};
  return std::ranges::max_element(totals) - totals;
}

int CharacterData::tier() const { return Character::getTier(zoneCompleted); }

GameModifiers CharacterData::getModifiers() const {
  auto list = build().getModifiers();
  // The current daily bonus, if there is one, goes behind the build's own modifiers. The build
  // itself isn't told of it, so its getTotalStat works without this addition.
  if (auto* bonus = DailyBonusBook::GetCurrentBonusRef())
    list.insert(list.end(), bonus->modifiers.begin(), bonus->modifiers.end());
  return list;
}

// ---- NFT heroes

const RarityRef* CharacterData::nftRarity() const {
  return isIMXG0() ? RarityBook::Lookup(imxG0()->rarity) : nullptr;
}

engine::Color CharacterData::nftRarityColor() const {
  return Util::GetColorFromHex(nftRarity() ? nftRarity()->objectColor : "");
}

}  // namespace stelmaran

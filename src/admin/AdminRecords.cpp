#include "admin/AdminRecords.h"

#include "character/model/slots/Enchants.h"
#include "companions/model/FamiliarStable.h"
#include "companions/model/Mounts.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

AdminDate DateIn(const ServerObject& params, std::string_view key) {
  return Util::GetDateFromString(params.GetText(key));
}

template <class Model>
std::shared_ptr<Model> OrEmpty(std::shared_ptr<Model> read) {
  return read ? read : std::make_shared<Model>();
}

}  // namespace

std::vector<CharacterPlatformData> CharacterPlatformData::listFromServerObject(const ServerObject& params) {
  std::vector<CharacterPlatformData> links;
  for (const auto& link : params.GetObjects(PLATFORMS))
    links.push_back({link.GetInt(PLATFORM_ID), link.GetText(PLATFORM_USER_ID), link.GetInt(PLATFORM_PLATFORM),
                     link.GetBool(PLATFORM_ACTIVE)});
  return links;
}

std::vector<CharacterPurchaseData> CharacterPurchaseData::listFromServerObject(const ServerObject& reply) {
  std::vector<CharacterPurchaseData> purchases;
  for (const auto& one : reply.GetObjects(PURCHASES))
    purchases.push_back({one.GetInt(PURCHASE_ID), DateIn(one, PURCHASE_CREATE_DATE),
                         ItemData::fromServerObject(one.GetObject(PURCHASE_ITEM_DATA)),
                         one.GetInt(PURCHASE_PLATFORM), one.GetInt(PURCHASE_GOLD_SPENT),
                         one.GetInt(PURCHASE_CREDITS_SPENT), one.GetInt(PURCHASE_HONOR_SPENT),
                         ItemData::listFromServerObject(one.GetObject(PURCHASE_ITEMS_ADDED))});
  return purchases;
}

std::vector<CharacterPaymentData> CharacterPaymentData::listFromServerObject(const ServerObject& reply) {
  std::vector<CharacterPaymentData> payments;
  for (const auto& one : reply.GetObjects(PAYMENTS))
    payments.push_back({one.GetInt(PAYMENT_ID), DateIn(one, PAYMENT_CREATE_DATE),
                        one.GetText(PAYMENT_USER_ID), one.GetInt(PAYMENT_PLATFORM),
                        one.GetInt(PAYMENT_CREDITS), one.GetInt(PAYMENT_DOLLARS),
                        one.GetText(PAYMENT_PAYMENT_ID), one.GetText(PAYMENT_ORDER_ID)});
  return payments;
}

std::vector<CharacterOfferwallData> CharacterOfferwallData::listFromServerObject(const ServerObject& reply) {
  std::vector<CharacterOfferwallData> rewards;
  for (const auto& one : reply.GetObjects(OFFERWALLS))
    rewards.push_back({one.GetInt(OFFERWALL_ID), DateIn(one, OFFERWALL_CREATE_DATE),
                       one.GetInt(OFFERWALL_CREDITS), one.GetText(OFFERWALL_NETWORK),
                       one.GetText(OFFERWALL_EVENT_ID), one.GetBool(OFFERWALL_LOOTED)});
  return rewards;
}

AdminCharacterData AdminCharacterData::fromServerObject(const ServerObject& reply) {
  return {.id = reply.GetInt(CHARACTER_ID),
          .name = reply.GetText(CHARACTER_NAME),
          .herotag = reply.GetText(CHARACTER_HEROTAG),
          .platform = reply.GetInt(CHARACTER_PLATFORM),
          .ipAddress = reply.GetText(USER_IP_ADDRESS),
          .system = reply.GetText(USER_SYSTEM),
          .language = reply.GetText(USER_LANGUAGE),
          .level = reply.GetInt(CHARACTER_LEVEL),
          .exp = reply.GetLong(CHARACTER_EXP),
          .gold = reply.GetInt(CHARACTER_GOLD),
          .credits = reply.GetInt(CHARACTER_CREDITS),
          .creditsPurchased = reply.GetInt(CHARACTER_CREDITS_PURCHASED),
          .creditsSpent = reply.GetInt(CHARACTER_CREDITS_SPENT),
          .dollarsSpent = reply.GetInt(CHARACTER_DOLLARS_SPENT),
          .points = reply.GetInt(CHARACTER_POINTS),
          .energy = reply.GetInt(CHARACTER_ENERGY),
          .tickets = reply.GetInt(CHARACTER_TICKETS),
          .shards = reply.GetInt(CHARACTER_SHARDS),
          .seals = reply.GetInt(CHARACTER_SEALS),
          .tokens = reply.GetInt(CHARACTER_TOKENS),
          .badges = reply.GetInt(CHARACTER_BADGES),
          .banned = reply.GetBool(CHARACTER_BANNED),
          .enchants = OrEmpty<Enchants>(Enchants::fromServerObject(reply)),
          .mounts = OrEmpty<Mounts>(Mounts::fromServerObject(reply)),
          .familiarStable = OrEmpty<FamiliarStable>(FamiliarStable::fromServerObject(reply)),
          .guildInfo = CharacterGuildInfo::fromServerObject(reply),
          .platforms = CharacterPlatformData::listFromServerObject(reply),
          .createDate = DateIn(reply, CHARACTER_CREATE_DATE),
          .loginDate = DateIn(reply, CHARACTER_LOGIN_DATE)};
}

}  // namespace stelmaran

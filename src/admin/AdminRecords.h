#pragma once
#include "character/model/others/CharacterData.h"
#include "core/util/Format.h"
#include "items/model/ItemData.h"

namespace stelmaran {

class Enchants;
class FamiliarStable;
class Mounts;

using AdminDate = std::optional<Util::DateTime>;  // in universal time

// A login of a platform that leads to a hero.
struct CharacterPlatformData {
  static std::vector<CharacterPlatformData> listFromServerObject(const ServerObject& params);

  int id;  // of the link
  std::string userID;
  int platform;
  bool active;
};

// What a hero has bought in the game.
struct CharacterPurchaseData {
  static std::vector<CharacterPurchaseData> listFromServerObject(const ServerObject& reply);

  int id;
  AdminDate createDate;
  std::optional<ItemData> itemData;
  int platform, goldSpent, creditsSpent, honorSpent;
  ItemData::List itemsAdded;
};

// And for real money.
struct CharacterPaymentData {
  static std::vector<CharacterPaymentData> listFromServerObject(const ServerObject& reply);

  int id;
  AdminDate createDate;
  std::string userID;
  int platform, credits, dollars;
  std::string paymentID, orderID;
};

struct CharacterOfferwallData {
  static std::vector<CharacterOfferwallData> listFromServerObject(const ServerObject& reply);

  int id;
  AdminDate createDate;
  int credits;
  std::string network, eventID;
  bool looted;
};

// A hero as the staff sees it.
struct AdminCharacterData {
  static AdminCharacterData fromServerObject(const ServerObject& reply);
  std::string playerName() const { return name + "#" + herotag; }

  int id;
  std::string name, herotag;
  int platform;
  std::string ipAddress, system, language;
  int level;
  int64_t exp;
  int gold, credits, creditsPurchased, creditsSpent, dollarsSpent, points, energy, tickets, shards, seals,
      tokens, badges;
  bool banned;
  std::shared_ptr<Enchants> enchants;  // these three are empty where the record has none
  std::shared_ptr<Mounts> mounts;
  std::shared_ptr<FamiliarStable> familiarStable;
  std::optional<CharacterGuildInfo> guildInfo;
  std::vector<CharacterPlatformData> platforms;
  AdminDate createDate, loginDate;
};

}  // namespace stelmaran

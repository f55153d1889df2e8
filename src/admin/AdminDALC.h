#pragma once
#include "items/model/ItemData.h"
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

// The staff's requests. Each carries the digest of the console's password, which goes nowhere else. An order
// with `instance` is for this instance of the server alone, else for all.
class AdminDALC : public Area<AdminDALC, ServerExtension::ADMIN_DALC> {
 public:
  enum {
    LOGIN = 1,
    UPLOAD_XMLS,
    CLEAR_XMLS,
    GLOBAL_MESSAGE,
    DISABLE_BATTLES,
    DISABLE_DUNGEONS,
    KICK_PLAYER_NAME,
    BAN_PLAYER_NAME,
    CHECK_INFO,
    DISABLE_STATISTICS,
    INFO_GENERAL,
    INFO_SERVER,
    UPDATE_THREAD_POOL,
    CHARACTER_RENAME,
    CHARACTER_SEARCH,
    CHARACTER_INVENTORY,
    CHARACTER_PAYMENTS,
    CHARACTER_PURCHASES,
    CHARACTER_ADJUST_ITEMS,
    CHARACTER_PLATFORM_ENABLE,
    CHARACTER_PLATFORM_DISABLE,
    CHARACTER_PLATFORM_ADD,
    GUILD_SEARCH,
    UPLOAD_PROPERTIES,
    GUILD_RENAME,
    GUILD_REINITIALS,
    INFO_EXCHANGE,
    CHARACTER_OFFERWALLS,
    UNBAN_PLAYER_NAME,
    SHUTDOWN,
  };
  using MaybeText = std::optional<std::string>;  // an empty text is sent, none is not
  using String = const std::string&;

  Request doLogin(String digest);

  // ---- The server
  Request doInfoGeneral() { return Send(INFO_GENERAL); }
  Request doInfoServer() { return Send(INFO_SERVER); }
  Request doCheckInfo() { return Send(CHECK_INFO); }
  Request doClearXMLs() { return Send(CLEAR_XMLS); }
  Request doUpdateThreadPool(int size) {
    return Send(UPDATE_THREAD_POOL, {{Keys::SERVER_THREAD_POOL, size}});
  }
  Request doGlobalMessage(String text, bool instance) {
    return Order(GLOBAL_MESSAGE, {Keys::NOTIFICATION_DATA, text}, instance);
  }
  Request doDisableBattles(bool off, bool instance) {
    return Order(DISABLE_BATTLES, {Keys::BATTLE_DISABLED, off}, instance);
  }
  Request doDisableDungeons(bool off, bool instance) {
    return Order(DISABLE_DUNGEONS, {Keys::DUNGEON_DISABLED, off}, instance);
  }
  Request doDisableStatistics(bool off, bool instance) {
    return Order(DISABLE_STATISTICS, {Keys::STATISTICS_DISABLED, off}, instance);
  }
  Request doShutdown(bool start, bool instance) {
    return Order(SHUTDOWN, {Keys::SERVER_SHUTDOWN, start}, instance);
  }
  Request doInfoExchange(const ItemRef& item);

  // ---- Heroes. A player's name is "name#herotag".
  struct CharacterSearch {
    int charID = 0;
    MaybeText name;
    int platform = -1;
    MaybeText userID, orderID;
  };
  Request doCharacterSearch(const CharacterSearch& search);
  Request doKickPlayerName(String player) { return Send(KICK_PLAYER_NAME, {{Keys::CHARACTER_NAME, player}}); }
  Request doBanPlayerName(String player) { return Send(BAN_PLAYER_NAME, {{Keys::CHARACTER_NAME, player}}); }
  Request doUnbanPlayerName(String player) {
    return Send(UNBAN_PLAYER_NAME, {{Keys::CHARACTER_NAME, player}});
  }
  Request doCharacterRename(String player, String name) {
    return Send(CHARACTER_RENAME, {{Keys::USER_NAME, player}, {Keys::CHARACTER_NAME, name}});
  }
  Request doCharacterInventory(int charID) {
    return Send(CHARACTER_INVENTORY, {{Keys::CHARACTER_ID, charID}});
  }
  Request doCharacterOfferwalls(int charID) {
    return Send(CHARACTER_OFFERWALLS, {{Keys::CHARACTER_ID, charID}});
  }
  Request doCharacterPayments(int charID, int limit) {
    return Send(CHARACTER_PAYMENTS, {{Keys::CHARACTER_ID, charID}, {Keys::PAYMENT_LIMIT, limit}});
  }
  Request doCharacterPurchases(int charID, int limit) {
    return Send(CHARACTER_PURCHASES, {{Keys::CHARACTER_ID, charID}, {Keys::PURCHASE_LIMIT, limit}});
  }
  Request doCharacterAdjustItems(int charID, const ItemData::List& itemsAdded,
                                 const ItemData::List& itemsRemoved);
  Request doCharacterPlatformEnable(int charID, int linkID, int platform, String userID);
  Request doCharacterPlatformDisable(int charID, int linkID) {
    return Send(CHARACTER_PLATFORM_DISABLE, {{Keys::CHARACTER_ID, charID}, {Keys::PLATFORM_ID, linkID}});
  }
  Request doCharacterPlatformAdd(int charID, int platform, String userID);

  // ---- Guilds, which both changes name by their name
  struct GuildSearch {
    int guildID = 0;
    MaybeText name, initials;
  };
  Request doGuildSearch(const GuildSearch& search);
  Request doGuildRename(String guild, String name) {
    return Send(GUILD_RENAME, {{Keys::USER_NAME, guild}, {Keys::GUILD_NAME, name}});
  }
  Request doGuildInitials(String guild, String initials) {
    return Send(GUILD_REINITIALS, {{Keys::USER_NAME, guild}, {Keys::GUILD_INITIALS, initials}});
  }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  Request doUploadProperties(String text, bool instance) {
    return Order(UPLOAD_PROPERTIES, {Keys::SERVER_PROPERTIES, text}, instance);
  }

 private:
  Request Send(int action, ServerObject params = {}, bool idleTimer = true) override;
  Request Order(int action, const ServerObject::Field& what, bool instance) {
    return Send(action, {what, {Keys::NOTIFICATION_INSTANCE, instance}});
  }

  std::string adminPassword;  // its digest
};

}  // namespace stelmaran

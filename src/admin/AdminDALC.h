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

  void doLogin(String digest);

  // ---- The server
  void doInfoGeneral() { Send(INFO_GENERAL); }
  void doInfoServer() { Send(INFO_SERVER); }
  void doCheckInfo() { Send(CHECK_INFO); }
  void doClearXMLs() { Send(CLEAR_XMLS); }
  void doUpdateThreadPool(int size) { Send(UPDATE_THREAD_POOL, {{Keys::SERVER_THREAD_POOL, size}}); }
  void doGlobalMessage(String text, bool instance) {
    Order(GLOBAL_MESSAGE, {Keys::NOTIFICATION_DATA, text}, instance);
  }
  void doDisableBattles(bool off, bool instance) {
    Order(DISABLE_BATTLES, {Keys::BATTLE_DISABLED, off}, instance);
  }
  void doDisableDungeons(bool off, bool instance) {
    Order(DISABLE_DUNGEONS, {Keys::DUNGEON_DISABLED, off}, instance);
  }
  void doDisableStatistics(bool off, bool instance) {
    Order(DISABLE_STATISTICS, {Keys::STATISTICS_DISABLED, off}, instance);
  }
  void doUploadProperties(String text, bool instance) {
    Order(UPLOAD_PROPERTIES, {Keys::SERVER_PROPERTIES, text}, instance);
  }
  void doShutdown(bool start, bool instance) { Order(SHUTDOWN, {Keys::SERVER_SHUTDOWN, start}, instance); }
  void doInfoExchange(const ItemRef& item);

  // ---- Heroes. A player's name is "name#herotag".
  struct CharacterSearch {
    int charID = 0;
    MaybeText name;
    int platform = -1;
    MaybeText userID, orderID;
  };
  void doCharacterSearch(const CharacterSearch& search);
  void doKickPlayerName(String player) { Send(KICK_PLAYER_NAME, {{Keys::CHARACTER_NAME, player}}); }
  void doBanPlayerName(String player) { Send(BAN_PLAYER_NAME, {{Keys::CHARACTER_NAME, player}}); }
  void doUnbanPlayerName(String player) { Send(UNBAN_PLAYER_NAME, {{Keys::CHARACTER_NAME, player}}); }
  void doCharacterRename(String player, String name) {
    Send(CHARACTER_RENAME, {{Keys::USER_NAME, player}, {Keys::CHARACTER_NAME, name}});
  }
  void doCharacterInventory(int charID) { Send(CHARACTER_INVENTORY, {{Keys::CHARACTER_ID, charID}}); }
  void doCharacterOfferwalls(int charID) { Send(CHARACTER_OFFERWALLS, {{Keys::CHARACTER_ID, charID}}); }
  void doCharacterPayments(int charID, int limit) {
    Send(CHARACTER_PAYMENTS, {{Keys::CHARACTER_ID, charID}, {Keys::PAYMENT_LIMIT, limit}});
  }
  void doCharacterPurchases(int charID, int limit) {
    Send(CHARACTER_PURCHASES, {{Keys::CHARACTER_ID, charID}, {Keys::PURCHASE_LIMIT, limit}});
  }
  void doCharacterAdjustItems(int charID, const ItemData::List& itemsAdded,
                              const ItemData::List& itemsRemoved);
  void doCharacterPlatformEnable(int charID, int linkID, int platform, String userID);
  void doCharacterPlatformDisable(int charID, int linkID) {
    Send(CHARACTER_PLATFORM_DISABLE, {{Keys::CHARACTER_ID, charID}, {Keys::PLATFORM_ID, linkID}});
  }
  void doCharacterPlatformAdd(int charID, int platform, String userID);

  // ---- Guilds, which both changes name by their name
  struct GuildSearch {
    int guildID = 0;
    MaybeText name, initials;
  };
  void doGuildSearch(const GuildSearch& search);
  void doGuildRename(String guild, String name) {
    Send(GUILD_RENAME, {{Keys::USER_NAME, guild}, {Keys::GUILD_NAME, name}});
  }
  void doGuildInitials(String guild, String initials) {
    Send(GUILD_REINITIALS, {{Keys::USER_NAME, guild}, {Keys::GUILD_INITIALS, initials}});
  }

 private:
  ServerObject Send(int action, ServerObject params = {}, bool idleTimer = true) override;
  void Order(int action, const ServerObject::Field& what, bool instance) {
    Send(action, {what, {Keys::NOTIFICATION_INSTANCE, instance}});
  }

  std::string adminPassword;  // its digest
};

}  // namespace stelmaran

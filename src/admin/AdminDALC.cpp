#include "admin/AdminDALC.h"

#include "items/model/ItemRef.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

Request AdminDALC::Send(int action, ServerObject params, bool idleTimer) {
  return Area::Send(action, params.Put(USER_PASSWORD, adminPassword), idleTimer);
}

Request AdminDALC::doLogin(String digest) {
  adminPassword = digest;
  return Send(LOGIN);
}

Request AdminDALC::doInfoExchange(const ItemRef& item) {
  return Send(INFO_EXCHANGE, {{ITEM_ID, item.id}, {ITEM_TYPE, item.itemType()}});
}

Request AdminDALC::doCharacterSearch(const CharacterSearch& search) {
  ServerObject params{{CHARACTER_ID, search.charID}};
  if (search.platform > 0) params.Put(USER_PLATFORM, search.platform);
  return Send(CHARACTER_SEARCH, params.Put(CHARACTER_NAME, search.name)
                                    .Put(USER_ID, search.userID)
                                    .Put(PAYMENT_ORDER_ID, search.orderID));
}

Request AdminDALC::doCharacterAdjustItems(int charID, const ItemData::List& itemsAdded,
                                          const ItemData::List& itemsRemoved) {
  ServerObject params{{CHARACTER_ID, charID}};
  for (auto [key, stacks] : {std::pair{ITEM_ADDED, &itemsAdded}, {ITEM_REMOVED, &itemsRemoved}})
    if (ServerObject list; !stacks->empty()) params.Put(key, ItemData::listToServerObject(list, *stacks));
  return Send(CHARACTER_ADJUST_ITEMS, params);
}

Request AdminDALC::doCharacterPlatformEnable(int charID, int linkID, int platform, String userID) {
  return Send(CHARACTER_PLATFORM_ENABLE, {{CHARACTER_ID, charID},
                                          {PLATFORM_ID, linkID},
                                          {PLATFORM_PLATFORM, platform},
                                          {PLATFORM_USER_ID, userID}});
}
Request AdminDALC::doCharacterPlatformAdd(int charID, int platform, String userID) {
  return Send(CHARACTER_PLATFORM_ADD,
              {{CHARACTER_ID, charID}, {PLATFORM_PLATFORM, platform}, {PLATFORM_USER_ID, userID}});
}

Request AdminDALC::doGuildSearch(const GuildSearch& search) {
  return Send(GUILD_SEARCH, ServerObject{{GUILD_ID, search.guildID}}
                                .Put(GUILD_NAME, search.name)
                                .Put(GUILD_INITIALS, search.initials));
}

}  // namespace stelmaran

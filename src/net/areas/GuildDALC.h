#pragma once
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

// Everything about guilds. Its pushes keep the hero's own membership current.
class GuildDALC : public Area<GuildDALC, ServerExtension::GUILD_DALC> {
 public:
  enum {
    CREATE = 1,
    LEAVE,
    DISBAND,
    SEARCH,
    LOAD_DATA,
    CHAT_LOAD,
    CHAT_MESSAGE,
    INVITE_SEND,
    INVITE_ACCEPT,
    INVITE_DECLINE,
    INVITE_DECLINE_ALL,
    INVITES_LOAD,
    APPLICATION_SEND,
    APPLICATION_ACCEPT,
    APPLICATION_DECLINE,
    APPLICATION_DECLINE_ALL,
    APPLICATIONS_LOAD,
    PLAYER_RANK,
    PLAYER_REMOVE,
    PLAYER_ADDED,
    PLAYER_REMOVED,
    LOAD_SHOP,
    CHANGE,
    KICK,
    PROMOTE,
    DEMOTE,
    UPDATE_RANK,
    UPDATE_PERMISSIONS,
    GET_PERMISSIONS,
    SAVE_PERMISSIONS,
    LIST,
    MUTINY,
    CONTRIBUTION,
    UPDATE_HALL_COSMETICS,
    UPDATE_HALL_ITEM_TYPE,
    PERK_UPGRADE,
    UPDATE_PERKS,
    SAVE_MESSAGE,
    OPEN,
  };

  void doCreate(const std::string& name, const std::string& initials, int currencyID, int currencyCost) {
    Send(CREATE, {{Keys::GUILD_NAME, name},
                  {Keys::GUILD_INITIALS, initials},
                  {Keys::CURRENCY_ID, currencyID},
                  {Keys::CURRENCY_COST, currencyCost}});
  }
  void doLeave() { Send(LEAVE); }
  void doDisband() { Send(DISBAND); }
  void doLoadData() { Send(LOAD_DATA); }
  void doList(const std::string& name) { Send(LIST, {{Keys::GUILD_NAME, name}}); }
  void doLoadShop() { Send(LOAD_SHOP); }

  void doChatLoad() { Send(CHAT_LOAD); }
  void doChatMessage(const std::string& message) { Send(CHAT_MESSAGE, {{Keys::CHAT_MESSAGE, message}}); }
  void doSaveMessage(const std::string& message) { Send(SAVE_MESSAGE, {{Keys::GUILD_MESSAGE, message}}); }

  void doInviteSendByID(int charID) { Send(INVITE_SEND, {{Keys::CHARACTER_ID, charID}}); }
  void doInviteSendByName(const std::string& name) { Send(INVITE_SEND, {{Keys::CHARACTER_NAME, name}}); }
  void doInviteAccept(int guildID) { Send(INVITE_ACCEPT, {{Keys::GUILD_ID, guildID}}); }
  void doInviteDecline(int guildID) { Send(INVITE_DECLINE, {{Keys::GUILD_ID, guildID}}); }
  void doInviteDeclineAll() { Send(INVITE_DECLINE_ALL); }
  void doInvitesLoad() { Send(INVITES_LOAD); }

  void doOpen(bool open) { Send(OPEN, {{Keys::GUILD_OPEN, open}}); }  // to players who apply
  void doApplicationSend(int guildID) { Send(APPLICATION_SEND, {{Keys::GUILD_ID, guildID}}); }
  void doApplicationAccept(int charID) { Send(APPLICATION_ACCEPT, {{Keys::CHARACTER_ID, charID}}); }
  void doApplicationDecline(int charID) { Send(APPLICATION_DECLINE, {{Keys::CHARACTER_ID, charID}}); }
  void doApplicationDeclineAll() { Send(APPLICATION_DECLINE_ALL); }
  void doApplicationsLoad() { Send(APPLICATIONS_LOAD); }

  void doKick(int charID) { Send(KICK, {{Keys::CHARACTER_ID, charID}}); }
  void doPromote(int charID) { Send(PROMOTE, {{Keys::CHARACTER_ID, charID}}); }
  void doDemote(int charID) { Send(DEMOTE, {{Keys::CHARACTER_ID, charID}}); }
  void doMutiny() { Send(MUTINY); }
  void doContribution() { Send(CONTRIBUTION); }
  void doGetPermissions() { Send(GET_PERMISSIONS); }
  void doSavePermissions(const ServerObject& permissions) { Send(SAVE_PERMISSIONS, permissions); }

  void doPerkUpgrade(int perkID) { Send(PERK_UPGRADE, {{Keys::GUILD_PERK_ID, perkID}}); }
  void doUpdateHallCosmetics(const std::vector<int>& cosmetics) {
    Send(UPDATE_HALL_COSMETICS, {{Keys::GUILD_HALL_COSMETICS, cosmetics}});
  }
  void doUpdateHallItemType(int itemID, int itemType) {
    Send(UPDATE_HALL_ITEM_TYPE, {{Keys::ITEM_ID, itemID}, {Keys::ITEM_TYPE, itemType}});
  }
};

}  // namespace stelmaran

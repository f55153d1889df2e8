/*
 * Covers a guild from founding to its hall, with each method wrapping its arguments under keys and
 * passing them to Send with one action number. Invitations and applications mirror each other: the
 * invited player answers with a guild id, while applicants are answered by character id. Nothing
 * is stored here, and the caller gets the Request back.
 */
#pragma once
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

// Everything about guilds. Its pushes keep the hero's own membership current.
class GuildDALC : public Area<GuildDALC, ServerExtension::GUILD_DALC> {
 public:
  // Counted on from CREATE = 1, which makes LIST 31 and OPEN 39. A name added in the middle would
  // shift the number of each one after it, so new actions belong at the end or need explicit
  // values. Some names, such as PLAYER_ADDED and UPDATE_RANK, have no sending method in this
  // class.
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

  // The caller supplies both the currency and the price; nothing here checks them against each
  // other or against what the player owns.
  Request doCreate(const std::string& name, const std::string& initials, int currencyID, int currencyCost) {
    return Send(CREATE, {{Keys::GUILD_NAME, name},
                         {Keys::GUILD_INITIALS, initials},
                         {Keys::CURRENCY_ID, currencyID},
                         {Keys::CURRENCY_COST, currencyCost}});
  }
  Request doLeave() { return Send(LEAVE); }
  Request doDisband() { return Send(DISBAND); }
  Request doLoadData() { return Send(LOAD_DATA); }
  // Looks guilds up by name through LIST, not through SEARCH, which no method here sends.
  Request doList(const std::string& name) { return Send(LIST, {{Keys::GUILD_NAME, name}}); }
  Request doLoadShop() { return Send(LOAD_SHOP); }

  Request doChatLoad() { return Send(CHAT_LOAD); }
  Request doChatMessage(const std::string& message) {
    // The two names differ: the bare CHAT_MESSAGE is this class's action number, 7, while
    // Keys::CHAT_MESSAGE names the parameter.
    return Send(CHAT_MESSAGE, {{Keys::CHAT_MESSAGE, message}});
  }
  Request doSaveMessage(const std::string& message) {
    return Send(SAVE_MESSAGE, {{Keys::GUILD_MESSAGE, message}});
  }

  Request doInviteSendByID(int charID) { return Send(INVITE_SEND, {{Keys::CHARACTER_ID, charID}}); }
  // Same action as the call by id, with the name key in place of the character id.
  Request doInviteSendByName(const std::string& name) {
    return Send(INVITE_SEND, {{Keys::CHARACTER_NAME, name}});
  }
  Request doInviteAccept(int guildID) { return Send(INVITE_ACCEPT, {{Keys::GUILD_ID, guildID}}); }
  Request doInviteDecline(int guildID) { return Send(INVITE_DECLINE, {{Keys::GUILD_ID, guildID}}); }
  Request doInviteDeclineAll() { return Send(INVITE_DECLINE_ALL); }
  Request doInvitesLoad() { return Send(INVITES_LOAD); }

  Request doOpen(bool open) { return Send(OPEN, {{Keys::GUILD_OPEN, open}}); }  // to players who apply
  Request doApplicationSend(int guildID) { return Send(APPLICATION_SEND, {{Keys::GUILD_ID, guildID}}); }
  // Takes the applicant's character id, unlike doApplicationSend, which names the guild.
  Request doApplicationAccept(int charID) { return Send(APPLICATION_ACCEPT, {{Keys::CHARACTER_ID, charID}}); }
  Request doApplicationDecline(int charID) {
    return Send(APPLICATION_DECLINE, {{Keys::CHARACTER_ID, charID}});
  }
  Request doApplicationDeclineAll() { return Send(APPLICATION_DECLINE_ALL); }
  Request doApplicationsLoad() { return Send(APPLICATIONS_LOAD); }

  Request doKick(int charID) { return Send(KICK, {{Keys::CHARACTER_ID, charID}}); }
  Request doPromote(int charID) { return Send(PROMOTE, {{Keys::CHARACTER_ID, charID}}); }
  Request doDemote(int charID) { return Send(DEMOTE, {{Keys::CHARACTER_ID, charID}}); }
  Request doMutiny() { return Send(MUTINY); }
  Request doContribution() { return Send(CONTRIBUTION); }
  Request doGetPermissions() { return Send(GET_PERMISSIONS); }
  // The object is sent as it stands with no key wrapped around it, so the caller must already have
  // filled in the keys.
  Request doSavePermissions(const ServerObject& permissions) { return Send(SAVE_PERMISSIONS, permissions); }

  Request doPerkUpgrade(int perkID) { return Send(PERK_UPGRADE, {{Keys::GUILD_PERK_ID, perkID}}); }
  // The whole vector goes under a single key, so one call carries several ids.
  Request doUpdateHallCosmetics(const std::vector<int>& cosmetics) {
    return Send(UPDATE_HALL_COSMETICS, {{Keys::GUILD_HALL_COSMETICS, cosmetics}});
  }
  Request doUpdateHallItemType(int itemID, int itemType) {
    return Send(UPDATE_HALL_ITEM_TYPE, {{Keys::ITEM_ID, itemID}, {Keys::ITEM_TYPE, itemType}});
  }
};

}  // namespace stelmaran

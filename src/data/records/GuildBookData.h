/*
 * Three books for guilds: items and perks, the looks of the hall, and the shop. A perk is a list
 * of ranks, and the cost and modifiers sit on the rank, so a perk by itself gives nothing.
 */
#pragma once
#include "data/records/GameModifierData.h"

namespace stelmaran {

// "GuildBook.xml": the guild's items and perks.
struct GuildBookData : BaseBook {
  struct Item : BaseBookItem {
    RawText values;
    MEMBERS_OF(Item, BaseBookItem, values)
  };

  struct Rank : BaseBookItem {
    int cost = 0;
    // Belongs to this rank alone; whether the ranks below it count as well isn't expressed in the
    // data.
    const GameModifiersData* modifiers = nullptr;
    RawList<GameModifierData> lstModifier;
    MEMBERS_OF(Rank, BaseBookItem, cost, modifiers, lstModifier)
  };

  struct Perk : BaseBookItem {
    RawList<Rank> lstRank;
    MEMBERS_OF(Perk, BaseBookItem, lstRank)
  };

  RawList<Item> lstItem;
  RawList<Perk> lstPerk;
  MEMBERS(GuildBookData, (lstItem, "items/item"), (lstPerk, "perks/perk"))
};

// "GuildHallBook.xml": how the guild's hall can look.
struct GuildHallBookData : BaseBook {
  struct Type : BaseBookItem {
    RawText locationName, displayName, autoSelect;
    MEMBERS_OF(Type, BaseBookItem, locationName, displayName, autoSelect)
  };

  struct Cosmetic : BaseBookItem {
    // Stays 0 when unset, which any guild level of 0 or more satisfies.
    int guildLvlReq = 0;
    RawText parent, display, objects;
    MEMBERS_OF(Cosmetic, BaseBookItem, guildLvlReq, parent, display, objects)
  };

  // Types and cosmetics lie side by side inside the same "cosmetics" element, told apart only by
  // the names of their own elements.
  RawList<Type> lstType;
  RawList<Cosmetic> lstCosmetic;
  MEMBERS(GuildHallBookData, (lstType, "cosmetics/type"), (lstCosmetic, "cosmetics/cosmetic"))
};

// "GuildShopBook.xml".
struct GuildShopBookData : BaseBook {
  struct Item : BaseBookItem {
    int costHonor = 0, guildLvlReq = 0;
    MEMBERS_OF(Item, BaseBookItem, costHonor, guildLvlReq)
  };

  RawList<Item> lstItem;
  MEMBERS(GuildShopBookData, lstItem)
};

}  // namespace stelmaran

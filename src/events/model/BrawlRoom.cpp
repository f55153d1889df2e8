/*
 * Turns the server's messages into brawl rooms and keeps a room's record current in place. A
 * player's position in slots is his slot number and a null entry is a free slot, so parsing and
 * removal keep the nulls, while getPlayers drops them for counting and for the ready check. Rooms
 * are resolved against BrawlBook, which therefore has to be filled first.
 */
#include "events/model/BrawlRoom.h"

#include "character/model/others/CharacterData.h"
#include "events/model/BrawlBook.h"
#include "net/CustomServerEvent.h"
#include "net/ServerConstants.h"

namespace stelmaran {

using namespace ServerConstants;

std::shared_ptr<BrawlPlayer> BrawlPlayer::fromServerObject(const ServerObject& params) {
  auto hero = CharacterData::fromServerObject(params);
  return hero ? std::make_shared<BrawlPlayer>(BrawlPlayer{hero, params.GetBool(BRAWL_READY)}) : nullptr;
}

BrawlPlayer::Slots BrawlPlayer::listFromServerObject(const ServerObject& params) {
  Slots slots;
  // A null is pushed too when a slot has no hero; skipping it would shift the later players to
  // wrong slots.
  for (const auto& slot : params.GetObjects(BRAWL_PLAYERS)) slots.push_back(fromServerObject(slot));
  return slots;
}

BrawlRules BrawlRules::fromServerObject(const ServerObject& params) {
  return {params.GetBool(BRAWL_RULES_PUBLIC), params.GetInt(BRAWL_RULES_MIN_STATS),
          params.GetInt(BRAWL_RULES_MAX_STATS)};
}

ServerObject BrawlRules::toServerObject(ServerObject request) const {
  // The request comes in by value, so the rules are added to a copy of whatever fields it already
  // holds.
  request.Put(BRAWL_RULES_PUBLIC, isPublic).Put(BRAWL_RULES_MIN_STATS, minStats);
  return request.Put(BRAWL_RULES_MAX_STATS, maxStats);
}

// ---- the room

std::shared_ptr<BrawlRoom> BrawlRoom::fromServerObject(const ServerObject& params) {
  // Each lookup needs the one before it, and a miss passes null down the chain, so the one test of
  // difficulty covers an unknown brawl, tier or difficulty.
  auto* brawl = BrawlBook::Lookup(params.GetInt(BRAWL_ID));
  auto* tier = brawl ? brawl->getTier(params.GetInt(BRAWL_TIER_ID)) : nullptr;
  auto* difficulty = tier ? tier->getDifficulty(params.GetInt(BRAWL_TIER_DIFFICULTY_ID)) : nullptr;
  if (!difficulty) return nullptr;
  auto room =
      std::make_shared<BrawlRoom>(params.GetInt(BRAWL_INDEX), difficulty, params.GetLong(BRAWL_MILLISECONDS));
  room->leader = params.GetInt(BRAWL_LEADER);
  room->slots = BrawlPlayer::listFromServerObject(params);
  room->rules = BrawlRules::fromServerObject(params);
  return room;
}

BrawlRoom::List BrawlRoom::listFromServerObject(const ServerObject& params) {
  List rooms;
  for (const auto& listed : params.GetObjects(BRAWL_ROOMS))
    if (auto room = fromServerObject(listed)) rooms.push_back(std::move(room));
  return rooms;
}

void BrawlRoom::checkChanges(const BrawlRoom& pushed) {
  // Index, difficulty and creation time are fixed for a record; only leader, slots and rules are
  // taken over. The broadcast comes last so that listeners read the new state.
  if (pushed.index != index) return;
  leader = pushed.leader;
  slots = pushed.slots;
  rules = pushed.rules;
  Broadcast(CustomServerEvent::CHANGE);
}

int BrawlRoom::brawlID() const { return difficultyRef->brawlRef->id; }
int BrawlRoom::tierID() const { return difficultyRef->tierRef->id; }
int BrawlRoom::difficultyID() const { return difficultyRef->id; }

std::shared_ptr<BrawlPlayer> BrawlRoom::getPlayer(int charID) const {
  for (const auto& player : slots)
    if (player && player->characterData->charID == charID) return player;
  return nullptr;
}

void BrawlRoom::removePlayer(int charID) {
  // The slot is emptied, not erased, so the others keep their positions. The find can't miss, as
  // getPlayer took the same pointer from slots.
  if (auto player = getPlayer(charID)) std::ranges::find(slots, player)->reset();
}

BrawlPlayer::Slots BrawlRoom::getPlayers() const {
  // Works on a copy, so dropping the nulls leaves the room's own slots alone.
  auto players = slots;
  std::erase(players, nullptr);
  return players;
}

bool BrawlRoom::getReady() const {
  // The leader passes whatever his own flag says: with leader 7 not ready and player 9 ready, the
  // room is ready. A room without players also counts as ready.
  return std::ranges::all_of(getPlayers(), [this](auto& player) {
    return player->ready || player->characterData->charID == leader;
  });
}

std::vector<int> BrawlRoom::OrderOf(const BrawlPlayer::Slots& slots) {
  std::vector<int> order;
  // Slots holding hero 7, nobody and hero 9 give {7, 0, 9}.
  for (const auto& player : slots) order.push_back(player ? player->characterData->charID : 0);
  return order;
}

}  // namespace stelmaran

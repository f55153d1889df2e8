/*
 * Turns a dungeon drawn in text into the object with which a server would describe it. Rooms stand
 * at the even lines and columns of the drawing, and the marks '|' and '-' between them are
 * passages. SketchDungeon reads the drawing, gets the content of each room from SketchObject and
 * each of the party from SketchMember, and joins them. A playing hero has to exist, because the
 * party carries his ID.
 */
#include "tests/samples/DungeonSketch.h"

#include "character/model/Character.h"
#include "dungeon/Dungeon.h"
#include "dungeon/map/DungeonEntity.h"
#include "dungeon/map/DungeonObject.h"
#include "net/ServerConstants.h"
#include "practice/Folk.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;

namespace {

std::vector<ServerObject> OneStack(int type, int id, int qty) {
  return {{{ITEM_ID, id}, {ITEM_TYPE, type}, {ITEM_QTY, qty}}};
}

// Index 1 is a familiar, and the others are the folk of that index.
ServerObject SketchMember(int index) {
  bool familiar = index == 1;
  ServerObject member = familiar ? ServerObject() : practice::PublicHero(practice::Folk()[size_t(index)]);
  // Gives the first member the playing hero's ID in place of the folk's. This has to precede the
  // lines below, which copy that ID into the entity's own.
  if (index == 0) member.Put(CHARACTER_ID, Character::Playing()->id);
  // The values fall with the index so that the members differ: health is 100, 60, 20 and then 0,
  // where the maximum stops it from going to -20, and the meter is 75, 50, 25 and 0.
  return member.Put(DUNGEON_ENTITY_INDEX, index)
      .Put(DUNGEON_ENTITY_ID, familiar ? 1 : member.GetInt(CHARACTER_ID))
      .Put(DUNGEON_ENTITY_TYPE, familiar ? DungeonEntity::TYPE_FAMILIAR : DungeonEntity::TYPE_PLAYER)
      .Put(DUNGEON_ENTITY_HEALTH_CURRENT, std::max(0, 100 - 40 * index))
      .Put(DUNGEON_ENTITY_HEALTH_TOTAL, 100)
      .Put(DUNGEON_ENTITY_SHIELD_CURRENT, index == 0 ? 50 : 0)
      .Put(DUNGEON_ENTITY_SHIELD_TOTAL, 50)
      .Put(DUNGEON_ENTITY_METER, 25 * (3 - index))
      .Put(DUNGEON_ENTITY_CONSUMABLES, index < 2 ? 5 : 0);
}

}  // namespace

ServerObject SketchObject(char letter, int row, int column) {
  using O = DungeonObject;
  // A small and a capital T share a type and differ in ID, as do the two shrines 'h' and 's'.
  static const std::map<char, std::pair<O::Type, int>> objects{
      {'e', {O::TYPE_ENEMY, 0}},    {'B', {O::TYPE_BOSS, 0}},     {'t', {O::TYPE_TREASURE, 0}},
      {'T', {O::TYPE_TREASURE, 1}}, {'h', {O::TYPE_SHRINE, 0}},   {'s', {O::TYPE_SHRINE, 1}},
      {'c', {O::TYPE_LOOTABLE, 0}}, {'m', {O::TYPE_MERCHANT, 0}}, {'a', {O::TYPE_AD, 0}}};
  constexpr int wolf = 0, ogre = 12, gold = 1, sword = 3;  // in their books
  ServerObject room{{DUNGEON_NODE_ROW, row}, {DUNGEON_NODE_COLUMN, column}};
  // Any other letter, '@' among them, makes a room with nothing in it.
  if (!objects.contains(letter)) return room;
  auto [type, id] = objects.at(letter);
  room.Put(DUNGEON_OBJECT_TYPE, type).Put(DUNGEON_OBJECT_ID, id);
  if (letter == 'e' || letter == 'B') room.Put(NPCS, std::vector{letter == 'B' ? ogre : wolf});
  if (letter == 'c') room.Put(ITEM_LIST, OneStack(ItemRef::ITEM_TYPE_CURRENCY, gold, 30));
  if (letter == 'm') room.Put(ITEM_LIST, OneStack(ItemRef::ITEM_TYPE_EQUIPMENT, sword, 1));
  return room;
}

ServerObject SketchDungeon(const std::vector<std::string>& sketch, std::string_view link, int members) {
  // Reads a blank outside the drawing, so lines may differ in length. An index of -1 becomes a
  // huge number as size_t and fails the same test, which covers the upper and left edges.
  auto at = [&](int y, int x) {
    return size_t(y) < sketch.size() && size_t(x) < sketch[size_t(y)].size() ? sketch[size_t(y)][size_t(x)]
                                                                             : ' ';
  };
  // Three lines make two rows, and a longest line of 5 characters makes three columns. The sketch
  // needs at least one line, since the maximum of an empty range is undefined.
  int rows = int(sketch.size() + 1) / 2,
      columns = int(std::ranges::max(sketch, {}, &std::string::size).size() + 1) / 2;
  std::vector<ServerObject> rooms, party;
  for (int index = 0; index < members; ++index) party.push_back(SketchMember(index));
  ServerObject player{{CHARACTER_ID, Character::Playing()->id}, {DUNGEON_ENTITIES, party}};
  for (int row = 0; row < rows; ++row)
    for (int column = 0; column < columns; ++column) {
      int y = 2 * row, x = 2 * column;
      // A blank adds no room, so a room is known by the row and column it carries and not by its
      // place in the list.
      if (at(y, x) == ' ') continue;
      if (at(y, x) == '@') player.Put(DUNGEON_PLAYER_ROW, row).Put(DUNGEON_PLAYER_COLUMN, column);
      // Each passage is seen from both of its ends. In "e-t" the mark at 1 is right of the room at
      // 0 and left of the room at 2, so both get their door.
      rooms.push_back(SketchObject(at(y, x), row, column)
                          .Put(DUNGEON_NODE_UP, at(y - 1, x) == '|')
                          .Put(DUNGEON_NODE_DOWN, at(y + 1, x) == '|')
                          .Put(DUNGEON_NODE_LEFT, at(y, x - 1) == '-')
                          .Put(DUNGEON_NODE_RIGHT, at(y, x + 1) == '-'));
    }
  // The player is copied into the list here, so his row and column have to be set by the loop
  // before.
  return {{DUNGEON_ID, DungeonBook::LookupLink(link)->id},
          {DUNGEON_TYPE, Dungeon::TYPE_NONE},
          {DUNGEON_ROWS, rows},
          {DUNGEON_COLUMNS, columns},
          {DUNGEON_NODES, rooms},
          {DUNGEON_PLAYERS, std::vector{player}}};
}

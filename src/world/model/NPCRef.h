#pragma once
#include "assets/AssetDisplayRef.h"
#include "battle/model/AbilityBook.h"
#include "data/BaseRef.h"
#include "data/GameModifier.h"
#include "data/records/NPCBookData.h"

namespace stelmaran {

class ServerObject;

// An enemy, or the figure of a familiar. Its id is its place in the document, which the server counts alike.
class NPCRef : public BaseRef {
 public:
  using List = std::vector<const NPCRef*>;

  NPCRef(int id, const NPCBookData::NPC& raw);
  // Those that the message names and the book knows; none when it has no such list.
  static std::optional<List> listFromServerObject(const ServerObject& params);
  static List getBossesFromList(const List& list);

  const AssetDisplayRef* displayRef() const { return display.IsEmpty() ? nullptr : &display; }

  AbilityBook::Abilities abilities;
  GameModifiers modifiers;
  engine::Vector2 offset;  // from its place in a battle
  bool anchorTop, boss;    // anchorTop: it always takes the rearmost row
  float scale;
  int familiar;  // that it becomes; 0: none
  std::string asset;

 private:
  AssetDisplayRef display;
};

}  // namespace stelmaran

#pragma once
#include "battle/model/AbilityBook.h"
#include "data/GameModifier.h"
#include "data/records/EnchantBookData.h"
#include "items/model/ItemCatalogue.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

class RuneTile;

// What a list of runes does with them, and for which slot. The list's window holds it, and it ends with that.
struct RuneOffer {
  int action;
  engine::Ref<RuneTile> tile;
};

// A rune, which fits into the slots of its kind.
class RuneRef : public ItemRef {
 public:
  enum : int {
    RUNE_TYPE_MAJOR = 1,
    RUNE_TYPE_MINOR,
    RUNE_TYPE_META,
    RUNE_TYPE_RELIC,
    RUNE_TYPE_ARTIFACT,
    RUNE_TYPE_COUNT = 5,
  };
  static constexpr std::string_view RUNE_TYPES[] = {"", "major", "minor", "meta", "relic", "artifact"};

  RuneRef(int id, const RuneBookData::Rune& raw);
  int subtype() const override { return itemType() == ITEM_TYPE_RUNE ? runeType : 0; }
  static int getRuneType(std::string_view name);  // in any letter case; 0 for no such name
  static std::string getRuneTypeName(int type);

  // What it gives while it is slotted. A rune with a source gives what the end of that chain does.
  const AbilityBook::Abilities& abilities() const { return origin().ownAbilities; }
  const GameModifiers& modifiers() const { return origin().ownModifiers; }

  int runeType;
  std::vector<std::string> values;  // for the placeholders of its description

  mutable std::weak_ptr<const RuneOffer> offer;  // of the list that was opened last
  RuneTile* runeTile() const { return offer.expired() ? nullptr : offer.lock()->tile.get(); }
  int runeAction() const { return runeTile() ? offer.lock()->action : 0; }

 private:
  const RuneRef& origin() const {
    return assetsSource ? static_cast<const RuneRef&>(*originSource()) : *this;
  }

  AbilityBook::Abilities ownAbilities;
  GameModifiers ownModifiers;
};

class RuneBook : public ItemCatalogue<RuneRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static std::vector<const RuneRef*> LookupList(const std::vector<int>& ids);  // unknown ones are left out
};

}  // namespace stelmaran

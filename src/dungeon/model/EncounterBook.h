#pragma once
#include "data/BaseRef.h"
#include "data/Catalogue.h"
#include "data/XMLBook.h"
#include "data/records/NPCBookData.h"

namespace stelmaran {

class DialogRef;
class NPCRef;

// Whom the party meets in one battle, and what is said before and after it.
class EncounterRef : public BaseRef {
 public:
  EncounterRef(int id, const EncounterBookData::Encounter& raw);

  const DialogRef* getDialogStart() const;
  const DialogRef* getDialogVictory() const;
  const DialogRef* getDialogDefeat() const;
  bool Equals(const BaseRef* other) const override { return other && other->id == id; }

  std::string assetURL, definition;
  std::vector<const NPCRef*> npcs;  // none stands for a link that no NPC has

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void loadAssets() const;

 private:
  std::string dialogStart, dialogVictory, dialogDefeat;
};

class EncounterBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);  // after the NPCs
  static void Clear();
  static const EncounterRef* LookupLink(std::string_view link) { return encounters.Find(link); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static int size() { return encounters.size(); }

 private:
  static inline Catalogue<EncounterRef, std::string> encounters;
};

}  // namespace stelmaran

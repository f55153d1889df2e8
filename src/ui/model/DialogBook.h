#pragma once
#include "assets/AssetDisplayRef.h"
#include "data/Catalogue.h"
#include "data/XMLBook.h"
#include "ui/model/DialogRef.h"

namespace stelmaran {

// The story's dialogs and who speaks in them, by the links that the documents write.
class DialogBook {
 public:
  // What the defeated are told.
  // clang-format off
  enum AdviceLink {
    none, advice_1, advice_2, advice_3, advice_4, advice_5, advice_6, advice_7, advice_8, advice_9, advice_10,
    advice_11, advice_12, advice_13, advice_14, advice_15, advice_16, advice_17,
  };
  // clang-format on
  static std::string LinkOf(AdviceLink advice) {
    return advice ? fmt::format("advice_{}", int(advice)) : "none";
  }

  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const DialogRef* Lookup(std::string_view link) { return dialogs.Find(link); }
  static const AssetDisplayRef* GetAssetDisplayRefFromLink(std::string_view link) {
    return speakers.Find(link);
  }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static const Catalogue<DialogRef, std::string>& dialog_list() { return dialogs; }

 private:
  static inline Catalogue<DialogRef, std::string> dialogs;
  static inline Catalogue<AssetDisplayRef, std::string> speakers;
};

}  // namespace stelmaran

#pragma once
#include "data/Catalogue.h"
#include "data/XMLBook.h"
#include "startup/assets/AssetDisplayRef.h"
#include "ui/framework/DialogRef.h"

namespace stelmaran {

// The story's dialogs and who speaks in them, by the links that the documents write.
class DialogBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static const DialogRef* Lookup(std::string_view link) { return dialogs.Find(link); }
  static const AssetDisplayRef* GetAssetDisplayRefFromLink(std::string_view link) {
    return speakers.Find(link);
  }

  static inline Catalogue<DialogRef, std::string> dialogs;

 private:
  static inline Catalogue<AssetDisplayRef, std::string> speakers;
};

}  // namespace stelmaran

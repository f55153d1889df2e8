#include "ui/framework/DialogBook.h"

namespace stelmaran {

engine::Routine DialogBook::Init(XMLBook::Progress onUpdatedProgress) {
  const DialogBookData& raw = *XMLBook::instance().dialogBook;
  dialogs.clear();
  speakers.clear();
  for (const auto& asset : raw.lstAsset) speakers.Add(std::string(asset.link.value_or("")), asset);
  for (const auto& dialog : raw.lstDialog) dialogs.Add(std::string(dialog.link.value_or("")), dialog);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

}  // namespace stelmaran

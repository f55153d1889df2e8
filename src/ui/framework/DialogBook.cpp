#include "ui/framework/DialogBook.h"

namespace stelmaran {

engine::Routine DialogBook::Init(XMLBook::Progress onUpdatedProgress) {
  const DialogBookData& raw = *XMLBook::instance().dialogBook;
  dialogs.clear();
  speakers.clear();
  for (const auto& asset : raw.lstAsset) {
    std::string link(asset.link.value_or(""));
    if (auto* speaker = speakers.Add(link, asset)) speaker->setLink(link);
  }
  for (const auto& dialog : raw.lstDialog) dialogs.Add(std::string(dialog.link.value_or("")), dialog);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

}  // namespace stelmaran

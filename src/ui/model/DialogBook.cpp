/*
 * Fills the static catalogues of speakers and dialogs from the loaded documents, spreading the
 * dialogs over several frames.
 */
#include "ui/model/DialogBook.h"

#include "data/TimeSlice.h"

namespace stelmaran {

void DialogBook::Clear() {
  dialogs.clear();
  speakers.clear();
}

engine::Routine DialogBook::Init(XMLBook::Progress onUpdatedProgress) {
  auto book = XMLBook::instance().dialogBook;
  Clear();
  // Speakers come first, because each DialogFrameRef looks up its speaker while it is built and
  // keeps the pointer.
  for (const auto& asset : book->lstAsset) {
    std::string link(asset.link.value_or(""));
    if (auto* speaker = speakers.Add(link, asset)) speaker->setLink(link);
  }
  TimeSlice slice;
  for (const auto& dialog : book->lstDialog) {
    dialogs.Add(std::string(dialog.link.value_or("")), dialog);
    // Waits for the next frame once the time slice is spent.
    if (slice.IsUsedUp()) co_await engine::NextFrame();
  }
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

}  // namespace stelmaran

/*
 * Starts the list and fills it on the first frame, with row sizes drawn at random on a reset.
 */
#include "ui/framework/widgets/DraggingListAdapter.h"

#include "core/Util.h"

namespace stelmaran {

void DraggingListAdapter::OnFirstFrame() {
  Start();
  RetrieveDataAndUpdate(15);
  Data.Changed();
}

void DraggingListAdapter::CollectItemsSizes(int from, int number, bool reset) {
  if (!reset) return;
  // A draw of 150 makes the row half as large again as the default.
  for (int row = from; row < from + number; ++row)
    SetRowSize(row, defaultRowSize() * float(Util::randomInt(33, 300)) / 100);
}

}  // namespace stelmaran

/*
 * Starts with fifteen rows and, on a reset, draws their sizes at random between a third and three
 * times the default: for 60, between 20 and 180.
 */
#include "ui/framework/widgets/lists/DraggingListAdapter.h"

#include "core/util/Random.h"

namespace stelmaran {

void DraggingListAdapter::OnFirstFrame() {
  Start();
  RetrieveDataAndUpdate(15);
}

void DraggingListAdapter::CollectItemsSizes(int from, int number, bool reset) {
  if (!reset) return;
  for (int row = from; row < from + number; ++row)
    SetRowSize(row, Util::RandomNumber(defaultRowSize() / 3, defaultRowSize() * 3));
}

}  // namespace stelmaran

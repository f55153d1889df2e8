#include "items/actions/BarterOffer.h"
#include "items/actions/ItemActions.h"
#include "ui/framework/WindowsToCome.h"

namespace stelmaran::ItemActions {

void Buy(const Action& action) {
  if (auto* offer = dynamic_cast<const BarterOffer*>(action->itemData.get()))
    return offer->ConfirmPurchase(offer->qty());
  WindowCatalogue::TellThatItIsToCome("TransactionManager");
}

}  // namespace stelmaran::ItemActions

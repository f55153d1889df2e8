/*
 * Shows one stat with the icon of its kind, and its change as a coloured number that is hidden at
 * 0.
 */
#include "items/tooltip/ItemTooltipStatTile.h"

#include "core/Util.h"

namespace stelmaran {

void ItemTooltipStatTile::Show(int stat, int value, int64_t change) {
  powerIcon->SetActive(stat == POWER);
  staminaIcon->SetActive(stat == STAMINA);
  agilityIcon->SetActive(stat == AGILITY);
  txtStat->SetText(Util::NumberFormat(value));
  txtChange->object()->SetActive(change != 0);
  // Only a gain gets a plus: 12 against a worn 7 reads "+5".
  txtChange->SetText(Util::colorString((change > 0 ? "+" : "") + Util::NumberFormat(change),
                                       Util::GetNumberColor(double(change), 0, 0)));
  itemCompareWidget->SetCompare(change);
}

}  // namespace stelmaran

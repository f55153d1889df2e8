#include "items/tooltip/ItemTooltipStatTile.h"

#include "core/Util.h"

namespace stelmaran {

void ItemTooltipStatTile::Show(int stat, int value, int64_t change) {
  powerIcon->SetActive(stat == POWER);
  staminaIcon->SetActive(stat == STAMINA);
  agilityIcon->SetActive(stat == AGILITY);
  txtStat->SetText(Util::NumberFormat(value));
  txtChange->object()->SetActive(change != 0);
  txtChange->color = Util::GetColorFromHex(Util::GetNumberColor(double(change), 0, 0));
  txtChange->SetText((change > 0 ? "+" : "") + Util::NumberFormat(change));
  itemCompareWidget->SetCompare(change);
}

}  // namespace stelmaran

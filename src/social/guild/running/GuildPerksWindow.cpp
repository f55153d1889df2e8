#include "social/guild/running/GuildPerksWindow.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/goods/CurrencyBook.h"
#include "net/areas/GuildDALC.h"
#include "social/model/guild/GuildBook.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

std::string PerkBonus(const GuildPerkRankRef* rank) {
  auto* bonus = rank ? rank->getFirstModifier() : nullptr;
  if (!bonus) return "-";
  std::string text = Util::ParseModifierString(bonus->desc());
  return text.empty() ? GameModifier::getTypeDescriptionShort(bonus->type, bonus->value, true) : text;
}

std::string PerkRankName(int rank) {
  return Language::GetString(LanguageLink::UI_RANK_COUNT, {Util::NumberFormat(rank)});
}

}  // namespace

void GuildPerksList::UpdateViewsHolder(GuildPerkRow& row) {
  auto [perk, rank, current, next, upgradable] = *Data[row.itemIndex];
  row.icon->sprite = perk->GetSpriteIcon();
  row.nameTxt->SetText(perk->name());
  row.rankTxt->SetText(Util::NumberFormat(rank));
  row.currentNameTxt->SetText(PerkRankName(rank));
  row.nextNameTxt->SetText(next ? PerkRankName(rank + 1) : Language::GetString(LanguageLink::UI_MAX));
  row.costTxt->SetText(next ? Util::NumberFormat(next->cost) : "-");
  row.currentBonusTxt->SetText(PerkBonus(current));
  row.nextBonusTxt->SetText(PerkBonus(next));
  Util::SetButton(row.upgradeBtn.get(), upgradable);
}

GuildPerksWindow* GuildPerksWindow::New(WindowGenerator& windows, std::shared_ptr<GuildData> data,
                                        WindowPlace place) {
  return windows.Open<GuildPerksWindow>(windows.GUILD, place, data);
}

void GuildPerksWindow::LoadDetails(std::shared_ptr<GuildData> data) {
  guildData = std::move(data);
  Character::Playing()->AddListener(CharacterEvent::GUILD_PERMISSIONS_CHANGE, this,
                                    &GuildPerksWindow::DoUpdate);
  if (guild()) guild()->AddListener(CharacterEvent::GUILD_PERKS_CHANGE, this, &GuildPerksWindow::DoUpdate);
  guildPerksList->UPGRADE.Add(this, &GuildPerksWindow::DoPerkUpgradeConfirm);
  guildPerksList->Start();
  DoUpdate();
  CreateForMembers();
}

void GuildPerksWindow::DoUpdate() {
  pointsTxt->SetText(Util::NumberFormat(guildData->points));
  GuildPerksList::Rows rows;
  for (int id = 0; guild() && id < GuildBook::sizePerks(); ++id) {
    auto* perk = GuildBook::LookupPerk(id);
    if (!perk) continue;
    int rank = guild()->perks.getPerkRank(id);
    auto* next = perk->getPerkRank(rank + 1);
    bool upgradable = next && guildData->points >= next->cost && May(Guild::PERMISSION_PERK_UPGRADE);
    rows.push_back(std::make_shared<GuildPerkItem>(
        GuildPerkItem{perk, rank, perk->getPerkRank(rank), next, upgradable}));
  }
  guildPerksList->SetItems(std::move(rows));
}

void GuildPerksWindow::DoPerkUpgradeConfirm(int row) {
  auto item = guildPerksList->Data[row];
  auto* points = CurrencyBook::Lookup(CurrencyRef::CURRENCY_GUILD_POINTS);
  if (!item->current || !item->next || !points) return;
  Confirm(LanguageLink::UI_CONFIRM, LanguageLink::UI_UPGRADE_PERK_CONFIRM,
          {Util::NumberFormat(item->next->cost), points->coloredName()},
          [this, id = item->perkRef->id, row] { DoPerkUpgrade(id, row); });
}

void GuildPerksWindow::DoPerkUpgrade(int perkID, int row) {
  auto apply = [data = guildData](const ServerObject& reply) {
    data->updateData(GuildData::fromServerObject(reply));
    if (auto perks = GuildPerks::fromServerObject(reply); perks && guild()) guild()->setPerks(*perks);
  };
  auto celebrate = [this, row](const ServerObject&) {
    DoUpdate();
    if (auto* shown = guildPerksList->HolderOf(row)) Flourish(shown->icon->object(), "upgradeitem");
  };
  Ask(GuildDALC::instance().doPerkUpgrade(perkID), celebrate, {.apply = apply});
}

void GuildPerksWindow::OnGuildBucksBtn() { ExplainCurrency(CurrencyRef::CURRENCY_GUILD_POINTS); }

}  // namespace stelmaran

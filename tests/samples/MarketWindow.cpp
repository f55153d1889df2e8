/*
 * Shows a market with tabs of wares, where the playing hero can buy for gold. LoadDetails connects
 * and starts the list, then SetTab fills it from a fixed table, and does so again at each change
 * of tab. A click on a row's button raises BUY, OnBuy asks for confirmation, and Pay takes the
 * gold once the player agrees. Nothing is sent to a server: the price comes straight off the
 * character's gold.
 */
#include "tests/samples/MarketWindow.h"

#include "character/model/Character.h"
#include "core/ErrorCode.h"
#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "startup/Current.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

const Sample market{"MarketWindow", [](WindowGenerator& windows) {
                      PlaySampleHero();
                      windows.ShowCurrencies(true);
                      MarketWindow::New(windows);
                    }};

// Indexed by the tab, so the groups must keep the order TAB_WEAPONS, TAB_ARMOUR, TAB_FOOD, and a
// new tab needs a group here.
const std::vector<Ware> wares[] = {
    {{"Old dagger", "equipment_icon/dagger", 40},
     {"Mara's falchion", "equipment_icon/falchion2", 320},
     {"War axe", "equipment_icon/war_axe3", 410},
     {"Guard's spear", "equipment_icon/spear2", 260},
     {"Long bow", "equipment_icon/longbow2", 380},
     {"Moonlit rapier", "equipment_icon/rapier3", 900},
     {"Morning star", "equipment_icon/morningstar3", 540},
     {"Scythe", "equipment_icon/scythe1", 150}},
    {{"Traveller's robe", "equipment_icon/robe1", 60},
     {"Leather coat", "equipment_icon/leather_armour2", 180},
     {"Ring mail", "equipment_icon/ring_mail3", 450},
     {"Knight's plate", "equipment_icon/plate3", 1200}},
    {{"Apple", "consumable_icon/apple", 2},
     {"Bread", "consumable_icon/bread_ration", 4},
     {"Cheese", "consumable_icon/cheese", 6}},
};

// Where a real window asks the server (Ask) and takes what it answers.
void Pay(int price) {
  auto& gold = Character::Playing()->gold;
  // Checked when the player confirms, so gold spent since the question was asked counts. A price
  // equal to the gold passes: 320 gold buys the falchion and leaves 0.
  if (gold < price) return Current::windows().ShowErrorCode(ErrorCode::NOT_ENOUGH_GOLD);
  gold = gold - price;
}

}  // namespace

MarketWindow* MarketWindow::New(WindowGenerator& windows, int tab) {
  WindowGenerator::Tiles prices{windows.CURRENCY_CREDITS_TILE, windows.CURRENCY_GOLD_TILE};
  return windows.Open<MarketWindow>("ui/sample/", WindowPlace().Showing(prices), tab);
}

// BUY is connected and the list started before SetTab hands it rows; the window is created last,
// with its first tab already filled.
void MarketWindow::LoadDetails(int tab) {
  marketList->BUY.Add(this, &MarketWindow::OnBuy);
  marketList->Start();
  SetTab(tab);
  CreateWindow();
}

// The tab indexes the wares unchecked and must be 0 to 2.
void MarketWindow::SetTab(int tab) {
  for (int i = 0; i < int(tabs.size()); ++i) Util::SetTab(tabs[i].get(), i == tab, true);
  MarketList::Rows rows;
  // Each row gets its own copy of the ware, so the constant table is never shared with the list.
  for (auto& ware : wares[tab]) rows.push_back(std::make_shared<Ware>(ware));
  marketList->SetItems(std::move(rows));
}

// The sound is played here and not in SetTab, so that the first filling in LoadDetails stays
// silent.
void MarketWindow::OnTabBtn(int tab) {
  PlaySound("buttonclick");
  SetTab(tab);
}

// The ware is only borrowed from the list, which may hold other rows by the time the player
// answers, so the callback keeps a copy of the price.
void MarketWindow::OnBuy(const Ware& ware) {
  PlaySound("buttonclick");
  auto question = Language::GetString("market_confirm", {ware.name, std::to_string(ware.price)});
  // Prompt does for most questions; this one lifts the gold above itself.
  windows().NewPromptMessageWindow({.title = Language::GetString(LanguageLink::UI_CONFIRM),
                                    .description = question,
                                    .onConfirm = WhileAlive(this, [price = ware.price] { Pay(price); }),
                                    .tiles = {WindowGenerator::CURRENCY_GOLD_TILE}});
}

// Fills a row from the ware at its itemIndex. OnBuyBtn finds the ware by the same index, so what
// is shown is what is bought.
void MarketList::UpdateViewsHolder(WareRow& row) {
  auto ware = Data[row.itemIndex];
  row.nameTxt->SetText(ware->name);
  row.priceTxt->SetText(Language::GetString("market_price", {std::to_string(ware->price)}));
  row.icon->sprite = engine::FindSprite("assets/" + ware->icon);
}

}  // namespace stelmaran

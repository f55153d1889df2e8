#include "store/promo/NewsWindow.h"

#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "events/voting/PlayerVotingWindow.h"
#include "items/model/ItemBook.h"
#include "net/store/PersistentPlayerData.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "store/model/NewsBook.h"
#include "store/services/ServiceWindows.h"
#include "store/shop/ShopItemTile.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

struct NewsDoor {
  int type, requirement;
  void (*open)(Project& project);
};

// clang-format off
constexpr NewsDoor NEWS_DOORS[] = {
    {NewsRef::TYPE_SHOP,            GameRequirement::TYPE_SHOP,            [](auto& p) { p.ShowShopWindow(); }},
    {NewsRef::TYPE_PVP,             GameRequirement::TYPE_PVP,             [](auto& p) { p.ShowPvPWindow(); }},
    {NewsRef::TYPE_ZONE,            GameRequirement::TYPE_QUEST,           [](auto& p) { p.ShowZoneWindow(); }},
    {NewsRef::TYPE_RAID,            GameRequirement::TYPE_RAID,            [](auto& p) { p.ShowRaidWindow(); }},
    {NewsRef::TYPE_FUSION,          GameRequirement::TYPE_FUSION,          [](auto& p) { p.ShowFusionWindow(); }},
    {NewsRef::TYPE_RIFT,            GameRequirement::TYPE_RIFTS,           [](auto& p) { p.ShowRiftWindow(); }},
    {NewsRef::TYPE_GAUNTLET,        GameRequirement::TYPE_GAUNTLET,        [](auto& p) { p.ShowGauntletWindow(); }},
    {NewsRef::TYPE_GVG,             GameRequirement::TYPE_GVG,             [](auto& p) { p.ShowGvGWindow(); }},
    {NewsRef::TYPE_GUILD,           GameRequirement::TYPE_GUILD,           [](auto& p) { p.ShowGuildWindow(); }},
    {NewsRef::TYPE_FAMILIAR_STABLE, GameRequirement::TYPE_FAMILIAR_STABLE, [](auto& p) { p.ShowFamiliarStableWindow(); }},
    {NewsRef::TYPE_INVASION,        GameRequirement::TYPE_INVASION,        [](auto& p) { p.ShowInvasionWindow(); }},
    {NewsRef::TYPE_ENCHANT,         GameRequirement::TYPE_ENCHANTS,        [](auto& p) { p.ShowEnchantsWindow(); }},
    {NewsRef::TYPE_BRAWL,           GameRequirement::TYPE_BRAWL,           [](auto& p) { p.ShowBrawlWindow(); }},
    {NewsRef::TYPE_FISHING,         GameRequirement::TYPE_FISHING,         [](auto& p) { p.ShowFishingWindow(); }},
    {NewsRef::TYPE_GVE,             GameRequirement::TYPE_GVE,             [](auto& p) { p.ShowGvEWindow(); }},
    {NewsRef::TYPE_AUGMENT,         GameRequirement::TYPE_AUGMENTS,        [](auto& p) { p.ShowAugmentsWindow(); }},
    {NewsRef::TYPE_PLAYER_VOTING,   GameRequirement::TYPE_PLAYER_VOTING,   [](auto&) { PlayerVotingWindow::OpenIfActive(Current::windows()); }},
};
// clang-format on

const ItemRef* ItemOfNews(const NewsRef& page) {
  auto parts = Util::Split(page.value, ',');
  if (page.type != NewsRef::TYPE_ITEM || parts.size() != 2) return nullptr;
  return ItemBook::Lookup(Util::GetIntFromStringProperty(parts[0]), ItemRef::getItemType(parts[1]));
}

void OnNewsClick(const NewsRef& page) {
  auto& game = GameData::instance();
  if (auto* item = ItemOfNews(page)) return ShopItemTile::BuyOrView(*item);
  if (page.type == NewsRef::TYPE_URL) return Util::OpenURL(page.value);
  if (page.type == NewsRef::TYPE_OFFERWALL)
    return game.windowGenerator->ShowServices(ServiceWindow::TAB_CREDITS);
  auto door = std::ranges::find(NEWS_DOORS, page.type, &NewsDoor::type);
  if (door != std::end(NEWS_DOORS) && game.PROJECT->CheckGameRequirement(door->requirement))
    door->open(*game.PROJECT);
}

}  // namespace

NewsWindow* NewsWindow::New(WindowGenerator& windows, Object* parent, int layer) {
  return windows.Open<NewsWindow>(windows.NEWS, {parent, {}, layer});
}

void NewsWindow::LoadDetails() {
  showCheckBox->Set(Current::device().newsVersion.get() == NewsBook::VERSION());
  std::vector<PromoPager::Page> pages;
  for (int index = 0; auto* page = NewsBook::Lookup(index); ++index) {
    if (!page->getActive()) continue;
    pages.push_back({.promo = page, .item = ItemOfNews(*page)});
    if (page->type != NewsRef::TYPE_NONE) pages.back().onClick = [page] { OnNewsClick(*page); };
  }
  newsList->SetPages(std::move(pages), PromoObject::NEWS);
  CreateWindow();
}

void NewsWindow::DoDestroy() {
  Current::device().newsVersion = showCheckBox->isOn() ? NewsBook::VERSION() : std::string();
  WindowsMain::DoDestroy();
}

void NewsWindow::OnNotesBtn() {
  windows().NewTextWindow(Language::GetString("ui_notes"), Util::ParseString(NewsBook::NOTES()), object());
}

}  // namespace stelmaran

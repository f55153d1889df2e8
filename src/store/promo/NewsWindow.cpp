/*
 * Shows the active news pages and keeps the player's tick for this version. LoadDetails gives a
 * page either an item or a click that leads elsewhere, and DoDestroy stores the check box for the
 * next load.
 */
#include "store/promo/NewsWindow.h"

#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "items/model/ItemBook.h"
#include "session/Feature.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "store/model/NewsBook.h"
#include "store/services/ServiceWindows.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

const ItemRef* ItemOfNews(const NewsRef& page) {
  auto parts = Util::Split(page.value, ',');
  // The value has to be an id and a type with one comma between; anything else gives null.
  if (page.type != NewsRef::TYPE_ITEM || parts.size() != 2) return nullptr;
  return ItemBook::Lookup(Util::GetIntFromStringProperty(parts[0]), ItemRef::getItemType(parts[1]));
}

void OnNewsClick(const NewsRef& page) {
  auto& game = GameData::instance();
  if (page.type == NewsRef::TYPE_URL) return Util::OpenURL(page.value);
  if (page.type == NewsRef::TYPE_OFFERWALL)
    return game.windowGenerator->ShowServices(ServiceWindow::TAB_CREDITS);
  // Other types are looked up among the features; one that matches none does nothing.
  if (auto* feature = Feature::Find(&Feature::news, page.type)) game.PROJECT->OpenIfMet(*feature);
}

}  // namespace

NewsWindow* NewsWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<NewsWindow>(windows.NEWS, place);
}

void NewsWindow::LoadDetails() {
  showCheckBox->Set(Current::device().newsVersion.get() == NewsBook::VERSION());
  std::vector<PromoPager::Page> pages;
  for (int index = 0; auto* page = NewsBook::Lookup(index); ++index) {
    // Skipped, not ended: only an index without a page ends the loop.
    if (!page->getActive()) continue;
    pages.push_back({.promo = page, .item = ItemOfNews(*page)});
    // A page with an item gets no click here, nor does one of TYPE_NONE.
    if (!pages.back().item && page->type != NewsRef::TYPE_NONE)
      pages.back().onClick = [page] { OnNewsClick(*page); };
  }
  newsList->SetPages(std::move(pages), PromoObject::NEWS);
  CreateWindow();
}

void NewsWindow::DoDestroy() {
  // Read before the base class destroys the window. An empty box clears the stored version.
  Current::device().newsVersion = showCheckBox->isOn() ? NewsBook::VERSION() : std::string();
  WindowsMain::DoDestroy();
}

void NewsWindow::OnNotesBtn() {
  windows().NewTextWindow(Language::GetString(LanguageLink::UI_NOTES), Util::ParseString(NewsBook::NOTES()),
                          object());
}

}  // namespace stelmaran

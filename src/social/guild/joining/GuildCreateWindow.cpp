#include "social/guild/joining/GuildCreateWindow.h"

#include "character/model/Character.h"
#include "core/Filter.h"
#include "core/Util.h"
#include "core/analytics/AnalyticsTerms.h"
#include "core/analytics/PembroltAnalytics.h"
#include "core/util/Literal.h"
#include "core/util/Names.h"
#include "data/ServiceBook.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/goods/CurrencyBook.h"
#include "items/model/goods/ServiceRef.h"
#include "net/areas/GuildDALC.h"
#include "store/TransactionManager.h"
#include "store/widgets/ServiceCost.h"
#include "ui/framework/FollowTab.h"
#include "ui/framework/LeadBackTo.h"

namespace stelmaran {

namespace {

int CharterCurrency(const ServiceRef& charter) {
  return charter.costCreditsRaw >= 1 ? CurrencyRef::CURRENCY_CREDITS : CurrencyRef::CURRENCY_GOLD;
}

// The link of what is wrong with them, or none.
std::string_view FaultOfGuildNames(const std::string& name, const std::string& initials) {
  if (name.empty()) return LanguageLink::ERROR_BLANK_NAME;
  if (initials.empty()) return LanguageLink::ERROR_BLANK_INITIALS;
  if (!Filter::allow(name)) return LanguageLink::ERROR_INVALID_NAME;
  return Filter::allow(initials) ? "" : LanguageLink::ERROR_INVALID_INITIALS;
}

void SettleCharter(const ServerObject& reply) {
  PembroltAnalytics::checkEconomyTransaction({.type = AnalyticsTerms::ECONOMY_TYPE_GUILD_CREATE,
                                              .context = AnalyticsTerms::ECONOMY_CONTEXT_GUILD,
                                              .currencyType = AnalyticsTerms::CURRENCY_TYPE_SPENT},
                                             {}, reply);
  if (auto* hero = Character::Playing()) hero->checkCurrencyChanges(reply, true);
}

// The hero's new guild closes the window that has asked.
void OnGuildFounded(const ServerObject& reply) {
  auto* hero = Character::Playing();
  if (!hero) return;
  hero->guildData = CharacterGuildData::fromServerObject(reply);
  hero->updateAchievements();
  PembroltAnalytics::TrackCPEEvent(AnalyticsTerms::CPE_EVENT_PEMB_JOIN_GUILD);
  GuildScreen::PlaySound("purchase");
  GuildScreen::windows().NewConfirmMessageWindow(Language::GetString(LanguageLink::UI_SUCCESS),
                                                 Language::GetString(LanguageLink::UI_GUILD_CREATE_SUCCESS));
  SettleCharter(reply);
}

}  // namespace

GuildCreateWindow* GuildCreateWindow::New(WindowGenerator& windows, WindowPlace place) {
  auto* charter = ServiceBook::GetFirstServiceByType(ServiceRef::SERVICE_TYPE_GUILD_CREATE);
  if (!charter) return nullptr;
  bool forGold = CharterCurrency(*charter) == CurrencyRef::CURRENCY_GOLD;
  int tile = forGold ? windows.CURRENCY_GOLD_TILE : windows.CURRENCY_CREDITS_TILE;
  return windows.Open<GuildCreateWindow>(windows.GUILD, place.Showing({tile}), charter);
}

void GuildCreateWindow::LoadDetails(const ServiceRef* charter) {
  serviceRef = charter;
  guildNameTxt->characterLimit = VariableBook::Get().guildNameLength;
  guildInitialsTxt->characterLimit = VariableBook::Get().guildInitialsLength;
  Character::Playing()->AddListener(CharacterEvent::SHOP_ROTATION_ID_CHANGE, this,
                                    &GuildCreateWindow::UpdateCost);
  UpdateCost();
  CreateWindow();
}

void GuildCreateWindow::UpdateCost() {
  ShowServiceCost(*serviceRef, CharterCurrency(*serviceRef), {*costTxt, *goldIcon, *creditsIcon});
}

void GuildCreateWindow::OnFrame() { FollowTab(*this, fields); }

void GuildCreateWindow::OnNameChanged() {
  auto allowed = Util::FilterUnicodeCharacters(guildNameTxt->text(), Util::FORBIDDEN_GUILDNAME_CHARS);
  if (allowed != guildNameTxt->text()) guildNameTxt->SetText(allowed);
}

void GuildCreateWindow::OnInitialsChanged() {
  guildInitialsTxt->KeepOnly(Util::GuildInitialsAllowed);
  auto allowed = Util::FilterUnicodeCharacters(guildInitialsTxt->text(), {},
                                               Util::FORBIDDEN_GUILDINITIALS_CHAR_CATEGORIES);
  if (allowed != guildInitialsTxt->text()) guildInitialsTxt->SetText(allowed);
  initialsTxt->SetText(Util::Literal(allowed));
}

void GuildCreateWindow::OnCreateBtn() { DoGuildCreate(); }

void GuildCreateWindow::DoGuildCreate() {
  std::string name = Util::removeExtraWhiteSpace(guildNameTxt->text()), initials = guildInitialsTxt->text();
  guildNameTxt->SetText(name);
  if (std::string_view fault = FaultOfGuildNames(name, initials); !fault.empty()) {
    windows().ShowError(Language::GetString(fault));
    return LeadBackTo(fault.ends_with("initials") ? guildInitialsTxt : guildNameTxt);
  }

  int currency = CharterCurrency(*serviceRef), cost = serviceRef->getCost(currency, 1);
  auto question = Language::GetString(
      LanguageLink::PURCHASE_GUILD_CONFIRM,
      {Util::Literal(name), Util::NumberFormat(cost), CurrencyRef::GetCurrencyName(currency)});
  auto onConfirm = [window = Ref(this), name, initials](const TransactionManager::PurchaseObject& purchase) {
    if (window) window->OnGuildCreateConfirm(name, initials, purchase.currencyID, purchase.currencyCost);
  };
  TransactionManager::instance().ConfirmItemPurchase(
      *serviceRef, {.context = "Guild", .text = question, .onConfirm = onConfirm});
}

void GuildCreateWindow::OnGuildCreateConfirm(const std::string& name, const std::string& initials,
                                             int currencyID, int cost) {
  Disable();
  Ask(GuildDALC::instance().doCreate(name, initials, currencyID, cost), {},
      {.apply = OnGuildFounded, .refused = SettleCharter});
}

}  // namespace stelmaran

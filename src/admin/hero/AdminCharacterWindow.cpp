/*
 * Shows one hero as sections of labelled lines and turns each button into a server request, a
 * prompt or a further window. The handlers share the member hero: SetCharacterData replaces it and
 * redraws, and each click reads what it holds at that moment. Requests go through Ask, which takes
 * a callback for the reply. A ban or a refresh ends in SetCharacterData again, while payments and
 * offerwalls are turned into numbered sections for a window of their own.
 */
#include "admin/hero/AdminCharacterWindow.h"

#include <climits>
#include "admin/AdminRenameWindow.h"
#include "admin/hero/AdminCharacterItemsWindow.h"
#include "admin/hero/AdminCharacterPlatformsWindow.h"
#include "admin/hero/AdminCharacterPurchasesWindow.h"
#include "character/enchants/EnchantsWindow.h"
#include "character/profile/CharacterListWindows.h"
#include "companions/familiars/FamiliarStableWindows.h"
#include "companions/mounts/MountSelectWindow.h"
#include "core/Util.h"
#include "core/util/Literal.h"
#include "data/AppInfo.h"
#include "items/lists/ItemSearchWindow.h"
#include "items/model/ItemRef.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

AdminCharacterWindow* AdminCharacterWindow::New(WindowGenerator& windows, const AdminCharacterData& character,
                                                WindowPlace place) {
  return windows.Open<AdminCharacterWindow>(windows.ADMIN, place, character);
}

void AdminCharacterWindow::LoadDetails(const AdminCharacterData& character) {
  // The captions below these two buttons are the plural names of the item types, so they follow
  // ItemRef and not a text fixed here. They don't depend on the hero, which is why a refresh
  // leaves them alone.
  enchantsBtn->object()->GetBelow<Text>()->SetText(ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_ENCHANT));
  mountsBtn->object()->GetBelow<Text>()->SetText(ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_MOUNT));
  SetCharacterData(character);
  CreateWindow();
}

// Only the id of the present hero goes into the search. The reply takes the same way as the first
// data, so the sections and the ban buttons change together.
void AdminCharacterWindow::DoRefresh() {
  auto show = [this](auto& reply) { SetCharacterData(AdminCharacterData::fromServerObject(reply)); };
  Ask(AdminDALC::instance().doCharacterSearch({.charID = hero.id}), show);
}

// ---- the sections

void AdminCharacterWindow::SetCharacterData(const AdminCharacterData& character) {
  // This has to come first: PlayerSection and the lines below read the member, not the parameter,
  // and would otherwise show the hero from before.
  hero = character;
  std::vector sections{PlayerSection()};
  // A hero without a guild gets no guild section at all, rather than one with blank lines.
  if (auto& guild = hero.guildInfo)
    sections.push_back(Section(
        "Guild", {{"ID", std::to_string(guild->id)}, {"Name", guild->name}, {"Initials", guild->initials}}));
  // Only active links are listed here, and the section is left out when none is active.
  // OnPlatformsBtn passes on the whole of hero.platforms, the inactive ones included.
  Lines links;
  for (const auto& link : hero.platforms)
    if (link.active) links.emplace_back(AppInfo::GetPlatformName(link.platform), link.userID);
  if (!links.empty()) sections.push_back(Section("Platforms", links));

  Show(hero.name, sections);
  // Exactly one of the two buttons is on at a time, as the banned flag of the latest data says.
  banBtn->SetActive(!hero.banned);
  unbanBtn->SetActive(hero.banned);
}

// Builds the one section that is there for every hero. The id is written as plain digits, while
// amounts such as gold and level go through Grouped.
CharacterInfoData AdminCharacterWindow::PlayerSection() const {
  return Section("Player", {{"ID", std::to_string(hero.id)},
                            {"Name", hero.name},
                            {"Hero Tag", hero.herotag},
                            {"Platform", AppInfo::GetPlatformName(hero.platform)},
                            {"IP Address", hero.ipAddress},
                            {"System", hero.system},
                            {"Language", hero.language},
                            {"Level", Grouped(hero.level)},
                            {"Exp", Grouped(hero.exp)},
                            {"Gold", Grouped(hero.gold)},
                            {"Gems", Grouped(hero.credits)},
                            {"Gems Purchased", Grouped(hero.creditsPurchased)},
                            {"Gems Spent", Grouped(hero.creditsSpent)},
                            {"Dollars Spent", Grouped(hero.dollarsSpent)},
                            {"Points", Grouped(hero.points)},
                            {"Energy", Grouped(hero.energy)},
                            {"Tickets", Grouped(hero.tickets)},
                            {"Shards", Grouped(hero.shards)},
                            {"Xeals", Grouped(hero.seals)},
                            {"Tokens", Grouped(hero.tokens)},
                            {"Badges", Grouped(hero.badges)},
                            {"Banned", hero.banned ? "true" : "false"},
                            {"Create Date", Shown(hero.createDate)},
                            {"Login Date", Shown(hero.loginDate)}});
}

// ---- moderation

void AdminCharacterWindow::OnKickBtn() { Ask(AdminDALC::instance().doKickPlayerName(hero.playerName())); }

// The title is also the verb of the question: "Ban" is put in lower case to ask "Are you sure you
// want to ban" and then the player's name.
void AdminCharacterWindow::OnBanBtn() { ConfirmBan("Ban", &AdminDALC::doBanPlayerName); }
void AdminCharacterWindow::OnUnbanBtn() { ConfirmBan("Unban", &AdminDALC::doUnbanPlayerName); }

// Serves both directions, with the DALC method to call given as a member pointer. The name and the
// pointer are copied into the callback, because this function has returned by the time the
// operator answers; the name also stays the one that was asked about if a refresh replaces hero
// meanwhile. The prompt shows the name through Util::Literal, but the request gets it unchanged.
// The reply leads to DoRefresh, which swaps the two buttons.
void AdminCharacterWindow::ConfirmBan(const std::string& title,
                                      Request (AdminDALC::*request)(AdminDALC::String)) {
  std::string player = hero.playerName();
  Prompt(title, fmt::format("Are you sure you want to {} {}?", Util::ToLower(title), Util::Literal(player)),
         [=, this] { Ask((AdminDALC::instance().*request)(player), [this](auto&) { DoRefresh(); }); });
}

void AdminCharacterWindow::OnRenameBtn() {
  windows().NewAdminRenameWindow(Renaming{.name = hero.name, .herotag = hero.herotag}, object());
}

void AdminCharacterWindow::OnItemsBtn() { windows().NewAdminCharacterItemsWindow(hero.id, object()); }

void AdminCharacterWindow::OnPlatformsBtn() {
  windows().NewAdminCharacterPlatformsWindow(hero.id, hero.platforms, object());
}

// ---- what it has

void AdminCharacterWindow::OnProfileBtn() { windows().ShowPlayer(hero.id, layer); }

// The inventory isn't part of hero, so it is asked for on each click and the window opens only
// with the reply. Records that can't be read, or whose itemRef is null, are dropped; the stack is
// tested first because itemRef is called through it.
void AdminCharacterWindow::OnInventoryBtn() {
  auto show = [this](const ServerObject& reply) {
    ItemData::List stacks;
    for (const auto& record : reply.GetObjects(CHARACTER_INVENTORY))
      if (auto stack = ItemData::fromServerObject(record); stack && stack->itemRef())
        stacks.push_back(*stack);
    windows().NewItemSearchWindow(stacks, ItemSearch{.adminWindow = true, .closeOnSelect = true}, object());
  };
  Ask(AdminDALC::instance().doCharacterInventory(hero.id), show);
}

// The stable, the enchants and the mounts came with the hero's data, so these windows open without
// a request and are as old as the last refresh.
void AdminCharacterWindow::OnFamiliarStableBtn() { windows().NewFamiliarStableWindow(hero.familiarStable); }

void AdminCharacterWindow::OnEnchantsBtn() { windows().NewEnchantsWindow(hero.enchants, false); }

void AdminCharacterWindow::OnMountBtn() { windows().NewMountSelectWindow(hero.mounts, false); }

void AdminCharacterWindow::OnTradesBtn() { ShowTrades(); }

// ---- what it has paid

void AdminCharacterWindow::OnPurchasesBtn() { windows().NewAdminCharacterPurchasesWindow(hero.id, object()); }

void AdminCharacterWindow::OnPaymentsBtn() {
  Ask(AdminDALC::instance().doCharacterPayments(hero.id, INT_MAX),
      [this](auto& reply) { OnCharacterPayments(reply); });
}

void AdminCharacterWindow::OnOfferwallBtn() {
  Ask(AdminDALC::instance().doCharacterOfferwalls(hero.id),
      [this](auto& reply) { OnCharacterOfferwalls(reply); });
}

// Makes a list of lines for each payment, in the order of the reply, and leaves the numbering to
// ShowNumbered.
void AdminCharacterWindow::OnCharacterPayments(const ServerObject& reply) {
  std::vector<Lines> entries;
  for (const auto& payment : CharacterPaymentData::listFromServerObject(reply)) {
    Lines lines{{"ID", Util::NumberFormat(payment.id)},
                {"Date", Shown(payment.createDate)},
                {"User ID", payment.userID},
                {"Platform", AppInfo::GetPlatformName(payment.platform)},
                {"Gems", Util::NumberFormat(payment.credits)},
                {"Dollars", Util::NumberFormat(payment.dollars)},
                {"Payment ID", payment.paymentID},
                {"Order ID", payment.orderID}};
    // Equality covers label and value, so this takes out the "User ID" line only when its value is
    // empty. Other lines stay even when they are blank.
    std::erase(lines, Lines::value_type("User ID", ""));
    entries.push_back(std::move(lines));
  }
  ShowNumbered("Payment", entries);
}

void AdminCharacterWindow::OnCharacterOfferwalls(const ServerObject& reply) {
  std::vector<Lines> entries;
  for (const auto& reward : CharacterOfferwallData::listFromServerObject(reply))
    entries.push_back({{"ID", Util::NumberFormat(reward.id)},
                       {"Date", Shown(reward.createDate)},
                       {"Gems", Util::NumberFormat(reward.credits)},
                       {"Network", reward.network},
                       {"Event ID", reward.eventID},
                       {"Looted", reward.looted ? "Yes" : "No"}});
  ShowNumbered("Offerwall", entries);
}

// The number is the count of entries less the sections made so far. With three payments that is 3
// - 0, 3 - 1 and 3 - 2, so the titles run "Payment 3", "Payment 2", "Payment 1", under the window
// title "Payments". Without entries the window still opens, with no sections.
void AdminCharacterWindow::ShowNumbered(const std::string& title, const std::vector<Lines>& entries) {
  std::vector<CharacterInfoData> sections;
  for (const auto& lines : entries)
    sections.push_back(Section(title + " " + Util::NumberFormat(entries.size() - sections.size()), lines));
  windows().NewCharacterInfoListWindow(sections, title + "s", object());
}

}  // namespace stelmaran

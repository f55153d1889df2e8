/*
 * Runs the main admin console, where one search field serves every lookup of heroes and guilds.
 * The buttons turn its text into a search request, and the reply opens the matching admin window
 * or, for several heroes, a list to choose from. The shortcuts for the player's own hero and guild
 * write an id into that field and then run the ordinary search by id. The remaining buttons send
 * messages, change the server instance and open other tools or lists.
 */
#include "admin/AdminWindow.h"

#include "admin/AdminGuildWindow.h"
#include "admin/AdminServerWindow.h"
#include "admin/hero/AdminCharacterWindow.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterHeroTagData.h"
#include "character/profile/CharacterListWindows.h"
#include "core/Lookups.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/ServerBook.h"
#include "startup/ServerConnection.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"
#include "world/model/ZoneBook.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

AdminWindow* AdminWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<AdminWindow>(windows.ADMIN, place);
}

void AdminWindow::LoadDetails() {
  serverSelectedText->SetText(ServerExtension::instance().serverInstanceID);
  DoInfoGeneral();
  CreateWindow();
}

// ---- the server

void AdminWindow::DoInfoGeneral() {
  auto show = [this](auto& reply) {
    charactersTxt->SetText(std::to_string(reply.GetInt(SERVER_CHARACTERS)));
  };
  Ask(AdminDALC::instance().doInfoGeneral(), show);
}

void AdminWindow::OnCheckInfoBtn() { DoInfoGeneral(); }

void AdminWindow::OnServerDropdown() {
  // Stays empty if no server is selected. An entry shows the instance's id as its title, but the
  // choice hands back just the number taken from it, which is turned into text again for the
  // change.
  std::vector<MyDropdownItemModel> instances;
  if (auto* server = ServerConnection::SELECTED_SERVER)
    for (const auto& instance : server->instances)
      instances.push_back({.id = Util::GetIntFromStringProperty(instance.id), .title = instance.id});
  // None is marked as chosen, so the current one can be entered anew.
  Choose(Language::GetString(LanguageLink::UI_SERVER), instances, -1,
         [](auto& chosen) { ServerExtension::instance().ChangeServerInstance(std::to_string(chosen.id)); });
}

void AdminWindow::SendGlobalMessage(bool instance) {
  if (messageTxt->text().empty()) return windows().ShowError("Enter a message");
  // The reply is dropped and the field keeps its text, so a second press sends the same message
  // again.
  AdminDALC::instance().doGlobalMessage(messageTxt->text(), instance).Forget();
}

// ---- heroes and guilds

int AdminWindow::soughtID() const { return Util::ToNumber<int>(searchNameTxt->text()).value_or(0); }

void AdminWindow::OnPlayerMeBtn() {
  // The search by id reads the field, so the id has to be written there first.
  searchNameTxt->SetText(std::to_string(Character::Playing()->id));
  OnPlayerIDBtn();
}

void AdminWindow::OnPlayerPembIDBtn() {
  DoCharacterSearch({.platform = AppInfo::PLATFORM_PEMBROLT, .userID = searchNameTxt->text()});
}

void AdminWindow::DoCharacterSearch(const AdminDALC::CharacterSearch& search) {
  Ask(AdminDALC::instance().doCharacterSearch(search), [this](auto& reply) { OnCharacterSearch(reply); });
}

// Of several namesakes the chosen one goes into the field, ready for a search by its name.
void AdminWindow::OnCharacterSearch(const ServerObject& reply) {
  // This key marks a reply that lists names. Without it the reply is read as the data of a single
  // hero.
  if (!reply.Has(TOTAL_CHARACTERS_NAMES)) {
    windows().NewAdminCharacterWindow(AdminCharacterData::fromServerObject(reply), object());
    return;
  }
  // The callback writes to this window's field but is held by the list window, so it is bound to
  // this window's life.
  auto take = WhileAlive(this, [this](const std::string& player) { searchNameTxt->SetText(player); });
  windows().NewCharactersSearchListWindow(CharacterHeroTagData::ListFromServerObject(reply), take, object());
}

void AdminWindow::OnGuildMineBtn() {
  // Empty for a hero without a guild, so it is tested before the id is read.
  auto& guild = Character::Playing()->guildData;
  if (!guild) {
    return windows().ShowDialogMessage("Error", "You are not part of any guild.");
  }
  searchNameTxt->SetText(std::to_string(guild->id));
  OnGuildIDBtn();
}

void AdminWindow::DoGuildSearch(const AdminDALC::GuildSearch& search) {
  auto open = [this](auto& reply) {
    windows().NewAdminGuildWindow(AdminGuildData::fromServerObject(reply), object());
  };
  Ask(AdminDALC::instance().doGuildSearch(search), open);
}

// ---- the other tools

void AdminWindow::OnToolsBtn() { windows().NewAdminServerWindow(object()); }

void AdminWindow::OnWikiBtn() {
  // Without a configured address the button does nothing.
  if (auto address = Lookups::Get().configText("adminWikiURL"); !address.empty()) Util::OpenURL(address);
}

void AdminWindow::OnItemsBtn() { ShowTrades(); }

void AdminWindow::OnZonesBtn() {
  constexpr int roomForValues = 90;
  std::vector<CharacterInfoData> sections;
  // The bound takes in the size itself, so ids counted from 1 are reached up to the last. An id
  // without a zone is skipped.
  for (int id = 0; id <= ZoneBook::size(); ++id) {
    auto* zone = ZoneBook::Lookup(id);
    if (!zone) continue;
    for (const auto& node : zone->nodes)
      for (const auto& difficulty : node.difficulties) {
        if (difficulty.rewards.empty()) continue;
        // Each difficulty with rewards gets its own section, so a node with rewards on two of
        // three difficulties yields two. The reference is good until the next emplace_back, which
        // may move the vector's contents, so it must not be kept beyond this round.
        auto& section = sections.emplace_back(
            fmt::format("Z{} ({}) : N{} ({})", id, zone->name(), node.id, node.name()), true, roomForValues);
        for (const auto& reward : difficulty.rewards)
          section.addValue(reward.itemRef()->name(), std::to_string(reward.qty()));
      }
  }
  windows().NewCharacterInfoListWindow(sections, Language::GetString(LanguageLink::UI_ZONES));
}

}  // namespace stelmaran

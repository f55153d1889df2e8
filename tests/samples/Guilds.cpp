// The windows about guilds, with the practice server's own answers to Mara, officer of the Night Owls.
#include "practice/Guilds.h"
#include "character/model/Character.h"
#include "net/areas/GuildDALC.h"
#include "practice/SampleAccounts.h"
#include "social/guild/hall/GuildInventoryWindow.h"
#include "social/guild/home/GuildMembersPanel.h"
#include "social/guild/home/GuildWindow.h"
#include "social/guild/joining/GuildCreateWindow.h"
#include "social/guild/joining/GuildListWindows.h"
#include "social/guild/joining/GuildlessWindow.h"
#include "social/guild/running/GuildApplicantsWindow.h"
#include "social/guild/running/GuildMemberWindow.h"
#include "social/guild/running/GuildOptionsWindow.h"
#include "social/guild/running/GuildPerksWindow.h"
#include "tests/samples/HeroScreens.h"
#include "tests/samples/SampleServer.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"
#include "world/town/Instance.h"

namespace stelmaran {

namespace {

// Runs one guild action in the sample server's world as Mara and returns what SampleReply gives
// for it, so the windows read replies made by the practice code and not texts written by hand
// here.
ServerObject GuildReply(int action) {
  return FromSampleServer(
      [&](auto& world) { return SampleReply(world, "Mara", ServerExtension::GUILD_DALC, action); });
}

// Each call asks for LOAD_DATA again and parses it into a new GuildData, so two windows never hold
// the same object.
std::shared_ptr<GuildData> OwlsState() {
  return std::make_shared<GuildData>(GuildData::fromServerObject(GuildReply(GuildDALC::LOAD_DATA)));
}

// Opens a window for the veteran, and answers what it has asked.
Sample::Open ForOwl(std::function<void(WindowGenerator&)> open, std::vector<int> asked = {}) {
  // Captures by copy, because the returned function runs after ForOwl has returned and its
  // parameters are gone.
  return [=](WindowGenerator& windows) {
    // The veteran must play before the window opens, and the window must be open before the
    // replies go out, or nobody would be there to take them.
    PlayVeteran();
    open(windows);
    for (int action : asked) {
      bool invitations = action == GuildDALC::INVITES_LOAD;  // she has none of her own
      // The reply is made for LIST but dispatched as INVITES_LOAD, so the invitations window gets
      // guilds to show through its usual action.
      GuildDALC::instance().dispatch(action, GuildReply(invitations ? GuildDALC::LIST : action));
    }
  };
}

Sample::Open GuildTab(int tab) {
  // The tab is chosen before the replies arrive: SetTab runs inside open, then LOAD_DATA and
  // LOAD_SHOP follow in that order.
  return ForOwl([tab](auto& windows) { GuildWindow::New(windows)->SetTab(tab); },
                {GuildDALC::LOAD_DATA, GuildDALC::LOAD_SHOP});
}

// Builds the hall in the world and not as a window, hence the unused parameter. It asks OwlsState
// for the hall's data itself, because the LOAD_DATA that ForOwl dispatches comes only after this
// has run.
void EditOwlsHall(WindowGenerator&) {
  auto* hall = engine::Object::New("Instance")->Add<Instance>();
  // The result is dereferenced at once, so the book must hold an instance of the guild type.
  hall->Create(*InstanceBook::GetFirstInstanceByType(InstanceRef::INSTANCE_TYPE_GUILD),
               OwlsState()->hallData);
  hall->SetGuildHallInterface(true);
}

// Entries without a list of actions open their window and dispatch nothing. GuildMemberWindow
// takes members[1], so the guild that GuildScreen holds by then needs at least two members.
const Sample guildSamples[] = {
    {"InstanceGuildHallInterface", ForOwl(EditOwlsHall, {GuildDALC::LOAD_DATA})},
    {"GuildWindow", GuildTab(GuildWindow::TAB_MAIN)},
    {"GuildMembersPanel", GuildTab(GuildWindow::TAB_MEMBERS)},
    {"GuildShopPanel", GuildTab(GuildWindow::TAB_SHOP)},
    {"GuildEventsPanel", GuildTab(GuildWindow::TAB_EVENTS)},
    {"GuildlessWindow", ForOwl([](auto& windows) { windows.NewGuildlessWindow(); })},
    {"GuildCreateWindow", ForOwl([](auto& windows) { windows.NewGuildCreationWindow(); })},
    {"GuildInviteWindow", ForOwl([](auto& windows) { windows.NewGuildInviteWindow(); })},
    {"GuildOptionsWindow", ForOwl([](auto& windows) { windows.NewGuildOptionsWindow(OwlsState()); })},
    {"GuildPerksWindow", ForOwl([](auto& windows) { windows.NewGuildPerksWindow(OwlsState()); })},
    {"GuildInventoryWindow", ForOwl([](auto& windows) { windows.NewGuildInventoryWindow(OwlsState()); })},
    {"GuildInventoryItems", ForOwl([](auto& windows) { windows.NewGuildInventoryWindow(OwlsState(), 1); })},
    {"GuildMemberWindow",
     ForOwl([](auto& windows) { windows.NewGuildMemberWindow(GuildScreen::guild()->members[1]); })},
    {"GuildApplicationWindow",
     ForOwl([](auto& windows) { windows.NewGuildApplicationWindow(); }, {GuildDALC::LIST})},
    {"GuildInvitesWindow",
     ForOwl([](auto& windows) { windows.NewGuildInvitesWindow(); }, {GuildDALC::INVITES_LOAD})},
    {"GuildApplicantsWindow",
     ForOwl([](auto& windows) { windows.NewGuildApplicantsWindow(); }, {GuildDALC::APPLICATIONS_LOAD})},
    {"GuildPermissionsWindow",
     ForOwl([](auto& windows) { windows.NewGuildPermissionsWindow(); }, {GuildDALC::GET_PERMISSIONS})},
};

}  // namespace

}  // namespace stelmaran

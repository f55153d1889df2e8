// The staff's console, about the hero of the cast who has paid.
#include "admin/AdminGuildWindow.h"
#include "admin/AdminLoginWindow.h"
#include "admin/AdminRenameWindow.h"
#include "admin/AdminServerWindow.h"
#include "admin/AdminWindow.h"
#include "admin/hero/AdminCharacterItemsWindow.h"
#include "admin/hero/AdminCharacterPlatformsWindow.h"
#include "admin/hero/AdminCharacterPurchasesWindow.h"
#include "admin/hero/AdminCharacterWindow.h"
#include "items/model/ItemBook.h"
#include "practice/SampleAccounts.h"
#include "tests/samples/SampleServer.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;

namespace {

// What the practice server tells its warden.
ServerObject StaffReply(int action, ServerObject request = {}) {
  // The request is a copy, so the id and the password can be added here whatever the caller
  // passed. The id is looked up by name in the same world that then answers.
  return FromSampleServer([&](practice::World& world) {
    request.Put(CHARACTER_ID, practice::HeroNamed(world, "Quill"))
        .Put(USER_PASSWORD, practice::Digest("lighthouse"));
    return SampleReply(world, "Warden", ServerExtension::ADMIN_DALC, action, request);
  });
}

// Sends the reply through the client's own AdminDALC, as if it had come from the server. The
// windows that show it have to be open by then, which is why the samples below create the window
// first.
void AnswerStaff(int action, const ServerObject& request = {}) {
  AdminDALC::instance().dispatch(action, StaffReply(action, request));
}
// Needs no keys of its own, because StaffReply already puts Quill's id into the search.
AdminCharacterData Quill() {
  return AdminCharacterData::fromServerObject(StaffReply(AdminDALC::CHARACTER_SEARCH));
}

// There are two ways to fill a window here: those that wait for a reply are opened and then
// answered with AnswerStaff, while others take their data, already decoded, as an argument.
const Sample staffSamples[] = {
    OfSampleHero("AdminLoginWindow", [](auto& windows) { windows.NewAdminLoginWindow(); }),
    OfSampleHero("AdminWindow",
                 [](auto& windows) {
                   windows.NewAdminWindow();
                   AnswerStaff(AdminDALC::INFO_GENERAL);
                 }),
    OfSampleHero("AdminServerWindow",
                 [](auto& windows) {
                   windows.NewAdminServerWindow();
                   AnswerStaff(AdminDALC::INFO_SERVER);
                 }),
    OfSampleHero("AdminUploadWindow", [](auto& windows) { windows.NewAdminUploadWindow(); }),
    OfSampleHero(
        "AdminRenameWindow",
        [](auto& windows) { windows.NewAdminRenameWindow(Renaming{.name = "Quill", .herotag = "0077"}); }),
    OfSampleHero("AdminCharacterWindow", [](auto& windows) { windows.NewAdminCharacterWindow(Quill()); }),
    OfSampleHero("AdminCharacterItemsWindow",
                 [](auto& windows) {
                   // The choice is made by calling the handler directly, with one consumable and
                   // one piece of equipment, so the window shows picked items without anybody
                   // picking them.
                   windows.NewAdminCharacterItemsWindow(1)->OnItemSelect(
                       {ItemBook::Lookup(2, "consumable"), ItemBook::Lookup(17, "equipment")});
                 }),
    OfSampleHero("AdminCharacterPlatformsWindow",
                 [](auto& windows) { windows.NewAdminCharacterPlatformsWindow(1, Quill().platforms); }),
    OfSampleHero("AdminCharacterPlatformAddWindow",
                 [](auto& windows) { windows.NewAdminCharacterPlatformAddWindow(1); }),
    OfSampleHero("AdminCharacterPurchasesWindow",
                 [](auto& windows) {
                   windows.NewAdminCharacterPurchasesWindow(1);
                   // The limit is part of the request and goes to the practice server along with
                   // the id and the password.
                   AnswerStaff(AdminDALC::CHARACTER_PURCHASES, {{PURCHASE_LIMIT, 50}});
                 }),
    OfSampleHero("AdminGuildWindow",
                 [](auto& windows) {
                   // The guild is searched by its initials and decoded before the window exists,
                   // so nothing is dispatched here.
                   windows.NewAdminGuildWindow(AdminGuildData::fromServerObject(
                       StaffReply(AdminDALC::GUILD_SEARCH, {{GUILD_INITIALS, "OWL"}})));
                 }),
};

}  // namespace

// The windows of the staff's console, against a server that keeps them waiting.
#include <gmock/gmock.h>

#include "admin/AdminGuildWindow.h"
#include "admin/AdminLoginWindow.h"
#include "admin/AdminRenameWindow.h"
#include "admin/AdminServerWindow.h"
#include "admin/AdminWindow.h"
#include "admin/hero/AdminCharacterItemsWindow.h"
#include "admin/hero/AdminCharacterPurchasesWindow.h"
#include "admin/hero/AdminCharacterWindow.h"
#include "character/model/Character.h"
#include "items/model/equipment/EquipmentBook.h"
#include "session/Project.h"
#include "tests/samples/HeroScreens.h"
#include "tests/support/GameStage.h"
#include "tests/support/SentRequests.h"

using namespace stelmaran;
using namespace ServerConstants;
using enum ServerExtension::Area;

namespace {

struct ConsoleTest : GameStage {
  void SetUp() override {
    DeviceStore::Open("");
    GameStage::SetUp();
    AddIdleMain();
    GameData::instance().Init();
    hero = &PlayVeteran();
    hero->admin = true;
  }
  // Plays the server: hands a reply to the DALC and lets the windows react. With no reply given,
  // the object is empty and so has no ERROR_CODE, which the tests use as success.
  static void Answer(int action, const ServerObject& reply = {}) {
    AdminDALC::instance().dispatch(action, reply);
    Settle();
  }
  template <class T>
  static T& Part(WindowsMain* window, std::string_view name) {
    return *window->object()->FindBelow(name)->Get<T>();
  }
  // Gathers what is sent from the press of the key until 0.1 has passed.
  Sent Return() {
    return sent.By([] {
      engine::Input::Key("Return");
      Pass(0.1);
    });
  }
  // The field must be active before Return is pressed. What typing or activating might send is not
  // part of the result, as only Return() is listened to.
  Sent Submit(WindowsMain* window, std::string_view field, const std::string& text) {
    Part<InputField>(window, field).SetText(text);
    Part<InputField>(window, field).Activate();
    Pass(0.1);
    return Return();
  }

  SentRequests sent;
  Character* hero = nullptr;
};

TEST_F(ConsoleTest, OnlyAnAcceptedLoginIsKept) {
  // The space and the exclamation mark are dropped before hashing and the hyphen stays: "a b-c!"
  // is hashed as "ab-c".
  const std::string typed = "a b-c!", digest = ServerExtension::GenerateHash("ab-c");  // as names are spelled
  auto* login = windows->NewAdminLoginWindow();
  Settle();
  EXPECT_EQ(Submit(login, "passwordTxt", typed),
            Sent(ADMIN_DALC, AdminDALC::LOGIN, {{USER_PASSWORD, digest}}));
  // An ERROR_CODE of 0 is still a refusal: its presence counts, not its value. Nothing is stored
  // and the console stays shut.
  Answer(AdminDALC::LOGIN, {{ERROR_CODE, 0}});
  EXPECT_EQ(Device().adminPassword.get(), "");
  EXPECT_FALSE(hero->adminLoggedIn || windows->HasDialogByClass<AdminWindow>());
  // Dismissing the message must give the focus back to the password, so that the next try can be
  // typed at once.
  windows->GetLastDialog()->DoForward();
  EXPECT_TRUE(Part<InputField>(login, "passwordTxt").hasFocus());

  Submit(login, "passwordTxt", typed);
  Answer(AdminDALC::LOGIN);
  EXPECT_EQ(Device().adminPassword.get(), digest);
  EXPECT_TRUE(hero->adminLoggedIn && windows->HasDialogByClass<AdminWindow>());
}

// The stored digest is sent as it is, not hashed a second time. A refusal must not set off another
// try, yet it leaves the digest on the device.
TEST_F(ConsoleTest, TheKeptLoginIsTriedOnce) {
  const std::string kept = ServerExtension::GenerateHash("lighthouse");
  Device().adminPassword = kept;
  windows->ShowAdminTools();
  EXPECT_EQ(sent.By(Settle), Sent(ADMIN_DALC, AdminDALC::LOGIN, {{USER_PASSWORD, kept}}));
  EXPECT_EQ(sent.By([] { Answer(AdminDALC::LOGIN, {{ERROR_CODE, 2}}); }), Sent());
  EXPECT_EQ(Device().adminPassword.get(), kept);
}

TEST_F(ConsoleTest, ReturnSendsNothingWhileARequestWaits) {
  struct {
    std::function<WindowsMain*()> open;
    const char* field;
    // firstAction is answered before anything is typed, so that no request from the opening is
    // still waiting. action is what Return should send; for the purchases both are the same.
    int firstAction, action;
  } cases[] = {
      {[&] { return windows->NewAdminServerWindow(); }, "threadPoolTxt", AdminDALC::INFO_SERVER,
       AdminDALC::UPDATE_THREAD_POOL},
      {[&] {
         return windows->NewAdminRenameWindow(
             Renaming{.name = "Owls", .type = AdminRenameWindow::TYPE_GUILD_NAME});
       },
       "renameTxt", 0, AdminDALC::GUILD_RENAME},
      {[&] { return windows->NewAdminCharacterPurchasesWindow(1); }, "limitTxt",
       AdminDALC::CHARACTER_PURCHASES, AdminDALC::CHARACTER_PURCHASES},
  };
  for (auto& c : cases) {
    auto* window = c.open();
    Answer(c.firstAction);
    EXPECT_EQ(Submit(window, c.field, "7").action, c.action) << c.field;
    // The request from Submit has no answer yet, so a second Return has to send nothing. The
    // refusal below then ends the wait before the window goes.
    EXPECT_EQ(Return(), Sent()) << c.field;
    Answer(c.action, {{ERROR_CODE, 0}});
    window->DoDestroy();
  }
}

TEST_F(ConsoleTest, AReusedRowKeepsItsQuantityToItself) {
  auto* window = windows->NewAdminCharacterItemsWindow(1);
  auto gear = EquipmentBook::GetAll();
  // Thirty items are meant to be more than the list shows at once, so that scrolling has to reuse
  // its rows.
  window->OnItemSelect({gear.begin(), gear.begin() + 30});
  Settle();
  auto& list = *window->object()->GetBelow<AdminItemsList>();
  list.HolderOf(0)->qtyTxt->SetText("-3");
  // Going to the end and back gives the row that held "-3" to other items and then to the first
  // again. The quantity has to follow the item, not the row.
  list.SetOffset(list.range());
  Settle();
  list.SetOffset({});
  Settle();

  auto request = sent.By([&] { Part<Button>(window, "sendBtn").Click(); }).keys;
  // The sign chooses the list: -3 is sent as 3 of the first item under ITEM_REMOVED. The other 29
  // were left alone and are added with a quantity of 1.
  EXPECT_EQ(request.GetObject(ITEM_REMOVED).GetObjects(ITEM_LIST),
            std::vector{ItemData(gear[0], 3).toServerObject()});
  auto added = ItemData::listFromServerObject(request.GetObject(ITEM_ADDED));
  EXPECT_EQ(std::ranges::count(added, 1, &ItemData::qty), 29);
}

// A record with nothing but an id must still open each of these windows. The inventory is answered
// with an empty reply after each click, and each window is closed before the next button is tried.
TEST_F(ConsoleTest, ABareRecordOpensEmptyWindows) {
  auto* inspector =
      windows->NewAdminCharacterWindow(AdminCharacterData::fromServerObject({{CHARACTER_ID, 5}}));
  for (auto [button, opened] : {std::pair{"enchantsBtn", "EnchantsWindow"},
                                {"mountsBtn", "MountSelectWindow"},
                                {"familiarStableBtn", "FamiliarStableWindow"},
                                {"inventoryBtn", "ItemSearchWindow"}}) {
    Settle();
    Part<Button>(inspector, button).Click();
    Answer(AdminDALC::CHARACTER_INVENTORY);
    // ASSERT and not EXPECT, because the next line uses the dialog.
    ASSERT_TRUE(windows->GetDialogByClass(opened)) << button;
    windows->GetDialogByClass(opened)->OnClose();
    Settle();
  }
}

}  // namespace

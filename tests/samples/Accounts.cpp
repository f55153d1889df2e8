// The windows before there is a game: logging in by e-mail, and a new account.
#include "startup/Main.h"
#include "startup/login/CharacterCreateWindow.h"
#include "startup/login/CharacterLoginWindow.h"
#include "startup/login/LogInManager.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;

namespace {

Main* Start(WindowGenerator& windows) { return windows.object()->GetOrAdd<Main>(); }
// Adds the manager on first use and finds the same one afterwards; it is handed the Main from
// Start every time, so a sample can call this without knowing what ran before.
LogInManager& Manager(WindowGenerator& windows) {
  auto* manager = windows.object()->GetOrAdd<LogInManager>();
  manager->SetMain(Start(windows));
  return *manager;
}

const Sample accounts[] = {
    {"LogIn", [](auto& windows) { Manager(windows).CreateLogin(); }},
    {"CharacterLoginWindow", [](auto& windows) { windows.NewCharacterLoginWindow(); }},
    {"NewAccount",
     [](auto& windows) {
       // Called only for its effect: the manager is on the object, with its Main, before the
       // window opens.
       Manager(windows);
       windows.NewUserCreationWindow("mara@example.org")->SetMain(Start(windows));
     }},
};

}  // namespace

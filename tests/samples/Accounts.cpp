// The windows before there is a game: logging in by e-mail, and a new account.
#include "startup/login/AccountLogin.h"
#include "startup/login/LogInManager.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;

namespace {

LogInManager& Manager(WindowGenerator& windows) { return *windows.object()->GetOrAdd<LogInManager>(); }

const Sample accounts[] = {
    {"LogIn", [](auto& windows) { Manager(windows).CreateLogin(); }},
    {"NewAccount", [](auto& windows) { windows.NewUserCreationWindow("mara@example.org"); }},
};

}  // namespace

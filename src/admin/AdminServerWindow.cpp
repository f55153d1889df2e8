/*
 * Shows the state of the server and sends the orders that change it. The reply to the info request
 * fills the figures, sets which button of each switch is visible and stores the shutdown time,
 * which every frame turns into a countdown. Switches, thread pool and shutdown go through Change,
 * which requests the info anew once the order is answered. The upload window at the end opens with
 * a list of empty rows.
 */
#include "admin/AdminServerWindow.h"

#include "core/Util.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

struct ServerSwitch {
  std::string_view key;  // that tells whether it is off
  Request (AdminDALC::*request)(bool off, bool instance);
};
// The position ties a switch to its buttons in enableBtns and disableBtns, so this order must
// match theirs.
constexpr ServerSwitch serverSwitches[] = {
    {BATTLE_DISABLED, &AdminDALC::doDisableBattles},
    {DUNGEON_DISABLED, &AdminDALC::doDisableDungeons},
    {STATISTICS_DISABLED, &AdminDALC::doDisableStatistics},
};

}  // namespace

AdminServerWindow* AdminServerWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<AdminServerWindow>(windows.ADMIN, place);
}

void AdminServerWindow::LoadDetails() {
  // Ticked means global: GetInstance returns the opposite of the box, so orders start out with
  // instance false.
  instanceCheckbox->SetSilently(true);
  DoUpdateInfo();
  CreateWindow();
}

void AdminServerWindow::DoUpdateInfo() {
  // Drops the old countdown, so that "-" and the start button show until a reply brings a new
  // time.
  shutdown = 0;
  Ask(AdminDALC::instance().doInfoServer(), [this](auto& reply) { OnUpdateInfo(reply); });
}

void AdminServerWindow::OnUpdateInfo(const ServerObject& reply) {
  for (size_t row = 0; row < std::size(serverSwitches); ++row) {
    bool off = reply.GetBool(serverSwitches[row].key);
    enableBtns[row]->SetActive(off);
    disableBtns[row]->SetActive(!off);
  }
  battlesTxt->SetText(std::to_string(reply.GetInt(SERVER_BATTLES)));
  dungeonsTxt->SetText(std::to_string(reply.GetInt(SERVER_DUNGEONS)));
  threadPoolTxt->SetText(std::to_string(reply.GetInt(SERVER_THREAD_POOL)));
  shutdown = -ServerOffset::Bounded(reply.GetLong(SERVER_SHUTDOWN));
}

void AdminServerWindow::UpdateShutdown() {
  // The time is stored negated: a reply of 90000 is kept as -90000 and shows as 90 seconds. With
  // 500 left the division already gives 0 seconds, but cancelling is still offered.
  int64_t left = -shutdown;
  shutdownCountTxt->SetText(left > 0 ? Util::TimeFormat(int(left / 1000)) : "-");
  shutdownStartBtn->SetActive(left <= 0);
  shutdownCancelBtn->SetActive(left > 0);
}

void AdminServerWindow::OnRefreshBtn() { DoUpdateInfo(); }

void AdminServerWindow::Change(Request request) {
  Ask(std::move(request), [this](auto&) { DoUpdateInfo(); });
}

void AdminServerWindow::Switch(int row, bool off) {
  const auto& chosen = serverSwitches[row];
  // Row 1 with off true and the box ticked calls doDisableDungeons(true, false). The row must be 0
  // to 2.
  Change((AdminDALC::instance().*chosen.request)(off, GetInstance()));
}

void AdminServerWindow::OnThreadPoolBtn() { DoUpdateThreadPool(); }

void AdminServerWindow::DoUpdateThreadPool() {
  // Blank, unreadable, zero or negative entries send nothing.
  if (int size = Util::ToNumber<int>(threadPoolTxt->text()).value_or(0); size > 0)
    Change(AdminDALC::instance().doUpdateThreadPool(size));
}

void AdminServerWindow::DoShutdown(bool start) {
  Change(AdminDALC::instance().doShutdown(start, GetInstance()));
}

void AdminServerWindow::OnClearBtn() {
  // The confirmed order uses Ask and not Change, so the figures are not requested again.
  windows().NewClosablePromptMessageWindow(
      {.title = "Clear XMLs",
       .description = "Are you sure you want to clear all uploaded XMLs?",
       .onConfirm = [this] { Ask(AdminDALC::instance().doClearXMLs()); },
       .asker = this});
}

void AdminServerWindow::OnCheckInfoBtn() { AdminDALC::instance().doCheckInfo().Forget(); }

void AdminServerWindow::OnUploadBtn() { windows().NewAdminUploadWindow(); }

AdminUploadWindow* AdminUploadWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<AdminUploadWindow>(windows.ADMIN, place);
}

void AdminUploadWindow::LoadDetails() {
  constexpr int emptyRows = 15;
  adminUploadList->Start();
  adminUploadList->RetrieveDataAndUpdate(emptyRows);
  CreateWindow();
}

}  // namespace stelmaran

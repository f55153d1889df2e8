#pragma once
#include "admin/AdminBaseWindow.h"
#include "character/model/ServerOffset.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/list/List.h"

namespace stelmaran {

// The server's switches. It shows only what the server last told, and asks again after each order.
class AdminServerWindow : public AdminBaseWindow {
 public:
  static AdminServerWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();
  void OnUpdateInfo(const ServerObject& reply);

 private:
  void OnFrame() override { UpdateShutdown(); }
  void DoUpdateInfo();
  void OnRefreshBtn();
  void Change(Request request);
  bool GetInstance() const { return !instanceCheckbox->isOn(); }

  // By their row: battles, dungeons, statistics.
  void OnDisableBtn(int row) { Switch(row, true); }
  void OnEnableBtn(int row) { Switch(row, false); }
  void Switch(int row, bool off);
  void OnThreadPoolBtn();
  void DoUpdateThreadPool();
  void OnShutdownStartBtn() { DoShutdown(true); }
  void OnShutdownCancelBtn() { DoShutdown(false); }
  void DoShutdown(bool start);
  void UpdateShutdown();
  void OnClearBtn();
  void OnCheckInfoBtn();
  void OnUploadBtn();

  std::vector<Ref<Object>> disableBtns, enableBtns;
  Ref<Object> shutdownStartBtn, shutdownCancelBtn;
  Ref<Text> battlesTxt, dungeonsTxt, shutdownCountTxt;
  Ref<InputField> threadPoolTxt;
  Ref<engine::Toggle> instanceCheckbox;  // says "Global"
  ServerOffset shutdown;
  COMPONENT(AdminServerWindow, AdminBaseWindow, disableBtns, enableBtns, shutdownStartBtn, shutdownCancelBtn,
            battlesTxt, dungeonsTxt, shutdownCountTxt, threadPoolTxt, instanceCheckbox, OnRefreshBtn,
            OnDisableBtn, OnEnableBtn, OnThreadPoolBtn, DoUpdateThreadPool, OnShutdownStartBtn,
            OnShutdownCancelBtn, OnClearBtn, OnCheckInfoBtn, OnUploadBtn)
};

class AdminUploadList : public engine::List<std::monostate> {
  COMPONENT(AdminUploadList, List)
};

// The place for uploads of game data. It has its controls, and sends nothing.
class AdminUploadWindow : public AdminBaseWindow {
 public:
  static AdminUploadWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  Ref<AdminUploadList> adminUploadList;
  COMPONENT(AdminUploadWindow, AdminBaseWindow, adminUploadList)
};

}  // namespace stelmaran

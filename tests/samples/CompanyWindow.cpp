#include "tests/samples/CompanyWindow.h"

#include "data/Language.h"
#include "startup/GameData.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

const Sample company{"CompanyWindow", [](auto& windows) {
                      auto tell = [&](const Company& company) {
                        windows.ShowDialogMessage(
                            "Company", fmt::format("{}: {} heroes set out.", company.name, company.size));
                      };
                      windows.template Open<CompanyWindow>("ui/sample/", {}, Company{.size = 4}, tell);
                    }};

}  // namespace

void CompanyWindow::LoadDetails(const Company& given, Callback onConfirmCallback) {
  company = given;
  onConfirm = std::move(onConfirmCallback);
  topperTxt->SetText("Company");
  nameInput->SetText(company.name);
  friendsTgl->SetSilently(company.friendsOnly);
  lootTgl->SetSilently(company.shareLoot);
  sizeSlider->Set(company.size);
  OnSize(company.size);
  ListenForBack([this] { OnClose(); });
  ListenForForward([this] { OnConfirmBtn(); });
  CreateWindow();
}

void CompanyWindow::OnSize(float size) {
  company.size = int(size);
  sizeTxt->SetText(fmt::format("{} heroes", company.size));
}

void CompanyWindow::OnConfirmBtn() {
  PlaySound("buttonclick");
  company.name = nameInput->text();
  if (company.name.empty())
    return GameData::instance().windowGenerator->ShowError(Language::GetString("error_blank_name"));
  company.friendsOnly = friendsTgl->isOn();
  company.shareLoot = lootTgl->isOn();
  OnClose();
  if (onConfirm) onConfirm(company);
}

}  // namespace stelmaran

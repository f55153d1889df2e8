/*
 * Fills a form from a copy of the caller's company, keeps the size in step with the slider, and
 * reads the other fields only on confirmation. LoadDetails has to run first, as it stores the
 * callback that OnConfirmBtn calls. A window closed without confirmation leaves the caller's
 * company as it was.
 */
#include "tests/samples/CompanyWindow.h"

#include "data/language/Language.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// In place of the window that is open, if there is one.
void ShowCompany(WindowGenerator& windows) {
  auto tell = [&windows](const Company& company) {
    windows.ShowDialogMessage("Company", fmt::format("{}: {} heroes set out.", company.name, company.size));
  };
  auto* open = windows.GetLastDialog();
  // This company has a size but no name, so confirming at once ends in the error for a blank name.
  windows.Open<CompanyWindow>("ui/sample/", {open ? open->object() : nullptr}, Company{.size = 4}, tell);
}
const Sample company{"CompanyWindow", ShowCompany};

}  // namespace

void CompanyWindow::LoadDetails(const Company& given, Callback onConfirmCallback) {
  company = given;
  onConfirm = std::move(onConfirmCallback);
  nameInput->SetText(company.name);
  friendsTgl->SetSilently(company.friendsOnly);
  lootTgl->SetSilently(company.shareLoot);
  sizeSlider->Set(company.size);
  // Writes the label at once, without relying on the slider to report the value just set.
  OnSize(company.size);
  ListenForForward([this] { OnConfirmBtn(); });
  CreateWindow();
}

void CompanyWindow::OnSize(float size) {
  // The cast drops the fraction, so 3.9 counts as 3.
  company.size = int(size);
  sizeTxt->SetText(Language::GetString("company_size", {std::to_string(company.size)}));
}

void CompanyWindow::OnConfirmBtn() {
  PlaySound("buttonclick");
  company.name = nameInput->text();
  // Returns before OnClose, so the window stays open for another try and the caller hears nothing.
  if (company.name.empty()) return windows().ShowError(Language::GetString("error_blank_name"));
  company.friendsOnly = friendsTgl->isOn();
  company.shareLoot = lootTgl->isOn();
  // Closes before it reports, so what the callback opens comes after this window.
  OnClose();
  if (onConfirm) onConfirm(company);
}

}  // namespace stelmaran

/*
 * Shows the platform logins linked to a hero and lets an administrator enable, disable or add
 * them. A row's button raises an event that the list window turns into a request, and the second
 * window sends one for a new login. Replies from both windows end in OnLinksChanged, which
 * replaces the whole list and refreshes the hero's inspector. A refusal because of a login held
 * elsewhere is explained by ShowCollision.
 */
#include "admin/hero/AdminCharacterPlatformsWindow.h"

#include "core/Util.h"
#include "core/util/Literal.h"
#include "data/AppInfo.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

// The choices of the dropdown, in the order shown. The first one is selected when the add window
// opens, so the array must not be empty.
constexpr int linkablePlatforms[] = {AppInfo::PLATFORM_ANDROID,  AppInfo::PLATFORM_IOS,
                                     AppInfo::PLATFORM_PEMBROLT, AppInfo::PLATFORM_FACEBOOK,
                                     AppInfo::PLATFORM_STEAM,    AppInfo::PLATFORM_TESSALOOM,
                                     AppInfo::PLATFORM_DESKTOP};

// Looks the list window up instead of holding a pointer, so it serves both windows and still works
// if the list was closed before the reply. In that case just the inspector is refreshed.
void OnLinksChanged(const ServerObject& reply) {
  if (auto* links = Current::windows().GetDialogByClass<AdminCharacterPlatformsWindow>())
    links->SetPlatforms(CharacterPlatformData::listFromServerObject(reply));
  AdminInspectorWindow::Refresh("AdminCharacterWindow");
}

// The error 0, which shows nothing by itself, means that another hero holds that login.
void ShowCollision(const ServerObject& refusal) {
  // Other codes are not explained here, since their replies need not carry the id of another hero.
  if (refusal.GetInt(ERROR_CODE) != 0) return;
  auto text = fmt::format("This platform and user id is already linked to character id ^{}^",
                          refusal.GetInt(CHARACTER_ID));
  Current::windows().ShowError(Util::ParseString(text));
}

}  // namespace

void AdminCharacterPlatformsList::UpdateViewsHolder(AdminPlatformRow& row) {
  const auto& link = *Data[row.itemIndex];
  row.nameTxt->SetText(AppInfo::GetPlatformName(link.platform) + ":");
  row.userIDTxt->SetText(Util::Literal(link.userID, Util::WHOLE_TEXT));
  // A disabled link is drawn at half opacity. Both buttons are set on every update, because a row
  // may have shown a link in the other state before.
  row.bg->color.a = link.active ? 1 : 0.5f;
  row.enableBtn->SetActive(!link.active);
  row.disableBtn->SetActive(link.active);
}

// ---- the list

AdminCharacterPlatformsWindow* AdminCharacterPlatformsWindow::New(
    WindowGenerator& windows, int charID, const std::vector<CharacterPlatformData>& links,
    WindowPlace place) {
  return windows.Open<AdminCharacterPlatformsWindow>(windows.ADMIN, place, charID, links);
}

void AdminCharacterPlatformsWindow::LoadDetails(int id, const std::vector<CharacterPlatformData>& links) {
  charID = id;
  // Connected before the list gets its rows, so that a press on any of them finds its receiver.
  adminCharacterPlatformsList->SWITCH.Add(this, &AdminCharacterPlatformsWindow::OnTileSelected);
  adminCharacterPlatformsList->Start();
  SetPlatforms(links);
  CreateWindow();
}

void AdminCharacterPlatformsWindow::SetPlatforms(const std::vector<CharacterPlatformData>& links) {
  AdminCharacterPlatformsList::Rows rows;
  // Each link is copied into a row of its own, so the caller's vector, often a temporary made from
  // a reply, may go away afterwards.
  for (const auto& link : links) rows.push_back(std::make_shared<CharacterPlatformData>(link));
  adminCharacterPlatformsList->SetItems(std::move(rows));
}

void AdminCharacterPlatformsWindow::OnTileSelected(const CharacterPlatformData& link) {
  // The link belongs to a row that the reply will replace, so it is read here to build the request
  // and not captured for later.
  if (link.active)
    return Ask(AdminDALC::instance().doCharacterPlatformDisable(charID, link.id), OnLinksChanged);
  // Enabling sends the platform and user id too and can collide with another hero's login, hence
  // the extra handler. Disabling needs just the link's id.
  Ask(AdminDALC::instance().doCharacterPlatformEnable(charID, link.id, link.platform, link.userID),
      OnLinksChanged, {.refused = ShowCollision});
}

void AdminCharacterPlatformsWindow::OnAddBtn() {
  windows().NewAdminCharacterPlatformAddWindow(charID, object());
}

// ---- one more

AdminCharacterPlatformAddWindow* AdminCharacterPlatformAddWindow::New(WindowGenerator& windows, int charID,
                                                                      WindowPlace place) {
  return windows.Open<AdminCharacterPlatformAddWindow>(windows.ADMIN, place, charID);
}

void AdminCharacterPlatformAddWindow::LoadDetails(int id) {
  charID = id;
  // Goes through the same method as a choice by hand, so the stored platform and the text shown
  // agree from the start.
  OnPlatformSelected(linkablePlatforms[0]);
  CreateWindow();
}

void AdminCharacterPlatformAddWindow::OnPlatformDropdown() {
  std::vector<MyDropdownItemModel> choices;
  for (int id : linkablePlatforms) choices.push_back({.id = id, .title = AppInfo::GetPlatformName(id)});
  Choose("Platform", choices, platform, [this](auto& chosen) { OnPlatformSelected(chosen.id); });
}

void AdminCharacterPlatformAddWindow::OnPlatformSelected(int chosen) {
  platform = chosen;
  dropTxt->SetText(AppInfo::GetPlatformName(platform));
}

void AdminCharacterPlatformAddWindow::OnAddBtn() {
  // The stripped text serves only to detect a blank entry. The request carries the text as typed.
  if (Util::removeExtraWhiteSpace(userIDTxt->text()).empty()) return;
  // Runs when the login was added. After a refusal the window stays open with its entry, so it can
  // be corrected.
  auto onAdded = [this](auto& reply) {
    OnLinksChanged(reply);
    OnClose();
  };
  Ask(AdminDALC::instance().doCharacterPlatformAdd(charID, platform, userIDTxt->text()), onAdded,
      {.refused = ShowCollision});
}

}  // namespace stelmaran

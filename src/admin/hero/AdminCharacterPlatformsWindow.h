/*
 * Declares the window that lists a hero's platform logins, its rows, and a second window for
 * adding a login. The list does not talk to the server: it reports a pressed row through SWITCH,
 * and the window that owns it chooses the request. Both windows keep the hero's id from
 * LoadDetails, which has to run before any request.
 */
#pragma once
#include "admin/AdminBaseWindow.h"
#include "engine/ui/list/List.h"

namespace stelmaran {

struct AdminPlatformRow : engine::ViewsHolder {
  Ref<Text> nameTxt, userIDTxt;
  Ref<Image> bg;
  Ref<Object> enableBtn, disableBtn;
  MEMBERS(AdminPlatformRow, (nameTxt, "NameTxt"), (userIDTxt, "UserIDTxt"), (bg, ""),
          (enableBtn, "EnableBtn"), (disableBtn, "DisableBtn"))
};

class AdminCharacterPlatformsList : public engine::List<CharacterPlatformData, AdminPlatformRow> {
 public:
  // Carries the link as it stood before the press. Its active flag tells the receiver which way to
  // switch.
  engine::Event<const CharacterPlatformData&> SWITCH;

 private:
  void UpdateViewsHolder(AdminPlatformRow& row) override;
  // The row is found from the button at the time of the press. The reference passed on points into
  // the list's data, so a receiver must copy what it needs later.
  void OnSwitchBtn(Object* button) { SWITCH.Raise(*Data[HolderOf(button)->itemIndex]); }
  COMPONENT(AdminCharacterPlatformsList, List, OnSwitchBtn)
};

// The logins that lead to a hero. The server answers every change with all of them.
class AdminCharacterPlatformsWindow : public AdminBaseWindow {
 public:
  static AdminCharacterPlatformsWindow* New(WindowGenerator& windows, int charID,
                                            const std::vector<CharacterPlatformData>& links,
                                            WindowPlace place = {});
  void LoadDetails(int charID, const std::vector<CharacterPlatformData>& links);
  // Public because replies to the add window are delivered here as well. It replaces all rows.
  void SetPlatforms(const std::vector<CharacterPlatformData>& links);

 private:
  void OnTileSelected(const CharacterPlatformData& link);
  void OnAddBtn();

  Ref<AdminCharacterPlatformsList> adminCharacterPlatformsList;
  int charID = 0;
  COMPONENT(AdminCharacterPlatformsWindow, AdminBaseWindow, adminCharacterPlatformsList, OnAddBtn)
};

class AdminCharacterPlatformAddWindow : public AdminBaseWindow {
 public:
  static AdminCharacterPlatformAddWindow* New(WindowGenerator& windows, int charID, WindowPlace place = {});
  void LoadDetails(int charID);

 private:
  void OnPlatformDropdown();
  void OnPlatformSelected(int chosen);
  void OnAddBtn();

  Ref<Text> dropTxt;
  Ref<InputField> userIDTxt;
  // The platform's 0 is a placeholder until LoadDetails selects the first choice.
  int charID = 0, platform = 0;
  COMPONENT(AdminCharacterPlatformAddWindow, AdminBaseWindow, dropTxt, userIDTxt, OnPlatformDropdown,
            OnAddBtn)
};

}  // namespace stelmaran

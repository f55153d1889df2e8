#pragma once
#include "admin/AdminBaseWindow.h"

namespace stelmaran {

// What is to be renamed.
struct Renaming {
  std::string name;  // the current one, or the initials
  int type = 0;      // of AdminRenameWindow
  std::string herotag;
};

// A new name for a hero or a guild, or new initials. Only a hero's is checked and confirmed here.
class AdminRenameWindow : public AdminBaseWindow {
 public:
  enum : int { TYPE_CHARACTER_NAME, TYPE_GUILD_NAME, TYPE_GUILD_INITIALS };
  static AdminRenameWindow* New(WindowGenerator& windows, const Renaming& what, WindowPlace place = {});
  void LoadDetails(const Renaming& what);

 private:
  struct Mode;
  static const Mode modes[];
  void OnValueChanged();
  void OnRenameBtn();
  void DoRenameConfirm();
  void DoRename(const std::string& name);
  std::string Naming(std::string_view link, const std::string& name) const;  // the old name and that one

  Ref<Text> currentNameTxt, renamingTxt;
  Ref<InputField> renameTxt;
  int mode = TYPE_CHARACTER_NAME;
  std::string current, tag;  // the herotag with its "#", if there is one
  COMPONENT(AdminRenameWindow, AdminBaseWindow, currentNameTxt, renamingTxt, renameTxt, OnValueChanged,
            OnRenameBtn, DoRenameConfirm)
};

}  // namespace stelmaran

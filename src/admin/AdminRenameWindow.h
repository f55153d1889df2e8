#pragma once
#include "admin/AdminBaseWindow.h"

namespace stelmaran {

// A new name for a hero or a guild, or new initials. Only a hero's is checked and confirmed here.
class AdminRenameWindow : public AdminBaseWindow {
 public:
  enum : int { TYPE_CHARACTER_NAME, TYPE_GUILD_NAME, TYPE_GUILD_INITIALS };
  static AdminRenameWindow* New(WindowGenerator& windows, const std::string& currentName, int type,
                                const std::string& herotag, Object* dialogParent = nullptr, int layer = -1);
  void LoadDetails(const std::string& currentName, int type, const std::string& herotag);

 private:
  struct Mode;
  static const Mode modes[];
  void OnValueChanged();
  void OnRenameBtn();
  void DoRenameConfirm();
  void DoRename(const std::string& name);
  std::string Naming(const char* link, const std::string& name) const;  // the old name and that one

  Ref<Text> currentNameTxt, renamingTxt;
  Ref<InputField> renameTxt;
  int mode = TYPE_CHARACTER_NAME;
  std::string current, tag;  // the herotag with its "#", if there is one
  COMPONENT(AdminRenameWindow, AdminBaseWindow, currentNameTxt, renamingTxt, renameTxt, OnValueChanged,
            OnRenameBtn, DoRenameConfirm)
};

}  // namespace stelmaran

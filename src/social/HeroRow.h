#pragma once
#include "character/drawing/AvatarBackground.h"
#include "character/drawing/AvatarGenerationBanner.h"
#include "engine/ui/list/List.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class CharacterData;
class UserData;

// Another player in any list: portrait, name, level, and when they were last seen. Its layout is based on
// "ui/social/HeroRow", where its list gives the button "Frame" a handler.
struct HeroRow : engine::ViewsHolder {
  void Show(const UserData& user);

  Ref<Text> nameTxt, levelTxt, loginTxt;
  Ref<Object> onlineIcon, offlineIcon, placeholderAsset;
  Ref<Image> frame;
  Ref<AvatarBackground> avatarBackground;
  Ref<AvatarGenerationBanner> avatarGenerationBanner;
  MEMBERS(HeroRow, (nameTxt, "NameTxt"), (levelTxt, "LevelTxt"), (loginTxt, "LoginTxt"),
          (onlineIcon, "OnlineIcon"), (offlineIcon, "OfflineIcon"),
          (placeholderAsset, "portrait/PlaceholderAsset"), (frame, "Frame"),
          (avatarBackground, "portrait/AvatarBackground"), (avatarGenerationBanner, "AvatarGenerationBanner"))

 private:
  void ShowPortrait(const CharacterData& hero);
  std::shared_ptr<CharacterData> portrayed;
};

}  // namespace stelmaran

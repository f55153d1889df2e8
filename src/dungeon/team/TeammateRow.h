#pragma once
#include "character/drawing/AvatarBackground.h"
#include "character/drawing/AvatarGenerationBanner.h"
#include "character/model/teams/TeamRules.h"
#include "character/model/teams/TeammateData.h"
#include "engine/ui/list/List.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// The best and the worst of each stat in a list, against which its numbers are coloured.
struct ReferenceStats {
  void Include(const CharacterStats& stats);

  static constexpr int most = std::numeric_limits<int>::max();
  CharacterStats highest{-most, -most, -most}, lowest{most, most, most};
};

// How a member looks in any list of them: figure, name and stats. Its layout is "ui/team/TeammateRow".
struct TeammateRow : engine::ViewsHolder {
  void Show(const TeammateData& teammate, const TeamRules& rules, const ReferenceStats& reference);
  void ClearFigure();

  Ref<Object> teamObject;  // all of it
  Ref<Text> nameTxt, levelTxt, powerTxt, staminaTxt, agilityTxt;
  Ref<Image> background;
  Ref<Object> placeholderAsset;
  Ref<AvatarBackground> avatarBackground;
  Ref<AvatarGenerationBanner> avatarGenerationBanner;
  MEMBERS(TeammateRow, teamObject, (nameTxt, "teamObject/nameTxt"), (levelTxt, "teamObject/levelTxt"),
          (powerTxt, "teamObject/powerTxt"), (staminaTxt, "teamObject/staminaTxt"),
          (agilityTxt, "teamObject/agilityTxt"), (background, "teamObject/background"),
          (placeholderAsset, "teamObject/portrait/placeholderAsset"),
          (avatarBackground, "teamObject/portrait/avatarBackground"),
          (avatarGenerationBanner, "teamObject/avatarGenerationBanner"))

 private:
  void ShowFigure(const TeammateData& teammate);
  void ShowCard(const CharacterData* hero);

  std::optional<TeammateData> shown;  // whose figure stands there
};

}  // namespace stelmaran

/*
 * Fills a tile with a hero's name, level and figure, and passes on the clicks. LoadDetails has to
 * come first, since the other methods rely on the hero and figure it stores.
 */
#include "character/profile/CharacterPlatformLinkTile.h"

#include "character/drawing/CharacterDisplay.h"
#include "character/model/others/CharacterData.h"
#include "core/util/Format.h"
#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void CharacterPlatformLinkTile::LoadDetails(std::shared_ptr<CharacterData> hero) {
  _characterData = std::move(hero);
  nameTxt->SetText(_characterData->parsedName());
  levelTxt->SetText(
      Language::GetString(LanguageLink::UI_CURRENT_LEVEL, {Util::NumberFormat(_characterData->level)}));

  auto* display = _characterData->toCharacterDisplay({.scale = 3, .displayMount = false});
  // Without a display the tile keeps its texts and figure stays unset, which SetSortingOrder
  // allows for.
  if (!display) return;
  Object* drawn = display->object();
  drawn->SetParent(placeholderDisplay.get());
  drawn->SetLocalPosition({});
  drawn->SetLocalScale(0.5f);
  Util::ChangeLayer(drawn, "UI");
  // The group sorts the figure as one, so a single order moves all its parts.
  figure = drawn->GetOrAdd<engine::SortingGroup>();
  figure->sortingLayer = "UI";
}

void CharacterPlatformLinkTile::SetSortingOrder(int order) {
  if (figure) figure->sortingOrder = order;
}

void CharacterPlatformLinkTile::OnSelectBtn() { SELECT.Raise(this); }

void CharacterPlatformLinkTile::OnAssetClick() { Current::windows().ShowPlayer(_characterData->charID); }

}  // namespace stelmaran

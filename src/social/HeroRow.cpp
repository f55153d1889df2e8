/*
 * Fills a list row with another player's name, level, last login and online state. The texts are
 * set on each call, the portrait only when the hero changes.
 */
#include "social/HeroRow.h"

#include "character/drawing/Portrait.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "social/model/UserData.h"

namespace stelmaran {

void HeroRow::Show(const UserData& user) {
  const auto& hero = user.characterData();
  nameTxt->SetText(hero->parsedName());
  levelTxt->SetText(Language::GetString(LanguageLink::UI_CURRENT_LVL, {Util::NumberFormat(hero->level)}));
  loginTxt->SetText(hero->getLoginText(user.online()));
  onlineIcon->SetActive(user.online());
  offlineIcon->SetActive(!user.online());
  // The heroes are compared by pointer: new values inside the same object don't redraw the
  // portrait.
  if (std::exchange(portrayed, hero) != hero) ShowPortrait(*hero);
}

void HeroRow::ShowPortrait(const CharacterData& hero) {
  // The former figure goes first, or two would share the placeholder.
  for (Object* figure : placeholderAsset->childList()) figure->Destroy();
  Util::ChangeLayer(Portrait::Standing(hero, placeholderAsset.get()), "UI");
  frame->color = Portrait::FrameColor(&hero);
  Portrait::ShowCard(&hero, *avatarBackground, *avatarGenerationBanner);
}

}  // namespace stelmaran

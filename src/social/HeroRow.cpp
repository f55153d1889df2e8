#include "social/HeroRow.h"

#include "core/Util.h"
#include "core/util/Interface.h"
#include "core/util/Literal.h"
#include "data/Language.h"
#include "social/UserData.h"
#include "store/AdGor.h"
#include "ui/hero/drawing/CharacterDisplay.h"

namespace stelmaran {

void HeroRow::Show(const UserData& user) {
  const auto& hero = user.characterData();
  std::string name = Util::Literal(hero->name);
  nameTxt->SetText(hero->hasVipgor ? AdGor::GetNameplateColorString(name) : name);
  levelTxt->SetText(Language::GetString("ui_current_lvl", {Util::NumberFormat(hero->level)}));
  loginTxt->SetText(hero->getLoginText(user.online()));
  onlineIcon->SetActive(user.online());
  offlineIcon->SetActive(!user.online());
  if (std::exchange(portrayed, hero) != hero) ShowPortrait(*hero);
}

void HeroRow::ShowPortrait(const CharacterData& hero) {
  constexpr float onTheGround = 3;  // the scale at which a hero's feet are at its origin
  for (Object* figure : placeholderAsset->childList()) figure->Destroy();
  if (auto* figure = hero.toCharacterDisplay(onTheGround, false, {}, false)) {
    figure->object()->SetParent(placeholderAsset.get());
    figure->object()->SetLocalPosition({0, 0, 0});
    Util::ChangeLayer(figure->object(), "UI");
  }
  bool hasCard = hero.isIMXG0();
  frame->color = hasCard ? hero.nftRarityColor() : engine::Color{1, 1, 1, 1};
  avatarBackground->object()->SetActive(hasCard);
  avatarGenerationBanner->object()->SetActive(hasCard);
  if (!hasCard) return;
  avatarBackground->LoadDetails(hero.nftBackground(), hero.nftFrameSimple(), hero.nftFrameSeparator());
  avatarGenerationBanner->LoadDetails(hero.nftGeneration(), hero.nftRarity(), false);
}

}  // namespace stelmaran

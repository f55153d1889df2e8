/*
 * Shows one familiar with its card, abilities and augments, and finds the places where it is met.
 * LoadDetails fills the card before the ability list, because the list hooks into the card's
 * figure, and then decides whose augments are shown and which tab opens. While the figure performs
 * an ability, skillsEnabled is false and the tiles are held back until the animation ends. The
 * search asks the server and offers its answer as a list of choices.
 */
#include "companions/familiars/FamiliarWindow.h"

#include "assets/SWFAsset.h"
#include "battle/model/AbilityRef.h"
#include "character/augments/AugmentTile.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "character/model/slots/Augments.h"
#include "companions/familiars/FamiliarPlaces.h"
#include "companions/model/FamiliarBook.h"
#include "core/D.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/scene/Layout.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

FamiliarWindow* FamiliarWindow::New(WindowGenerator& windows, const FamiliarRef* familiar,
                                    const FamiliarOwner& owner, WindowPlace place) {
  // Without a familiar no window opens, so the caller may get null.
  if (!familiar) return nullptr;
  return windows.Open<FamiliarWindow>(windows.FAMILIAR, place, familiar, owner);
}

void FamiliarWindow::LoadDetails(const FamiliarRef* familiar, const FamiliarOwner& owner) {
  constexpr engine::Color OF_THE_CAULDRON{0.6f, 1.25f, 0.9f, 1};
  familiarRef = familiar;
  Character& hero = *Character::Playing();
  bool owned = hero.inventory.hasOwnedItem(familiar);
  topperTxt->SetText(ItemRef::GetItemName(ItemRef::ITEM_TYPE_FAMILIAR));
  if (familiar->isFusion()) stage->color = OF_THE_CAULDRON;
  // Wider than the card's default in one way and narrower in another: a modifier of TYPE_NONE
  // passes if it has a description, but each must have its tooltip flag set.
  card->LoadDetails(*familiar, [](const GameModifier& modifier) {
    return modifier.tooltip && (modifier.type != GameModifier::TYPE_NONE || !modifier.desc().empty());
  });
  // The card has blanked its description if there are modifier tiles. Writing it again lets both
  // be seen.
  card->Describe(*familiar);
  // Has to follow the card's LoadDetails, which creates the figure to be darkened. A familiar that
  // can't be obtained keeps its colours, as there is nothing to wait for.
  if (familiar->obtainable && !owned && !AppInfo::TESTING) card->Blacken();
  moves->SetActive(hero.admin);
  CreateAbilityList();

  // The hero's own familiar must be in the inventory, while for another hero it is enough that
  // their data are given. With the default owner both fail and the tab stays off.
  showAugmentTab = (owner.isMe && owned) || owner.other;
  bool ofAnother = !owner.isMe && owner.other && owner.other->augments;
  auto& project = GameData::instance().PROJECT;
  // Augments can be changed only on the hero's own familiar and not during a battle. No project
  // counts as no battle.
  if (showAugmentTab)
    CreateAugmentTiles(ofAnother ? owner.other->augments : hero.augments(),
                       owner.isMe && !(project && project->battle));
  augmentsBtn->object()->GetBelow<Text>()->SetText(ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_AUGMENT));
  augmentsBtn->object()->SetActive(hero.hasAugmentOrHad());
  // The skills button takes the box of the hidden augments button, so that no gap is left.
  if (!hero.hasAugmentOrHad()) skillsBtn->object()->SetBox(augmentsBtn->object()->box());
  SetTab(showAugmentTab && hero.hasAugmentOrHad() ? TAB_AUGMENTS : TAB_SKILLS);
  CreateWindow();
}

void FamiliarWindow::SetTab(int tab) {
  Util::SetTab(skillsBtn.get(), tab == TAB_SKILLS, true);
  showAugmentTab ? Util::SetTab(augmentsBtn.get(), tab == TAB_AUGMENTS, true)
                 : Util::SetButton(augmentsBtn.get(), false);
  abilityList->object()->SetActive(tab == TAB_SKILLS);
  augmentsPanel->SetActive(tab == TAB_AUGMENTS);
}

void FamiliarWindow::OnTabButtonClicked(int tab) { SetTab(tab); }

// ---- abilities

void FamiliarWindow::CreateAbilityList() {
  // Passes a function and not the present value, so that Refresh in ToggleTiles can pick up a
  // changed skillsEnabled.
  abilityList->InitList([this] { return skillsEnabled; },
                        [this](const AbilityRef& ability) { Perform(ability); });
  AbilityList::Rows rows;
  for (auto* ability : familiarRef->abilities())
    rows.push_back(
        std::make_shared<AbilityListModel>(AbilityListModel{ability, familiarRef->getStats().power}));
  abilityList->SetItems(std::move(rows));
  // This hook alone enables the tiles again after an ability. Without a figure it isn't needed, as
  // Perform then returns before it disables them.
  if (SWFAsset* figure = card->figure())
    figure->ANIMATION_END.Add(this, [this](SWFAsset*) { ToggleTiles(true); });
}

void FamiliarWindow::Perform(const AbilityRef& ability) {
  SWFAsset* figure = card->figure();
  if (!figure) return;
  figure->StopAnimation();
  // If the ability's animation can't be played, the figure goes back to idling, which was stopped
  // above, and the tiles stay enabled: no end would come to free them.
  if (figure->PlayAnimation(ability.animation)) return ToggleTiles(false);
  figure->PlayAnimation(SWFAsset::ANIMATION_IDLE);
}

void FamiliarWindow::ToggleTiles(bool enabled) {
  skillsEnabled = enabled;
  abilityList->Refresh();
}

// Unlike Perform, it leaves the ability tiles enabled.
void FamiliarWindow::OnMoveBtn(std::string animation) {
  SWFAsset* figure = card->figure();
  if (!figure) return;
  figure->StopAnimation();
  figure->PlayAnimation(animation);
}

// ---- augments

void FamiliarWindow::CreateAugmentTiles(const std::shared_ptr<Augments>& augments, bool changeable) {
  // The sockets' order in the layout gives the slot numbers: three sockets are slots 0, 1 and 2.
  // The number goes up only in the last line of the loop, after the tile has used it.
  for (int slot = 0; Object * socket : sockets->childList()) {
    auto* tile = engine::Layout::Open("ui/augment/AugmentTile", socket)->Get<AugmentTile>();
    tile->LoadDetails({familiarRef, slot}, augments,
                      changeable ? AugmentTile::Use::Change : AugmentTile::Use::Look);
    // A slot that the familiar doesn't allow still gets its tile, but switched off.
    if (!familiarRef->allowAugmentSlot(slot++)) Util::SetButton(tile, false);
  }
}

void FamiliarWindow::OnHelpBtn() {
  windows().NewTextWindow(ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_AUGMENT),
                          Util::parseMultiLine(Language::GetString(LanguageLink::AUGMENT_HELP_DESC)));
}

// ---- where it is met

void FamiliarWindow::OnSearchBtn() {
  // A refusal is only logged, since showError is off for this request.
  auto refused = [](const ServerObject& reply) {
    D::LogError(D::ALL, fmt::format("FamiliarWindow::onGetFamiliarEncounterInfo::{}",
                                    reply.GetInt(ServerConstants::ERROR_CODE)));
  };
  Ask(CharacterDALC::instance().doGetFamiliarEncounterInfo(familiarRef->id),
      [this](auto& reply) { OnGetFamiliarEncounterInfo(reply); }, {.refused = refused, .showError = false});
}

void FamiliarWindow::OnGetFamiliarEncounterInfo(const ServerObject& reply) {
  if (!reply.Has(ServerConstants::FAMILIAR_ZONES)) return;
  auto places = FamiliarPlace::listFromServerObject(reply);
  std::vector<MyDropdownItemModel> choices;
  // The size before each push is the id, so ids equal the indices in places: 0, 1, 2 for three.
  // The -1 below matches none of them.
  for (const auto& place : places) choices.push_back({int(choices.size()), place.title});
  // The closure takes a copy of places, because the local list is gone when the player chooses.
  Choose(Language::GetString(LanguageLink::UI_VIEW_FAMILIAR_FIND_ME), choices, -1,
         [places](const MyDropdownItemModel& choice) { places[choice.id].Visit(); });
}

}  // namespace stelmaran

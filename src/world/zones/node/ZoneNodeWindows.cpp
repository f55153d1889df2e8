/*
 * Fills the two windows that offer the first difficulty of a node, one with its objective and
 * rewards, the other with its modifiers. Each LoadDetails fills its own parts and then calls
 * ShowOffer, which adds the shared ones and creates the window. The node needs at least one
 * difficulty, since difficulty() takes the front of the list.
 */
#include "world/zones/node/ZoneNodeWindows.h"

#include "core/Util.h"
#include "items/actions/ItemActionBase.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/menu/modifiers/GameModifierList.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "world/model/ZoneBook.h"

namespace stelmaran {

void NodeRewardsList::Bind(ItemIcon& icon, const Row& stack) {
  icon.SetEquipmentData(*stack);
  icon.SetItemActionType(ItemActionBase::TYPE_NONE);
}

// ---- what both have

const ZoneNodeDifficultyRef& ZoneOfferWindow::difficulty() const { return nodeRef->difficulties.front(); }

void ZoneOfferWindow::ShowOffer() {
  ShowView();
  nodeTxt->SetText(Util::ParseString(nodeRef->name()));
  energyTxt->SetText(Util::NumberFormat(difficulty().energy));
  CreateWindow();
}

// Reached only when the rules leave no room for a team, and before the request is sent.
void ZoneOfferWindow::OnEnteringAlone() { Current::project().CheckTutorialChanges(); }

// ---- before the first win

ZoneNodeWindow* ZoneNodeWindow::New(WindowGenerator& windows, const ZoneNodeRef& node, WindowPlace place) {
  return OpenFor<ZoneNodeWindow>(windows, node, place);
}

void ZoneNodeWindow::LoadDetails() {
  descTxt->SetText(nodeRef->desc());
  NodeRewardsList::Rows rewards;
  // The rows hold shared pointers, so each reward is copied into an ItemData of its own.
  for (const auto& stack : difficulty().rewards) rewards.push_back(std::make_shared<ItemData>(stack));
  nodeRewardList->StartList();
  nodeRewardList->SetItems(std::move(rewards));
  // Added before ShowOffer creates the window, so that the end of its scrolling in is not missed.
  // The tutorial points at enterBtn, which should be at rest by then.
  SCROLL_IN_COMPLETE.Add(this, [this](WindowsMain*) { CheckTutorial(); });
  ShowOffer();
}

void ZoneNodeWindow::CheckTutorial() {
  if (TutorialManager::CanShow())
    TutorialManager::ShowStep(Tutorial::ZONE_NODE_ENTER, enterBtn->object(), {.funcSameAsTargetFunc = true});
}

// ---- after it

ZoneNodeSingleWindow* ZoneNodeSingleWindow::New(WindowGenerator& windows, const ZoneNodeRef& node,
                                                WindowPlace place) {
  return OpenFor<ZoneNodeSingleWindow>(windows, node, place);
}

void ZoneNodeSingleWindow::LoadDetails() {
  nodeSingleModifierList->SetModifiers(difficulty().modifiers);
  ShowOffer();
}

}  // namespace stelmaran

/*
 * Shows a hero's card and turns its buttons into requests and further windows. LoadDetails fills
 * in the fixed parts and subscribes to the server's online answer and to events of the playing
 * hero. Each of those ends in UpdateButtons, which works out the online state and the buttons anew
 * from characterData and the viewer. A hero has to be playing, as the viewer is used without a
 * check.
 */
#include "character/profile/CharacterProfileWindow.h"

#include "battle/abilities/AbilityListWindow.h"
#include "character/enchants/EnchantsWindow.h"
#include "character/profile/CharacterHerotagWindow.h"
#include "character/runes/RunesWindow.h"
#include "core/util/Interface.h"
#include "core/util/Literal.h"
#include "core/util/Markup.h"
#include "data/VariableBook.h"
#include "items/model/armory/Armory.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/ChatDALC.h"
#include "session/Project.h"
#include "social/chat/ChatPlayerWindow.h"
#include "social/chat/ConversationWindow.h"
#include "social/model/guild/Guild.h"
#include "startup/Current.h"
#include "world/model/InstanceBook.h"

namespace stelmaran {

CharacterProfileWindow* CharacterProfileWindow::New(WindowGenerator& windows,
                                                    std::shared_ptr<CharacterData> hero, bool isOnline,
                                                    WindowPlace place) {
  return windows.Open<CharacterProfileWindow>(windows.CHARACTER, place, hero, isOnline);
}

void CharacterProfileWindow::LoadDetails(std::shared_ptr<CharacterData> hero, bool isOnline) {
  characterData = std::move(hero);
  online = isOnline;
  const auto& guild = characterData->guildInfo;
  topperTxt->SetText(Util::Literal(characterData->name));
  // A hero without a guild gets empty texts, which also clears whatever stood there.
  guildInitialsTxt->SetText(guild ? Util::ParseGuildInitials(Util::Literal(guild->initials), true) : "");
  guildNameTxt->SetText(guild ? Util::Literal(guild->name) : "");
  historyNamesBtn->SetActive(characterData->nameHasChanged);
  equipmentPanel->LoadDetails(characterData, false);

  Character& viewer = *Character::Playing();
  moderatorBtn->SetActive(viewer.moderator);
  // Subscribed before DoGetOnline below, so that the answer finds its listener.
  CharacterDALC::instance().AddEventListener(CharacterDALC::GET_ONLINE, this,
                                             &CharacterProfileWindow::OnGetOnline);
  using E = CharacterEvent;
  for (auto change : {E::FRIEND_CHANGE, E::REQUEST_CHANGE, E::GUILD_CHANGE, E::GUILD_RANK_CHANGE,
                      E::GUILD_PERMISSIONS_CHANGE, E::CHAT_CHANGE})
    viewer.AddListener(change, this, &CharacterProfileWindow::UpdateButtons);
  // Has to run before the test of online: the friend or guild list may already show the hero as
  // online, and then the server isn't asked.
  UpdateButtons();
  if (!online) DoGetOnline();
  CreateWindow();
}

void CharacterProfileWindow::UpdateSortingLayers(int order) {
  WindowsMain::UpdateSortingLayers(order);
  equipmentPanel->UpdateLayer();
}

// ---- what can be done

void CharacterProfileWindow::UpdateButtons() {
  const Character& viewer = *Character::Playing();
  const int id = characterData->charID;
  const UserData* friendData = viewer.getFriendData(id);
  // The friend list goes first, so the guild list only counts for those who aren't friends.
  const UserData* known = friendData ? friendData : viewer.getGuildMember(id);
  if (known) {  // the lists know better than anybody
    online = known->online();
    // characterData is shared, so the new login time shows for all who hold this object.
    // getLoginText below already works with it.
    characterData->setLoginMilliseconds(known->characterData()->loginMilliseconds());
  }
  onlineIcon->SetActive(online);
  offlineIcon->SetActive(!online);
  loginTxt->SetText(characterData->getLoginText(online));

  // Just one of the three shows: accept while a request is pending, otherwise remove for a friend
  // and add for anybody else.
  bool asks = viewer.getRequestData(id);
  friendAcceptBtn->SetActive(asks);
  friendRemoveBtn->SetActive(!asks && friendData);
  friendAddBtn->SetActive(!asks && !friendData);
  ignoreBtn->SetActive(!viewer.getChatIgnore(id));
  unignoreBtn->SetActive(viewer.getChatIgnore(id));
  UpdateGuildButtons();

  // Talking takes a friend, a guild member or a viewer who is an admin, and not the own hero. A
  // stranger who is online therefore leaves the chat button off for ordinary players.
  bool mayTalk = id != viewer.id && (known || viewer.admin) &&
                 VariableBook::GameRequirementMet(GameRequirement::TYPE_CHAT);
  // A hero exactly at the minimum level qualifies, but an armory without equipment slots doesn't.
  bool hasArmory = characterData->level >= Project::armoryMinLevelRequired && characterData->armory &&
                   !characterData->armory->armoryEquipmentSlots.empty();
  Util::SetButton(chatBtn.get(), online && mayTalk);
  Util::SetButton(duelBtn.get(), online);
  Util::SetButton(armoryBtn.get(),
                  friendData && hasArmory && !Current::project().dungeon && !Current::project().battle);
}

void CharacterProfileWindow::UpdateGuildButtons() {
  const Character& viewer = *Character::Playing();
  const CharacterGuildData* own = viewer.guildData().get();
  bool other = characterData->charID != viewer.id, inGuild = characterData->guildInfo.has_value();
  // The viewer's own guild decides which of the two buttons shows, and the conditions below
  // whether it can be used. A viewer without a guild who looks at a hero without one sees the
  // apply button, switched off.
  guildInviteBtn->object()->SetActive(own);
  guildApplyBtn->object()->SetActive(!own);
  Util::SetButton(guildInviteBtn.get(),
                  other && !inGuild && own && own->hasPermission(Guild::PERMISSION_INVITE));
  Util::SetButton(guildApplyBtn.get(),
                  other && inGuild && VariableBook::GameRequirementMet(GameRequirement::TYPE_GUILD));
}

void CharacterProfileWindow::DoGetOnline() {
  online = false;
  UpdateButtons();
  // The result of the call itself is dropped; the answer comes as a GET_ONLINE event to
  // OnGetOnline.
  CharacterDALC::instance().doGetOnline(characterData->charID).Forget();
}

void CharacterProfileWindow::OnGetOnline(const DALCEvent& event) {
  // The event reaches every listening card, so answers about other heroes have to be passed over.
  if (event.serverObject.GetInt(Keys::CHARACTER_ID) != characterData->charID) return;
  // The answer as such means online, and no field is read for it. For a friend or guild member
  // UpdateButtons then puts the list's state in its place.
  online = true;
  UpdateButtons();
}

// ---- dealing with the player

void CharacterProfileWindow::OnFriendAddBtn() {
  auto* requirement = VariableBook::GetGameRequirement(GameRequirement::TYPE_FRIENDS);
  // If no requirement is defined, the request goes out at once.
  if (!requirement || windows().Unlocked(*requirement))
    Current::project().DoSendRequestByID(characterData->charID);
}

void CharacterProfileWindow::OnFriendRemoveBtn() {
  Current::project().DoFriendRemoveConfirm(characterData->charID);
}

void CharacterProfileWindow::OnFriendAcceptBtn() {
  Current::project().DoAcceptRequest(characterData->charID);
}

void CharacterProfileWindow::OnGuildApplyBtn() {
  // Needs guildInfo to be set, which UpdateGuildButtons makes a condition for switching this
  // button on.
  Current::project().DoGuildApply(characterData->guildInfo->id);
}

void CharacterProfileWindow::OnGuildInviteBtn() {
  Current::project().DoGuildInviteByID(characterData->charID);
}

void CharacterProfileWindow::OnIgnoreBtn() {
  Disable();
  // Works on the playing hero alone and captures no window, unlike the other callback, which
  // enables this one again.
  auto apply = [](auto& reply) {
    Character::Playing()->addChatIgnore(ChatPlayerData::fromServerObject(reply));
  };
  Ask(ChatDALC::instance().doIgnore(characterData->charID), [this](auto&) { Enable(); }, {.apply = apply});
}

void CharacterProfileWindow::OnUnignoreBtn() {
  Disable();
  // Takes the id from the reply, not from this card.
  auto apply = [](auto& reply) { Character::Playing()->removeChatIgnore(reply.GetInt(Keys::CHARACTER_ID)); };
  Ask(ChatDALC::instance().doUnignore(characterData->charID), [this](auto&) { Enable(); }, {.apply = apply});
}

void CharacterProfileWindow::OnChatBtn() {
  ConversationWindow::WriteTo(characterData->charID, characterData->name);
}

void CharacterProfileWindow::OnDuelBtn() { Current::project().DoDuelSend(characterData->charID, online); }

void CharacterProfileWindow::OnModeratorBtn() {
  windows().NewChatPlayerWindow(ChatSpeaker{.charID = characterData->charID, .name = characterData->name},
                                WindowPlace(object(), layer));
}

// ---- looking at the hero

void CharacterProfileWindow::OnAbilitiesBtn() {
  // The multiplier is handed over next to the total power as a value of its own.
  float bonus = GameModifier::getTypeTotal(characterData->getModifiers(), GameModifier::TYPE_POWER_MULT);
  windows().NewAbilityListWindow(characterData->getAbilities(),
                                 AbilityPower{characterData->getTotalPower(), bonus}, layer);
}

void CharacterProfileWindow::OnRunesBtn() {
  windows().NewRunesWindow(characterData->runes, false, WindowPlace(object(), layer));
}

void CharacterProfileWindow::OnEnchantsBtn() {
  windows().NewEnchantsWindow(characterData->enchants, false, WindowPlace(object(), layer));
}

void CharacterProfileWindow::OnHeroTagBtn() {
  // changeable keeps its default of false, even on the own hero's card.
  windows().NewCharacterHerotagWindow(HeroName{characterData->name, characterData->herotag},
                                      WindowPlace(object(), layer));
}

void CharacterProfileWindow::OnHistoryNamesBtn() { windows().ShowHistoryNames(characterData->charID, layer); }

// The list that led here closes with the card.
void CharacterProfileWindow::OnArmoryBtn() {
  // Closing the dialogs may take this window with them, so the hero is held in a local and no
  // member is read afterwards.
  auto host = characterData;
  // Both are fetched before either closes. A single open dialog is first and last at once and must
  // close only once.
  Ref<WindowsMain> first = windows().GetFirstDialog(), last = windows().GetLastDialog();
  if (first) first->OnClose();
  if (last && last != first) last->OnClose();
  // If this hero's armory is loaded already, closing the dialogs is enough.
  if (Current::project().IsArmoryLoaded(*host)) return;
  Current::project().DoEnterArmoryInstance(
      InstanceBook::GetFirstInstanceByType(InstanceRef::INSTANCE_TYPE_PLAYER_ARMORY), false, host);
}

}  // namespace stelmaran

#include "ui/framework/WindowProfiles.h"

#include "character/model/teams/TeammateData.h"
#include "character/profile/CharacterListWindows.h"
#include "character/profile/CharacterProfileWindow.h"
#include "companions/model/Mounts.h"
#include "core/ErrorCode.h"
#include "core/util/Literal.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "events/pvp/EventTargetWindow.h"
#include "items/model/armory/Armory.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "social/chat/ChatWindow.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "world/town/Instance.h"
#include "world/town/InstancePlayer.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

using Hero = std::shared_ptr<CharacterData>;
struct KnownPlayer {
  Hero hero;  // or none
  bool online = false;
};

KnownPlayer FindPlayer(int charID) {
  auto* own = Character::Playing();
  if (!own) return {};
  if (own->id == charID) return {own->toCharacterData(), true};
  const UserData* known = own->getFriendData(charID);
  if (!known) known = own->getGuildMember(charID);
  if (known) return {known->characterData()->Duplicate(), known->online()};
  auto& town = Current::project().instance;
  if (auto* player = town ? town->GetPlayer(charID) : nullptr) {
    player->ReadNews();
    return {player->characterData, true};
  }
  auto* event = Current::windows().GetDialogByClass<EventTargetWindow>();
  return {event ? event->GetCharacterData(charID) : nullptr, false};
}

// In what it wears for a team.
Hero InLoadout(const CharacterData& hero, int64_t loadoutID) {
  auto shown = hero.Duplicate();
  auto& slots = hero.armory->armoryEquipmentSlots;
  auto loadout = std::ranges::find(slots, loadoutID, [](auto& slot) { return slot->id; });
  if (loadout == slots.end()) return shown;
  const ArmoryEquipment& gear = **loadout;
  shown->armory = std::make_shared<Armory>(*hero.armory);
  shown->armory->current = size_t(loadout - slots.begin());
  shown->setEquipment(ArmoryEquipment::ArmoryEquipmentToEquipment(gear));
  if (auto& owned = hero.mounts())
    shown->SetMounts(
        std::make_shared<Mounts>(gear.mount, owned->getCosmeticMount(gear.mountCosmetic), owned->mounts));
  shown->runes = gear.runes;
  return shown;
}

// What opens while the chat is down must not lie under it.
int BesideChat(int layer) {
  return Current::windows().HasDialogByClass<ChatWindow>() ? GameContainer::LAYER_CHAT_WINDOWS : layer;
}

CharacterProfileWindow* ShowProfile(const Hero& hero, bool online, WindowPlace place) {
  auto& windows = Current::windows();
  if (!hero) {
    windows.ShowError(Language::GetString(LanguageLink::UI_GETTING_SERVER_DATA_ERROR));
    return nullptr;
  }
  place.layer = BesideChat(place.layer);
  return windows.NewCharacterProfileWindow(hero, online, place);
}

// ---- what the server answers, to windows that are still there

ProjectContext::Then ToWindows(
    std::function<void(WindowGenerator& windows, const ServerObject& reply)> then) {
  return [windows = Ref(&Current::windows()), then = std::move(then)](const ServerObject& reply) {
    if (windows) then(*windows, reply);
  };
}

void OnGetProfilesPosibles(WindowGenerator& windows, const ServerObject& reply) {
  int total = reply.GetInt(TOTAL_CHARACTERS_NAMES);
  if (total < 1) return windows.ShowError(Language::GetString(LanguageLink::UI_USER_NOT_FOUND));
  auto* chat = windows.GetDialogByClass<ChatWindow>();
  windows.NewCharactersSearchListWindow(CharacterHeroTagData::ListFromServerObject(reply), nullptr,
                                        WindowPlace(chat ? chat->object() : nullptr, BesideChat(-1)));
}

void ShowPosiblePlayers(const std::string& name) {
  Current::project().request(CharacterDALC::instance().doGetProfilesPosibles(name),
                             ToWindows(OnGetProfilesPosibles));
}

void OnGetProfile(WindowGenerator& windows, const ServerObject& reply, const std::string& name,
                  WindowPlace place) {
  bool isHerotag = name.find('#') != name.npos;
  int error = reply.GetInt(ERROR_CODE);
  if (error == ErrorCode::UNKNOWN_HERO && !isHerotag && !name.empty()) return ShowPosiblePlayers(name);
  if (reply.Has(ERROR_CODE)) return windows.ShowErrorCode(error);
  UserData player(reply);
  ShowProfile(player.characterData(), player.online(), place);
}

void OnGetNameHistory(WindowGenerator& windows, const ServerObject& reply, int layer) {
  CharacterInfoData former{.name = Util::Literal(reply.GetText("characterName"))};
  auto names = reply.GetTexts("names"), dates = reply.GetTexts("dates");
  for (size_t i = 0; i < std::min(names.size(), dates.size()); ++i)
    former.addValue(Util::Literal(names[i]), dates[i]);
  windows.NewCharacterInfoListWindow(
      std::vector{former}, Language::GetString(LanguageLink::UI_INFO_NAMES_HISTORY),
      std::max(layer, BesideChat(-1)));
}

}  // namespace

void WindowProfiles::ShowPlayer(int charID, WindowPlace place, const std::string& name) {
  if (auto [hero, online] = FindPlayer(charID); hero) {
    ShowProfile(hero, online, place);
    return;
  }
  Current::project().requestRaw(
      CharacterDALC::instance().doGetProfile(charID, name.empty() ? std::nullopt : std::optional(name)),
      ToWindows([name, place](auto& windows, auto& reply) { OnGetProfile(windows, reply, name, place); }));
}

void WindowProfiles::ShowPlayer(const Hero& hero, WindowPlace place) {
  ShowProfile(hero, FindPlayer(hero->charID).online, place);
}

// The hero's own totals are those of its gear of the moment, so its team's are shown instead.
void WindowProfiles::ShowTeammate(const TeammateData& teammate, WindowPlace place, const std::string& name) {
  auto [hero, online] = FindPlayer(teammate.id);
  if (!hero) return ShowPlayer(teammate.id, place, name);
  bool hasLoadout = teammate.armoryID > 0;
  if (hasLoadout && hero->armory) hero = InLoadout(*hero, teammate.armoryID);
  auto* profile = ShowProfile(hero, online, place);
  if (profile && hasLoadout && teammate.id == Character::Playing()->id)
    profile->OverrideCharacterStats(teammate.power(), teammate.stamina(), teammate.agility());
}

void WindowProfiles::ShowHistoryNames(int charID, int layer) {
  Current::project().request(
      CharacterDALC::instance().doGetNameHistory(charID),
      ToWindows([layer](auto& windows, auto& reply) { OnGetNameHistory(windows, reply, layer); }));
}

}  // namespace stelmaran

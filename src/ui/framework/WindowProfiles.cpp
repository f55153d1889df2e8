// The ways to another player's profile: at once when the client knows the hero, else from the server.
#include "character/CharacterInfoData.h"
#include "companions/Mounts.h"
#include "core/ErrorCode.h"
#include "data/Language.h"
#include "items/Armory.h"
#include "net/CharacterDALC.h"
#include "net/Project.h"
#include "startup/GameData.h"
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
  if (known) return {known->characterData(), known->online()};
  auto& town = GameData::instance().PROJECT->instance;
  if (auto* player = town ? town->GetPlayer(charID) : nullptr) return {player->characterData, true};
  return {};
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

}  // namespace

void WindowGenerator::ShowPlayer(int charID, int layer, const std::string& name, Object* dialogParent) {
  if (auto known = FindPlayer(charID); known.hero)
    return ShowProfile(known.hero, known.online, layer, dialogParent);
  auto& characters = CharacterDALC::instance();
  GameData::instance().PROJECT->requestRaw(characters, CharacterDALC::GET_PROFILE,
                                           [name, layer](auto& reply) {
                                             if (auto& windows = GameData::instance().windowGenerator)
                                               windows->OnGetProfile(reply, name, layer);
                                           });
  characters.doGetProfile(charID, name.empty() ? std::nullopt : std::optional(name));
}

void WindowGenerator::ShowPlayer(const Hero& hero, int layer) {
  ShowProfile(hero, FindPlayer(hero->charID).online, layer);
}

void WindowGenerator::ShowTeammate(const TeammateData& teammate, int layer, const std::string& name) {
  auto [hero, online] = FindPlayer(teammate.id);
  if (!hero) return ShowPlayer(teammate.id, layer, name);
  if (teammate.armoryID > 0 && hero->armory) hero = InLoadout(*hero, teammate.armoryID);
  ShowProfile(hero, online, layer);
}

// Beside the chat when that is open.
void WindowGenerator::ShowProfile(const Hero& hero, bool online, int layer, Object* dialogParent) {
  NewCharacterProfileWindow(hero, online, dialogParent,
                            HasDialogByClass("ChatWindow") ? GameContainer::LAYER_CHAT_WINDOWS : layer);
}

void WindowGenerator::OnGetProfile(const ServerObject& reply, const std::string& name, int layer) {
  bool isHerotag = name.find('#') != name.npos;
  int error = reply.GetInt(ERROR_CODE);
  constexpr int UNKNOWN = 9;
  if (error == UNKNOWN && !isHerotag && !name.empty()) return SearchPlayers(name);
  if (reply.Has(ERROR_CODE)) return ShowErrorCode(error);
  auto* friends =
      isHerotag || HasDialogByClass("ChatWindow") ? nullptr : GetDialogByClass("FriendRecommendWindow");
  UserData player(reply);
  ShowProfile(player.characterData(), player.online(), layer, friends ? friends->object() : nullptr);
}

void WindowGenerator::SearchPlayers(const std::string& name) {
  auto& characters = CharacterDALC::instance();
  GameData::instance().PROJECT->request(characters, CharacterDALC::GET_PROFILESPOSIBLES, [](auto& reply) {
    auto& windows = GameData::instance().windowGenerator;
    int total = reply.GetInt(TOTAL_CHARACTERS_NAMES);
    if (total < 1) return windows->ShowError(Language::GetString("ui_user_not_found"));
    std::vector<Hero> found;
    for (const auto& hero : reply.GetObjects(CHARACTERS_DATA))
      if (auto read = CharacterData::fromServerObject(hero)) found.push_back(read);
    auto* chat = windows->GetDialogByClass("ChatWindow");
    windows->NewCharactersSearchListWindow(found, total, false, nullptr, chat ? chat->object() : nullptr,
                                           chat ? GameContainer::LAYER_CHAT_WINDOWS : -1);
  });
  characters.doGetProfilesPosibles(name);
}

void WindowGenerator::ShowHistoryNames(int charID) {
  auto& characters = CharacterDALC::instance();
  GameData::instance().PROJECT->request(characters, CharacterDALC::GET_PROFILE_NAME_HISTORY, [](auto& reply) {
    CharacterInfoData former(reply.GetText("characterName"));
    auto names = reply.GetTexts("names"), dates = reply.GetTexts("dates");
    for (size_t i = 0; i < std::min(names.size(), dates.size()); ++i) former.addValue(names[i], dates[i]);
    auto& windows = GameData::instance().windowGenerator;
    windows->NewCharacterInfoListWindow(
        std::vector{former}, Language::GetString("ui_info_names_history"), nullptr,
        windows->HasDialogByClass("ChatWindow") ? GameContainer::LAYER_CHAT_WINDOWS : -1);
  });
  characters.doGetNameHistory(charID);
}

}  // namespace stelmaran

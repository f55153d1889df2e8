#include "net/CharacterDALC.h"
#include "practice/Answers.h"

using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;
using stelmaran::ServerExtension;

// What the tutorial and the settings keep with a hero, and the gifts of the town.
namespace practice {

namespace {

Reply SaveTutorial(Session& s, const ServerObject& request) {
  s.hero.Put(CHARACTER_TUTORIAL, request.GetBools(CHARACTER_TUTORIAL));
  return ServerObject();
}

Reply SaveConfig(Session& s, const ServerObject& request) {
  for (auto flag : {CHARACTER_AUTO_PILOT, CHARACTER_CHAT_ENABLED, CHARACTER_FRIEND_REQUESTS_ENABLED,
                    CHARACTER_DUEL_REQUESTS_ENABLED, CHARACTER_SHOW_HELM, CHARACTER_SHOW_MOUNT,
                    CHARACTER_SHOW_BODY, CHARACTER_SHOW_ACCESSORY})
    s.hero.Put(flag, request.GetBool(flag));
  s.hero.Put(CHARACTER_CHAT_CHANNEL, request.GetInt(CHARACTER_CHAT_CHANNEL));
  s.hero.Put(CHARACTER_LOCKED_ITEMS, request.GetObjects(CHARACTER_LOCKED_ITEMS));
  return ServerObject();
}

Reply ShowNameplate(Session& s, const ServerObject& request) {
  constexpr int nameplate = 2;
  std::string json = fmt::format(R"({{"showNameplate":{}}})", request.GetBool(SHOW_NAMEPLATE));
  std::vector<ServerObject> infos = s.hero.GetObjects(CHARACTER_EXTRAINFO);
  std::erase_if(infos, [](auto& info) { return info.GetInt(CEID_KEY) == nameplate; });
  infos.push_back({{CHARACTER_ID, s.hero.GetInt(CHARACTER_ID)}, {CEID_KEY, nameplate}, {CEID_DATA, json}});
  s.hero.Put(CHARACTER_EXTRAINFO, infos);
  return ServerObject{{CHANGE_NAMEPLATE, json}};
}

Reply NoOfferwallCredits(Session&, const ServerObject&) { return ServerObject{{OFFERWALL_CREDITS, 0}}; }

const Answers menu(ServerExtension::CHARACTER_DALC, {{CharacterDALC::SAVE_TUTORIAL, SaveTutorial},
                                                     {CharacterDALC::SAVE_CONFIG, SaveConfig},
                                                     {CharacterDALC::SHOW_NAMEPLATE, ShowNameplate},
                                                     {CharacterDALC::CHECK_OFFERWALL, NoOfferwallCredits}});

}  // namespace

}  // namespace practice

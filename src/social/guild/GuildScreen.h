#pragma once
#include "character/model/CharacterGuildData.h"
#include "core/EventNames.h"
#include "social/model/guild/Guild.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// The base of the windows about guilds. Their tabs and lists ask the server and the player through it.
class GuildScreen : public WindowsMain {
 public:
  using WindowsMain::Ask, WindowsMain::PlaySound, WindowsMain::windows;

  static CharacterGuildData* guild();  // none while the hero has none
  static bool May(int permission) { return guild() && guild()->hasPermission(permission); }
  static int OwnRank() { return guild() ? guild()->rank : Guild::RANKS; }

  // The values are rich text: what players wrote comes through Util::Literal.
  void Confirm(std::string_view titleLink, std::string_view questionLink,
               const std::vector<std::string>& values, std::function<void()> onYes);
  static void ExplainCurrency(int currencyID);
  static void Flourish(Object* behind, std::string_view sound);  // rays that burst and fade

 protected:
  void CreateForMembers();  // slides in, and closes when the hero's membership ends
  // After each change of the hero's own rank or permissions.
  template <class Window>
  void FollowRights(void (Window::*update)()) {
    if (!guild()) return;
    for (auto change : {CharacterEvent::GUILD_RANK_CHANGE, CharacterEvent::GUILD_PERMISSIONS_CHANGE})
      guild()->AddListener(change, static_cast<Window*>(this), update);
  }

 private:
  void OnMembershipChange() { OnClose(); }
  COMPONENT(GuildScreen, WindowsMain)
};

}  // namespace stelmaran

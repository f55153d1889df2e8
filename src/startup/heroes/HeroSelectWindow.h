#pragma once
#include "net/areas/HeroLooks.h"
#include "startup/heroes/HeroPanel.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// The heroes of the account. The player goes on with one of them, for which the client logs in again, or
// makes a new one in a free place. There is one such window at a time.
class HeroSelectWindow : public WindowsMain {
 public:
  // The open window when there is one.
  static HeroSelectWindow* New(WindowGenerator& windows, std::shared_ptr<CharacterData> heroSelected,
                               bool showCloseBtn);
  static void OpenWindow();  // from the menu, with the hero who plays
  static void RefreshIfWindowExists();
  static HeroSelectWindow* Registered();  // none while it leaves

  // Without a close button the player has to choose, or logs out where that is possible.
  void LoadDetails(std::shared_ptr<CharacterData> heroSelected, bool showCloseBtn);

  void DoGetCharacterList();
  void DoCreateCharacter(const HeroLooks& looks);
  void DoConfirmCharacter();                      // the selected one
  void DoNFTNameChange(const std::string& name);  // the same
  void DoPembLink();
  void SetConfirmButton(bool confirm);  // else it makes a new hero

 protected:
  void OnCreated() override;

 private:
  void OnConfirmBtn();
  void OnRefreshBtn();
  void OnPembBtn();
  void OnLogoutBtn();
  void OnHeroSelected(HeroTileRenderTexture* tile) { SetConfirmButton(tile->hasData()); }

  // Asks, and says meanwhile what for.
  void Await(Request request, std::string_view waiting, std::function<void(const ServerObject& reply)> then);
  void OnGetCharacterList(const ServerObject& reply);
  void OnCreateCharacter(const ServerObject& reply);

  static inline engine::Ref<HeroSelectWindow> _instance;
  std::shared_ptr<CharacterData> _heroSelected;  // at first
  std::optional<HeroLooks> tried;                // for a new hero whom the server may refuse
  bool confirms = true, canClose = false;
  Ref<HeroPanel> _heroPanel;
  Ref<Button> refreshBtn, confirmBtn, pembBtn, logoutBtn;

  COMPONENT(HeroSelectWindow, WindowsMain, (_heroPanel, "heroPanel"), refreshBtn, confirmBtn, pembBtn,
            logoutBtn, OnConfirmBtn, OnRefreshBtn, OnPembBtn, OnLogoutBtn)
};

}  // namespace stelmaran

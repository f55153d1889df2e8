#pragma once
#include "ui/framework/DialogWindow.h"
#include "ui/framework/WindowCatalogue.h"
#include "ui/menu/layers/GameContainer.h"

namespace stelmaran {

class ArmoryDropdownWindow;
class CharacterCreateWindow;
class CharacterCustomizeWindow;
class CharacterData;
class CharacterDisplay;
class CharacterLoginEmailNewUserWindow;
class CharacterLoginEmailWindow;
class CharacterNFTNameChangeWindow;
class CharacterPlatformLinkWindow;
struct CharacterPuppetInfo;
class DialogPopup;
class DialogRef;
class DropdownWindow;
class GameBackground;
class GameLogo2022;
class GameRequirement;
class HeroSelectWindow;
class ItemData;
class PembroltLogoTween;
class ServerObject;
class ServiceRef;
class TeammateData;
class TransitionScreen;

// Opens the windows of the game and keeps those that are open in a stack, bottom to top. After each change it
// lays them all out anew: every window on its layer, ordered by its place in the stack, with the currency
// tiles that it asks for.
//
// A factory is a line beside its window:
//   void WindowGenerator::NewMountWindow(MountDataPtr mountData, int tier, Object* dialogParent, int layer) {
//     Open<MountWindow>(MOUNT, {dialogParent, {}, layer}, mountData, tier);
//   }
class WindowGenerator : public engine::Component, public WindowCatalogue {
 public:
  enum Tile : int { CURRENCY_CREDITS_TILE, CURRENCY_GOLD_TILE, CURRENCY_ENERGY_TILE, CURRENCY_TICKETS_TILE };
  using Tiles = std::vector<int>;
  static inline const Tiles allTiles{0, 1, 2, 3};

  engine::Event<> CHANGE;    // the stack is about to be laid out
  bool chatVisible = false;  // the chat window is down on the screen
  Ref<Object> canvas;
  std::unique_ptr<GameContainer> CONTAINER;

  // ---- The stack. Classes count with those derived from them; the lowest window comes first.
  int dialogCount();
  bool hasPopup() { return dialogCount() > 0; }
  bool HasDialogOffset() { return dialogCount() > 0; }
  WindowsMain* GetLastDialog();
  WindowsMain* GetFirstDialog();
  template <class T>
  T* GetDialogByClass() const {
    return static_cast<T*>(GetDialogByClass(T::StaticClass().name));
  }
  template <class T>
  std::vector<T*> GetDialogsByClass() const;
  template <class T>
  bool HasDialogByClass() const {
    return GetDialogByClass<T>();
  }
  WindowsMain* GetDialogByClass(std::string_view windowClass) const;
  virtual bool HasDialogByClass(std::string_view windowClass) const { return GetDialogByClass(windowClass); }
  using Classes = std::vector<std::string_view>;
  int GetDialogCountWithout(const Classes& classes) const;
  int GetDialogLayerCount(int layer, const Classes& exceptions = {}) const;

  // Closes all but windows of a class, and the chat unless it is to go, too.
  void ClearAllWindows(std::string_view avoid = {}, bool removeChat = true);
  void UpdateDialogUI();
  void CheckNullDialogs();

  // ---- Messages and errors (WindowMessages.cpp). Texts left empty say yes, no and close.
  using Callback = std::function<void()>;
  void ShowError(const std::string& desc, int layer = GameContainer::LAYER_ERROR);
  void ShowErrorCode(int errorCode, int layer = GameContainer::LAYER_ERROR);
  void ShowDialogMessage(const std::string& title, const std::string& message);
  std::string GetErrorName() const;
  void showAugmentError(const std::string& error);    // offers two ways to more augments
  bool Unlocked(const GameRequirement& requirement);  // otherwise the player hears what is missing

  DialogWindow* NewPromptMessageWindow(const std::string& title, const std::string& description,
                                       const std::string& okBtnLabel = "",
                                       const std::string& cancelBtnLabel = "", Callback onOkCallback = {},
                                       Callback onCancelCallback = {}, Object* parent = nullptr,
                                       int layer = -1, const Tiles& classes = {}, int okBtnColor = -1,
                                       int cancelBtnColor = -1);
  DialogWindow* NewPromptMessageWindowBig(const std::string& title, const std::string& description,
                                          const std::string& okBtnLabel = "",
                                          const std::string& cancelBtnLabel = "", Callback onOkCallback = {},
                                          Callback onCancelCallback = {}, Object* parent = nullptr,
                                          int layer = -1, const Tiles& classes = {}, int okBtnColor = -1,
                                          int cancelBtnColor = -1);
  DialogWindow* NewClosablePromptMessageWindow(const std::string& title, const std::string& description,
                                               const std::string& okBtnLabel = "",
                                               const std::string& cancelBtnLabel = "",
                                               Callback onOkCallback = {}, Callback onCancelCallback = {},
                                               Object* parent = nullptr, int layer = -1, int okBtnColor = -1,
                                               int cancelBtnColor = -1);
  virtual DialogWindow* NewConfirmMessageWindow(const std::string& title, const std::string& description,
                                                const std::string& buttonLabel = "", Callback callback = {},
                                                Object* parent = nullptr, int layer = -1, int btnColor = -1);
  void NewMessageWindow(DialogWindow::TYPE type, const std::string& title, const std::string& description,
                        Object* parent = nullptr, const std::string& callerLink = "", int layer = -1,
                        int btnColor = -1, int okBtnColor = -1, int cancelBtnColor = -1);
  void NewResponseWindow(const std::string& name, const std::string& desc, const std::string& yesText = "",
                         const std::string& noText = "", bool flipped = false,
                         Callback onConfirmCallback = {}, Callback onCancelCallback = {}, int layer = -1);
  void NewTextWindow(const std::string& title, const std::string& desc, Object* dialogParent = nullptr,
                     int layer = -1);
  TransitionScreen* NewTransitionScreen(const std::string& sceneName, const std::string& currentSceneName,
                                        Callback completeAction = {}, Callback toggleAction = {},
                                        bool unloadFirst = true);
  TransitionScreen* NewBattleTransitionScreen(const std::string& sceneName,
                                              const std::string& currentSceneName,
                                              Callback completeAction = {}, Callback toggleAction = {}) {
    return NewTransitionScreen(sceneName, currentSceneName, std::move(completeAction),
                               std::move(toggleAction));
  }

  // Whoever waits for the end of a dialog listens to its CLEAR.
  DialogPopup* NewDialogPopup(const DialogRef& dialog, std::any data = {}, bool showPembButton = false,
                              int layer = -1, bool setSeen = true);

  // ---- Choices from a list
  DropdownWindow* NewDropdownWindow(const std::string& title, Object* dialogParent = nullptr, int layer = -1);
  ArmoryDropdownWindow* NewArmoryDropdownWindow(const std::string& title, const std::string& desc,
                                                Object* dialogParent = nullptr, int layer = -1);

  // ---- The screens of the start, outside the stack (title/TitleFactories.cpp)
  GameBackground* AddGameBackground();
  GameLogo2022* AddGameLogo2022();
  PembroltLogoTween* AddPembroltLogo();

  // ---- The currencies above the menu and the windows (WindowShortcuts.cpp)
  void SetCurrencyTiles(Object* credits, Object* gold, Object* energy, Object* tickets);
  void ShowCurrencies(bool show);
  void RepositionCurrencyTiles();

  // ---- Ways to a window from anywhere; those that exist once are switched instead. Flags tell whether there
  // was anything to show.
  void ShowServices(int tab, const ServiceRef* highlightedRef = nullptr);
  void ShowServiceType(int type);
  bool ShowNBP();  // the first offer for new players
  void ShowAdminTools();
  void ShowFamiliar(int familiarID, bool mine = false);
  using Items = std::vector<ItemData>;
  WindowsMain* ShowItems(const Items& items, bool compare = true, bool added = false,
                         const std::string& name = "", bool large = false, bool forceNonEquipment = false,
                         const std::string& helpText = "", int layer = -1, const std::string& closeWord = "",
                         bool forceItemEnabled = false);
  void ShowItem(const ItemData& itemData, bool compare = true, bool added = false,
                bool forceNonEquipment = false, const std::string& name = "", int layer = -1);
  void ShowCreditsPurchased(int credits, std::string_view type, const std::string& name = "",
                            bool sendAnalytics = true);
  Object* UpdateWindowZone(Object* theParent, int zoneID);  // puts the zone's map there, if it has one
  void ShowPlatform();                                      // the game's page in the store of this platform
  void ShowForums();

  // ---- Profiles of players (WindowProfiles.cpp)
  // A name without a herotag finds its namesakes when the id is unknown.
  void ShowPlayer(int charID, int layer = -1, const std::string& name = "", Object* dialogParent = nullptr);
  void ShowPlayer(const std::shared_ptr<CharacterData>& hero, int layer = -1);
  void ShowTeammate(const TeammateData& teammate, int layer = -1, const std::string& name = "");
  void ShowHistoryNames(int charID);

  // A new hero of that kind, still without its looks: SetCharacterDisplay gives it those.
  CharacterDisplay* GetCharacterDisplay(const CharacterPuppetInfo& puppetInfo, int layer = -1);

  CharacterCustomizeWindow* NewCharacterCustomizeWindow(Object* dialogParent = nullptr, int layer = -1);
  CharacterNFTNameChangeWindow* NewCharacterNFTNameChangeWindow(int layer = -1);
  // None while no hero plays: the linked one is then kept without a question.
  CharacterPlatformLinkWindow* NewCharacterPlatformLinkWindow(std::shared_ptr<CharacterData> linkedData,
                                                              int platform, int layer = -1);

  // ---- E-mail accounts, before there is a game. These windows are on no stack.
  CharacterLoginEmailWindow* NewLogInWindow();
  CharacterCreateWindow* NewUserCreationWindow(const std::string& email);
  CharacterLoginEmailNewUserWindow* NewUserWindow();

  // The account's heroes; the open window when there is one.
  HeroSelectWindow* NewHeroSelectWindow(std::shared_ptr<CharacterData> heroSelected, bool showCloseBtn,
                                        int layer = -1);

  // ---- For factories
  struct Place {
    Object* dialogParent = nullptr;  // hidden while the window is open
    Tiles classes = {};              // the currency tiles that it shows
    int layer = -1;                  // else the usual one
  };
  // Loads the layout of the class, sets the window up with LoadDetails (if it has one without arguments, or
  // gets some), and puts it on the stack. None when there is no layout; the player is told.
  template <class Window, class... Details>
  Window* Open(std::string_view folder, const Place& place, const Details&... details);
  // The same without the stack.
  template <class Window, class... Details>
  Window* OpenLoose(std::string_view folder, const Details&... details);
  // With a set-up of another name.
  template <class Window, class SetUp>
  Window* OpenWith(std::string_view folder, const Place& place, SetUp setUp);

 protected:
  // The steps of Open, for those that differ.
  template <class Window>
  Window* Make(std::string_view folder, std::string_view layout = Window::StaticClass().name) {
    Object* made = MakeLayout(folder, layout);
    return made ? made->Get<Window>() : nullptr;
  }
  Object* MakeLayout(std::string_view folder, std::string_view layout);
  Object* GetFromResources(std::string_view link);
  void CenterAndAddCanvasParent(Object* window);
  void Bring(WindowsMain* window);  // its animator shows it
  void Push(WindowsMain* window, const Place& place);
  void UpdateLayer(WindowsMain* window, int layer);

  void OnCreated() override;

 private:
  struct Dialog {
    Ref<WindowsMain> window;
    Tiles classes;
    bool parentIsBack = false;
  };
  friend class HudOverlays;
  void ShowProfile(const std::shared_ptr<CharacterData>& hero, bool online, int layer,
                   Object* dialogParent = nullptr);
  void OnGetProfile(const ServerObject& reply, const std::string& name, int layer);
  void SearchPlayers(const std::string& name);
  void onAugmentErrorCraft();
  void onAugmentErrorShop();
  void OnWindowScrollOut(WindowsMain* window);
  void OnWindowDestroyed(WindowsMain* window);
  std::vector<Dialog>::iterator Find(WindowsMain* window);

  std::vector<Dialog> _dialogs;
  std::array<Ref<Object>, 4> currencyTiles;

  COMPONENT(WindowGenerator, engine::Component)
};

template <class T>
std::vector<T*> WindowGenerator::GetDialogsByClass() const {
  std::vector<T*> found;
  for (auto& dialog : _dialogs)
    if (auto* window = dynamic_cast<T*>(dialog.window.get())) found.push_back(window);
  return found;
}

template <class Window, class... Details>
Window* WindowGenerator::Open(std::string_view folder, const Place& place, const Details&... details) {
  return OpenWith<Window>(folder, place, [&](Window& window) {
    if constexpr (sizeof...(details) > 0 || requires { window.LoadDetails(); })
      window.LoadDetails(details...);
  });
}

template <class Window, class... Details>
Window* WindowGenerator::OpenLoose(std::string_view folder, const Details&... details) {
  auto* window = Make<Window>(folder);
  if (!window) return nullptr;
  window->LoadDetails(details...);
  Bring(window);
  return window;
}

template <class Window, class SetUp>
Window* WindowGenerator::OpenWith(std::string_view folder, const Place& place, SetUp setUp) {
  auto* window = Make<Window>(folder);
  if (!window) return nullptr;
  setUp(*window);
  Push(window, place);
  return window;
}

}  // namespace stelmaran

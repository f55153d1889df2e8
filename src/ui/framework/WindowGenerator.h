#pragma once
#include "ui/framework/DialogWindow.h"
#include "ui/framework/ItemListing.h"
#include "ui/framework/WindowCatalogue.h"
#include "ui/menu/layers/GameContainer.h"

namespace stelmaran {

class ArmoryDropdownWindow;
class ArmoryEquipment;
class BaseModelData;
class BoosterRef;
class CharacterCreateWindow;
class CharacterCustomizeWindow;
class CharacterData;
class CharacterDisplay;
struct CharacterHeroTagData;
struct CharacterInfoData;
class CharacterInfoListWindow;
class CharacterLoginEmailNewUserWindow;
class CharacterLoginEmailWindow;
class CharacterNFTNameChangeWindow;
class CharacterPlatformLinkWindow;
class CharacterProfileWindow;
struct CharacterPuppetInfo;
class CharactersSearchListWindow;
class DailyRewardWindow;
class DialogPopup;
class DialogRef;
class DropdownWindow;
class DungeonVictoryWindow;
class Enchants;
class EnchantsWindow;
class GameBackground;
class GameLogo2022;
class GameRequirement;
class HeroSelectWindow;
class ItemData;
class ItemIcon;
class ItemListWindow;
class ItemTooltipContainer;
class PaymentRef;
class PembroltLogoTween;
class ServerObject;
class ServiceListWindow;
class ServiceRef;
class ServiceWindow;
class TeammateData;
class TransitionScreen;

struct StoryTelling {
  bool showPembButton = false;  // lifts the publisher's tile above the story
  bool setSeen = true;
};

// Opens the windows of the game and keeps those that are open in a stack, bottom to top. After each change it
// lays them all out anew: every window on its layer, ordered by its place in the stack, with the currency
// tiles that it asks for.
//
// A factory is a row of the catalogue and a static function of its window:
//   MountWindow* MountWindow::New(WindowGenerator& windows, MountDataPtr mount, WindowPlace place) {
//     return windows.Open<MountWindow>(windows.MOUNT, place, mount);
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
  bool HasDialogByClass(std::string_view windowClass) const { return GetDialogByClass(windowClass); }
  using Classes = std::vector<std::string_view>;
  int GetDialogCountWithout(const Classes& classes) const;
  int GetDialogLayerCount(int layer, const Classes& exceptions = {}) const;

  struct Spared {
    std::string_view windows;  // of that class
    bool chat = false;
  };
  void ClearAllWindows(Spared spared);
  void ClearAllWindows() { ClearAllWindows({}); }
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

  DialogWindow* NewPromptMessageWindow(Message message);
  DialogWindow* NewPromptMessageWindowBig(Message message);
  DialogWindow* NewClosablePromptMessageWindow(Message message);
  DialogWindow* NewConfirmMessageWindow(Message message);
  DialogWindow* NewConfirmMessageWindow(const std::string& title, const std::string& description,
                                        const std::string& buttonLabel = "", Callback callback = {}) {
    return NewConfirmMessageWindow({.title = title,
                                    .description = description,
                                    .okLabel = buttonLabel,
                                    .onConfirm = std::move(callback)});
  }
  void NewMessageWindow(DialogWindow::TYPE type, Message message);
  void NewResponseWindow(Message message, bool flipped = false);
  void NewTextWindow(const std::string& title, const std::string& desc, WindowPlace place = {});
  TransitionScreen* NewTransitionScreen(const std::string& sceneName, const std::string& currentSceneName,
                                        Callback completeAction = {}, Callback toggleAction = {});
  TransitionScreen* NewBattleTransitionScreen(const std::string& sceneName,
                                              const std::string& currentSceneName,
                                              Callback completeAction = {}, Callback toggleAction = {});

  // Whoever waits for the end of a dialog listens to its CLEAR. None when it has nothing to say.
  DialogPopup* NewDialogPopup(const DialogRef& dialog, StoryTelling how = {});

  // ---- Choices from a list
  DropdownWindow* NewDropdownWindow(const std::string& title, WindowPlace place = {});
  ArmoryDropdownWindow* NewArmoryDropdownWindow(const std::string& title, const std::string& desc,
                                                WindowPlace place = {});

  // ---- Items. The list has a layout for equipment, one for many items and one for a few.
  using Items = std::vector<ItemData>;
  ItemListWindow* NewItemListWindow(const Items& items, const ItemListing& how = {});
  Object* NewItemToolTipContainer(ItemIcon* itemIcon, std::shared_ptr<CharacterData> characterData = {},
                                  std::shared_ptr<ArmoryEquipment> armoryEquipment = {});
  ItemTooltipContainer* NewItemToolTipContainerComparisson(std::shared_ptr<BaseModelData> itemData);

  // ---- Enchants
  void NewEnchantsWindow(std::shared_ptr<Enchants> enchants, bool changeable = false, WindowPlace place = {});
  // Of a saved set: the player's own, or a friend's, which can't be changed.
  void NewArmoryEnchantsWindow(std::shared_ptr<Enchants> enchants,
                               std::shared_ptr<CharacterData> friendCharData, WindowPlace place = {});
  Ref<EnchantsWindow> enchantsWindow;  // the one that opened last

  // ---- Battles
  DungeonVictoryWindow* NewDungeonVictoryWindow(WindowPlace place = {});  // none while one is open

  // ---- Chat
  ChatWindow* NewChatWindow();  // on no stack before ShowChat
  ConversationWindow* NewConversationWindow(Conversation& conversation, WindowPlace place = {});

  // ---- The store
  ServiceWindow* NewServiceWindow(int tab, const ServiceRef* highlightedRef = nullptr,
                                  const Tiles& classes = {}, WindowPlace place = {});
  ServiceListWindow* NewServiceListWindow(const std::string& name,
                                          const std::vector<const ServiceRef*>& services,
                                          const Tiles& classes = {}, WindowPlace place = {});
  void NewPaymentNBPWindow(const PaymentRef& paymentRef,
                           const std::vector<const PaymentRef*>& paymentsNBPZ = {}, int itemIndex = 0,
                           WindowPlace place = {});
  void NewPaymentBoostersWindow(const std::vector<const BoosterRef*>& boosters, int itemIndex = 0,
                                WindowPlace place = {});
  // The open window when there is one, which keeps its own callback. That runs before the stack changes.
  DailyRewardWindow* NewDailyRewardWindow(Callback onDestroyed = {}, WindowPlace place = {});

  // ---- The screens of the start, outside the stack (title/TitleFactories.cpp)
  GameBackground* AddGameBackground();
  GameLogo2022* AddGameLogo2022();
  PembroltLogoTween* AddPembroltLogo();

  // ---- The currencies above the menu and the windows (WindowShortcuts.cpp)
  void SetCurrencyTiles(Object* credits, Object* gold, Object* energy, Object* tickets);
  void ShowCurrencies(bool show);
  void RepositionCurrencyTiles();
  static void MoveCurrencyTileToFront(Object* tile) { tile->SetLast(); }
  static void MoveCurrencyTileToBack(Object* tile) { tile->SetFirst(); }

  // ---- Ways to a window from anywhere; those that exist once are switched instead. Flags tell whether there
  // was anything to show.
  void ShowServices(int tab, const ServiceRef* highlightedRef = nullptr);
  void ShowServiceType(int type);
  bool ShowNBP();                    // the first offer for new players
  bool ShowNBPZ(int itemIndex = 0);  // those of the zone that the hero has completed last
  bool ShowBoosters(int itemIndex = 0);
  bool ShowCustomPayment(const PaymentRef* paymentRef, WindowPlace place = {});
  void ShowAdminTools();
  void ShowFamiliar(int familiarID, bool mine = false);
  ItemListWindow* ShowItems(const Items& items, const ItemListing& how = {}) {
    return NewItemListWindow(items, how);
  }
  void ShowCreditsPurchased(int credits, std::string_view type, const std::string& name = "",
                            bool sendAnalytics = true);
  Object* UpdateWindowZone(Object* theParent, int zoneID);  // puts the zone's map there, if it has one
  void ShowPlatform();                                      // the game's page in the store of this platform
  void ShowForums();

  // ---- Profiles of players (WindowProfiles.cpp)
  // A name without a herotag finds its namesakes when the id is unknown.
  void ShowPlayer(int charID, WindowPlace place = {}, const std::string& name = "");
  void ShowPlayer(const std::shared_ptr<CharacterData>& hero, WindowPlace place = {});
  void ShowTeammate(const TeammateData& teammate, WindowPlace place = {}, const std::string& name = "");
  void ShowHistoryNames(int charID);
  CharacterProfileWindow* NewCharacterProfileWindow(std::shared_ptr<CharacterData> characterData,
                                                    bool online = false, WindowPlace place = {});
  CharacterInfoListWindow* NewCharacterInfoListWindow(const std::vector<CharacterInfoData>& info,
                                                      const std::string& name = "", WindowPlace place = {});
  // One of them can be chosen when somebody hears of it.
  CharactersSearchListWindow* NewCharactersSearchListWindow(
      const std::vector<CharacterHeroTagData>& list, std::function<void(const std::string&)> onSelect = {},
      WindowPlace place = {});

  // A new hero of that kind, still without its looks: SetCharacterDisplay gives it those.
  CharacterDisplay* GetCharacterDisplay(const CharacterPuppetInfo& puppetInfo, int layer = -1);

  CharacterCustomizeWindow* NewCharacterCustomizeWindow(WindowPlace place = {});
  CharacterNFTNameChangeWindow* NewCharacterNFTNameChangeWindow(WindowPlace place = {});
  // None while no hero plays: the linked one is then kept without a question.
  CharacterPlatformLinkWindow* NewCharacterPlatformLinkWindow(std::shared_ptr<CharacterData> linkedData,
                                                              int platform, WindowPlace place = {});

  // ---- E-mail accounts, before there is a game. These windows are on no stack.
  CharacterLoginEmailWindow* NewLogInWindow();
  CharacterCreateWindow* NewUserCreationWindow(const std::string& email);
  CharacterLoginEmailNewUserWindow* NewUserWindow();

  // The account's heroes; the open window when there is one.
  HeroSelectWindow* NewHeroSelectWindow(std::shared_ptr<CharacterData> heroSelected, bool showCloseBtn,
                                        WindowPlace place = {});

  // ---- For factories
  // Loads the layout of the class, sets the window up with LoadDetails (if it has one without arguments, or
  // gets some), and puts it on the stack. None when the layout can't be loaded, or when the window has
  // ended in its set-up.
  template <class Window, class... Details>
  Window* Open(std::string_view folder, const WindowPlace& place, const Details&... details);
  // The same without the stack.
  template <class Window, class... Details>
  Window* OpenLoose(std::string_view folder, const Details&... details);
  // With a set-up of another name.
  template <class Window, class SetUp>
  Window* OpenWith(std::string_view folder, const WindowPlace& place, SetUp setUp);
  // Without any: its opener sets it up.
  template <class Window>
  Window* OpenBare(std::string_view folder, const WindowPlace& place) {
    return OpenWith<Window>(folder, place, [](Window&) {});
  }
  // What is no window: on the canvas as its layout has it.
  template <class Overlay>
  Overlay* MakeOverlay(std::string_view folder) {
    Object* made = GetFromResources(fmt::format("{}{}", folder, Overlay::StaticClass().name));
    return made ? made->Get<Overlay>() : nullptr;
  }
  // A copy of a layout on the canvas. One that can't be loaded is logged, and gives none.
  Object* GetFromResources(std::string_view link);

  // The steps of Open, for those that differ.
  template <class Window>
  Window* Make(std::string_view folder, std::string_view layout = Window::StaticClass().name) {
    Object* made = MakeLayout(folder, layout);
    return made ? made->Get<Window>() : nullptr;
  }
  Object* MakeLayout(std::string_view folder, std::string_view layout);
  void CenterAndAddCanvasParent(Object* window);
  void Bring(WindowsMain* window);  // its animator shows it
  void Push(WindowsMain* window, const WindowPlace& place);
  void UpdateLayer(WindowsMain* window, int layer);
  void AddScrollOutAndDestroyListeners(WindowsMain* window);

 protected:
  void OnCreated() override;

 private:
  struct Dialog {
    Ref<WindowsMain> window;
    Tiles classes;
    bool parentIsBack = false;
  };
  friend class HudOverlays;
  CharacterProfileWindow* ShowProfile(const std::shared_ptr<CharacterData>& hero, bool online,
                                      WindowPlace place);
  WindowPlace PlaceOf(const Message& message) const;
  int BesideChat(int layer) const;
  void OnGetProfile(const ServerObject& reply, const std::string& name, WindowPlace place);
  void ShowPosiblePlayers(const std::string& name);
  void OnGetProfilesPosibles(const ServerObject& reply);
  void OnGetNameHistory(const ServerObject& reply);
  void OnConversationWindowClosed(ConversationWindow* window);
  ItemTooltipContainer* ReadyTooltip(Ref<ItemTooltipContainer>& kept);
  void onAugmentErrorCraft();
  void onAugmentErrorShop();
  void OnWindowScrollOut(WindowsMain* window);
  void OnWindowDestroyed(WindowsMain* window);
  void Forget(WindowsMain* window);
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
Window* WindowGenerator::Open(std::string_view folder, const WindowPlace& place, const Details&... details) {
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
Window* WindowGenerator::OpenWith(std::string_view folder, const WindowPlace& place, SetUp setUp) {
  Ref<Window> window = Make<Window>(folder);
  if (window) setUp(*window);
  if (window) Push(window.get(), place);
  return window.get();
}

}  // namespace stelmaran

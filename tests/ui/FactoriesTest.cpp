// What factories, shortcuts and overlays do themselves.
#include <gmock/gmock.h>

#include "battle/results/DungeonVictoryWindow.h"
#include "character/model/others/CharacterHeroTagData.h"
#include "character/model/teams/TeammateData.h"
#include "character/profile/CharacterListWindows.h"
#include "character/profile/CharacterProfileWindow.h"
#include "core/ErrorCode.h"
#include "data/AppInfo.h"
#include "data/records/PaymentBookData.h"
#include "data/records/ZoneBookData.h"
#include "events/pvp/EventTargetWindow.h"
#include "items/lists/ItemListWindow.h"
#include "items/model/ItemBook.h"
#include "items/model/ItemRef.h"
#include "items/model/armory/Armory.h"
#include "items/model/goods/BoosterBook.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "social/chat/ChatWindow.h"
#include "social/chat/ConversationWindow.h"
#include "startup/Current.h"
#include "store/daily/DailyRewardWindow.h"
#include "store/model/PaymentBook.h"
#include "store/payments/PaymentWindows.h"
#include "store/services/ServiceWindows.h"
#include "tests/samples/SampleWorld.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/GameStage.h"
#include "tests/support/GameVariables.h"
#include "tests/support/SentRequests.h"
#include "tests/support/TinyCampaign.h"
#include "ui/menu/MenuInterfaceAutoPilotTile.h"
#include "world/model/ZoneBook.h"

using namespace stelmaran;
using namespace ServerConstants;
using namespace engine;
using enum ServerExtension::Area;
using testing::ElementsAre;

namespace {

// Puts a bare hero with the id 1 into the current project. What a test needs beyond that, such as
// friends, zones or game variables, it adds itself before it calls the factory.
struct FactoriesTest : GameStage {
  void SetUp() override {
    GameStage::SetUp();
    GameData::instance().Init();
    Current::project().character = std::make_unique<Character>(1);
    hero().name = "Mara";
  }
  // The stage goes first, so the project is still there while the windows are torn down; after
  // that it is dropped, and the next test starts without this hero.
  void TearDown() override {
    GameStage::TearDown();
    GameData::instance().PROJECT = nullptr;
  }

  static Character& hero() { return *Character::Playing(); }
  // Gives null when the topmost dialog is of another class, so a wrong window shows up as a null
  // pointer and not as a mistaken cast.
  template <class Window>
  Window* Top() {
    return dynamic_cast<Window*>(windows->GetLastDialog());
  }
  ChatWindow* OpenChat() {
    auto* chat = windows->NewChatWindow();
    windows->ShowChat(*chat, GameContainer::LAYER_CHAT_WINDOWS);
    return chat;
  }
  // Demands level 5 for one feature. Tests open it again by setting the hero's level to 5. The
  // test of the currency tiles calls this repeatedly and relies on the new requirement taking the
  // place of the former.
  static void Lock(std::string_view feature) {
    SetGameVariables(
        fmt::format("<requirements><requirement type='{}' levelReq='5'/></requirements>", feature));
  }
};

// ---- items

TEST_F(FactoriesTest, TheItemListChoosesItsLayoutByItsItems) {
  // Both have the id 1 and differ in their type alone, so the choice of the layout cannot hang on
  // the id.
  ItemRef sword(1, ItemRef::ITEM_TYPE_EQUIPMENT), tin(1, ItemRef::ITEM_TYPE_MATERIAL);
  // Up to 8 items fit the small layout and 9 need the big one, which the large flag also asks for
  // with a single item. A piece of equipment among them outweighs both, unless forceNonEquipment
  // is set: then 2 tins and a sword are 3 plain items and the small layout does.
  struct {
    int tins;
    bool withSword, large, forceNonEquipment;
    const char* layout;
  } cases[] = {
      {0, false, false, false, "ItemListWindow"},        {8, false, false, false, "ItemListWindow"},
      {9, false, false, false, "ItemListWindowBig"},     {1, false, true, false, "ItemListWindowBig"},
      {9, true, true, false, "ItemListWindowEquipment"}, {2, true, false, true, "ItemListWindow"},
  };
  for (auto& c : cases) {
    ItemData::List items(c.tins, {&tin, 1});
    if (c.withSword) items.emplace_back(&sword, 1);
    auto* list = windows->ShowItems(items, {.large = c.large, .forceNonEquipment = c.forceNonEquipment});
    EXPECT_EQ(list->object()->name, c.layout);
    EXPECT_EQ(list->items.size(), items.size());
    // No name was given, so the list falls back to its common title.
    EXPECT_EQ(list->name, "ui_items");
  }
}

TEST_F(FactoriesTest, TheItemListIsSetUpOnTheStack) {
  bool stackedEmpty = false;
  // Runs when the stack changes and notes whether the new list is still empty at that moment. The
  // 500 credits found afterwards must therefore have been filled in after the window was stacked.
  windows->CHANGE.Add(windows, [&] { stackedEmpty = Top<ItemListWindow>()->items.empty(); });
  windows->ShowCreditsPurchased(500, "", "Thank you", false);
  EXPECT_TRUE(stackedEmpty);
  EXPECT_EQ(Top<ItemListWindow>()->items.at(0).qty(), 500);
  EXPECT_EQ(Top<ItemListWindow>()->name, "Thank you");
}

// ---- windows that exist once, or are remembered

TEST_F(FactoriesTest, TheDailyRewardTellsItsFirstOpenerBeforeItLeavesTheStack) {
  std::vector<int> stacked;
  // Notes the height of the stack at the moment of the call: a 1 shows that the window was still
  // on it. The second opener gets the same window, and its callback is dropped, or FAIL would run.
  auto* window = windows->NewDailyRewardWindow([&] { stacked.push_back(windows->dialogCount()); });
  EXPECT_EQ(windows->NewDailyRewardWindow([] { FAIL(); }), window);
  window->OnClose();
  Settle();
  EXPECT_THAT(stacked, ElementsAre(1));
  EXPECT_EQ(windows->dialogCount(), 0);
}

TEST_F(FactoriesTest, OneVictoryAtATime) {
  EXPECT_TRUE(windows->NewDungeonVictoryWindow());
  // While the first window is there the factory gives null, so callers have to expect that.
  EXPECT_FALSE(windows->NewDungeonVictoryWindow());
  EXPECT_EQ(windows->dialogCount(), 1);
}

// ---- the store

TEST_F(FactoriesTest, ServicesSwitchInsteadOfOpeningAgain) {
  windows->ShowServices(ServiceWindow::TAB_CREDITS);
  windows->ShowServices(ServiceWindow::TAB_GOLD);
  EXPECT_EQ(Top<ServiceWindow>()->currentTab, ServiceWindow::TAB_GOLD);
  // Unlike the tabs above, a second type does not replace the first: the list of type 6 stays. The
  // two dialogs counted are the service window and this one list.
  windows->ShowServiceType(6);
  windows->ShowServiceType(15);
  EXPECT_EQ(Top<ServiceListWindow>()->name, "service_type_6_name");
  EXPECT_EQ(windows->dialogCount(), 2);
}

TEST_F(FactoriesTest, AShortageLeadsToWhatIsMissing) {
  // Clears and settles first, so that the dialog on top is the question raised by this very code.
  // DoYes then leads on to the store.
  auto accept = [&](int code) {
    windows->ClearAllWindows();
    Settle();
    windows->ShowErrorCode(code);
    Top<DialogWindow>()->DoYes();
  };
  // Pairs an error code with the tab that has to open: code 21 leads to tab 0, code 122 to tab 4.
  for (auto [code, tab] : {std::pair{20, 1}, {21, 0}, {22, 2}, {23, 3}, {122, 4}}) {
    accept(code);
    EXPECT_EQ(Top<ServiceWindow>()->currentTab, tab);
  }
  // These codes lead to the list of one service type instead, which is told by its title: 44 gives
  // "service_type_6_name".
  for (auto [code, type] : {std::pair{44, 6}, {96, 10}, {104, 11}, {127, 15}}) {
    accept(code);
    EXPECT_EQ(Top<ServiceListWindow>()->name, fmt::format("service_type_{}_name", type));
  }
}

TEST_F(FactoriesTest, OffersComeFromTheZoneThatIsCompleted) {
  AppInfo::platform = AppInfo::PLATFORM_LOCAL;
  // Without any payments both factories decline and open nothing, also when handed a null payment.
  EXPECT_FALSE(windows->ShowNBP());
  EXPECT_FALSE(windows->ShowCustomPayment(nullptr));
  SetGameVariables("<boosters><payment id='everywhere'/></boosters>");
  // The zone brings the payment "vale" and is completed by its node 1. "marsh" is named neither
  // here nor in the game variables, so it must never be offered.
  SetZones({R"(<zone><boosters><payment id="vale"/></boosters>
      <nodes><node id="1" completeZone="true"/></nodes></zone>)"});
  Convert<&XMLBook::paymentBook>(PaymentBook::Init, R"(<data><platform types="local">
      <payment type="nbp" paymentID="everywhere"/><payment type="nbp" paymentID="marsh"/>
      <payment type="nbp" paymentID="vale"/><payment type="item" paymentID="vale"/></platform></data>)");
  EXPECT_FALSE(windows->ShowNBPZ()) << "before the first zone";

  // Winning node 1 completes the zone. Now "everywhere" and "vale" are on offer, while "marsh" and
  // the payment of type item are left out. That makes 2 offers, and index 1 is "vale".
  WinNode(hero().zones, 1);
  ASSERT_TRUE(windows->ShowNBPZ(1));
  auto* offer = Top<PaymentNBPWindow>();
  EXPECT_EQ(offer->paymentRef->paymentID, "vale");
  EXPECT_EQ(std::pair(offer->paymentsNBPZ.size(), offer->itemIndex), std::pair(size_t(2), 1));
  EXPECT_FALSE(windows->ShowNBP()) << "an offer is open";
  // The offer has to be gone before the next can open, as ShowNBP has just been refused beside it.
  offer->DoDestroy();
  EXPECT_TRUE(windows->ShowNBP());
  EXPECT_TRUE(windows->ShowCustomPayment(Top<PaymentNBPWindow>()->paymentRef));
  EXPECT_EQ(Top<PaymentCustomWindowDefault>()->paymentRef->paymentID, "everywhere");
}

TEST_F(FactoriesTest, BoostersShowWhileOneIsActive) {
  EXPECT_FALSE(windows->ShowBoosters());
  PlaySampleHero();
  // Built from an empty record and given an item. It is active like its neighbours, yet the window
  // must leave it out and list just the boosters 1 and 2.
  BoosterRef unpaid(BoosterBookData::Booster{});
  unpaid.items = {{ItemBook::Lookup(2, ItemRef::ITEM_TYPE_CONSUMABLE), 1}};
  hero().activeBoosters = {BoosterBook::Lookup(1), &unpaid, BoosterBook::Lookup(2)};
  ASSERT_TRUE(windows->ShowBoosters(1));
  EXPECT_THAT(Top<PaymentNBPWindow>()->boosters, ElementsAre(BoosterBook::Lookup(1), BoosterBook::Lookup(2)));
  EXPECT_EQ(Top<PaymentNBPWindow>()->itemIndex, 1);
}

// ---- overlays

TEST_F(FactoriesTest, CurrencyTilesLieAroundTheMiddle) {
  auto tiles = windows->GetFromResources("ui/menu/CurrencyTiles")->childList();
  windows->SetCurrencyTiles(tiles[0], tiles[1], tiles[2], tiles[3]);
  // The distance from one tile to the next: its width and a gap of 2. Divided by it, the positions
  // become plain steps from the middle.
  float w = tiles[0]->size().x + 2;
  auto shown = [&](std::string_view locked) {
    Lock(locked);
    windows->ShowCurrencies(true);
    std::vector<float> places;
    for (auto* tile : tiles)
      if (tile->activeSelf()) places.push_back(tile->box().anchoredPosition.x / w);
    return places;
  };
  // Locking "services" hides all four tiles, "pvp" hides one and "raid" none. With n tiles the
  // first lies at -(n - 1) / 2: -1 for three and -1.5 for four.
  EXPECT_THAT(shown("services"), ElementsAre());
  EXPECT_THAT(shown("pvp"), ElementsAre(-1, 0, 1));
  EXPECT_THAT(shown("raid"), ElementsAre(-1.5, -0.5, 0.5, 1.5));
}

TEST_F(FactoriesTest, TilesOfChatAndBattleShowOnceTheyAreOpen) {
  SetGameVariables(R"(<requirements><requirement type="chat" levelReq="5"/>
                      <requirement type="autopilot" levelReq="5"/></requirements>)");
  // Shown twice on purpose: the second call must not add another pair, so two buttons are expected
  // and not four.
  for (int twice = 0; twice < 2; ++twice) windows->ShowChatUI(), windows->ShowBattleUI();
  auto tiles = canvas->GetAllBelow<MainUIButton>(true);
  ASSERT_EQ(tiles.size(), 2u);
  // Switching the chat off and on again must not bring out a tile that is still locked by its
  // level.
  windows->SetChatUIVisibility(false);
  windows->SetChatUIVisibility(true);
  EXPECT_THAT(canvas->GetAllBelow<MainUIButton>(), ElementsAre());
  hero().level = 5;
  windows->UpdateRestrictions();
  EXPECT_EQ(canvas->GetAllBelow<MainUIButton>(), tiles);

  windows->HideChatUI();
  windows->HideBattleUI();
  EXPECT_FALSE(windows->GetBattleUI<MenuInterfaceAutoPilotTile>());
  // Passing true also finds inactive objects, so an empty result means that the tiles are gone and
  // not merely hidden.
  EXPECT_THAT(canvas->GetAllBelow<MainUIButton>(true), ElementsAre());
}

TEST_F(FactoriesTest, TheChatIsInViewAgainAfterItsChild) {
  Ref chat = OpenChat();
  Settle();
  // Takes the chat as its parent and lies on the chat's layer. Once this child is closed, the chat
  // must be in view again.
  windows->NewTextWindow("Rules", "Be kind.", WindowPlace(chat->object(), GameContainer::LAYER_CHAT_WINDOWS));
  Settle();
  windows->GetLastDialog()->OnClose();
  Settle();
  EXPECT_TRUE(windows->chatVisible());
}

TEST_F(FactoriesTest, TheChatLeavesTheStackAndComesBack) {
  Ref chat = OpenChat();
  Settle();
  EXPECT_TRUE(windows->chatVisible());
  chat->OnClose();
  // Stops in the middle of the closing, without settling. Showing the chat now has to call the
  // closing off, or the stack would be empty after the next Settle.
  Pass(0.2);
  windows->ShowChat(*chat, GameContainer::LAYER_CHAT_WINDOWS);  // while it leaves
  Settle();
  EXPECT_EQ(windows->dialogCount(), 1);
  EXPECT_TRUE(chat->DoBack());
  Settle();
  EXPECT_FALSE(windows->chatVisible());
  EXPECT_EQ(windows->dialogCount(), 0);
  // The Ref still holds: off the stack and out of view, the chat lives on and can be shown again.
  EXPECT_TRUE(chat);
}

TEST_F(FactoriesTest, OneWindowForEachConversation) {
  Lock("chat");
  // Below level 5 the conversation itself is made and returned, but no window opens for it.
  // OpenConversation, called directly, does not ask for the level.
  auto& odile = windows->ShowConversation(7, "Odile");
  EXPECT_EQ(windows->dialogCount(), 0) << "the chat is locked";
  auto* first = windows->OpenConversation(odile);
  EXPECT_EQ(first->layer, GameContainer::LAYER_CHAT_WINDOWS);
  hero().level = 5;
  // The id alone finds the conversation again, the very same object. Its window is open already,
  // so the count reaches 2 only with the conversation of id 8.
  EXPECT_EQ(&windows->ShowConversation(7), &odile);
  windows->ShowConversation(8, "Rusk");
  EXPECT_EQ(windows->dialogCount(), 2);
  // No frame passes before the next check, so the window must leave the list right in OnClose.
  first->OnClose();
  ASSERT_EQ(windows->conversationsWindow.size(), 1u);
  EXPECT_EQ(windows->conversationsWindow[0]->conversation().name, "Rusk");
  // After the clearing no leftover entry may pass for an open window, or id 8 would not get a new
  // one.
  windows->ClearAllWindows();
  windows->ShowConversation(8);
  EXPECT_EQ(windows->dialogCount(), 1);
}

// ---- profiles

struct ProfilesTest : FactoriesTest {
  static std::shared_ptr<CharacterData> Player(int id) {
    auto player = std::make_shared<CharacterData>();
    player->charID = id;
    return player;
  }
  // Hands the reply straight to the listeners, as if the server had answered the request before
  // it.
  static void Reply(int action, const ServerObject& reply) {
    CharacterDALC::instance().dispatch(action, reply);
  }
  CharacterProfileWindow* Profile() { return Top<CharacterProfileWindow>(); }

  SentRequests sent;
};

TEST_F(ProfilesTest, KnownPlayersShowAtOnce) {
  // Four sources of known players: the hero itself with id 1, a friend online, a friend offline,
  // and the target 4, which is known solely through the open event window.
  hero().addFriendData(std::make_shared<FriendData>(Player(2), true));
  hero().addFriendData(std::make_shared<FriendData>(Player(3), false));
  windows->OpenBare<EventTargetWindow>(WindowGenerator::EVENTS, {})->targets = {{Player(4)}};
  for (auto [id, online] : {std::pair{1, true}, {2, true}, {3, false}, {4, false}}) {
    // A player known to be online needs no request. For the others the profile opens just the
    // same, and the server is asked whether they are online.
    EXPECT_EQ(sent.By([&] { windows->ShowPlayer(id, 9); }),
              online ? Sent() : Sent(CHARACTER_DALC, CharacterDALC::GET_ONLINE, {{CHARACTER_ID, id}}));
    EXPECT_EQ(Profile()->characterData->charID, id);
    EXPECT_EQ(Profile()->online, online);
    EXPECT_EQ(Profile()->layer, 9);
  }
  // Without a layer the profile lies on 5. With the chat open it moves up to the chat's layer, so
  // that it is not hidden behind it.
  windows->ShowPlayer(Player(2));
  EXPECT_EQ(std::pair(Profile()->online, Profile()->layer), std::pair(true, 5));
  OpenChat();
  windows->ShowPlayer(2);
  EXPECT_EQ(Profile()->layer, GameContainer::LAYER_CHAT_WINDOWS);
}

TEST_F(ProfilesTest, WhatACardOpensLiesAboveAllCards) {
  // Opens two cards, the upper one on layer 9. A prompt without a layer of its own has to take
  // that one.
  for (int layer : {-1, 9}) windows->ShowPlayer(Player(2), layer);
  EXPECT_EQ(windows->NewPromptMessageWindow({})->layer, 9);
}

TEST_F(ProfilesTest, ATeammateWearsItsLoadout) {
  auto loadout = std::make_shared<ArmoryEquipment>();
  loadout->id = 12;
  EquipmentBookData::Equipment raw;
  raw.power = 30;
  // Static, since the locals of a test are gone before TearDown closes the windows that may still
  // show this sword.
  static const EquipmentRef sword(1, raw);
  loadout->armorySlots = {{0, &sword}};
  loadout->runes = std::make_shared<ArmoryRunes>();
  auto odile = Player(2);
  odile->armory = std::make_shared<Armory>();
  odile->armory->armoryEquipmentSlots = {std::make_shared<ArmoryEquipment>(), loadout};
  // The hero's armory must keep the same loadout objects as Odile's, as the runes are compared by
  // identity for both.
  hero().armory = std::make_shared<Armory>(*odile->armory);
  hero().addFriendData(std::make_shared<FriendData>(odile, true));
  // Armory id 0 names no loadout, so the player shows as is. Id 12 brings in the runes of the
  // second loadout and its sword, whose power of 30 lifts the total to 30 or more.
  for (auto [id, armoryID, wears] : {std::tuple{2, 0, false}, {2, 12, true}, {1, 0, false}, {1, 12, true}}) {
    TeammateData teammate(id, TeammateData::TYPE_PLAYER, armoryID);
    windows->ShowTeammate(teammate);
    EXPECT_EQ(Profile()->characterData->runes == loadout->runes, wears);
    EXPECT_EQ(Profile()->equipmentPanel->totals().power >= 30, wears);
  }
  EXPECT_EQ(odile->armory->current, 0u) << "nobody changes what they really wear";
  EXPECT_NE(odile->runes, loadout->runes);
}

TEST_F(ProfilesTest, StrangersComeFromTheServer) {
  EXPECT_EQ(
      sent.By([&] { windows->ShowPlayer(7, 9, "Odile#12"); }),
      Sent(CHARACTER_DALC, CharacterDALC::GET_PROFILE, {{CHARACTER_ID, 7}, {CHARACTER_NAME, "Odile#12"}}));
  // The reply says nothing of a layer, so the 9 from the call must have been kept until now.
  Reply(CharacterDALC::GET_PROFILE, {{CHARACTER_ID, 7}, {CHARACTER_LEVEL, 3}, {USER_ONLINE, true}});
  EXPECT_EQ(std::tuple(Profile()->characterData->charID, Profile()->online, Profile()->layer),
            std::tuple(7, true, 9));

  // A name with its tag means one player, so a refusal is told at once. The plain name in the next
  // test leads to a second search instead.
  windows->ShowPlayer(0, -1, "Odile#13");
  EXPECT_EQ(sent.By([&] {
                  Reply(CharacterDALC::GET_PROFILE, {{ERROR_CODE, 9}});
                })
                .action,
            CharacterDALC::GET_PROFILE)
      << "a herotag is not searched for";
  EXPECT_EQ(Told(), ErrorCode::getErrorMessage(9));
}

TEST_F(ProfilesTest, ANameFindsItsNamesakes) {
  // Goes the whole way of a search: the lookup by name is refused, which must send the request for
  // similar names, and then that one is answered with the heroes given.
  auto search = [&](const ServerObject& found) {
    windows->ShowPlayer(0, -1, "Odile");
    EXPECT_EQ(sent.By([&] {
      Reply(CharacterDALC::GET_PROFILE, {{ERROR_CODE, 9}});
    }),
              Sent(CHARACTER_DALC, CharacterDALC::GET_PROFILESPOSIBLES, {{CHARACTER_NAME, "Odile"}}));
    Reply(CharacterDALC::GET_PROFILESPOSIBLES, found);
  };
  search({{TOTAL_CHARACTERS_NAMES, 0}});
  EXPECT_EQ(Told(), "ui_user_not_found");

  auto* chat = OpenChat();
  // The second record has a name but no id and is skipped. One row is left, though the total
  // claims 40: the list is built from the records and not from that number.
  std::vector<ServerObject> heroes = {{{CHARACTER_ID, 7}, {CHARACTER_LEVEL, 3}, {CHARACTER_HEROTAG, "12"}},
                                      {{CHARACTER_NAME, "nobody"}}};
  search({{TOTAL_CHARACTERS_NAMES, 40}, {CHARACTERS_DATA, heroes}});
  auto* list = Top<CharactersSearchListWindow>();
  ASSERT_EQ(list->list.size(), 1u);
  EXPECT_EQ(list->list[0].herotag, "12");
  EXPECT_EQ(list->layer, 8);
  EXPECT_EQ(list->dialogParent, chat->object());
}

TEST_F(ProfilesTest, FormerNamesAreOneSection) {
  using Texts = std::vector<std::string>;
  EXPECT_EQ(sent.By([&] { windows->ShowHistoryNames(7, 9); }),
            Sent(CHARACTER_DALC, CharacterDALC::GET_PROFILE_NAME_HISTORY, {{CHARACTER_ID, 7}}));
  // Names and dates are parallel lists, joined by their index: the second name, "Lantern", belongs
  // to the second date, "June".
  Reply(CharacterDALC::GET_PROFILE_NAME_HISTORY,
        {{"characterName", "Odile"}, {"names", Texts{"Odi", "Lantern"}}, {"dates", Texts{"May", "June"}}});
  EXPECT_EQ(Top<CharacterInfoListWindow>()->layer, 9) << "as the card";
  auto& section = Top<CharacterInfoListWindow>()->info.at(0);
  EXPECT_EQ(section.name, "Odile");
  ASSERT_EQ(section.values.size(), 2u);
  EXPECT_EQ(section.values[1].name + section.values[1].value, "LanternJune");
}

}  // namespace

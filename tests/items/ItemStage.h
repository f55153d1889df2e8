/*
 * Provides the common ground for tests of items: small books of game data, a fresh hero and
 * helpers that make icons, press buttons and read texts. The books are converted once per suite
 * and shared by its tests, while hero, project and stage are built anew for each test. A test
 * usually fills something through these helpers, acts on it, and compares what `sent` has recorded
 * with the request it expects.
 */
#pragma once
#include "character/model/Character.h"
#include "character/model/slots/Enchants.h"
#include "character/model/slots/RuneBook.h"
#include "companions/model/Mounts.h"
#include "data/AppInfo.h"
#include "data/ProbabilityBook.h"
#include "data/RarityBook.h"
#include "data/records/ConsumableBookData.h"
#include "data/records/EnchantBookData.h"
#include "data/records/EquipmentBookData.h"
#include "data/records/MaterialBookData.h"
#include "data/records/MountBookData.h"
#include "data/records/ProbabilityBookData.h"
#include "data/records/RarityBookData.h"
#include "items/icon/ItemIcon.h"
#include "items/lists/ItemList.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/goods/ConsumableBook.h"
#include "items/model/goods/MaterialBook.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/GameStage.h"
#include "tests/support/SentRequests.h"

using namespace stelmaran;

// A hero who wears the Dirk and owns nothing yet, on a stage with the game's windows.
class ItemStage : public GameStage {
 protected:
  // The numbers are the ids in the XML below, counted on from 1, so a new entry must be added at
  // the same place in both.
  enum { DIRK = 1, SABRE, AWL, ZWEIHANDER, SET_HELM, SET_PLATE };
  enum { CHEST = 1, TEA, STRONG_TEA, QUILL, GACHA, TRUNK, LICENCE };

  // Entries refer to books that are converted earlier: gear names its rarity, and the first chest
  // names its odds. A test that replaces a book has to put it back, since the next test gets the
  // same ones.
  static void SetUpTestSuite() {
    Convert<&Books::rarityBook>(RarityBook::Init, R"(<data><rarity link="generic" textColor="808080"/>
      <rarity link="common" name="Common" textColor="00FF00"/><rarity link="rare" name="Rare" textColor="0000FF"/></data>)");
    Convert<&Books::probabilityBook>(ProbabilityBook::Init, R"(<data><probability link="odds">
      <rarity link="common" perc="0.8"/><rarity link="rare" perc="0.19"/></probability></data>)");
    // The stats are chosen so that every outcome of a comparison with the Dirk occurs: its sum is
    // 6, the others in the main hand have 9, 1 and 6. The Visor and the Plate form a set with a
    // bonus at one part and another at two.
    Convert<&Books::equipmentBookData>(EquipmentBook::Init, R"(<data>
      <equipment id="1" name="Dirk" icon="dagger" type="mainhand" rarity="common" power="4" stamina="2"/>
      <equipment id="2" name="Sabre" icon="dagger" type="mainhand" rarity="rare" power="9"/>
      <equipment id="3" name="Awl" icon="dagger" type="mainhand" rarity="common" power="1"/>
      <equipment id="4" name="Zweihander" icon="dagger" type="mainhand" rarity="rare" agility="6"/>
      <equipment id="5" name="Visor" icon="dagger" type="head" rarity="rare" stamina="1"/>
      <equipment id="6" name="Plate" icon="dagger" type="body" rarity="rare" stamina="1"/>
      <equipmentset id="1" name="Guard" rarity="rare" textSize="10"><equipment id="5"/><equipment id="6"/>
        <bonus id="1" count="1" desc="^Near^"/><bonus id="2" count="2" desc="^Far^"/></equipmentset></data>)");
    Convert<&Books::materialBook>(MaterialBook::Init, "<data><material id='1' name='Tin' icon='x'/></data>");
    Convert<&Books::mountBook>(MountBook::Init, "<data><mounts><mount id='1' icon='wolf'/></mounts></data>");
    Convert<&Books::enchantBookData>(EnchantBook::Init,
                                     "<data><enchants><enchant id='1' icon='x'/></enchants></data>");
    Convert<&Books::runeBookData>(RuneBook::Init,
                                  "<data><rune id='1' name='Ur' type='major' icon='x'/></data>");
    // Both teas change the same modifier, with values 1 and 2, so drinking one concerns the boost
    // of the other. The sixth entry has no price and switches off quantities and unlocked marks.
    Convert<&Books::consumableBook>(ConsumableBook::Init, R"(<data>
      <consumable id="1" icon="chest" type="loot" probability="odds" costGold="5000"/>
      <consumable id="2" icon="ruby" type="modifiers" value="60000"><modifier type="magicfind" value="1"/></consumable>
      <consumable id="3" icon="ruby" type="modifiers" value="60000"><modifier type="magicfind" value="2"/></consumable>
      <consumable id="4" icon="ruby" type="changename"/>
      <consumable id="5" icon="chest" type="loot" gacha="true" costGold="1"/>
      <consumable id="6" icon="chest" type="loot" displayQty="false" displayUnlocked="false"/>
      <consumable id="7" icon="ruby" type="key" unique="true" costCredits="1"/></data>)");
  }
  // The order matters: hero() needs the character to be in the project, and equipItem needs the
  // Equipment object.
  void SetUp() override {
    GameStage::SetUp();
    GameData::instance().Init();
    // Every test gets a hero with a new id, the first one 701, so that no filter saved by an
    // earlier test applies.
    Current::project().character = std::make_unique<Character>(++heroes);
    hero().name = "Mara";
    hero().equipment = std::make_shared<Equipment>();
    hero().equipment->equipItem(Gear(DIRK));
  }
  // The stage is taken down while the hero still exists; after that the project goes, and the hero
  // with it.
  void TearDown() override {
    GameStage::TearDown();
    GameData::instance().PROJECT = nullptr;
    AppInfo::platform = platform;
  }

  static Character& hero() { return *Character::Playing(); }
  static const EquipmentRef* Gear(int id) { return EquipmentBook::Lookup(id); }
  static const ConsumableRef* Consumable(int id) { return ConsumableBook::Lookup(id); }
  // Takes the reply by value, so the caller's object is not changed.
  static ServerObject WithItems(ServerObject reply, const ItemData::List& items) {
    return ItemData::listToServerObject(reply, items);
  }

  // The icon belongs to the canvas. One frame passes before it is handed out, so that its position
  // is in effect when a test clicks it.
  ItemIcon* MakeIcon(engine::Vector2 at = {}) {
    Object* icon = engine::Layout::Open("ui/item/ItemIcon", canvas);
    icon->SetAnchoredPosition(at);
    Frame();
    return icon->Get<ItemIcon>();
  }
  template <class Window>
  Window* Top() {
    // Null if the topmost dialog is of another class, which tests use to ask what kind of window
    // is open.
    return dynamic_cast<Window*>(windows->GetLastDialog());
  }
  // Settles first, so that a dialog still on its way in is the one that gets the click.
  void Press(std::string_view name) {
    Settle();
    Click(windows->GetLastDialog()->object()->FindBelow(name));
  }
  // A text that is switched off reads "(hidden)", which keeps it apart from one that is shown but
  // empty.
  static std::string TextOf(const engine::Component* in, std::string_view name) {
    Object* text = in->object()->FindBelow(name);
    return text->active() ? text->Get<Text>()->text : "(hidden)";
  }

  SentRequests sent;

 private:
  static inline int heroes = 700;  // the device remembers each one's filters
  // Read when the fixture is constructed, which happens before the body of each test can change
  // the platform.
  int platform = AppInfo::platform;
};

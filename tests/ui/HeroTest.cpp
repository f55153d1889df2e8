/*
 * Dresses, mounts and animates a hero, then reads the outcome back from its node tree. XML text is
 * read into the shared XMLBook, a book routine run frame by frame turns it into entries, and these
 * go by way of Equipment or Mounts into a puppet info. From that info Show makes the
 * CharacterDisplay that the tests look into by node name. The books are shared by all tests, so
 * they are cleared after each one. Time moves only when a test passes it, which lets the tests
 * look at the middle of loading.
 */
#include <gmock/gmock.h>

#include "assets/SWFAsset.h"
#include "character/drawing/CharacterDisplay.h"
#include "character/drawing/CharacterPuppetDefault.h"
#include "companions/model/Mounts.h"
#include "data/records/EquipmentBookData.h"
#include "data/records/MountBookData.h"
#include "data/records/RecordReader.h"
#include "engine/draw/ParticleSystem.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/equipment/EquipmentBook.h"
#include "startup/Main.h"
#include "tests/support/GameStage.h"

using namespace stelmaran;
using namespace engine;
using testing::IsNull;
using testing::NotNull;

namespace {

struct HeroTest : GameStage {
  void SetUp() override {
    GameStage::SetUp();
    Object::New("Main")->Add<Main>();
  }
  // The stage goes first and the books after it, so that whatever is still on the stage while it
  // is torn down finds its book entries in place.
  void TearDown() override {
    GameStage::TearDown();
    XMLBook::Clear();
  }

  // Items with the ids 1, 2, 3…
  static std::vector<const EquipmentRef*> Items(const std::string& xml) {
    // Sets the book's data anew and runs the book's routine to its end, so the list is complete
    // when it is returned. The items are bare pointers that the caller doesn't own.
    auto& books = XMLBook::instance();
    books.equipmentBookData = RecordReader::Read<EquipmentBookData>("<data>" + xml + "</data>");
    // Nothing else moves the routine on here: every turn of the loop is one frame of 0.02 seconds,
    // and the loop ends only with the routine.
    for (auto book = Routines::Start(&books, EquipmentBook::Init({})); book.IsRunning();) Loop::Frame(0.02);
    return EquipmentBook::GetFullEquipmentList();
  }
  // Equips the whole list in its order. A test that needs an item to stay unworn calls Items and
  // equips by hand.
  static std::shared_ptr<Equipment> Wearing(const std::string& xml) {
    auto equipment = std::make_shared<Equipment>();
    for (auto* item : Items(xml)) equipment->equipItem(item);
    return equipment;
  }

  // On the yak. The wolf shows both feet of its rider, and the dragon has no picture.
  static std::shared_ptr<Mounts> Stable() {
    auto& books = XMLBook::instance();
    books.mountBook = RecordReader::Read<MountBookData>(
        "<data><mounts><mount id='1' asset='yak.prefab'/><mount id='2' asset='wolf.prefab' hideFoot='false'/>"
        "<mount id='3' asset='dragon.prefab'/></mounts></data>");
    for (auto book = Routines::Start(&books, MountBook::Init({})); book.IsRunning();) Loop::Frame(0.02);
    // Each mount gets the same number as its own id and as its id in the book, so one number
    // serves for both getMount and MountBook::Lookup.
    auto ride = [](int id) { return std::make_shared<MountData>(id, MountBook::Lookup(id)); };
    return std::make_shared<Mounts>(1, nullptr, Mounts::List{ride(1), ride(2), ride(3)});
  }

  // Loading is off, so parts can be checked right after Show without any time passing. Tests about
  // loading turn it on again before they call Show.
  static CharacterPuppetInfoDefault Info(std::shared_ptr<Equipment> equipment = {}) {
    CharacterPuppetInfoDefault info({Gender::MALE, 1, 0, 0}, {.equipment = std::move(equipment)});
    info.enableLoading = false;
    return info;
  }
  CharacterDisplay* Show(const CharacterPuppetInfo& info) {
    auto* hero = windows->GetCharacterDisplay(info);
    hero->SetCharacterDisplay(info);
    return hero;
  }
  // Hands on what the search finds without a check, and most callers use it at once, so the names
  // must match nodes of the display exactly.
  static Object* Part(const CharacterDisplay* hero, std::string_view name) {
    return hero->object()->FindBelow(name);
  }
};

// The node depends on more than bodyPart: the same torso picture lands on torsoEquipment or, with
// underSkin, on torsoUnderSkin, and an accessory for leftHand lands on leftHandOverall.
TEST_F(HeroTest, PutsEachPictureOnItsPart) {
  struct Case {
    const char *type, *asset, *part;
  };
  // Only the first row has to name Case. The type of the list is deduced from it, and the other
  // rows are converted to that type.
  for (auto [type, asset, part] : {
           Case{"mainhand", "url='dagger' bodyPart='rightObject'", "rightObject"},
           {"body", "url='traveller_torso' bodyPart='torso'", "torsoEquipment"},
           {"body", "url='traveller_torso' bodyPart='torso' underSkin='true'", "torsoUnderSkin"},
           {"accessory", "url='traveller_torso' bodyPart='torso' underSkin='true'", "torsoUnderSkin"},
           {"accessory", "url='traveller_leftHand' bodyPart='leftHand'", "leftHandOverall"},
           {"accessory", "url='cloak_red' bodyPart='back'", "backEquipment"},
           {"head", "url='iron1' bodyPart='head'", "headEquipment"},
           {"pet", "url='pet_bat' bodyPart='pet'", "pet"},
       }) {
    SCOPED_TRACE(fmt::format("{} {}", type, asset));
    auto* hero =
        Show(Info(Wearing(fmt::format("<equipment id='1' type='{}'><asset {}/></equipment>", type, asset))));
    auto* node = Part(hero, part);
    // Exactly one child rules out a picture drawn twice, and the test must stop here if there is
    // none, because child(0) is read next.
    ASSERT_EQ(node->childCount(), 1);
    EXPECT_THAT(node->child(0)->Get<SpriteRenderer>()->sprite, NotNull());
  }
  // A sprite's own offset points down, and parts have a place for pictures.
  auto* hero = Show(Info(Wearing(
      "<equipment id='1' type='head'><asset url='iron1' bodyPart='head' offset='10,20'/></equipment>")));
  auto* helm = Part(hero, "headEquipment")->child(0);
  // The offset 10,20 ends at 0.12 and -0.27: x keeps its sign, y is turned round, and the place of
  // the part is already included.
  EXPECT_NEAR(helm->localPosition().x, 0.12f, 1e-5);
  EXPECT_NEAR(helm->localPosition().y, -0.27f, 1e-5);
  // The number in the name goes with the type of the item, not its id. This head has id 1 and gets
  // 3, while further down a mainhand gets 1 and an offhand 2.
  EXPECT_EQ(helm->name, "asset_3_iron1");
  // What isn't there is left out, the rest of the item is drawn.
  hero =
      Show(Info(Wearing("<equipment id='1' type='body'><asset url='nothing' bodyPart='torso'/>"
                        "<asset url='traveller_torso' bodyPart='tail'/><asset url='traveller_leftFoot' "
                        "bodyPart='leftFoot'/></equipment>")));
  // Covers two cases at once: the unknown picture leaves nothing behind, and the picture for the
  // unknown part "tail" doesn't fall back to the torso.
  EXPECT_EQ(Part(hero, "torsoEquipment")->childCount(), 0);
  EXPECT_EQ(Part(hero, "leftFootEquipment")->childCount(), 1);
}

TEST_F(HeroTest, HidesWhatIsCovered) {
  struct Case {
    const char* items;
    // showHelm is what goes in; hair and face are what should be seen of headHair and headSkin.
    bool showHelm, hair, face;
  };
  // A helm with showHair='false' hides the hair only while helms are shown, and the same asset on
  // an accessory doesn't hide it at all. The face goes only with showSkin='false'.
  for (auto [items, showHelm, hair, face] : {
           Case{"<equipment id='1' type='head'><asset url='iron2' bodyPart='head' "
                "showHair='false'/></equipment>",
                true, false, true},
           {"<equipment id='1' type='head'><asset url='iron2' bodyPart='head' showHair='false'/></equipment>",
            false, true, true},
           {"<equipment id='1' type='head'><asset url='iron2' bodyPart='cover' showHair='false' "
            "showSkin='false'/></equipment>",
            true, false, false},
           {"<equipment id='1' type='accessory'><asset url='iron2' bodyPart='head' "
            "showHair='false'/></equipment>",
            true, true, true},
       }) {
    SCOPED_TRACE(items);
    auto info = Info(Wearing(items));
    info.showHelm = showHelm;
    auto* hero = Show(info);
    EXPECT_EQ(Part(hero, "headHair")->activeSelf(), hair);
    EXPECT_EQ(Part(hero, "headSkin")->activeSelf(), face);
  }
}

TEST_F(HeroTest, DrawsOtherItemsInPlaceOfTheWornOnes) {
  auto all = Items(
      "<equipment id='1' type='mainhand'><asset url='dagger' bodyPart='rightObject'/></equipment>"
      "<equipment id='2' type='mainhand'><asset url='spear' bodyPart='rightObject'/></equipment>"
      "<equipment id='3' type='offhand'><asset url='orb1' bodyPart='leftObject'/></equipment>");
  auto equipment = std::make_shared<Equipment>();
  equipment->equipItem(all[0]);
  auto info = Info(equipment);
  // Starts at the second item, so the dagger that is worn isn't among the replacements. The spear
  // must take its place, and the orb must appear although nothing is worn in that hand.
  info.equipmentOverride = std::make_shared<CharacterPuppetInfo::Items>(all.begin() + 1, all.end());
  auto* hero = Show(info);
  ASSERT_EQ(Part(hero, "rightObject")->childCount(), 1);
  EXPECT_EQ(hero->mainhandAsset()->name, "asset_1_spear");
  EXPECT_EQ(Part(hero, "leftObject")->childCount(), 1);
}

TEST_F(HeroTest, ShowsItsPartsWhenAllAreThere) {
  auto info = Info(
      Wearing("<equipment id='1' type='mainhand'><asset url='dagger' bodyPart='rightObject'/></equipment>"));
  // Must be set before Show, which hands the info to the display.
  info.enableLoading = true;
  auto* hero = Show(info);
  int updates = 0;
  hero->BOUNDS_UPDATED.Add(hero, [&] { ++updates; });
  Pass(0.3);
  EXPECT_TRUE(Part(hero, "loading")->activeSelf());
  // Showing a leg in the middle of loading must not bring out the foot while the rest of the body
  // is still hidden.
  hero->characterPuppet()->ShowLeg(true);
  EXPECT_FALSE(Part(hero, "rightFoot")->activeSelf()) << "a leg alone";
  EXPECT_FALSE(Part(hero, "torso")->activeSelf());
  // Makes 0.7 seconds in all: at 0.3 the loading sign was still there, and by now it has to be
  // gone.
  Pass(0.4);
  EXPECT_FALSE(Part(hero, "loading")->activeSelf());
  for (auto part : {"torso", "head", "rightFoot", "leftFoot", "rightObject"})
    EXPECT_TRUE(Part(hero, part)->activeSelf()) << part;
  // One update for the whole hero, not one for each part that has arrived.
  EXPECT_EQ(updates, 1);
  EXPECT_GT(hero->bounds().height, 30);
  // Without anything to wear there is nothing to wait for.
  EXPECT_TRUE(Part(Show(CharacterPuppetInfoDefault({Gender::MALE, 1, 0, 0})), "torso")->activeSelf());
}

TEST_F(HeroTest, KnowsOnlyLooksThatThereAre) {
  using P = CharacterPuppetDefault;
  // Asked directly, a number outside the table gives white, whether it is too high or negative.
  EXPECT_EQ(P::GetHairColor(11), "#FFFFFF");
  EXPECT_EQ(P::GetSkinColor(20), "#FFFFFF");
  EXPECT_EQ(P::GetSkinColor(-1), "#FFFFFF");
  EXPECT_EQ(P::GetSkinColor(0), "#ffc790");
  for (auto [text, gender] :
       {std::pair{"f", Gender::FEMALE}, {"N", Gender::NEUTRAL}, {"M", Gender::MALE}, {"", Gender::MALE}})
    EXPECT_EQ(P::ParseGenderFromString(text), gender) << text;

  struct Case {
    // The first three are the numbers asked for, and style is the hair that should be shown for
    // them.
    int hair, hairColor, skin, style;
    const char *tint, *face;
  };
  // The puppet brings numbers back into range before it looks them up: skin -3 shows face 0 and 99
  // shows face 19, hair 0 shows style 1 and 99 style 17. So hair colour 11 gives a real tint here,
  // not the white from above.
  for (auto [hair, hairColor, skin, style, tint, face] :
       {Case{5, 2, 3, 5, "#9C6F4E", "assets/hero/woman_head3"},
        {0, -1, -3, 1, "#FFDC81", "assets/hero/woman_head0"},
        {99, 11, 99, 17, "#64615A", "assets/hero/woman_head19"}}) {
    auto* hero = Show(CharacterPuppetInfoDefault({Gender::NEUTRAL, hair, hairColor, skin}));
    // A neutral hero is drawn with the female body.
    EXPECT_FALSE(Part(hero, "maleSkin")->activeSelf());
    EXPECT_EQ(Part(hero, "femaleHead")->Get<SpriteRenderer>()->sprite->name, face);
    // Styles count from 1 and children from 0, so style 5 is child 4.
    auto* shown = Part(hero, "femaleHair")->child(style - 1);
    EXPECT_TRUE(shown->activeSelf());
    EXPECT_EQ(shown->Get<SpriteRenderer>()->color, *Color::Parse(tint));
  }
  // The default puppet can't draw another kind of info and must refuse it with an exception.
  CharacterPuppetInfoIMXG0 other(IMXG0Data(), Gender::MALE);
  EXPECT_THROW(Show(Info())->characterPuppet()->SetCharacterPuppet(other), std::invalid_argument);
}

TEST_F(HeroTest, MovesInEveryWayAndStrikesOnce) {
  auto* hero = Show(Info());
  // Added to the display's own object to catch the trigger that an animation sends out at its
  // strike.
  auto* player = hero->object()->Add<SWFAsset>();
  int strikes = 0;
  player->ANIMATION_TRIGGER.Add(player, [&](SWFAsset*) { ++strikes; });
  auto* animator = hero->characterPuppet()->Get<Animator>();
  for (std::string_view sequence : CharacterPuppet::sequenceNames) {
    std::string name(sequence);
    strikes = 0;
    hero->characterPuppet()->PlayAnimation(name);
    EXPECT_EQ(hero->characterPuppet()->label(), name);
    ASSERT_EQ(animator->clip()->name, name);
    Pass(1.5);
    // The condition counts as 1 or 0, so a striking sequence must trigger exactly once within the
    // 1.5 seconds and any other not at all.
    EXPECT_EQ(strikes, name.starts_with("attack") || name == "trigger" || name == "fishingCast") << name;
  }
  // A name without a sequence must not become the label.
  hero->characterPuppet()->PlayAnimation("dance");
  EXPECT_EQ(hero->characterPuppet()->label(), "trigger");
  // Stopping switches the animator off, so the next PlayAnimation has to switch it on again.
  hero->characterPuppet()->StopAllAnimations();
  EXPECT_FALSE(animator->enabled());
  hero->characterPuppet()->PlayAnimation(CharacterPuppet::walk);
  EXPECT_TRUE(animator->enabled());
}

TEST_F(HeroTest, RidesAndStandsUpAgain) {
  auto mounts = Stable();
  auto info = Info();
  info.mounts = mounts;
  // The yak is equipped, but a mount counts only when showMount is set as well.
  EXPECT_FALSE(Show(info)->hasMountEquipped());
  info.showMount = true;
  info.scale = 3;
  auto* hero = Show(info);
  auto* rig = hero->characterPuppet()->object();
  // Taken while the hero sits on the yak at scale 3. Every row below must come back to this size,
  // riding or on foot.
  float scale = rig->toWorld().a;

  struct Case {
    int equipped, cosmetic;
    const char* beast;
    bool shadow, foot;
  };
  // A cosmetic mount replaces the look of an equipped one, so 1 seen as 2 is the wolf, but with
  // nothing equipped it gives no mount: 0 with 2 stands on foot. The dragon, having no picture,
  // also leaves the hero on foot.
  for (auto [equipped, cosmetic, beast, shadow, foot] : {Case{1, 0, "yak", false, false},
                                                         {1, 2, "wolf", false, true},
                                                         {0, 2, nullptr, true, true},
                                                         {2, 0, "wolf", false, true},
                                                         {3, 0, nullptr, true, true}}) {
    SCOPED_TRACE(fmt::format("mount {}, seen as {}", equipped, cosmetic));
    // Only the mounts change from row to row and Show isn't called again, so the display has to
    // follow them by itself. The setters are called just for a real change.
    if (equipped != mounts->getMountEquippedUID()) mounts->setEquipped(mounts->getMount(equipped));
    if (MountBook::Lookup(cosmetic) != mounts->cosmetic()) mounts->setCosmetic(MountBook::Lookup(cosmetic));
    EXPECT_EQ(hero->hasMountEquipped(), beast != nullptr);
    EXPECT_EQ(hero->object()->child(beast ? beast : "characterPuppet") != nullptr, true);
    // The state of the shadow counts only on foot; with a beast the left side is false whatever
    // the node says.
    EXPECT_EQ(Part(hero, "shadow")->activeSelf() && !beast, shadow);
    EXPECT_EQ(rig->FindBelow("rightFoot")->activeSelf(), foot);
    Pass(0.2);  // nothing moves the rig any more
    EXPECT_NEAR(rig->toWorld().a, scale, 1e-3);
    EXPECT_EQ(rig->parent() == hero->object(), !beast);
    if (!beast) {
      EXPECT_EQ(rig->localPosition(), Vector3(0, CharacterDisplay::Y_POS_DEFAULT_PUPPET, 0));
    }
  }
}

TEST_F(HeroTest, KeepsItsSizeAndSideWhateverItMounts) {
  auto first = Stable();
  // Shares the list of the first but has the wolf equipped, so the two can be told apart on the
  // display.
  auto second = std::make_shared<Mounts>(2, nullptr, first->mounts);
  auto* hero = Show(Info());
  auto* rig = hero->characterPuppet()->object();
  hero->object()->SetLocalRotation({0, 180, 0});
  Affine onFoot = rig->toWorld();
  // At scale 0 the world size of the rig is 0 too, so a size worked out from it while mounting
  // would be lost. Both mounts are set in this state, and the size is compared after the scale is
  // back at 1.
  hero->object()->SetLocalScale(0);  // about to pop up
  hero->SetMount(first);
  hero->SetMount(second);
  hero->object()->SetLocalScale(1);
  Pass(0.2);
  EXPECT_NEAR(rig->toWorld().a, onFoot.a, 1e-3);
  EXPECT_NEAR(rig->toWorld().d, onFoot.d, 1e-3);

  // The Ref is tested after the first mounts change, to see whether the wolf has outlived that.
  Ref<Object> wolf = hero->object()->child("wolf");
  first->setEquipped(nullptr);
  ASSERT_TRUE(wolf) << "the former mounts are forgotten";
  // The rider at 10 is drawn between the body of the wolf at 1 and its front at 16.
  EXPECT_EQ(wolf->FindBelow("character")->Get<SortingGroup>()->sortingOrder, 10);
  EXPECT_EQ(wolf->FindBelow("front")->Get<SpriteRenderer>()->sortingOrder, 16);
  EXPECT_EQ(wolf->FindBelow("body")->Get<SpriteRenderer>()->sortingOrder, 1);
}

TEST_F(HeroTest, IsWholeAgainAfterBeingPutAwayWhileLoading) {
  auto info = Info(Wearing("<equipment id='1' type='head'><asset url='iron1' bodyPart='head'/></equipment>"));
  info.enableLoading = true;
  // Two moments to break off the loading, an early and a later one; both come before the 0.7
  // seconds after which another test finds it finished.
  for (double moment : {0.2, 0.45}) {
    SCOPED_TRACE(moment);
    auto* hero = Show(info);
    hero->BOUNDS_UPDATED.Add(hero, [] { ADD_FAILURE() << "nobody sees it"; });
    Pass(moment);
    hero->object()->SetActive(false);
    Pass(0.5);
    hero->object()->SetActive(true);
    // No time passes after the hero is switched on again, so it must already be whole and the
    // loading sign gone.
    EXPECT_TRUE(Part(hero, "head")->active());
    EXPECT_TRUE(Part(hero, "head")->Get<SortingGroup>()->enabled());
    EXPECT_FALSE(Part(hero, "loading")->active());
  }
}

TEST_F(HeroTest, MovesToAnotherPlaceInTheOrder) {
  auto* hero = Show(Info(
      Wearing("<equipment id='1' type='offhand'><asset url='orb1' bodyPart='leftHand_skin'/></equipment>"
              "<equipment id='2' type='mainhand'><asset url='dagger' bodyPart='rightObject'/></equipment>")));
  // Returns a reference, so the same helper reads an order and sets it.
  auto order = [&](const char* name) -> int& {
    return Part(hero, name)->Get<SpriteRenderer>()->sortingOrder;
  };
  order("asset_1_dagger") = 1205;
  hero->characterPuppet()->ChangeSortingLayerForEquipment(20);
  // The slot moves to 22 and the orb drawn on it goes one above, to 23.
  EXPECT_EQ(order("leftHandSkin"), 22);
  EXPECT_EQ(order("asset_2_orb1"), 23);
  EXPECT_EQ(order("asset_1_dagger"), 1205) << "its slot has no sprite";
  hero->characterPuppet()->ChangeSortingLayer(300);
  // The old base is dropped and the part's own share is kept: 1205 becomes 300 + 5, and 23 becomes
  // 300 + 23.
  EXPECT_EQ(order("asset_1_dagger"), 305);
  EXPECT_EQ(order("asset_2_orb1"), 323);
}

TEST_F(HeroTest, ScalesTheSparksOfAPetOnce) {
  // The former loader is captured before it is replaced, so all paths except the wisps are still
  // loaded as before.
  Layout::load = [load = Layout::load](std::string_view path) -> std::optional<std::string> {
    if (!path.starts_with("assets/equipment/wisp")) return load(path);
    return "<node><component class='ParticleSystem' startSize='1 2' shapeRadius='3'/></node>";
  };
  auto info =
      Info(Wearing("<equipment id='1' type='pet'><asset url='wisp1.prefab' bodyPart='pet'/>"
                   "<asset url='wisp2.prefab' bodyPart='pet'/></equipment>"));
  info.scale = 2;
  auto all = Show(info)->petAsset()->GetAllBelow<ParticleSystem>();
  ASSERT_EQ(all.size(), 2u);
  for (auto* sparks : all) {
    EXPECT_FLOAT_EQ(sparks->startSize.x, 400);
    // The radius 3 is multiplied by the scale 2 once. Both wisps hang below the same pet, so
    // scaling the whole pet again for the second one would give 12.
    EXPECT_FLOAT_EQ(sparks->shapeRadius, 6);
  }
}

TEST_F(HeroTest, BecomesAnIcon) {
  auto* hero = Show(Info());
  auto* parent = Object::New("icon");
  hero->ConvertToIcon(7, parent);
  EXPECT_EQ(hero->object()->parent(), parent);
  // Asked for 7, the hero goes to 8, and the mask reaches from 7 to 8, so that it takes in the
  // hero.
  EXPECT_EQ(hero->Get<SortingGroup>()->sortingOrder, 8);
  auto masks = parent->GetAllBelow<SpriteMask>();
  ASSERT_FALSE(masks.empty());
  EXPECT_EQ(masks[0]->frontSortingOrder, 8);
  EXPECT_EQ(masks[0]->backSortingOrder, 7);
  hero->object()->Destroy();
  // The mask is searched for below the parent, which is still there, so it has to go together with
  // the hero.
  EXPECT_TRUE(parent->GetAllBelow<SpriteMask>().empty());
}

// A frame without a simple form stands in for it.
TEST_F(HeroTest, TellsWhichPartsOfACollectorsHeroAreMissing) {
  // Replaces loading altogether: just these two paths exist, and everything else counts as
  // missing.
  Layout::load = [](std::string_view path) -> std::optional<std::string> {
    if (path == "assets/imx_frame/gold" || path == "assets/imx_skin/elf_torso") return "<node/>";
    return std::nullopt;
  };
  struct Errors : Mortal {
    void OnLog(const LogEntry& entry) {
      if (entry.type == LogType::Error) texts.push_back(entry.text);
    }
    std::vector<std::string> texts;
  } errors;
  Log::Received().Add(&errors, &Errors::OnLog);
  // Counts and empties in one go, so each call covers only the errors since the last one.
  auto count = [&] { return int(std::exchange(errors.texts, {}).size()); };

  CharacterPuppetInfoIMXG0 info({"Ada", "rare", {.skin = "elf", .outfit = "cook"}, {1, "gold", ""}},
                                Gender::FEMALE);
  EXPECT_THAT(info.GetSkinAssets()[3], NotNull());
  EXPECT_EQ(count(), 6);
  info.GetOutfitAssets();
  // For an outfit with no picture at all there is a single error that names it, not one for each
  // part.
  ASSERT_EQ(errors.texts.size(), 1);
  EXPECT_THAT(errors.texts[0],
              testing::HasSubstr("CharacterPuppetInfoIMXG0.GetOutfitAssets() :: No assets for outfit "
                                 "\"cook\" have been found."));
  // The text was read directly above, so the list is emptied here before the next count.
  count();
  // No hat was asked for, so its absence is not an error.
  EXPECT_THAT(info.GetHatAssets()[0], IsNull());
  EXPECT_THAT(info.GetFrameSimpleAsset(), NotNull());
  EXPECT_EQ(count(), 0);
  info.cardInfo.frame = "lead";
  EXPECT_THAT(info.GetFrameSimpleAsset(), IsNull());
  // Of "lead" neither the simple form nor the frame itself can be loaded, and each attempt leaves
  // an error.
  EXPECT_EQ(count(), 2);
}

}  // namespace

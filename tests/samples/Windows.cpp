// The windows of the framework itself, and the stage on which every sample is shown.
#include "audio/AudioManager.h"
#include "battle/BattleTransitionScreen.h"
#include "core/ErrorCode.h"
#include "data/AppInfo.h"
#include "data/TimeSlice.h"
#include "data/language/Language.h"
#include "data/records/RecordReader.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Loop.h"
#include "engine/system/Walk.h"
#include "practice/GameData.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/LoadingOverlay.h"
#include "ui/framework/Sample.h"
#include "ui/framework/TransitionScreen.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/story/DialogPopup.h"
#include "ui/framework/widgets/lists/DropdownWindow.h"
#include "ui/model/DialogBook.h"

using namespace stelmaran;

namespace {

// Prepares what the windows share, then opens the chosen sample. The order matters: platform,
// audio, texts and currency tiles must be in place before a window is built.
class SampleStage : public engine::Component {
  void OnFirstFrame() override {
    // A platform that is already set, 0 or above, is kept.
    if (AppInfo::platform < 0) AppInfo::platform = AppInfo::PLATFORM_DESKTOP;  // where all keys count
    GameData::instance().audioManager = Get<AudioManager>();
    if (auto texts = Language::LoadLangFromDLC(false)) Language::Init(*texts);
    // The windows get plain pointers, while the Refs stay with this component.
    Current::windows().SetCurrencyTiles(currencyCreditsTile.get(), currencyGoldTile.get(),
                                        currencyEnergyTile.get(), currencyTicketsTile.get());
    // A name that no sample has opens nothing, and the stage stays empty.
    auto open = Sample::All().find(Sample::chosen);
    if (open != Sample::All().end()) open->second(Current::windows());
  }
  Ref<Object> currencyCreditsTile, currencyGoldTile, currencyEnergyTile, currencyTicketsTile;
  COMPONENT(SampleStage, engine::Component, currencyCreditsTile, currencyGoldTile, currencyEnergyTile,
            currencyTicketsTile)
};

// ---- words for walks

using Words = std::vector<std::string>;

// show MarketWindow
std::string Show(const Words& words) {
  // Asked for as a pointer, since a walk may say this word before the stage has its windows. As
  // with the other words, "" means done, and any other text tells what is still lacking.
  auto& windows = GameData::instance().windowGenerator;
  if (!windows) return "the stage isn't there";
  Sample::All().at(words.at(1))(*windows);
  return "";
}

// focus MarketWindow: the keys go to it, and it takes them
std::string Focus(const Words& words) {
  // The cast gives null both when nothing has the focus and when something other than a window has
  // it.
  auto* window = dynamic_cast<WindowsMain*>(Main::GetScreenFocus());
  if (!window || !window->Is(words.at(1))) return "the keys go elsewhere";
  return window->disabled() ? "it takes no input" : "";
}

// waits MarketWindow: it is open, but out of sight above the screen
std::string Waits(const Words& words) {
  auto* window = Current::windows().GetDialogByClass(words.at(1));
  if (!window) return "it isn't open";
  // World y grows upwards, and a box's y is its lower edge. If the window's box starts at -5 and
  // is 10 high, its top is at 5: a panel whose lower edge is at 6 waits, while one at exactly 5
  // counts as in sight.
  float lowerEdge = window->panel->worldBox().y;
  return lowerEdge > window->object()->worldBox().y + window->object()->worldBox().height ? ""
                                                                                          : "it is in sight";
}

// above currencyGoldTile MarketWindow: the first is drawn over the second
std::string Above(const Words& words) {
  // Both words are looked up as names of objects in the scene, not as classes of windows.
  Object *upper = engine::Scene::FindObject(words.at(1)), *lower = engine::Scene::FindObject(words.at(2));
  if (!upper || !lower) return "they aren't both there";
  // An object is ranked by the canvas it lies under, so each needs one above it. Two objects of
  // the same canvas have equal orders, and the answer is then "it lies below".
  auto order = [](Object* object) { return object->GetAbove<engine::Canvas>()->sortingOrder; };
  return order(upper) > order(lower) ? "" : "it lies below";
}

// The constant exists only so that the words are registered while the program starts. insert keeps
// a word that is already there, so a second meaning for the same name would be dropped.
const bool windowWords = [] {
  engine::Walk::Words().insert({{"show", Show}, {"focus", Focus}, {"waits", Waits}, {"above", Above}});
  return true;
}();

// ---- the samples

void Fill(DropdownWindow& window) {
  // Whichever row is chosen, the window closes. The callback holds the window by reference, so the
  // list must not outlive it.
  window.list->StartList(nullptr, 1, [&window](auto&) { window.OnClose(); });
  DropdownList::Rows rows;
  for (auto title : {"Rarity", "Power", "Newest first", "Name", "Type", "Rank", "Price"}) {
    auto row = std::make_shared<MyDropdownItemModel>();
    // The ids follow the order of the titles, from 0 for "Rarity" to 6 for "Price".
    row->id = int(rows.size());
    row->title = title;
    rows.push_back(row);
  }
  window.list->Data.InsertAtEnd(rows);
}

// The book is read at the first dialog only; later calls find its list filled and go straight to
// the popup.
void Play(WindowGenerator& windows, std::string_view dialog) {
  if (DialogBook::dialog_list().size() == 0) {
    auto book = practice::GameData("practice/world/books").at("DialogBook.xml");
    XMLBook::instance().dialogBook = RecordReader::Read<DialogBookData>(std::move(book));
    // With a slice of an hour, Init has no need to break off and go on in a later frame, so the
    // dialogs are there for the Lookup below. The usual slice is put back right after, for
    // everyone else who reads books.
    auto usual = std::exchange(bookTimeSlice, std::chrono::hours(1));
    engine::Routines::Start(&engine::forever, DialogBook::Init({}));
    bookTimeSlice = usual;
  }
  // The result of Lookup is used at once, so the name must be one that the book has.
  windows.NewDialogPopup(*DialogBook::Lookup(dialog), StoryTelling{.setSeen = false});
}

// Numbered paragraphs, as many as asked for, to make a text as long as a window needs. The blank
// line goes before each one but the first, so none trails at the end; a count of 0 gives an empty
// text.
std::string Laws(int count) {
  std::string text;
  for (int i = 1; i <= count; ++i)
    text += fmt::format(
        "{}<b>{}.</b> Who enters the town keeps its peace, pays for what he breaks, and leaves the lanterns "
        "burning for those who come after him.",
        i > 1 ? "\n\n" : "", i);
  return text;
}

// The names are what the stage and the word "show" look up, so each must be unique.
const Sample samples[] = {
    {"DialogPopup", [](auto& windows) { Play(windows, "intro"); }},
    {"DialogPortrait",
     [](auto& windows) {
       // The hero is set up before the dialog opens, so that the popup can find him.
       PlaySampleHero();
       Play(windows, "intro");
       // Play returns nothing, so the popup is fetched by its class. The word template is needed
       // because the type of windows is open in a generic lambda. Two calls of DoNext then move
       // the dialog two steps past its opening.
       auto* popup = windows.template GetDialogByClass<DialogPopup>();
       popup->DoNext();
       popup->DoNext();
     }},
    {"DialogWindow",
     [](auto& windows) {
       windows.NewPromptMessageWindow(
           {.title = "Leave the dungeon?",
            .description =
                "Whatever your heroes have found so far stays with them. The way back is closed."});
     }},
    {"ConfirmMessage", [](auto& windows) { windows.ShowErrorCode(ErrorCode::PLAYER_OFFLINE); }},
    {"LongMessage",
     [](auto& windows) {
       windows.NewClosablePromptMessageWindow({.title = "The lanterns of the eastern gate",
                                               .description = Laws(3),
                                               .okLabel = "Light them again",
                                               .cancelLabel = "Leave them dark"});
     }},
    {"TransitionScreen", [](auto& windows) { windows.NewTransitionScreen("town", "town"); }},
    {"BattleTransitionScreen", [](auto& windows) { windows.NewBattleTransitionScreen("Battle", ""); }},
    {"LoadingOverlay",
     [](auto& windows) { windows.template MakeOverlay<LoadingOverlay>(windows.UTILITY)->Show(); }},
    {"ResponseWindow",
     [](auto& windows) {
       windows.NewResponseWindow({"A stranger", "Will you share your fire with me tonight?"});
     }},
    {"DropdownWindow", [](auto& windows) { Fill(*windows.NewDropdownWindow("Sort by")); }},
    {"ArmoryDropdownWindow",
     [](auto& windows) {
       // The same rows as in the plain dropdown: Fill takes a DropdownWindow, so this window must
       // remain one.
       Fill(*windows.NewArmoryDropdownWindow("Loadouts", "Your heroes wear this in raids and battles."));
     }},
    {"TextWindow", [](auto& windows) { windows.NewTextWindow("Laws of Stelmaran", Laws(12)); }},
};

}  // namespace

// The windows of the framework itself, and the stage on which every sample is shown.
#include "data/Language.h"
#include "data/RecordReader.h"
#include "engine/scene/Loop.h"
#include "engine/system/Walk.h"
#include "net/Project.h"
#include "practice/GameData.h"
#include "startup/GameData.h"
#include "startup/audio/AudioManager.h"
#include "ui/framework/DialogBook.h"
#include "ui/framework/DialogPopup.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/DropdownWindow.h"

using namespace stelmaran;

namespace {

class SampleStage : public engine::Component {
  void OnFirstFrame() override {
    GameData::instance().audioManager = Get<AudioManager>();
    if (auto texts = Language::LoadLangFromDLC(false)) Language::Init(*texts);
    auto open = Sample::All().find(Sample::chosen);
    if (open != Sample::All().end()) open->second(*GameData::instance().windowGenerator);
  }
  COMPONENT(SampleStage, engine::Component)
};

// For walks: show MarketWindow
std::string Show(const std::vector<std::string>& words) {
  auto& windows = GameData::instance().windowGenerator;
  if (!windows) return "the stage isn't there";
  Sample::All().at(words.at(1))(*windows);
  return "";
}
const bool showWord = engine::Walk::Words().emplace("show", Show).second;

void Fill(DropdownWindow& window) {
  window.list->StartList(nullptr, 1, [&window](auto&) { window.OnClose(); });
  DropdownList::Rows rows;
  for (auto title : {"Rarity", "Power", "Newest first", "Name", "Type", "Rank", "Price"}) {
    auto row = std::make_shared<MyDropdownItemModel>();
    row->id = int(rows.size());
    row->title = title;
    rows.push_back(row);
  }
  window.list->Data.InsertAtEnd(rows);
}

void Play(WindowGenerator& windows, std::string_view dialog) {
  if (DialogBook::dialogs.size() == 0) {
    auto book = practice::GameData("practice/world/books").at("DialogBook.xml");
    XMLBook::instance().dialogBook = RecordReader::Read<DialogBookData>(std::move(book));
    engine::Routines::Start(&engine::forever, DialogBook::Init({}));
  }
  windows.NewDialogPopup(*DialogBook::Lookup(dialog), {}, false, -1, false);
}

const Sample samples[] = {
    {"DialogPopup", [](auto& windows) { Play(windows, "intro"); }},
    {"DialogPortrait",
     [](auto& windows) {
       auto& project = GameData::instance().PROJECT;
       if (!project) project = std::make_unique<Project>();
       if (!project->character) project->character = std::make_unique<Character>(1);
       project->character->name = "Mara";
       Play(windows, "intro");
       auto* popup = windows.template GetDialogByClass<DialogPopup>();
       popup->DoNext();
       popup->DoNext();
     }},
    {"DialogWindow",
     [](auto& windows) {
       windows.NewPromptMessageWindow(
           "Leave the dungeon?",
           "Whatever your heroes have found so far stays with them. The way back is closed.");
     }},
    {"ConfirmMessage", [](auto& windows) { windows.ShowErrorCode(9999); }},
    {"ResponseWindow",
     [](auto& windows) {
       windows.NewResponseWindow("A stranger", "Will you share your fire with me tonight?");
     }},
    {"DropdownWindow", [](auto& windows) { Fill(*windows.NewDropdownWindow("Sort by")); }},
    {"ArmoryDropdownWindow",
     [](auto& windows) {
       Fill(*windows.NewArmoryDropdownWindow("Loadouts", "Your heroes wear this in raids and battles."));
     }},
    {"TextWindow",
     [](auto& windows) {
       std::string text;
       for (int i = 1; i <= 12; ++i)
         text += fmt::format(
             "<b>{}.</b> Who enters the town keeps its peace, pays for what he breaks, and leaves the "
             "lanterns burning for those who come after him.\n\n",
             i);
       windows.NewTextWindow("Laws of Stelmaran", text);
     }},
};

}  // namespace

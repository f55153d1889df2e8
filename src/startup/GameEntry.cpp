#include "startup/GameEntry.h"

#include "companions/FamiliarBook.h"
#include "core/Benchmark.h"
#include "core/CrashReportManager.h"
#include "core/D.h"
#include "data/AppInfo.h"
#include "data/Language.h"
#include "net/CharacterDALC.h"
#include "net/Project.h"
#include "net/UserDALC.h"
#include "net/store/PersistentPlayerData.h"
#include "startup/BookConversions.h"
#include "startup/Const.h"
#include "startup/GameData.h"
#include "startup/assets/GameManager.h"
#include "startup/login/PlatformLoginHandler.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/title/GameBackground.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

using engine::NextFrame;

namespace {

constexpr float gameDataPatience = 120'000;  // milliseconds: it is large, and some lines are slow

}  // namespace

// ---- the game data

void GameEntry::DoLoadXMLs() {
  if (!loadsGameData) return ProcessLogin();
  Benchmark::Start("books_downloaded");
  AddBreadcrumb("DoLoadXMLs:Start");
  ShowProgress(0.3f, Language::GetString("ui_loading_server_data"));
  UserDALC::instance().Once(UserDALC::LOAD_XMLS, this, &GameEntry::OnLoadXMLs);
  UserDALC::instance().doLoadXMLs();
  gameDataTimer = coroutineTimer->AddTimer(this, gameDataPatience, [this] { Fail("no game data"); });
}

void GameEntry::OnLoadXMLs(const DALCEvent& event) {
  coroutineTimer->StopTimer(gameDataTimer);
  SendLoadingEnds("books_downloaded");
  if (event.serverObject.Has(ERROR_CODE)) {
    AddBreadcrumb(fmt::format("LoadXMLError-{}", event.serverObject.GetInt(ERROR_CODE)));
    return Fail("InitFlow - Unable to download game XML data");
  }
  if (BACKGROUND) BACKGROUND->StartFamiliarsParade();
  xmlServerObject = event.serverObject;
  InitDLC();
}

void GameEntry::InitDLC() {
  AddBreadcrumb("InitDLC");
  auto& assets = GameManager::instance();
  assets.onDownloadComplete.Once(this, &GameEntry::InitXML);
  assets.onProgressUpdated.Add(this, &GameEntry::OnDLCProgressUpdated);
  assets.Init();
}

void GameEntry::OnDLCProgressUpdated(float part) {
  ShowProgress(0.35f + 0.1f * part,
               Language::GetString("ui_getting_assets", {fmt::format("{}", std::nearbyint(part * 100))}));
}

void GameEntry::InitXML() {
  GameManager::instance().onProgressUpdated.RemoveAll(this);
  ShowProgress(0.45f, Language::GetString("ui_getting_server_data"));
  Benchmark::Start("books_parsed");
  auto& books = XMLBook::instance();
  books.OnProcessXMLComplete.Once(this, &GameEntry::StartSliceInitBooks);
  books.OnProcessXMLError.Once(this, &GameEntry::OnProcessXMLErrorHandler);
  std::vector<XMLBook::Document> documents;
  for (auto& document : xmlServerObject.GetObjects(XMLS))
    documents.push_back({document.GetText(XML_NAME), document.GetBytes(XML_DATA)});
  xmlServerObject = {};
  books.LoadFromServerObject(std::move(documents));
}

void GameEntry::OnProcessXMLErrorHandler() {
  Fail(fmt::format("XMLDLC Flow unable to load languages/XML from DLC [client ver: {}]", AppInfo::version),
       "ui_dlc_download_error");
}

void GameEntry::StartSliceInitBooks() {
  AddBreadcrumb("StartSliceBooks");
  StartRoutine(SliceInitBooks());
}

engine::Routine GameEntry::SliceInitBooks() {
  try {
    size_t made = 0;
    for (auto* convert : bookConversions)
      co_await convert(
          [&](float) { UpdateSliceProgress(100.f * float(++made) / float(bookConversions.size())); });
    AddBreadcrumb("InitXML:StartSliceBooks:Complete");
    SendLoadingEnds("books_parsed");
    SliceBooksFinalize();
  } catch (const std::exception& error) {
    Fail(fmt::format("InitXML::SliceBooksFinalize {}", error.what()));
  }
}

void GameEntry::UpdateSliceProgress(float percent) {
  ShowProgress(0.5f + 0.45f * percent / 100,
               fmt::format("{} {}%", Language::GetString("ui_loading_server_data"), std::nearbyint(percent)));
}

void GameEntry::SliceBooksFinalize() {
  FamiliarBook::preloadFamiliarAssets();
  XMLBook::Clear();
  Benchmark::Start("dlc_downloaded");
  ProcessLogin();
  AddBreadcrumb("InitXML:SliceBooksFinalize:InitAds");
  AppInfo::InitIAP();
  AppInfo::InitAds();
}

void GameEntry::Fail(const std::string& report, const char* text) {
  HideLoading();
  D::LogError(D::ALL, report, true);
  ServerExtension::instance().Disconnect(Language::GetString(text));
}

// ---- the hero

void GameEntry::ProcessLogin() {
  D::Log("::ProcessLogin()");
  if (loadsGameData) SendLoadingEnds("dlc_downloaded");
  AddBreadcrumb("FinishLoginFlow");
  ShowProgress(0.95f, Language::GetString("ui_logging_entering_town"));
  StartRoutine(EndLoginProcessAndActiveTown());
}

engine::Routine GameEntry::EndLoginProcessAndActiveTown() {
  auto& root = GameData::instance();
  try {
    Benchmark::Start("town_enter");
    AddBreadcrumb("Parsing Character");
    auto read = Character::fromServerObject(characterLoginServerObject);
    co_await NextFrame();
    root.PROJECT->SetCharacter(std::move(read));
    co_await NextFrame();
    EnterWith(std::exchange(characterLoginServerObject, {}));
  } catch (const std::exception& error) {
    Fail(fmt::format("The hero can't enter: {}", error.what()));
  }
}

void GameEntry::EnterWith(const ServerObject& reply) {
  auto& root = GameData::instance();
  Character* hero = root.PROJECT->character.get();
  constexpr int begun = 0, newOnThisDevice = 130;
  if (hero && root.SAVE_STATE->characterID == 0 && hero->tutorial.GetState(begun))
    hero->tutorial.SetState(newOnThisDevice);

  AppInfo::userID = reply.GetText(USER_ID);
  AppInfo::playerID = reply.Has(PLAYER_ID) ? reply.GetInt(PLAYER_ID) : -1;
  using Keys = Const::CrashReportKeys;
  CrashReportManager::SetKeyValue(Keys::USER_ID, AppInfo::userID);
  CrashReportManager::SetKeyValue(Keys::CHAR_ID, fmt::to_string(hero ? hero->id : -1));
  if (hero) CrashReportManager::SetKeyValue(Keys::CHAR_NAME, hero->name);

  if (hero) LinkPlatformAccount();

  HideLoading();
  if (reply.GetBool(PLAYER_SHOW_HERO_SELECT) || AppInfo::playerID == -1 || !hero)
    windows().NewHeroSelectWindow(nullptr, false);
  else
    ContinueToTown();
}

// The hero is linked to whatever identifies the player: once to the account of the platform, and at each
// entry to the device.
void GameEntry::LinkPlatformAccount() {
  auto* account = PlatformLoginHandler::instance().GetPlatformLogin();
  auto& device = *GameData::instance().SAVE_STATE;
  if (!account || !account->PlatformAllowGuestLogin() || !device.platformSpecificUserID.get().empty()) return;
  std::string id = account->GetPlatformSpecificUserID();
  if (id.empty()) return;
  device.platformSpecificUserID = id;
  SendLink(id);
}

void GameEntry::SendLink(const std::string& userID) {
  auto& root = GameData::instance();
  const auto& hero = *root.PROJECT->character;
  CharacterDALC::instance().doExtraPlatformLink(userID, hero.name, AppInfo::platform, hero.id,
                                                root.SAVE_STATE->adid());
}

void GameEntry::ContinueToTown() {
  GameData::instance().PROJECT->ContinueSetCharacter();
  AddBreadcrumb("EnteringTown");
  auto* account = PlatformLoginHandler::instance().GetPlatformLogin();
  if (account && account->PlatformAllowGuestLogin()) SendLink(GameData::instance().SAVE_STATE->uid());
  if (version) version->object()->Destroy();
  SendLoadingEnds("town_enter");
}

}  // namespace stelmaran

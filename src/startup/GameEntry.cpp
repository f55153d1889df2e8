#include "startup/GameEntry.h"

#include "assets/GameManager.h"
#include "companions/model/FamiliarBook.h"
#include "core/Benchmark.h"
#include "core/CrashReportManager.h"
#include "core/D.h"
#include "core/LogManager.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "engine/scene/Layout.h"
#include "items/model/armory/Armory.h"
#include "net/Const.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/UserDALC.h"
#include "net/store/PersistentPlayerData.h"
#include "session/Project.h"
#include "startup/BookConversions.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/login/PlatformLoginHandler.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/title/GameBackground.h"
#include "world/town/InstanceInterface.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

using engine::NextFrame;

namespace {

constexpr float gameDataPatience = 120'000;  // milliseconds: it is large, and some lines are slow

// The account of the platform, where guests may play without one of ours.
PlatformLogin* GuestAccount() {
  auto* account = PlatformLoginHandler::instance().GetPlatformLogin();
  return account && account->PlatformAllowGuestLogin() ? account : nullptr;
}

void LinkHeroTo(const std::string& userID) {
  const Character& hero = *Character::Playing();
  CharacterDALC::instance().doExtraPlatformLink(userID, hero.name, AppInfo::platform, hero.id,
                                                Current::device().adid());
}

void TellCrashReportsOf(const Character* hero) {
  using Keys = Const::CrashReportKeys;
  CrashReportManager::SetKeyValue(Keys::USER_ID, AppInfo::userID);
  CrashReportManager::SetKeyValue(Keys::CHAR_ID, fmt::to_string(hero ? hero->id : -1));
  if (hero) CrashReportManager::SetKeyValue(Keys::CHAR_NAME, hero->name);
}

}  // namespace

// ---- the game data

void GameEntry::DoLoadXMLs() {
  if (!loadsGameData) return ProcessLogin();
  Benchmark::Start("books_downloaded");
  AddBreadcrumb("DoLoadXMLs:Start");
  ShowProgress(Way::GAME_DATA, Language::GetString("ui_loading_server_data"));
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
  ShowProgress(std::lerp(Way::ASSETS, Way::DOCUMENTS, part),
               Language::GetString("ui_getting_assets", {fmt::format("{}", std::nearbyint(part * 100))}));
}

void GameEntry::InitXML() {
  GameManager::instance().onProgressUpdated.RemoveAll(this);
  ShowProgress(Way::DOCUMENTS, Language::GetString("ui_getting_server_data"));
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
    co_await UnmakeBooks();
    AddBreadcrumb("UpdateSliceProgress");
    // Counted here: the loader counts documents, and not each of them is one book.
    size_t made = 0;
    XMLBook::Progress count = [&](float) {
      UpdateSliceProgress(100.f * float(++made) / float(bookConversions.size()));
    };
    for (auto* convert : bookConversions) co_await convert(count);
    AddBreadcrumb("InitXML:StartSliceBooks:Complete");
    SendLoadingEnds("books_parsed");
    SliceBooksFinalize();
  } catch (const std::exception& error) {
    Fail(fmt::format("InitXML::SliceBooksFinalize {}", error.what()));
  }
}

void GameEntry::UpdateSliceProgress(float percent) {
  ShowProgress(std::lerp(Way::BOOKS, Way::HERO, percent / 100),
               fmt::format("{} {}%", Language::GetString("ui_loading_server_data"), std::nearbyint(percent)));
}

void GameEntry::SliceBooksFinalize() {
  AddBreadcrumb("SliceBooksFinalize-Start");
  FamiliarBook::preloadFamiliarAssets();
  AddBreadcrumb("SliceBooksFinalize-InitIAP");
  AppInfo::InitIAP();
  XMLBook::Clear();
  Benchmark::Start("dlc_downloaded");
  ProcessLogin();
  AddBreadcrumb("InitXML:SliceBooksFinalize:InitAds");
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
  ShowProgress(Way::HERO, Language::GetString("ui_logging_entering_town"));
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
    Character* hero = root.PROJECT->character.get();
    if (hero) Introduce(*hero);
    co_await NextFrame();
    TellCrashReportsOf(hero);
    co_await NextFrame();
    EnterWith(std::exchange(characterLoginServerObject, {}));
  } catch (const std::exception& error) {
    Fail(fmt::format("The hero can't enter: {}", error.what()));
  }
}

// What this device and the hero have to tell each other.
void GameEntry::Introduce(Character& hero) {
  auto& device = Current::device();
  constexpr int begun = 0, newOnThisDevice = 130;
  if (device.characterID == 0 && hero.tutorial.GetState(begun)) hero.tutorial.SetState(newOnThisDevice);
  if (!firstTimeInitSharedObjectsObtained)
    LogManager::Instance().SendLog(
        fmt::format("Character {} was unable to get original shared objects", hero.id), "",
        engine::LogType::Error);

  auto* account = GuestAccount();
  if (!account || !device.platformSpecificUserID.get().empty()) return;
  std::string id = account->GetPlatformSpecificUserID();
  if (id.empty()) return;
  device.platformSpecificUserID = id;
  LinkHeroTo(id);
}

void GameEntry::EnterWith(const ServerObject& reply) {
  HideLoading();
  AppInfo::userID = reply.GetText(USER_ID);
  AppInfo::playerID = reply.Has(PLAYER_ID) ? reply.GetInt(PLAYER_ID) : -1;
  if (reply.GetBool(PLAYER_SHOW_HERO_SELECT) || AppInfo::playerID == -1 || !Character::Playing())
    windows().NewHeroSelectWindow(nullptr, false);
  else
    ContinueToTown();
}

// ---- the town

void GameEntry::ContinueToTown() {
  Current::project().ContinueSetCharacter();
  AddBreadcrumb("EnteringTown");
  if (GuestAccount()) LinkHeroTo(Current::device().uid());
  GoToTown();
}

// The title stays until the town covers it.
void GameEntry::GoToTown() {
  if (version)
    engine::Tween::Alpha(version, 0, 0.5f).Ease(engine::Easing::Linear).Then(version.get(), [this] {
      version->object()->Destroy();
    });
  SendLoadingEnds("town_enter");
  CallLater("CheckArmory", 5);
}

void GameEntry::CheckArmory() {
  Character* hero = Character::Playing();
  if (!hero || !hero->armory || !hero->armory->CheckArmoryEquipmentSlotState(*hero)) return;
  const Project& project = Current::project();
  if (!project.dungeon || !project.battle)
    windows().ShowError(Language::GetString("ui_armory_change_items_removed"));
}

void GameEntry::InitCurrencies() { windows().ShowCurrencies(true); }

InstanceInterface* GameEntry::AddInstanceInterface() {
  auto* layout = engine::Layout::Open(InstanceInterface::LAYOUT, windows().canvas.get());
  auto* interface = layout->Get<InstanceInterface>();
  interface->LoadDetails();
  return interface;
}

void GameEntry::ReCheckAdsAvailability() {
  if (adReCheckTimer) return;
  AddBreadcrumb("CheckAdsAvailability");
  adReCheckTimer =
      coroutineTimer->AddTimer(this, 10, CoroutineTimer::SECONDS, [this] { OnTimerCheckAdsAvailability(); });
}

void GameEntry::OnTimerCheckAdsAvailability() {
  AddBreadcrumb("CheckAdsAvailability Timer");
  adReCheckTimer = 0;
  AppInfo::CheckMediatorAvailable();
}

}  // namespace stelmaran

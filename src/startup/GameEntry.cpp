/*
 * Turns the server's replies into a playable session, in steps that Main awaits one after the
 * other: DoLoadXMLs fetches the documents, InitDLC the assets, InitXML builds the books, and
 * ProcessLogin makes the hero from the login's reply. The first three are skipped when the books
 * of the former session still serve. Where the documents can't be had or read, the step throws
 * Way::Barred with a text for the player, which Main gives as the reason when it disconnects.
 */
#include "startup/GameEntry.h"

#include "assets/GameManager.h"
#include "companions/model/FamiliarBook.h"
#include "core/Benchmark.h"
#include "core/Const.h"
#include "core/CrashReportManager.h"
#include "core/D.h"
#include "core/LogManager.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/Reply.h"
#include "net/areas/UserDALC.h"
#include "session/Project.h"
#include "startup/BookConversions.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/LoadingScreen.h"
#include "startup/Way.h"
#include "startup/login/PlatformLoginHandler.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

using engine::NextFrame;

namespace {

// The account of the platform, where guests may play without one of ours.
PlatformLogin* GuestAccount() {
  auto* account = PlatformLoginHandler::instance().GetPlatformLogin();
  // Null also when the platform has a login but admits no guests, so one check covers both cases
  // for the callers.
  return account && account->PlatformAllowGuestLogin() ? account : nullptr;
}

// The reply isn't awaited, so a slow link doesn't hold up the login.
void LinkHeroTo(const std::string& userID) { CharacterDALC::instance().doExtraPlatformLink(userID).Forget(); }

void TellCrashReportsOf(const Character* hero) {
  using Keys = Const::CrashReportKeys;
  CrashReportManager::SetKeyValue(Keys::USER_ID, AppInfo::userID);
  CrashReportManager::SetKeyValue(Keys::CHAR_ID, fmt::to_string(hero ? hero->id : -1));
  if (hero) CrashReportManager::SetKeyValue(Keys::CHAR_NAME, hero->name);
}

}  // namespace

// ---- the game data

engine::RoutineOf<ServerObject> GameEntry::DoLoadXMLs() {
  Benchmark::Start("books_downloaded");
  LogManager::AddStep("DoLoadXMLs:Start");
  Way::ShowProgress(Way::GAME_DATA, Language::GetString(LanguageLink::UI_LOADING_SERVER_DATA));
  ServerObject reply = co_await Reply(UserDALC::instance().doLoadXMLs());
  Way::SendLoadingEnds("books_downloaded");
  // A reply without an error code goes back whole; InitXML takes the documents out of it.
  if (!reply.Has(ERROR_CODE)) co_return reply;
  LogManager::AddStep(fmt::format("LoadXMLError-{}", reply.GetInt(ERROR_CODE)));
  D::LogError(D::ALL, "InitFlow - Unable to download game XML data", true);
  throw Way::Barred(Language::GetString(LanguageLink::UI_GETTING_SERVER_DATA_ERROR));
}

engine::Routine GameEntry::InitDLC() {
  LogManager::AddStep("InitDLC");
  auto& assets = GameManager::instance();
  // Both listeners are in place before Init is called. If the download ended within Init, a
  // listener added later would miss it and the wait below would not finish.
  engine::Later<> downloaded;
  assets.onDownloadComplete.Add(this, downloaded);
  assets.onProgressUpdated.Add(this, [](float part) {
    // At a part of 0.25 the bar stands a quarter of the way from ASSETS to DOCUMENTS, and the text
    // gets "25".
    Way::ShowProgress(std::lerp(Way::ASSETS, Way::DOCUMENTS, part),
                      Language::GetString(LanguageLink::UI_GETTING_ASSETS,
                                          {fmt::format("{}", std::nearbyint(part * 100))}));
  });
  assets.Init();
  co_await downloaded;
  // From here the bar belongs to the next stage, and late progress of the assets would pull it
  // back.
  assets.onProgressUpdated.RemoveAll(this);
}

// In a browser each document comes as a text.
engine::Routine GameEntry::InitXML(ServerObject reply) {
  Way::ShowProgress(Way::DOCUMENTS, Language::GetString(LanguageLink::UI_GETTING_SERVER_DATA));
  Benchmark::Start("books_parsed");
  std::vector<XMLBook::Document> documents;
  for (auto& document : reply.GetObjects(XMLS))
    documents.push_back({document.GetText(XML_NAME),
                         AppInfo::IsWeb() ? document.GetText(XML_DATA) : document.GetBytes(XML_DATA)});
  // The contents are in documents by now, so the reply needn't be held through the parsing.
  reply = {};
  auto& books = XMLBook::instance();
  // One wait serves both outcomes. Listening for completion alone would hang when the documents
  // can't be read.
  engine::Later<bool> read;
  books.OnProcessXMLComplete.Add(this, [read] { read(true); });
  books.OnProcessXMLError.Add(this, [read] { read(false); });
  books.LoadFromServerObject(std::move(documents));
  if (!co_await read) {
    D::LogError(
        D::ALL,
        fmt::format("XMLDLC Flow unable to load languages/XML from DLC [client ver: {}]", AppInfo::version),
        true);
    throw Way::Barred(Language::GetString(LanguageLink::UI_DLC_DOWNLOAD_ERROR));
  }
  co_await SliceInitBooks();
  SliceBooksFinalize();
  // Only after the books are made, as they are built from the loaded documents.
  XMLBook::Clear();
}

// The game begins also where the phone's services fail.
void GameEntry::SliceBooksFinalize() try {
  // The steps share one handler, so the first that throws ends the rest: when InitIAP fails,
  // InitAds isn't reached, yet InitXML goes on.
  LogManager::AddStep("SliceBooksFinalize-Start");
  FamiliarBook::preloadFamiliarAssets();
  LogManager::AddStep("SliceBooksFinalize-InitIAP");
  AppInfo::InitIAP();
  Benchmark::Start("dlc_downloaded");
  Way::SendLoadingEnds("dlc_downloaded");
  LogManager::AddStep("InitXML:SliceBooksFinalize:InitAds");
  AppInfo::InitAds();
} catch (const std::exception& error) {
  D::LogError(D::ALL, fmt::format("InitXML::SliceBooksFinalize {}", error.what()), true);
}

engine::Routine GameEntry::SliceInitBooks() {
  LogManager::AddStep("StartSliceBooks");
  // All old books go before the first new one is made. Replacing them one by one would leave old
  // books pointing into ones already gone.
  co_await UnmakeBooks();
  LogManager::AddStep("UpdateSliceProgress");
  // Counted here: the loader counts documents, and not each of them is one book.
  size_t made = 0;
  XMLBook::Progress count = [&](float) {
    // With 54 books the 27th call gives 0.5 and shows 50%. The loader's own figure is ignored.
    float part = float(++made) / float(bookConversions.size());
    Way::ShowProgress(std::lerp(Way::BOOKS, Way::HERO, part),
                      fmt::format("{} {}%", Language::GetString(LanguageLink::UI_LOADING_SERVER_DATA),
                                  std::nearbyint(part * 100)));
  };
  for (const auto& book : bookConversions) co_await book.Init(count);
  LogManager::AddStep("InitXML:StartSliceBooks:Complete");
  Way::SendLoadingEnds("books_parsed");
}

// ---- the hero

engine::RoutineOf<bool> GameEntry::ProcessLogin(ServerObject reply, bool hasFormerSettings) {
  D::Log("::ProcessLogin()");
  LogManager::AddStep("FinishLoginFlow");
  Way::ShowProgress(Way::HERO, Language::GetString(LanguageLink::UI_LOGGING_ENTERING_TOWN));
  Benchmark::Start("town_enter");
  LogManager::AddStep("Parsing Character");
  auto read = Character::fromServerObject(reply);
  co_await NextFrame();
  Current::project().SetCharacter(std::move(read));
  // Null when the login brought no hero; Introduce is then skipped and the result below is false.
  Character* hero = Character::Playing();
  if (hero) Introduce(*hero, hasFormerSettings);
  co_await NextFrame();
  TellCrashReportsOf(hero);
  co_await NextFrame();
  HideLoading();
  AppInfo::userID = reply.GetText(USER_ID);
  AppInfo::playerID = reply.Has(PLAYER_ID) ? reply.GetInt(PLAYER_ID) : -1;
  // A reply without a player id has -1 by now, so it leads to the hero selection even if it holds
  // a hero.
  co_return hero&& AppInfo::playerID != -1 && !reply.GetBool(PLAYER_SHOW_HERO_SELECT);
}

// What this device and the hero have to tell each other.
void GameEntry::Introduce(Character& hero, bool hasFormerSettings) {
  auto& device = Current::device();
  constexpr int begun = 0, newOnThisDevice = 130;
  if (device.characterID == 0 && hero.tutorial.GetState(begun)) hero.tutorial.SetState(newOnThisDevice);
  if (!hasFormerSettings)
    LogManager::Instance().SendLog(
        fmt::format("Character {} was unable to get original shared objects", hero.id), "",
        engine::LogType::Error);

  auto* account = GuestAccount();
  // A stored id ends this early, so the link is only asked for while the device has none.
  if (!account || !device.platformSpecificUserID.get().empty()) return;
  std::string id = account->GetPlatformSpecificUserID();
  if (id.empty()) return;
  device.platformSpecificUserID = id;
  LinkHeroTo(id);
}

void GameEntry::LinkGuest() {
  if (GuestAccount()) LinkHeroTo(Current::device().uid());
}

}  // namespace stelmaran

/*
 * Takes the start from a network check to a guest login, in coroutines that throw Way::Barred when
 * the player can't go on. DoLoadServers yields the Configuration that DoConnectServer needs, and
 * DoServerLogin then speaks over that connection. An empty host stands for no server and ends in
 * the maintenance message. DoLoadServer notes the server in SELECTED_SERVER and on the device, and
 * whether the player chose it in SERVER_SELECTED, which matters again when the connection fails.
 */
#include "startup/ServerConnection.h"

#include <pugixml.hpp>

#include "core/Benchmark.h"
#include "core/D.h"
#include "core/ErrorCode.h"
#include "core/LogManager.h"
#include "core/Lookups.h"
#include "data/AppInfo.h"
#include "data/XMLDLCConfig.h"
#include "data/config/EnvironmentManager.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "data/records/RecordReader.h"
#include "device/PersistentPlayerData.h"
#include "engine/system/Http.h"
#include "net/ServerBook.h"
#include "net/ServerBookData.h"
#include "net/ServerConstants.h"
#include "net/ServerExtension.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/LoadingScreen.h"
#include "startup/Way.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

using engine::NextFrame;
using engine::Routine;
using engine::RoutineOf;
using Configuration = LinkClient::Configuration;

namespace {

std::string Say(std::string_view link) { return Language::GetString(link); }

// Whether the list of versions has this one, for this platform.
bool IsCurrent(const std::string& xml) {
  pugi::xml_document document;
  document.load_string(xml.c_str());
  // The id must match exactly, and the same entry must name this platform: an entry with the right
  // id but only other platforms doesn't count. An empty text has no entries, so the answer is
  // false.
  return std::ranges::any_of(document.document_element().children(), [](pugi::xml_node version) {
    auto platforms = AppInfo::getPlatformTypes(version.attribute("platforms").value());
    return AppInfo::version == version.attribute("id").value() &&
           std::ranges::count(platforms, AppInfo::platform) > 0;
  });
}

// Where a build without a server list connects; no host when it may not.
Configuration DebugServer() {
  if (AppInfo::live()) return {};
  auto setting = [](auto name) {
    return Lookups::Get().configText(fmt::format("debug/gameserver/{}", name));
  };
  return {setting("host"), std::atoi(setting("port").c_str()), setting("zone"),
          EnvironmentManager::instance().GetFlag("useSSL")};
}

Way::Barred Maintenance() {
  return Way::Barred(
      Language::GetString(LanguageLink::UI_CHECKING_SWF_VERSION_MAINTENANCE, {Say(LanguageLink::GAME_NAME)}));
}

// One of the documents that lead to the server. Whoever could change them on their way would get the logins.
RoutineOf<std::string> Fetch(std::string url) {
  if (!engine::Http::IsSafe(url)) {
    D::LogError(D::ALL, fmt::format("Not asked, since anybody could answer in its place: {}", url));
    throw Maintenance();
  }
  auto request = engine::Http::Instance().Get(url);
  co_await Answered(request);
  // A failed request doesn't reach the caller as an empty text: it throws, and the player reads of
  // maintenance.
  if (!request->Error().empty()) throw Maintenance();
  co_return request->Text();
}

}  // namespace

Routine ServerConnection::CheckConnection() {
  constexpr int tries = 5;
  Way::ShowProgress(Way::CONNECTION, Say(LanguageLink::UI_CHECKING_CONNECTION));
  std::string page = EnvironmentManager::instance().GetText("connectionCheckURL");
  for (int i = 0; i < tries; ++i) {
    auto request = engine::Http::Instance().Get(page);
    co_await Answered(request);
    if (request->Error().empty()) co_return;
    D::Log(fmt::format("No connection: {}", request->Error()));
    // Also after the fifth failure, so the message comes five seconds after the first try at the
    // earliest.
    co_await engine::RealSeconds(1);
  }
  throw Way::Barred(Say(LanguageLink::UI_CHECKING_CONNECTION_ERROR));
}

Routine ServerConnection::CheckVersion() {
  Way::ShowProgress(Way::VERSION, Say(LanguageLink::UI_CHECKING_APP_VERSION));
  co_await NextFrame();
  auto request = engine::Http::Instance().Get(AppInfo::GetVersionURL());
  co_await Answered(request);
  // Before the outcome is looked at, so that no path from here on leaves the loading window up.
  HideLoading();
  if (!request->Error().empty()) throw Way::Barred(Say(LanguageLink::UI_CHECKING_APP_VERSION_ERROR));
  D::Log(request->Text());
  if (IsCurrent(request->Text())) co_return;
  co_await NextFrame();
  LogManager::AddStep("Force Update Required");
  GameData::instance().main->ShowBackground();
  Current::windows().ShowErrorCode(ErrorCode::MOBILE_VERSION);  // its button leads to the store
  // The reference turns empty when the dialog is gone, which ends the wait. Without it the throw
  // below would come while the player still reads.
  engine::Until read{[told = engine::Ref(Current::windows().GetLastDialog())] { return !told; }};
  co_await std::move(read);
  throw Way::Barred(ErrorCode::getErrorMessage(ErrorCode::MOBILE_VERSION));
}

RoutineOf<Configuration> ServerConnection::DoLoadServers() {
  GameData::instance().DISPLAY_LOGOS = false;
  LogManager::AddStep("DoLoadServers");
  Way::ShowProgress(Way::SERVERS, Say(LanguageLink::UI_GETTING_SERVER_DATA));
  // Ended by SendLoadingEnds in DoConnectServer, so the time covers fetching the list and the
  // address as well as connecting.
  Benchmark::Start("server_connect");
  SELECTED_SERVER = nullptr;  // its list is made anew
  std::string url = AppInfo::GetServersURL();
  if (url.empty()) co_return DebugServer();
  std::string list = co_await Fetch(url);
  try {
    // Only faulty data is caught here. The Fetch stands before the try, so its exception goes on
    // to the caller.
    ServerBook::Init(*RecordReader::Read<ServerBookData>(list));
  } catch (const DataError& error) {
    D::LogError(fmt::format("The list of servers: {}", error.what()));
    ServerBook::SERVERS.clear();
  }
  co_return co_await DoLoadServer(ServerBook::GetFirstServer(), false);
}

RoutineOf<Configuration> ServerConnection::DoLoadServer(const ServerRef* server, bool selected) {
  if (!server) throw Maintenance();
  SERVER_SELECTED = selected;
  SELECTED_SERVER = server;
  // The instance left by the last session is taken out once, so a further start doesn't return
  // there. Without one, the server's own url is asked.
  auto* instance = server->GetInstance(std::exchange(GameData::instance().SERVER_INSTANCE_ID, ""));
  Current::device().serverID = server->id;
  pugi::xml_document document;
  document.load_string((co_await Fetch(instance ? instance->url : server->url)).c_str());
  pugi::xml_node address = document.document_element();
  // pugixml gives empty texts and a port of 0 for what is absent, so an answer without an ip is
  // turned away by DoConnectServer as an empty host.
  co_return Configuration{address.child_value("ip"), address.child("port").text().as_int(),
                          address.child_value("zone"), EnvironmentManager::instance().GetFlag("useSSL")};
}

Routine ServerConnection::DoConnectServer(Configuration configuration) {
  if (configuration.host.empty()) throw Maintenance();
  LogManager::AddStep("DoConnectServer");
  auto& server = ServerExtension::instance();
  if (server.client()->IsConnected()) co_return;
  Way::ShowProgress(Way::CONNECT, Say(LanguageLink::UI_CONNECTING_TO_SERVER));
  engine::Later<bool> connected;
  // The listener is added before Connect: a result that came at once would otherwise find nobody
  // waiting.
  server.client()->connection.Add(this, connected);
  server.Connect(configuration);
  bool success = co_await connected;
  Way::SendLoadingEnds("server_connect");
  if (success) co_return D::Log("On Connection Succeed");
  // Only a choice of the player's is forgotten. DoLoadServers passes false, so a server it took
  // from the list stays remembered.
  if (SERVER_SELECTED) Current::device().serverID = -1;
  D::LogError(D::ALL, "[ServerConnectivityIssue] Connection to Server Failed", true);
  throw Way::Barred(Say(LanguageLink::UI_CONNECTING_TO_SERVER));
}

// As a guest, until the player has logged in.
Routine ServerConnection::DoServerLogin() {
  auto& server = ServerExtension::instance();
  // One answer serves both events: login gives the data, loginError gives nullopt, and the wait
  // below ends with either.
  engine::Later<std::optional<ServerObject>> answer;
  server.client()->login.Add(this, answer);
  server.client()->loginError.Add(this, [answer](const std::string&) { answer(std::nullopt); });
  Way::ShowProgress(Way::GUEST, Say(LanguageLink::UI_LOGGING_IN));
  server.GuestLogin();
  server.startTimeoutTimer();
  auto data = co_await answer;
  server.stopTimeoutTimer();
  if (!data) {
    D::LogError(D::ALL, "[ServerConnectivityIssue] Server Guest Login Failed", true);
    throw Way::Barred("");
  }
  Benchmark::Start("logged_in");
  LogManager::AddStep("GuestLoginComplete");
  XMLDLCConfig::OverrideWhiteList(data->GetTexts(SERVER_XML_DLC_CONFIG));
  server.serverInstanceID = data->GetText(SERVER_ID);
  // A time that can't be read leaves the date as it was.
  if (auto date = Util::GetDateFromString(data->GetText(SERVER_TIME))) server.setDate(*date);
}

}  // namespace stelmaran

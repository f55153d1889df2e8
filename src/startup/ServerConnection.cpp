#include "startup/ServerConnection.h"

#include <pugixml.hpp>

#include "core/Benchmark.h"
#include "core/D.h"
#include "core/ErrorCode.h"
#include "core/Lookups.h"
#include "data/AppInfo.h"
#include "data/XMLDLCConfig.h"
#include "data/config/EnvironmentManager.h"
#include "data/language/Language.h"
#include "data/records/RecordReader.h"
#include "engine/system/Http.h"
#include "net/ServerBook.h"
#include "net/ServerBookData.h"
#include "net/ServerConstants.h"
#include "net/ServerExtension.h"
#include "net/store/PersistentPlayerData.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/PembroltLogoTween.h"
#include "startup/login/PlatformLoginHandler.h"
#include "store/payments/PaymentUtilityBehaviour.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/title/GameLogo2022.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

using engine::NextFrame;
using engine::Routine;

namespace {

std::string Say(std::string_view link) { return Language::GetString(link); }

// Whether the list of versions has this one, for this platform.
bool IsCurrent(const std::string& xml) {
  pugi::xml_document document;
  document.load_string(xml.c_str());
  return std::ranges::any_of(document.document_element().children(), [](pugi::xml_node version) {
    auto platforms = AppInfo::getPlatformTypes(version.attribute("platforms").value());
    return AppInfo::version == version.attribute("id").value() &&
           std::ranges::count(platforms, AppInfo::platform) > 0;
  });
}

// Where a build without a server list connects; no host when it may not.
LinkClient::Configuration DebugServer() {
  if (AppInfo::live()) return {};
  auto setting = [](auto name) {
    return Lookups::Get().configText(fmt::format("debug/gameserver/{}", name));
  };
  return {setting("host"), std::atoi(setting("port").c_str()), setting("zone"),
          EnvironmentManager::instance().GetFlag("useSSL")};
}

}  // namespace

void ServerConnection::ContinueInitialization() {
  StartRoutine(AppInfo::CheckInternet() ? CheckConnection() : InitLibraries());
}

Routine ServerConnection::CheckConnection() {
  constexpr int tries = 5;
  constexpr double patience = 5;
  ShowProgress(Way::CONNECTION, Say("ui_checking_connection"));
  std::string page = EnvironmentManager::instance().GetText("connectionCheckURL");
  for (int i = 0; i < tries; ++i) {
    auto request = engine::Http::Instance().Get(page, patience);
    co_await Answered(request);
    if (request->Error().empty()) {
      if (AppInfo::IsMobile())
        co_await CheckVersion();
      else
        co_await InitLibraries();
      co_return;
    }
    D::Log(fmt::format("No connection: {}", request->Error()));
    co_await engine::RealSeconds(1);
  }
  HideLoading();
  ServerExtension::instance().Disconnect(Say("ui_checking_connection_error"));
}

Routine ServerConnection::CheckVersion() {
  ShowProgress(Way::VERSION, Say("ui_checking_app_version"));
  co_await NextFrame();
  auto request = engine::Http::Instance().Get(AppInfo::GetVersionURL());
  co_await Answered(request);
  HideLoading();
  if (!request->Error().empty())
    co_return ServerExtension::instance().Disconnect(Say("ui_checking_app_version_error"));
  D::Log(request->Text());
  if (IsCurrent(request->Text())) {
    co_await InitLibraries();
    co_return;
  }
  co_await NextFrame();
  AddBreadcrumb("Force Update Required");
  ShowBackground();
  windows().ShowErrorCode(ErrorCode::MOBILE_VERSION);
}

Routine ServerConnection::InitLibraries() {
  AddBreadcrumb("InitLibraries");
  if (AppInfo::platform == AppInfo::PLATFORM_STEAM) EnableSteamManager(true);
  AppInfo::InitLibraries();
  if (AppInfo::IsMobile() || AppInfo::platform == AppInfo::PLATFORM_PEMBROLT)
    CreatePurchaseBehaviourCallback();
  PlatformLoginHandler::instance().Init();
  co_await NextFrame();
  SendLoadingEnds("init_complete");
  co_await NextFrame();
  auto& root = GameData::instance();
  if (root.DISPLAY_LOGOS && !root.SAVE_STATE->logosDisabled) {
    HideLoading();
    ShowPembroltLogo();
  } else {
    ShowBackground();
    StartRoutine(DoLoadServers());
  }
}

void ServerConnection::EnableSteamManager(bool enable) {
  if (steamManager) steamManager->SetActive(enable);
}

void ServerConnection::CreatePurchaseBehaviourCallback() {
  paymentUtilityBehaviour = engine::Object::New("PurchaseHelperBehaviour")->Add<PaymentUtilityBehaviour>();
}

void ServerConnection::ShowPembroltLogo() {
  auto* logo = windows().AddPembroltLogo();
  logo->COMPLETE.Add(this, [this, logo] {
    logo->object()->Destroy();
    ShowBackground();
    ShowGameLogo();
  });
}

void ServerConnection::ShowGameLogo() {
  auto* logo = windows().AddGameLogo2022();
  logo->COMPLETE.Add(this, [this, logo] {
    logo->object()->Destroy();
    StartRoutine(DoLoadServers());
  });
}

Routine ServerConnection::DoLoadServers() {
  GameData::instance().DISPLAY_LOGOS = false;
  AddBreadcrumb("DoLoadServers");
  ShowProgress(Way::SERVERS, Say("ui_getting_server_data"));
  Benchmark::Start("server_connect");
  SELECTED_SERVER = nullptr;  // its list is made anew
  std::string url = AppInfo::GetServersURL();
  if (url.empty()) co_return DoLoadServer(nullptr, false);
  auto request = engine::Http::Instance().Get(url);
  co_await Answered(request);
  try {
    if (request->Error().empty()) ServerBook::Init(*RecordReader::Read<ServerBookData>(request->Text()));
  } catch (const DataError& error) {
    D::LogError(fmt::format("The list of servers: {}", error.what()));
    ServerBook::SERVERS.clear();
  }
  auto* first = request->Error().empty() ? ServerBook::GetFirstServer() : nullptr;
  first ? DoLoadServer(first, false) : ShowMaintenance();
}

void ServerConnection::DoLoadServer(const ServerRef* server, bool selected) {
  SERVER_SELECTED = selected;
  SELECTED_SERVER = server;
  if (!server) {
    auto configuration = DebugServer();
    return configuration.host.empty() ? ShowMaintenance() : DoConnectServer(configuration);
  }
  auto& root = GameData::instance();
  auto* instance = server->GetInstance(std::exchange(root.SERVER_INSTANCE_ID, ""));
  root.SAVE_STATE->serverID = server->id;
  StartRoutine(LoadConfiguration(instance ? instance->url : server->url));
}

Routine ServerConnection::LoadConfiguration(std::string url) {
  auto request = engine::Http::Instance().Get(url);
  co_await Answered(request);
  pugi::xml_document document;
  document.load_string(request->Text().c_str());
  pugi::xml_node server = document.document_element();
  LinkClient::Configuration configuration{server.child_value("ip"), server.child("port").text().as_int(),
                                          server.child_value("zone"),
                                          EnvironmentManager::instance().GetFlag("useSSL")};
  if (!request->Error().empty() || configuration.host.empty()) co_return ShowMaintenance();
  DoConnectServer(configuration);
}

void ServerConnection::ShowMaintenance() {
  HideLoading();
  windows().ShowError(Language::GetString("ui_checking_swf_version_maintenance", {Say("game_name")}));
}

void ServerConnection::DoConnectServer(const LinkClient::Configuration& configuration) {
  AddBreadcrumb("DoConnectServer");
  auto& server = ServerExtension::instance();
  if (server.client()->IsConnected()) return DoServerLogin();
  ShowProgress(Way::CONNECT, Say("ui_connecting_to_server"));
  server.client()->connection.Once(this, &ServerConnection::OnConnectionResult);
  server.Connect(configuration);
}

void ServerConnection::OnConnectionResult(bool success) {
  SendLoadingEnds("server_connect");
  if (success) {
    D::Log("On Connection Succeed");
    return DoServerLogin();
  }
  if (SERVER_SELECTED) Current::device().serverID = -1;
  HideLoading();
  D::LogError(D::ALL, "[ServerConnectivityIssue] Connection to Server Failed", true);
  ServerExtension::instance().Disconnect(Say("ui_connecting_to_server"));
}

void ServerConnection::DoServerLogin() {
  auto& server = ServerExtension::instance();
  server.client()->login.Once(this, &ServerConnection::OnServerLogin);
  server.client()->loginError.Once(this, &ServerConnection::OnServerLoginError);
  ShowProgress(Way::GUEST, Say("ui_logging_in"));
  server.GuestLogin();
  server.startTimeoutTimer();
}

void ServerConnection::OnServerLogin(const ServerObject& data) {
  Benchmark::Start("logged_in");
  AddBreadcrumb("GuestLoginComplete");
  auto& server = ServerExtension::instance();
  server.stopTimeoutTimer();
  server.client()->loginError.RemoveAll(this);
  XMLDLCConfig::OverrideWhiteList(data.GetTexts(SERVER_XML_DLC_CONFIG));
  server.serverInstanceID = data.GetText(SERVER_ID);
  if (auto date = Util::GetDateFromString(data.GetText(SERVER_TIME))) server.setDate(*date);
  loadsGameData = std::exchange(GameData::instance().RELOAD_SERVER_XML_FILES, true);
  InitLoginProcess();
}

void ServerConnection::OnServerLoginError(const std::string&) {
  D::LogError(D::ALL, "[ServerConnectivityIssue] Server Guest Login Failed", true);
  ServerExtension::instance().Disconnect();
}

}  // namespace stelmaran

#include "startup/Main.h"

#include <nlohmann/json.hpp>

#include "core/D.h"
#include "data/AppInfo.h"
#include "data/Language.h"
#include "data/XMLBook.h"
#include "engine/scene/Scene.h"
#include "engine/system/Resources.h"
#include "net/ServerConstants.h"
#include "net/ServerExtension.h"
#include "net/UserDALC.h"
#include "startup/GameData.h"

namespace stelmaran {

using namespace engine;

namespace {

// Where a build without a server list connects. STELMARAN_SERVER names another one ("127.0.0.1:7500") for
// tests.
LinkClient::Configuration ReadGameServer() {
  auto text = Resources::Instance().Read(ResourceType::Text, "data/config/environment");
  auto environment = nlohmann::json::parse(text.value_or("{}"), nullptr, false);
  auto& server = environment["debug"]["gameserver"];
  if (std::string_view other = std::getenv("STELMARAN_SERVER") ? std::getenv("STELMARAN_SERVER") : "";
      !other.empty()) {
    auto colon = other.find(':');
    server["host"] = other.substr(0, colon);
    server["port"] = std::atoi(other.data() + colon + 1);
  }
  return {server.value("host", ""), server.value("port", 0), server.value("zone", ""),
          environment.value("useSSL", true)};
}

}  // namespace

void Main::OnCreated() {
  GameData::instance().main = this;
  coroutineTimer = object()->GetOrAdd<CoroutineTimer>();
}

void Main::OnFirstFrame() {
  if (!loadingWindow) return;  // a scene without a road
  if (auto texts = Resources::Instance().Read(ResourceType::Layout, "lang/ClientLanguage"))
    Language::Init(*texts);
  GameData::instance().Init();
  ServerExtension::instance().Init();
  auto& root = GameData::instance();
  bool asks = std::exchange(root.DISCONNECTED, false) && !root.RELOG;
  if (asks) return ShowReconnect();
  ContinueInitialization();
}

void Main::ContinueInitialization() {
  reconnect->SetActive(false);
  DoConnectServer();
}

void Main::DoConnectServer() {
  auto& server = ServerExtension::instance();
  if (server.client()->IsConnected()) return DoServerLogin();
  ShowLoading(Language::GetString("ui_connecting_to_server"));
  server.AddEventListener(CustomServerEvent::CLOSE, this, &Main::OnServerClosed);
  server.client()->connection.Add(this, &Main::OnConnected);
  server.Connect(ReadGameServer());
}

void Main::OnConnected(bool success) {
  auto& server = ServerExtension::instance();
  server.client()->connection.Remove(this, &Main::OnConnected);
  if (success) return DoServerLogin();
  HideLoading();
  D::LogError(D::ALL, "[ServerConnectivityIssue] Connection to Server Failed", true);
  server.Disconnect(Language::GetString("ui_connecting_to_server_error"));
}

void Main::DoServerLogin() {
  auto& server = ServerExtension::instance();
  server.client()->login.Add(this, &Main::OnServerLogin);
  server.client()->loginError.Add(this, &Main::OnServerLoginError);
  ShowLoading(Language::GetString("ui_logging_in"));
  server.GuestLogin();
}

void Main::OnServerLogin(const ServerObject& data) {
  auto& server = ServerExtension::instance();
  server.serverInstanceID = data.GetText("serv1");
  if (auto date = Util::GetDateFromString(data.GetText("serv0"))) server.setDate(*date);
  DoLoadGameData();
}

void Main::DoLoadGameData() {
  ShowLoading(Language::GetString("ui_loading_server_data"));
  UserDALC::instance().Once(UserDALC::LOAD_XMLS, this, &Main::OnGameData);
  UserDALC::instance().doLoadXMLs();
}

void Main::OnGameData(const DALCEvent& event) {
  if (event.serverObject.Has(ServerConstants::ERROR_CODE)) return OnBooksError();
  std::vector<XMLBook::Document> documents;
  for (auto& document : event.serverObject.GetObjects(ServerConstants::XMLS))
    documents.push_back({document.GetText(ServerConstants::XML_NAME), document.GetBytes(ServerConstants::XML_DATA)});
  auto& books = XMLBook::instance();
  books.OnProcessXMLComplete.Add(this, &Main::OnBooksLoaded);
  books.OnProcessXMLError.Add(this, &Main::OnBooksError);
  books.LoadFromServerObject(std::move(documents));
}

void Main::OnBooksLoaded() {
  HideLoading();
  serverTxt->object()->SetActive(true);
  serverTxt->SetText(Language::GetString("ui_server") + ": " + ServerExtension::instance().serverInstanceID);
}

void Main::OnBooksError() {
  ServerExtension::instance().Disconnect(Language::GetString("ui_loading_server_data_error"));
}

void Main::OnServerLoginError(const std::string&) {
  D::LogError(D::ALL, "[ServerConnectivityIssue] Server Guest Login Failed", true);
  OnServerClosed();
}

void Main::OnServerClosed() { ServerExtension::instance().Disconnect(); }

void Main::ShowReconnect() {
  errorTxt->SetText(GameData::instance().DISCONNECT_ERROR_MESSAGE);
  reconnect->SetActive(true);
}

void Main::HideBackground() {
  if (background) background->Destroy();
}

void Main::Logout(bool relog, bool) { ServerExtension::instance().Disconnect("", relog); }

void Main::ShowLoading(const std::string& text) {
  if (!loadingWindow) return;
  loadingWindow->SetText(text);
  if (!loadingWindow->visible) loadingWindow->Show();
}

void Main::HideLoading() {
  if (loadingWindow) loadingWindow->Hide();
}

void Main::OnConnectionClosed(const std::string& error, bool relog, const std::string& serverInstanceID,
                              int duelCharID, int brawlIndex) {
  auto& root = GameData::instance();
  if (std::exchange(root.DISCONNECTED, true)) return;
  root.DISCONNECT_ERROR_MESSAGE = error.empty() ? Language::GetString("ui_disconnected_error") : error;
  root.RELOG = relog;
  root.SERVER_INSTANCE_ID = serverInstanceID;
  root.DUEL_CHAR_ID = duelCharID;
  root.BRAWL_INDEX = brawlIndex;
  D::Log(
      D::ALL,
      fmt::format("Main OnConnectionClosed - Error: {} - relog: {} - serverInstance: {} - duelCharID: {} - "
                  "brawlIndex: {}",
                  root.DISCONNECT_ERROR_MESSAGE, relog, serverInstanceID, duelCharID, brawlIndex),
      true);
  root.Clear();
  Scene::Load("Main");
}

}  // namespace stelmaran

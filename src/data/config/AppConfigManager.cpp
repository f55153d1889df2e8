#include "data/config/AppConfigManager.h"

#include <pugixml.hpp>

#include "core/D.h"
#include "data/AppInfo.h"
#include "data/config/EnvironmentManager.h"
#include "data/platform/PlatformUtil.h"
#include "engine/system/Http.h"

namespace stelmaran {

namespace {

std::string LocalTime() {
  std::time_t now = std::time(nullptr);
  char text[sizeof "yyyyMMddHHmmss"];
  std::strftime(text, sizeof text, "%Y%m%d%H%M%S", std::localtime(&now));
  return text;
}

}  // namespace

AppConfigManager& AppConfigManager::instance() {
  static AppConfigManager manager;
  return manager;
}

engine::Routine AppConfigManager::Initialize() {
  // The time keeps caches on the way from answering with an old document.
  std::string address =
      fmt::format("{}{}.json?x-stelmaran-rpg={}", EnvironmentManager::instance().GetText("dlcPinningURL"),
                  NameOf(PlatformUtil::GetBuildPlatform()), LocalTime());
  D::Log("Initializing DLC Version " + address);
  auto request = engine::Http::Instance().Get(address);
  co_await Answered(request);

  std::string error = request->Error();
  auto document = nlohmann::json::parse(request->Text(), nullptr, false);
  if (error.empty() && !document.is_object()) error = "the document can't be read";
  if (!error.empty()) co_return D::Log("Error requesting current DLC version: " + error);
  D::Log("DLC Version Download Complete");
  config = std::move(document);
}

std::string AppConfigManager::ClientKey() {
  std::string version = AppInfo::version;
  std::replace(version.begin(), version.end(), '.', '_');
  return fmt::format("DLC_{}_{}", NameOf(PlatformUtil::GetBuildPlatform()), version);
}

std::optional<std::string> AppConfigManager::GetDLCVersion(std::string_view clientKey) const {
  auto versions = config.find("dlcver");
  if (versions == config.end() || !versions->is_object()) return {};
  auto version = versions->find(clientKey);
  if (version == versions->end() || !version->is_string()) return {};
  return version->get<std::string>();
}

AppData AppData::fromXml(std::string xml) {
  pugi::xml_document document;
  document.load_string(xml.c_str());
  pugi::xml_node own, common;
  for (pugi::xml_node platform : document.document_element().children("platform")) {
    if (own && common) break;
    auto types = platform.attribute("types");
    if (!types) common = platform;
    if (types && std::ranges::count(AppInfo::getPlatformTypes(types.value()), AppInfo::platform))
      own = platform;
  }
  auto read = [&](const char* name) -> std::string {
    auto value = own.child(name) ? own.child(name) : common.child(name);
    return value.child_value();
  };
  return {read("versionUrl"), read("serversUrl"), read("contentUrl")};
}

}  // namespace stelmaran

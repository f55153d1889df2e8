// Walks bring their own practice server, so that it can go away and come back: "server start", "server stop".
#include <cstdlib>

#include "engine/system/Walk.h"
#include "practice/PracticeServer.h"

namespace {

std::string Serve(const std::vector<std::string>& words) {
  static std::unique_ptr<practice::PracticeServer> server;
  static practice::PracticeServer::Settings settings;  // keeps the port when it comes back
  if (words.at(1) == "stop") {
    server.reset();
  } else {
    server = std::make_unique<practice::PracticeServer>(settings);
    settings.port = server->Port();
    setenv("STELMARAN_SERVER", fmt::format("127.0.0.1:{}", settings.port).c_str(), true);
  }
  return "";
}

const bool serverWord = engine::Walk::Words().emplace("server", Serve).second;

}  // namespace

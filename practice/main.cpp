#include <csignal>
#include <iostream>

#include "practice/PracticeServer.h"

// practice-server [--port N] [--http N] [--data FOLDER] [--root FOLDER] [--seed N] [--spoil SEED]
int main(int argc, char** argv) try {
  practice::PracticeServer::Settings settings{.port = 7410, .http = 7411, .data = "build/practice"};
  std::optional<unsigned> spoil;
  std::map<std::string, std::function<void(const char*)>> options{
      {"--port", [&](auto value) { settings.port = std::stoi(value); }},
      {"--http", [&](auto value) { settings.http = std::stoi(value); }},
      {"--data", [&](auto value) { settings.data = value; }},
      {"--root", [&](auto value) { settings.root = value; }},
      {"--spoil", [&](auto value) { spoil = std::stoi(value); }},
      {"--seed", [&](auto value) { settings.seed = std::stoi(value); }}};
  for (int i = 1; i < argc; i += 2) {
    auto option = options.find(argv[i]);
    if (option == options.end() || i + 1 == argc)
      throw std::runtime_error(std::string("what is ") + argv[i] + "?");
    option->second(argv[i + 1]);
  }

  sigset_t ends;
  sigemptyset(&ends);
  for (int signal : {SIGINT, SIGTERM}) sigaddset(&ends, signal);
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // before the server's thread, which inherits it
  practice::PracticeServer server(settings);
  if (spoil) server.Spoil(*spoil);
  std::cout << fmt::format("practice server ready: link {}, http {}", server.Port(), server.HttpPort())
            << std::endl;
  int signal;
  sigwait(&ends, &signal);
} catch (const std::exception& error) {
  std::cerr << "practice server: " << error.what() << std::endl;
  return 1;
}

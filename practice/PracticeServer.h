#pragma once
#include <filesystem>

namespace practice {

class World;

// A small game server on this machine, for playing and for tests. It runs on a thread of its own from its
// creation to its destruction; whoever is connected then sees the line break.
class PracticeServer {
 public:
  struct Settings {
    int port = 0, http = 0;      // 0: any free one
    std::filesystem::path data;  // the folder of the players' file; empty: forget them at the end
    std::filesystem::path root = "practice/world";  // what the HTTP side hands out
    unsigned seed = 1;
    std::string certificate, key;  // PEM texts; with them the link is encrypted
  };
  explicit PracticeServer(const Settings& settings);
  ~PracticeServer();

  int Port(int instance = 1) const;  // it poses as two
  int HttpPort() const;
  // Runs it on the server's thread and waits for its end: to look into the world, or to make trouble.
  void Do(const std::function<void(World&)>& task);
  void Spoil(unsigned seed);  // from now on, all that it says goes through a Spoiler
  // Does what has become due because the wall clock was moved on. True if that, or a task, may have made news
  // since the last call.
  bool CatchUp();

 private:
  struct Inside;
  std::unique_ptr<Inside> inside;
};

}  // namespace practice

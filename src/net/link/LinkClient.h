#pragma once
#include "engine/core/Event.h"
#include "net/ServerObject.h"

namespace stelmaran {

// The client's end of the link to a game server. The socket has a thread of its own; what it hears waits
// until the frame asks for it. A client that was disconnected or destroyed delivers nothing more.
class LinkClient : public engine::Mortal {
 public:
  struct Configuration {
    std::string host;
    int port = 0;
    std::string zone;
    bool useSSL = true;                          // plain goes only to this machine itself
    std::chrono::milliseconds patience{15'000};  // twice this long without a sign of life means lost
  };
  struct Room {
    int id;
    std::string name;
  };

  ~LinkClient() override;
  void Connect(const Configuration& configuration);
  void Disconnect();
  bool IsConnected() const { return connected; }
  bool IsReceiving() const;  // a message that has not arrived whole
  void Login(const std::string& user, const std::string& password, const std::string& zone,
             const ServerObject& params);
  void Send(std::string_view command, const ServerObject& params, const Room* room = nullptr);
  // A room stays until the server says that the player left it.
  const Room* GetRoom(int id) const;
  // While the game data is awaited, one message may be as large as all of it.
  void ExpectGameData(bool expect);

  // Raises, in the order in which they came, all events that have arrived.
  void ProcessEvents();
  engine::Event<bool> connection;  // whether it succeeded
  engine::Event<> connectionLost;
  engine::Event<const ServerObject&> login;  // the data of the reply
  engine::Event<const std::string&> loginError;
  engine::Event<const ServerObject&> extensionResponse;  // with "cmd" and "params"

  // On a stepped clock the lines rest until this is called between two frames. It sends what was written, and
  // waits for all that the server has to say; without news from there, only if something was written.
  static void Exchange(bool serverHasNews);

 private:
  class Line;
  struct Arrival;
  void Deliver(const Arrival& arrival);
  void Write(const ServerObject& message);

  static inline std::vector<std::weak_ptr<Line>> steppedLines;

  std::shared_ptr<Line> line;  // none while disconnected
  bool connected = false;
  std::map<int, Room> rooms;
};

}  // namespace stelmaran

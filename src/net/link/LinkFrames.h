#pragma once
#include "net/ServerObject.h"

namespace stelmaran {

// The messages of the link, from either side. Each is an object with its "type".
enum class LinkMessage {
  Extension,   // "cmd", "params", "room": requests, replies and pushes
  Login,       // "user", "password", "zone", "params"; answered with "params"
  LoginError,  // "error"
  JoinRoom,    // "room", "name"; before the first push that names the room
  LeaveRoom,   // "room"
};

// Begins with the size, whose top bit says that the rest is a zlib stream. An empty frame is a sign of life,
// which the server answers with one of its own.
std::string LinkFrame(const ServerObject& message);

// Cuts what arrives into messages and refuses what no honest peer sends.
class LinkFrameReader {
 public:
  static constexpr size_t request = 1 << 20, reply = 32 << 20, gameData = 64 << 20, unpacked = 128 << 20;

  explicit LinkFrameReader(std::function<void(const ServerObject&)> receive,
                           std::function<void()> signOfLife = {})
      : receive(std::move(receive)), signOfLife(std::move(signOfLife)) {}
  // False at the first breach; nothing of that frame or after it is received.
  bool Read(std::string_view bytes, size_t limit = request);
  bool HasPart() const { return !rest.empty(); }  // of a message that is still arriving

 private:
  std::function<void(const ServerObject&)> receive;
  std::function<void()> signOfLife;
  std::string rest;
};

}  // namespace stelmaran

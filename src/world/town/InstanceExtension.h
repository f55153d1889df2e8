#pragma once
#include "net/ServerObject.h"

namespace stelmaran {

// What is said in the server's room of a place: who comes and goes, and where everybody walks.
class InstanceExtension {
 public:
  void DoPlayerExit();
  void DoPlayerMovement(int tileID, float speedMult);

  int roomID = 0, zoneID = 0;  // as the server named them on entering; nothing is sent without a room

 private:
  void Send(int action, ServerObject params = {});
};

}  // namespace stelmaran

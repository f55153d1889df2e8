#pragma once
#include "engine/motion/Routine.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

// What the server answers to a request, for a routine to await:
//   ServerObject reply = co_await Reply(players.doLoginEmail(email, digest));
// A server that never answers ends the session, and the routine with it.
inline engine::Later<ServerObject> Reply(Request request) {
  engine::Later<ServerObject> reply;
  request.Await(reply);
  return reply;
}

}  // namespace stelmaran

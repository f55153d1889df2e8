/*
 * Turns the server's list of seen flags into a map keyed by position, so the first flag is step 0.
 */
#include "ui/menu/Tutorial.h"

#include "net/ServerConstants.h"
#include "net/ServerObject.h"

namespace stelmaran {

Tutorial Tutorial::fromServerObject(const ServerObject& params) {
  Tutorial tutorial;
  int id = 0;
  for (bool seen : params.GetBools(ServerConstants::CHARACTER_TUTORIAL)) tutorial.states[id++] = seen;
  return tutorial;
}

}  // namespace stelmaran

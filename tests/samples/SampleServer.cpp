/*
 * Answers a single request as the practice server would, with a session made just for it, in which
 * the named hero is already playing.
 */
#include "tests/samples/SampleServer.h"

#include "practice/Answers.h"
#include "practice/SampleAccounts.h"

using namespace stelmaran;

ServerObject SampleReply(practice::World& world, const std::string& hero, int area, int action,
                         const ServerObject& request) {
  practice::Session session(world);
  session.hero = world.HeroRecord(practice::HeroNamed(world, hero));
  session.atConsole = hero == "Warden";
  return *practice::Answers::To(session, area, action, request);
}

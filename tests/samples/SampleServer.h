#pragma once
#include <future>

#include "practice/World.h"

// What a task makes of a fresh practice world, for samples that need a server's words. Like all of a server's
// work it is done on another thread, and is no part of the frame's own time.
auto FromSampleServer(auto task) {
  return std::async(std::launch::async,
                    [&] {
                      practice::World world({}, "practice/world", 1);
                      return task(world);
                    })
      .get();
}

// How that world answers one of its cast. The warden sits at the console.
stelmaran::ServerObject SampleReply(practice::World& world, const std::string& hero, int area, int action,
                                    const stelmaran::ServerObject& request = {});

#pragma once
#include <stdexcept>

#include "engine/motion/Routine.h"

// What the stages of the way into the game share. Main tells the whole way.
namespace stelmaran::Way {

// Thrown by a stage that can't go on: the start begins anew and says why.
struct Barred : std::runtime_error {
  using runtime_error::runtime_error;
};

// How much of the whole way lies behind when a step begins, by the time that each takes.
constexpr float CONNECTION = 0.02f, VERSION = 0.04f, SERVERS = 0.08f, CONNECT = 0.15f, GUEST = 0.2f,
                ACCOUNT = 0.25f, GAME_DATA = 0.3f, ASSETS = 0.35f, DOCUMENTS = 0.45f, BOOKS = 0.5f, HERO = 1;
void ShowProgress(float done, const std::string& text);

// A message whose button is the only way on, so the back key takes it, too.
engine::Routine Confirm(std::string title, std::string text, std::string button);

// Ends a measured phase and tells the publisher how long it took.
void SendLoadingEnds(const std::string& phase);

}  // namespace stelmaran::Way

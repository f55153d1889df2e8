#pragma once
#include <filesystem>

#include "engine/motion/Routine.h"

// What walks, sheets and the random player have in common.
namespace driver {

// Plays that in the player's place and ends the program: with 1 if it fails or a fault was noted. Without a
// display the clock is stepped, and every run is the same: it begins on Wednesday, 10 June 2026, at noon.
void Run(engine::Routine play);

bool IsAtRest();               // no window slides, no gate is shut
engine::Routine ComeToRest();  // waits for that, but not for ever
engine::Routine Shoot(std::filesystem::path png);
// Inspects the screen, and notes as a fault what is new and is still so a moment later.
engine::Routine NoteFindings(std::string where);
void ListenToSounds();

}  // namespace driver

#pragma once
#include <functional>
#include <string>

// The items, beasts and texts of the sample world, for screens that are shown without a server.
void LoadSampleWorld();
// Anew, and each document may be changed first. No hero must be playing.
void LoadChangedSampleWorld(const std::function<void(const std::string& name, std::string& text)>& change);
// The sample world, and one of its folk is the hero who plays.
void PlaySampleHero();

#pragma once
#include <functional>
#include <string>

#include "ui/framework/Sample.h"

// The items, beasts and texts of the sample world, for screens that are shown without a server.
void LoadSampleWorld();
// Anew, and each document may be changed first. No hero must be playing.
void LoadChangedSampleWorld(const std::function<void(const std::string& name, std::string& text)>& change);
// The sample world, and one of its folk is the hero who plays.
void PlaySampleHero();
// A sample that opens once that hero plays.
stelmaran::Sample OfSampleHero(const std::string& name, stelmaran::Sample::Open open);

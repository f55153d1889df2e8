#pragma once

// The items, beasts and texts of the sample world, for screens that are shown without a server.
void LoadSampleWorld();
// The same, and one of its folk is the hero who plays.
void PlaySampleHero();

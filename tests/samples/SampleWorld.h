#pragma once

// The items, beasts and texts of the sample world, for screens that are shown without a server.
void LoadSampleWorld();
bool IsSampleWorldLoaded();  // a long book takes some frames
// The same, and one of its folk is the hero who plays.
void PlaySampleHero();

#pragma once

// The items, beasts and texts of the sample world, for screens that are shown without a server.
void LoadSampleWorld();
bool IsSampleWorldLoaded();  // a long book takes some frames

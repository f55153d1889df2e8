// Carries the engine's precompiled header.

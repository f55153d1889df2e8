// Carries the precompiled header that all folders above the engine share.

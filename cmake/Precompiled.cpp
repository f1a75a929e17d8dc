// Carries the precompiled headers; it has nothing of its own to compile.

// Part of every program that runs under the sanitizers. Graphics drivers and what they bring along keep a
// little memory to the end; only they are named here, never code of our own.

extern "C" const char* __lsan_default_suppressions();

extern "C" const char* __lsan_default_suppressions() {
  return "leak:_dri.so\n"
         "leak:libgallium\n"
         "leak:libLLVM\n"
         "leak:libEGL\n"
         "leak:libGLX\n"
         "leak:libwayland\n"
         "leak:libX11\n"
         "leak:libdbus\n";
}

// A library that is loaded later may have variables for each thread. Where the system has put them, the
// checker guesses from their address, and crashes at the end when it guesses wrong; without that it finds
// them as memory that the loader has asked for.
extern "C" const char* __asan_default_options();

extern "C" const char* __asan_default_options() {
  return "intercept_tls_get_addr=0";
}

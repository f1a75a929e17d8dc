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

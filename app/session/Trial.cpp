#include "app/session/Trial.h"

#include <cstdio>
#include <stdexcept>

namespace app {

int RunTrial(const char* usage, const std::function<bool()>& run) {
  try {
    return run() ? 0 : 1;
  } catch (const std::invalid_argument&) {
    std::fputs(usage, stderr);
    return 2;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}

}  // namespace app

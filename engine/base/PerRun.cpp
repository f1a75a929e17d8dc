#include "engine/base/PerRun.h"

#include <vector>

namespace engine {
namespace {

struct Reset {
  void (*reset)(void*);
  void* value;
};

std::vector<Reset>& Resets() {
  static std::vector<Reset> resets;
  return resets;
}

}  // namespace

void detail::ResetLater(void (*reset)(void*), void* value) {
  Resets().push_back({reset, value});
}

void ResetStatics() {
  // A value that goes may touch others on its way out and so bring them back; those go too.
  while (!Resets().empty()) {
    const Reset last = Resets().back();
    Resets().pop_back();
    last.reset(last.value);
  }
}

}  // namespace engine

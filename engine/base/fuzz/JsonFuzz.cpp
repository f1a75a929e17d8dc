// Whatever bytes come in, both grammars end, and what they read can be written and read again.

#include <cstdlib>

#include "engine/base/Json.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size) {
  using namespace engine;
  const std::string_view text(reinterpret_cast<const char*>(bytes), size);
  for (const bool isLenient : {false, true}) {
    const auto value = ReadJson(text, {.isLenient = isLenient});
    if (!value) continue;
    const std::string written = WriteJson(*value);
    const auto again = ReadJson(written);
    if (!again || WriteJson(*again) != written) std::abort();
  }
  return 0;
}

#pragma once

#include <cstdint>

namespace core {

// What a processor is built to run.
enum class ABI : int32_t { ARMv7 = 0, ARM64 = 1, x86 = 2, x86_64 = 3, ARM = 0, ARM32 = 0, ARMv8 = 1 };

}  // namespace core

#pragma once

#include <cstdint>

namespace core {

struct Color32 {
  uint8_t r = 0;
  uint8_t g = 0;
  uint8_t b = 0;
  uint8_t a = 0;

  constexpr bool operator==(const Color32&) const = default;
};

}  // namespace core

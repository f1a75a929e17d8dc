#pragma once

#include <bit>
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

namespace core {

// Integers as rows of bits. Negative ones count as the bits that hold them.
class Bitwise {
 public:
  // How many zeros stand below the lowest bit that is set; all of them for 0.
  static constexpr int CTZ(std::integral auto bits) { return std::countr_zero(Unsigned(bits)); }
  // The lowest bit that is set, alone.
  template <std::integral T>
  static constexpr T LSB(T bits) {
    return static_cast<T>(bits & (0 - Unsigned(bits)));
  }
  // Says goodbye to that bit.
  template <std::integral T>
  static constexpr T LSBye(T bits) {
    return static_cast<T>(bits & (Unsigned(bits) - 1));
  }
  static constexpr int NOT(std::integral auto self) { return self == 0; }

  // Flags are members of an enumeration, or plain integers. Every value has the flag 0.
  static constexpr bool HasFlag(std::integral auto self, auto flag) {
    return Mask(self, flag) == Widened(self, flag);
  }
  template <std::integral T>
  static constexpr T Mask(T self, auto mask) {
    return self & Widened(self, mask);
  }
  static constexpr void SetFlag(std::integral auto& self, auto flag, bool set = true) {
    set ? self |= Widened(self, flag) : self &= ~Widened(self, flag);
  }
  static constexpr void ClearFlag(std::integral auto& self, auto flag) { SetFlag(self, flag, false); }
  static constexpr void ToggleFlag(std::integral auto& self, auto flag) { self ^= Widened(self, flag); }

  // "00ab0f", two digits a byte.
  static std::string ToHexString(std::string_view bytes) {
    std::string text;
    text.reserve(2 * bytes.size());
    for (const unsigned char byte : bytes) {
      text += GetNybbleHex(byte >> 4);
      text += GetNybbleHex(byte & 15);
    }
    return text;
  }

 private:
  template <std::integral T>
  static constexpr auto Unsigned(T bits) {
    return static_cast<std::make_unsigned_t<T>>(bits);
  }
  // Through its own integer, so that a negative flag fills the wider one.
  template <std::integral T, class Flag>
  static constexpr T Widened(T, Flag flag) {
    if constexpr (std::is_enum_v<Flag>) {
      return static_cast<T>(static_cast<std::underlying_type_t<Flag>>(flag));
    } else {
      return static_cast<T>(flag);
    }
  }
  static constexpr char GetNybbleHex(int b) { return "0123456789abcdef"[b]; }
};

}  // namespace core

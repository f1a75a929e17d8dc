#pragma once

#include <cstdint>
#include <cstring>
#include <string_view>

namespace core {

// As `==` says, but without a call for the short texts that most keys are.
inline bool IsSameText(std::string_view a, std::string_view b) {
  const size_t size = a.size();
  if (size != b.size()) return false;
  // Their first and their last bytes, which may overlap.
  const auto endsAreSame = [&]<class Number>(Number) {
    const auto differences = [&](size_t from) {
      Number ofA, ofB;
      std::memcpy(&ofA, a.data() + from, sizeof(Number));
      std::memcpy(&ofB, b.data() + from, sizeof(Number));
      return ofA ^ ofB;
    };
    return (differences(0) | differences(size - sizeof(Number))) == 0;
  };
  if (size >= 8 && size <= 16) return endsAreSame(uint64_t{});
  if (size >= 4 && size < 8) return endsAreSame(uint32_t{});
  return a == b;
}

// Always the same for the same text, since it decides the order in which maps are walked. An empty text
// gives 0.
inline int HashText(std::string_view text) {
  const auto mix = [](uint64_t a, uint64_t b) {
    __extension__ using Wide = unsigned __int128;
    const Wide product = static_cast<Wide>(a ^ 0x9E3779B97F4A7C15u) * (b ^ 0xD1B54A32D192ED03u);
    return static_cast<uint64_t>(product) ^ static_cast<uint64_t>(product >> 64);
  };
  const auto load = [](const char* from, auto value) -> uint64_t {
    std::memcpy(&value, from, sizeof(value));
    return value;
  };

  const char* rest = text.data();
  size_t size = text.size();
  if (size == 0) return 0;
  uint64_t hash = size;
  for (; size > 16; rest += 16, size -= 16) {
    hash = mix(hash ^ load(rest, uint64_t{}), load(rest + 8, uint64_t{}));
  }
  // What is left is read from both of its ends, which may overlap.
  if (size >= 8) {
    hash = mix(hash ^ load(rest, uint64_t{}), load(rest + size - 8, uint64_t{}));
  } else if (size >= 4) {
    hash = mix(hash ^ load(rest, uint32_t{}), load(rest + size - 4, uint32_t{}));
  } else {
    hash = mix(hash ^ load(rest, uint8_t{}),
               load(rest + size / 2, uint8_t{}) << 8 | load(rest + size - 1, uint8_t{}));
  }
  return static_cast<int>(hash ^ hash >> 32);
}

}  // namespace core

#pragma once

#include <stdexcept>

namespace engine {

// A text that doesn't say what was asked of it.
struct FormatError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// A number that the type asked for can't hold.
struct OverflowError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// A value of a kind that doesn't turn into the one asked for.
struct CastError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

}  // namespace engine

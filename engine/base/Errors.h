#pragma once

#include <stdexcept>

namespace engine {

// Something could not be read as what was asked for.
struct ConversionError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// A text that doesn't say it.
struct FormatError : ConversionError {
  using ConversionError::ConversionError;
};

// A number that the type can't hold.
struct OverflowError : ConversionError {
  using ConversionError::ConversionError;
};

// A value of a kind that never turns into the other.
struct CastError : ConversionError {
  using ConversionError::ConversionError;
};

}  // namespace engine

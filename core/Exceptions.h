#pragma once

#include <exception>
#include <stdexcept>

namespace core {

// For what should never happen.
struct UnanticipatedException : std::logic_error {
  using std::logic_error::logic_error;
};

// A failure that whoever hears of it may want to know, but that the log leaves out.
struct FauxException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Several failures as one: a line each, in the order in which they came.
struct MultiException : std::runtime_error {
  MultiException(const std::exception_ptr& first, const std::exception_ptr& next);
};

}  // namespace core

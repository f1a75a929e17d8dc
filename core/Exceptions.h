#pragma once

#include <concepts>
#include <exception>
#include <stdexcept>
#include <utility>

namespace core {

// For what should never happen, or for a failure that nobody has foreseen.
struct UnanticipatedException : std::logic_error {
  using std::logic_error::logic_error;
  explicit UnanticipatedException(std::exception_ptr inner)
      : std::logic_error("Unanticipated exception case!"), Inner(std::move(inner)) {}
  UnanticipatedException() : std::logic_error("(no details were provided)") {}

  std::exception_ptr Inner;
};

// A failure that whoever hears of it may want to know, but that the log leaves out.
struct FauxException : std::runtime_error {
  using std::runtime_error::runtime_error;
  explicit FauxException(std::exception_ptr inner)
      : std::runtime_error("(inner exception has been silenced)"), Inner(std::move(inner)) {}
  FauxException() : std::runtime_error("(faux exception, please disregard)") {}

  // Hides any failure from the log; one that is hidden already stays as it is.
  static std::exception_ptr Silence(const std::exception_ptr& other);

  std::exception_ptr Inner;
};

// Several failures as one: a line each, in the order in which they came.
struct MultiException : std::runtime_error {
  MultiException(const std::exception_ptr& first, const std::exception_ptr& next);

  template <std::same_as<std::exception_ptr>... Others>
  static MultiException Create(const std::exception_ptr& top, const std::exception_ptr& next,
                               const Others&... theRest) {
    if constexpr (sizeof...(theRest) == 0) {
      return {top, next};
    } else {
      return {top, std::make_exception_ptr(Create(next, theRest...))};
    }
  }

  std::exception_ptr Inner;  // the first one
};

struct Exceptions {
  static std::exception_ptr Silenced(const std::exception_ptr& failure) {
    return FauxException::Silence(failure);
  }
};

}  // namespace core

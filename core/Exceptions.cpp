/*
 * Describes, hides and joins failures that are passed around as exception pointers. To learn what
 * a pointer holds, the code rethrows it and catches it by type.
 */
#include "core/Exceptions.h"

#include "engine/base/TypeName.h"

namespace core {
namespace {

std::string Describe(const std::exception_ptr& failure) {
  try {
    std::rethrow_exception(failure);
  } catch (const MultiException& several) {
    // Caught before its base std::exception; its text already has a line for each failure, type
    // names included, so it is taken as it is.
    return several.what();
  } catch (const std::exception& one) {
    return engine::TypeNameOf(one) + ": " + one.what();
  }
}

}  // namespace

std::exception_ptr FauxException::Silence(const std::exception_ptr& other) {
  // Shared by all calls that have no failure to hide.
  static const std::exception_ptr nothing = std::make_exception_ptr(FauxException());
  if (!other) return nothing;
  try {
    std::rethrow_exception(other);
  } catch (const FauxException&) {
    return other;
  } catch (...) {
    return std::make_exception_ptr(FauxException(other));
  }
}

// Create(a, b, c) passes a MultiException of b and c as next, which adds its two lines below that
// of a.
MultiException::MultiException(const std::exception_ptr& first, const std::exception_ptr& next)
    : std::runtime_error(Describe(first) + "\n" + Describe(next)), Inner(first) {}

}  // namespace core

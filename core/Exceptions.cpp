#include "core/Exceptions.h"

#include "engine/base/TypeName.h"

namespace core {
namespace {

std::string Describe(const std::exception_ptr& failure) {
  try {
    std::rethrow_exception(failure);
  } catch (const MultiException& several) {
    return several.what();
  } catch (const std::exception& one) {
    return engine::TypeNameOf(one) + ": " + one.what();
  }
}

}  // namespace

MultiException::MultiException(const std::exception_ptr& first, const std::exception_ptr& next)
    : std::runtime_error(Describe(first) + "\n" + Describe(next)) {}

}  // namespace core

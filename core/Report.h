#pragma once

#include <string_view>

#include "engine/base/Log.h"
#include "engine/base/TypeName.h"

namespace core {

// What the library has to say when something is wrong, with the name of the type that says it in front.
template <class T>
void Warn(std::string_view message) {
  engine::Log::Warning(("[" + engine::TypeName<T>() + "] ").append(message));
}

}  // namespace core

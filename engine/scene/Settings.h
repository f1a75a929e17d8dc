#pragma once

#include <string>
#include <string_view>

#include "engine/base/Type.h"

namespace engine {

// Reads fields, one a line, into a record; those that are not named stay as they are. Throws a ContentError
// for the first that is wrong, when all others have been read.
void ReadSettings(std::string_view text, const std::string& file, const Type& type, void* record);

// The record in `content/settings/NAME.settings`. Throws a ContentError.
template <class T>
T LoadSettings(const std::string& name);
// The same into one that exists.
template <class T>
void LoadSettings(const std::string& name, T& record);

namespace detail {
void LoadSettings(const std::string& name, const Type& type, void* record);
}

template <class T>
T LoadSettings(const std::string& name) {
  T record;
  LoadSettings(name, record);
  return record;
}

template <class T>
void LoadSettings(const std::string& name, T& record) {
  detail::LoadSettings(name, TypeOf<T>(), &record);
}

}  // namespace engine

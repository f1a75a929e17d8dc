#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

namespace engine {

// A type's name as people write it: without namespaces, which are the lower-case parts, and with a point
// between a type and one nested in it. "Shelf", "CashRegister.State", "vector<uint>".
const std::string& TypeName(const std::type_info& type);

template <class T>
const std::string& TypeName() {
  static const std::string& name = TypeName(typeid(T));
  return name;
}

// The dynamic type of an object.
template <class T>
const std::string& TypeNameOf(const T& object) {
  return TypeName(typeid(object));
}

}  // namespace engine

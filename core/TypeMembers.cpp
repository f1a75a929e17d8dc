/*
 * Tells the engine's and glm's own value types by their names, looking through nested lists first.
 */
#include "core/TypeMembers.h"

namespace core {

bool TypeMembers::IsEngineStruct(const Type* type) {
  while (IsArrayOrList(type)) type = GetListElementType(type);
  if (!type || type->form != engine::Form::Written) return false;
  const std::string_view name = type->id->name();  // with its namespace in front
  // In Itanium mangling N opens a nested name and the number is the length of the namespace's
  // name.
  return name.starts_with("N6engine") || name.starts_with("N3glm");
}

}  // namespace core

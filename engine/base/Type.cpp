#include "engine/base/Type.h"

namespace engine {

// "... [with auto Member = &game::Shelf::Capacity; ...]": the last word, without a private member's mark.
std::string detail::MemberName(std::string_view function) {
  const size_t start = function.find('&');
  std::string_view member = function.substr(start, function.find_first_of(";]", start) - start);
  member.remove_prefix(member.rfind(':') + 1);
  if (member.ends_with('_')) member.remove_suffix(1);
  return std::string(member);
}

const Field* Type::FindField(std::string_view fieldName) const {
  for (const Field& field : fields) {
    if (field.name == fieldName) return &field;
  }
  return nullptr;
}

}  // namespace engine

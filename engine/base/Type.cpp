/*
 * Builds the run-time description of a type: member names are cut out of compiler-made function
 * names, paired with offsets and kept in a Type, where FindField looks them up by name.
 */
#include "engine/base/Type.h"

#include <iterator>

namespace engine {

// "... [with auto Member = &game::Shelf::Capacity; ...]": the last word, without a private member's mark.
std::string detail::MemberName(std::string_view function) {
  // "&game::Shelf::capacity_" is cut after its last colon to "capacity_", then to "capacity".
  // Nothing before the member may contain an "&".
  const size_t start = function.find('&');
  std::string_view member = function.substr(start, function.find_first_of(";]", start) - start);
  member.remove_prefix(member.rfind(':') + 1);
  if (member.ends_with('_')) member.remove_suffix(1);
  return std::string(member);
}

std::vector<Field> detail::ListFields(std::initializer_list<FieldFacts> fields, FieldMark mark) {
  std::vector<Field> list;
  list.reserve(fields.size());
  for (const FieldFacts& field : fields) {
    list.push_back({MemberName(field.function), field.type, field.offset, mark});
  }
  return list;
}

std::vector<Field> detail::JoinFields(std::vector<Field> first, std::ptrdiff_t firstOffset,
                                      std::vector<Field> second, std::ptrdiff_t secondOffset) {
  // Each offset counts from the start of its own part until here, and from the start of the joined
  // record afterwards.
  for (Field& field : first) field.offset += firstOffset;
  for (Field& field : second) field.offset += secondOffset;
  first.insert(first.end(), std::move_iterator(second.begin()), std::move_iterator(second.end()));
  return first;
}

Type::Type(const TypeFacts& facts) : TypeFacts(facts), name(TypeName(*facts.id)) {
  // Only records have this function. Fields keep their types as functions to call later, so a
  // record may hold a list of itself.
  if (listFields) fields = listFields();
}

const Field* Type::FindField(std::string_view fieldName) const {
  for (const Field& field : fields) {
    if (field.name == fieldName) return &field;
  }
  return nullptr;
}

}  // namespace engine

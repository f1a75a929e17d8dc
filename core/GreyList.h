#pragma once

#include "core/SerialSet.h"

namespace core {

enum class GreyListType : int32_t { NoFilter, Blacklist, Whitelist };

// Things that are let through, or kept out, and nothing else.
template <class T>
class GreyList : public SerialSet<T> {
 public:
  GreyList() = default;
  explicit GreyList(GreyListType type, std::initializer_list<T> items = {})
      : SerialSet<T>(items), Type(type) {}

  GreyListType Type = GreyListType::NoFilter;
  static auto Fields() { return SerialSet<T>::Fields() + engine::Fields<&GreyList::Type>(); }

  bool Accepts(const T& item) const {
    return Type == GreyListType::NoFilter || this->Contains(item) == (Type == GreyListType::Whitelist);
  }
  bool Rejects(const T& item) const { return !Accepts(item); }

  // Lets through what was kept out, and the other way round. Without a filter nothing is.
  void FlipType() {
    if (Type != GreyListType::NoFilter) {
      Type = Type == GreyListType::Whitelist ? GreyListType::Blacklist : GreyListType::Whitelist;
    }
  }
};

using StringGreyList = GreyList<std::string>;
using ObjectGreyList = GreyList<engine::Ref<engine::Object>>;

}  // namespace core

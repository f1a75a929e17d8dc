#pragma once

#include <algorithm>
#include <initializer_list>
#include <vector>

#include "engine/base/Type.h"

namespace core {

// A few things, each of them once, that content and saved records can hold.
template <class T>
class SerialSet {
 public:
  SerialSet() = default;
  SerialSet(std::initializer_list<T> items) {
    for (const T& item : items) Add(item);
  }
  static auto Fields() { return engine::Fields<&SerialSet::items_>(); }

  bool Contains(const T& item) const { return std::ranges::find(items_, item) != items_.end(); }
  // False when it is there already.
  bool Add(T item) {
    if (Contains(item)) return false;
    items_.push_back(std::move(item));
    return true;
  }
  bool Remove(const T& item) { return std::erase(items_, item) > 0; }
  void Clear() { items_.clear(); }

  size_t size() const { return items_.size(); }
  auto begin() const { return items_.begin(); }
  auto end() const { return items_.end(); }

 private:
  std::vector<T> items_;
};

}  // namespace core

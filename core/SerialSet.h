/*
 * A set kept as a plain vector in the order of insertion, for small numbers of items, as each
 * lookup goes through the whole list. Changes go through Add and Remove, which keep every item
 * unique; data read from outside gets there through OnAfterRead. The operations that take another
 * collection turn it into a set with Of where duplicates or changes during the walk would matter.
 */
#pragma once

#include <algorithm>
#include <initializer_list>
#include <span>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/Type.h"

namespace engine {
class SceneObject;
}

namespace core {

// A few things, each of them once, that content and saved records can hold. Comparable with any collection.
template <class T>
class SerialSet {
 public:
  SerialSet() = default;
  SerialSet(std::initializer_list<T> items) { UnionWith(items); }
  static auto Fields() { return engine::Fields<&SerialSet::items_>(); }
  // Whoever wrote it by hand may have repeated himself.
  void OnAfterRead() { TrimSerialList(); }
  void TrimSerialList() {
    // The list is emptied first and each item added again, so the first of equal ones stays and
    // the order is kept: 3, 1, 3 becomes 3, 1.
    for (T& item : std::exchange(items_, {})) Add(std::move(item));
  }

  bool Contains(const T& item) const { return std::ranges::find(items_, item) != items_.end(); }
  // False when it is there already.
  bool Add(T item) {
    if (Contains(item)) return false;
    items_.push_back(std::move(item));
    return true;
  }
  bool Remove(const T& item) { return std::erase(items_, item) > 0; }
  void Clear() { items_.clear(); }

  void UnionWith(const auto& others) {
    for (const T& item : Of(others)) Add(item);
  }
  void ExceptWith(const auto& others) {
    // Walks over the copy made by Of, so a set can be subtracted from itself without erasing what
    // is being walked over.
    for (const T& item : Of(others)) Remove(item);
  }
  void IntersectWith(const auto& others) {
    std::erase_if(items_, [kept = Of(others)](const T& item) { return !kept.Contains(item); });
  }
  void SymmetricExceptWith(const auto& others) {
    // Here the copy must be free of duplicates: with 1, 1 as the others, an item would be added
    // and then removed again.
    for (const T& item : Of(others)) {
      if (!Remove(item)) Add(item);
    }
  }

  bool IsSupersetOf(const auto& others) const {
    return std::ranges::all_of(others, [this](const T& item) { return Contains(item); });
  }
  // Turned around, so that others needs no Contains of its own.
  bool IsSubsetOf(const auto& others) const { return Of(others).IsSupersetOf(items_); }
  bool IsProperSupersetOf(const auto& others) const { return IsSupersetOf(others) && !IsSubsetOf(others); }
  bool IsProperSubsetOf(const auto& others) const { return IsSubsetOf(others) && !IsSupersetOf(others); }
  // Duplicates in others don't count: {1, 2} equals the list 1, 2, 2.
  bool SetEquals(const auto& others) const { return IsSubsetOf(others) && IsSupersetOf(others); }
  bool Overlaps(const auto& others) const {
    return std::ranges::any_of(others, [this](const T& item) { return Contains(item); });
  }

  size_t size() const { return items_.size(); }
  int Count() const { return static_cast<int>(size()); }
  // Gives const access only, as changing an item in place could make it equal to another.
  auto begin() const { return items_.begin(); }
  auto end() const { return items_.end(); }
  // Raises std::out_of_range when there is too little room.
  void CopyTo(std::span<T> array, int start = 0) const {
    // A negative start is ruled out first, because the sum is unsigned: -1 + 2 items would wrap to
    // 1 and pass.
    if (start < 0 || start + size() > array.size()) throw std::out_of_range("the set doesn't fit in there");
    std::ranges::copy(items_, array.begin() + start);
  }

 private:
  static SerialSet Of(const auto& others) {
    SerialSet set;
    for (const T& item : others) set.Add(item);
    return set;
  }

  std::vector<T> items_;
};

using Int32Set = SerialSet<int32_t>;
using StringSet = SerialSet<std::string>;
using ObjectSet = SerialSet<engine::Ref<engine::Object>>;
using SceneObjectSet = SerialSet<engine::Ref<engine::SceneObject>>;

}  // namespace core

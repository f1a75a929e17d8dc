#pragma once

#include <optional>
#include <stdexcept>
#include <string_view>
#include <utility>
#include <vector>

#include "core/Comparator.h"
#include "core/Integers.h"
#include "engine/base/Value.h"

namespace core {

// What is asked of an item that isn't there raises std::out_of_range, unless there is a fallback.
class Lists {
 public:
  // True also for a pointer to no collection.
  template <class Collection>
  static bool IsEmpty(const Collection& collection) {
    if constexpr (std::is_pointer_v<Collection>) {
      return !collection || std::empty(*collection);
    } else {
      return std::empty(collection);
    }
  }

  // ---- its ends

  template <class T>
  static T Front(const std::vector<T>& list, std::type_identity_t<T> fallback = {}) {
    return list.empty() ? fallback : list.front();
  }
  template <class T>
  static T Back(const std::vector<T>& list, std::type_identity_t<T> fallback = {}) {
    return list.empty() ? fallback : list.back();
  }
  template <class T>
  static void PushFront(std::vector<T>& list, std::type_identity_t<T> item) {
    list.insert(list.begin(), std::move(item));
  }
  template <class T>
  static void PushBack(std::vector<T>& list, std::type_identity_t<T> item) {
    list.push_back(std::move(item));
  }
  template <class T>
  static T PopFront(std::vector<T>& list) {
    T item = std::move(list.at(0));
    list.erase(list.begin());
    return item;
  }
  template <class T>
  static T PopBack(std::vector<T>& list) {
    T item = std::move(list.at(list.size() - 1));
    list.pop_back();
    return item;
  }
  // The last one first. There are always so many; those that the list doesn't have are empty.
  template <class T>
  static std::vector<T> PopBack(std::vector<T>& list, int count) {
    if (count < 0) throw std::length_error("a list can't have fewer than no items");
    std::vector<T> items(static_cast<size_t>(count));
    for (size_t i = 0; i < items.size() && !list.empty(); ++i) items[i] = PopBack(list);
    return items;
  }

  // ---- by chance

  template <class T>
  static const T& RandomItem(const std::vector<T>& list) {
    return list.at(static_cast<size_t>(Integers::RandomIndex(static_cast<int>(list.size()))));
  }
  // Every item changes places with any other one, which makes some orders a little likelier than others.
  template <class T>
  static void Shuffle(std::vector<T>& list) {
    for (T& item : list) {
      std::swap(item, list[static_cast<size_t>(Integers::RandomIndex(static_cast<int>(list.size())))]);
    }
  }
  template <class T>
  static std::vector<T> Shuffled(std::vector<T> list) {
    Shuffle(list);
    return list;
  }

  // ---- looked up

  // The index of such an item in a sorted list; when there is none, ~ of the index at which it belongs.
  // `compare(item, value)` is negative for items that come before the value.
  template <class T, class Value, class Compare>
  static int BinarySearch(const std::vector<T>& list, const Value& value, Compare compare) {
    int low = 0;
    int high = static_cast<int>(list.size()) - 1;
    while (low <= high) {
      const int middle = low + (high - low) / 2;
      const int order = compare(list[static_cast<size_t>(middle)], value);
      if (order == 0) return middle;
      order < 0 ? low = middle + 1 : high = middle - 1;
    }
    return ~low;
  }
  template <class T>
  static int BinarySearch(const std::vector<T>& list, const std::type_identity_t<T>& value) {
    return BinarySearch(list, value, &Comparator<T>::Compare);
  }

  // A member of a JSON object as a T, also when it is held as something else that can mean one: the text "42"
  // as a number. None when it is missing, or a list or map that was not asked for. Raises an
  // engine::ConversionError when the text says no number, or one that is too large.
  template <class T>
  static std::optional<T> Find(const engine::Value::Map& map, std::string_view key) {
    const engine::Value* held = map.Find(key);
    if (!held || held->IsNone()) return std::nullopt;
    if (const T* same = held->As<T>()) return *same;
    if constexpr (engine::detail::KindOf<T>() != engine::Kind::Object) {
      if (held->GetKind() != engine::Kind::Object) return held->To<T>();
    }
    return std::nullopt;
  }
};

}  // namespace core

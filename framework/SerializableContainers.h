#pragma once

#include <algorithm>
#include <deque>
#include <initializer_list>
#include <ranges>
#include <stdexcept>
#include <string_view>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/Type.h"

namespace framework {

// Containers that are written as records of lists, for what plain JSON can't say: maps whose keys are no
// texts. The lists are filled right before a write and emptied into the container after a read.

// {"array":[1,2,3]}
//
// Places are counted from 0, and -1 stands for none. What searches backward begins at `start` and looks at
// `count` items up to there. Places that aren't there raise std::out_of_range.
template <class T>
class SerializableArray : public std::vector<T> {
 public:
  static constexpr std::string_view kName = "serializable array";
  using std::vector<T>::vector;

  int Length() const { return static_cast<int>(this->size()); }

  void Add(T item) { this->push_back(std::move(item)); }
  void AddRange(const auto& collection) { InsertRange(Length(), collection); }
  void Insert(int index, T item) { this->insert(Range(index, 0).begin(), std::move(item)); }
  void InsertRange(int index, const auto& collection) {
    const std::vector<T> items(std::begin(collection), std::end(collection));  // may be this very one
    this->insert(Range(index, 0).begin(), items.begin(), items.end());
  }

  // The first or the last one for which `match(item)` holds; an empty one when there is none.
  T Find(const auto& match) const { return ItemAt(FindIndex(match)); }
  T FindLast(const auto& match) const { return ItemAt(FindLastIndex(match)); }
  int FindIndex(const auto& match) const { return FindIndex(0, match); }
  int FindIndex(int start, const auto& match) const { return FindIndex(start, Length() - start, match); }
  int FindIndex(int start, int count, const auto& match) const {
    const auto range = Range(start, count);
    const auto found = std::ranges::find_if(range, match);
    return found == range.end() ? -1 : start + static_cast<int>(found - range.begin());
  }
  int FindLastIndex(const auto& match) const { return FindLastIndex(Length() - 1, match); }
  int FindLastIndex(int start, const auto& match) const { return FindLastIndex(start, start + 1, match); }
  int FindLastIndex(int start, int count, const auto& match) const {
    auto range = Range(start + 1 - count, count) | std::views::reverse;
    const auto found = std::ranges::find_if(range, match);
    return found == range.end() ? -1 : start - static_cast<int>(found - range.begin());
  }
  int IndexOf(const T& item, auto... startAndCount) const { return FindIndex(startAndCount..., Is(item)); }
  int LastIndexOf(const T& item, auto... startAndCount) const {
    return FindLastIndex(startAndCount..., Is(item));
  }
  bool Contains(const T& item) const { return IndexOf(item) >= 0; }
  bool Exists(const auto& match) const { return FindIndex(match) >= 0; }

  // Only the first one that is equal.
  void Remove(const T& item) {
    if (const int index = IndexOf(item); index >= 0) RemoveAt(index);
  }
  int RemoveAll(const auto& match) { return static_cast<int>(std::erase_if(*this, match)); }
  void RemoveAt(int index) { RemoveRange(index, 1); }
  void RemoveRange(int index, int count) {
    const auto range = Range(index, count);
    this->erase(range.begin(), range.end());
  }
  void Clear() { this->clear(); }

  void Reverse() { std::ranges::reverse(*this); }
  void Reverse(int index, int count) { std::ranges::reverse(Range(index, count)); }
  // `comesFirst(a, b)` says whether a belongs before b.
  void Sort() { std::ranges::sort(*this); }
  void Sort(const auto& comesFirst) { std::ranges::sort(*this, comesFirst); }
  void Sort(int index, int count, const auto& comesFirst) {
    std::ranges::sort(Range(index, count), comesFirst);
  }
  std::vector<T> ToArray() const { return *this; }

  void OnBeforeWrite() { array.assign(this->begin(), this->end()); }
  void OnAfterRead() { this->assign(array.begin(), array.end()); }
  static auto Fields() { return engine::Fields<&SerializableArray::array>(); }

 private:
  template <class Self>
  static auto RangeOf(Self& self, int start, int count) {
    if (start < 0 || count < 0 || start > self.Length() - count) {
      throw std::out_of_range("the array has no such place");
    }
    return std::ranges::subrange(self.begin() + start, self.begin() + start + count);
  }
  auto Range(int start, int count) { return RangeOf(*this, start, count); }
  auto Range(int start, int count) const { return RangeOf(*this, start, count); }
  T ItemAt(int index) const { return index < 0 ? T() : T(this->at(static_cast<size_t>(index))); }
  static auto Is(const T& item) {
    return [&item](const T& other) { return other == item; };
  }

  std::deque<T> array;
};

// {"list":[1,2,3]}
template <class T>
class SerializableList : public std::vector<T> {
 public:
  static constexpr std::string_view kName = "serializable list";
  using std::vector<T>::vector;
  // Room for so many items, but none yet.
  explicit SerializableList(size_t capacity) { this->reserve(capacity); }

  void OnBeforeWrite() { list.assign(this->begin(), this->end()); }
  void OnAfterRead() { this->assign(list.begin(), list.end()); }
  static auto Fields() { return engine::Fields<&SerializableList::list>(); }

 private:
  std::deque<T> list;
};

// {"keys":[0,5],"values":[true,false]}
template <class K, class V>
class SerializableDictionary : public engine::OrderedMap<K, V> {
 public:
  static constexpr std::string_view kName = "serializable dictionary";
  using engine::OrderedMap<K, V>::OrderedMap;
  SerializableDictionary() = default;
  SerializableDictionary(const engine::OrderedMap<K, V>& dictionary) : engine::OrderedMap<K, V>(dictionary) {}

  void OnBeforeWrite() {
    keys.clear();
    values.clear();
    for (const auto& [key, value] : *this) {
      keys.push_back(key);
      values.push_back(value);
    }
  }
  // Raises when a key is there twice or has no value; what came before it stays.
  void OnAfterRead() {
    this->clear();
    for (size_t i = 0; i < keys.size(); ++i) {
      if (this->Contains(keys[i])) throw std::invalid_argument("a key is there twice");
      (*this)[keys[i]] = values.at(i);
    }
  }
  static auto Fields() {
    return engine::Fields<&SerializableDictionary::keys, &SerializableDictionary::values>();
  }

 private:
  std::deque<K> keys;
  std::deque<V> values;
};

}  // namespace framework

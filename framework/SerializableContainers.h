#pragma once

#include <deque>
#include <initializer_list>
#include <stdexcept>
#include <string_view>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/Type.h"

namespace framework {

// Containers that are written as records of lists, for what plain JSON can't say: maps whose keys are no
// texts. The lists are filled right before a write and emptied into the container after a read.

// {"array":[1,2,3]}
template <class T>
class SerializableArray : public std::vector<T> {
 public:
  static constexpr std::string_view kName = "serializable array";
  using std::vector<T>::vector;

  void OnBeforeWrite() { array.assign(this->begin(), this->end()); }
  void OnAfterRead() { this->assign(array.begin(), array.end()); }
  static auto Fields() { return engine::Fields<&SerializableArray::array>(); }

 private:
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

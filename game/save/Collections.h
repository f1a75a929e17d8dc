#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/OrderedMap.h"

namespace game {

template <class T, class Item>
bool Contains(const std::vector<T>& list, const Item& item) {
  return std::ranges::find(list, item) != list.end();
}

// False when it was there already.
template <class T, class Item>
bool AddOnce(std::vector<T>& list, const Item& item) {
  if (Contains(list, item)) return false;
  list.emplace_back(item);
  return true;
}

// 0 or false for a missing key.
template <class K, class V>
V ValueOf(const engine::OrderedMap<K, V>& map, typename engine::OrderedMap<K, V>::Key key) {
  const V* value = map.Find(key);
  return value ? *value : V{};
}

}  // namespace game

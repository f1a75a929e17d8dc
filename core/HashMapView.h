#pragma once

#include <algorithm>
#include <span>
#include <stdexcept>

#include "core/Comparator.h"
#include "core/HashMapWalk.h"

namespace core {

// Shows the keys or the values of a map, always as they are at the moment.
template <class Map, HashMapPart Part>
class HashMapView {
 public:
  using Iterator = HashMapIterator<Map, Part>;

  explicit HashMapView(Map& map) : map_(&map) {}

  int Count() const { return map_->Count(); }
  size_t size() const { return static_cast<size_t>(Count()); }
  Iterator begin() const { return Iterator(*map_); }
  Iterator end() const { return Iterator(); }

  // Fills the array from `startIndex` on; what doesn't fit is left out.
  void CopyTo(std::span<typename Iterator::value_type> array, int startIndex) const {
    if (startIndex < 0) throw std::out_of_range("startIndex");
    auto from = begin();
    for (size_t to = static_cast<size_t>(startIndex); to < array.size() && from != end(); ++to, ++from) {
      array[to] = *from;
    }
  }

 protected:
  Map* map_;
};

template <class Map>
class HashMapValues : public HashMapView<Map, HashMapPart::Value> {
 public:
  using HashMapView<Map, HashMapPart::Value>::HashMapView;

  // Goes through all the values.
  bool Contains(const typename Map::mapped_type& value) const {
    const auto* comparator = this->map_->ValueComparator();
    return std::ranges::any_of(*this, [&](const auto& held) {
      return comparator ? comparator->Equals(held, value)
                        : Comparator<typename Map::mapped_type>::Equals(held, value);
    });
  }
};

}  // namespace core

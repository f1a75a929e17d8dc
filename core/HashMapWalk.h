#pragma once

#include <cstddef>
#include <iterator>
#include <type_traits>
#include <utility>

#include "core/HashBuckets.h"

namespace core {

namespace detail {
[[noreturn]] void ReportModified();
}

// Goes through a map's entries from the last bucket to the first. A step fails once the map was changed by
// anything but this walk, unless all entries have been seen.
template <class Map>
class HashMapWalk {
 public:
  HashMapWalk() = default;
  explicit HashMapWalk(Map& map)
      : map_(&map), buckets_(map.buckets_), remaining_(map.count_), stamp_(map.stamp_) {}

  bool MoveNext() {
    if (remaining_ <= 0) {
      remaining_ = kOver;
      return false;
    }
    --remaining_;
    CheckModified();
    if (buckets_.MoveNext()) return true;
    remaining_ = kOver;
    return false;
  }

  void CheckModified() const {
    if (map_->stamp_ != stamp_) [[unlikely]]
      detail::ReportModified();
  }
  // After a change that this walk made itself.
  void KeepUp() { stamp_ = map_->stamp_; }

  int Index() const { return buckets_.Index(); }
  auto& Entry() const { return map_->entries_[Index()]; }

  // Of walks over the same map.
  bool operator==(const HashMapWalk& other) const { return remaining_ == other.remaining_; }

 private:
  static constexpr int kOver = -1;

  Map* map_ = nullptr;
  HashBuckets::Walk buckets_;
  int remaining_ = kOver;
  uint32_t stamp_ = 0;
};

enum class HashMapPart { Entry, Key, Value };

template <class Map, HashMapPart Part>
class HashMapIterator {
  using K = typename Map::key_type;
  using V =
      std::conditional_t<std::is_const_v<Map>, const typename Map::mapped_type, typename Map::mapped_type>;

 public:
  using iterator_concept = std::forward_iterator_tag;
  using difference_type = std::ptrdiff_t;
  using reference = std::conditional_t<Part == HashMapPart::Entry, std::pair<const K&, V&>,
                                       std::conditional_t<Part == HashMapPart::Key, const K&, V&>>;
  using value_type = std::remove_cvref_t<reference>;

  HashMapIterator() = default;  // the end
  explicit HashMapIterator(Map& map) : walk_(map) { walk_.MoveNext(); }

  reference operator*() const {
    auto& entry = walk_.Entry();
    if constexpr (Part == HashMapPart::Entry) {
      return {entry.key, entry.value};
    } else if constexpr (Part == HashMapPart::Key) {
      return entry.key;
    } else {
      return entry.value;
    }
  }
  HashMapIterator& operator++() {
    walk_.MoveNext();
    return *this;
  }
  HashMapIterator operator++(int) {
    HashMapIterator before = *this;
    ++*this;
    return before;
  }
  bool operator==(const HashMapIterator&) const = default;

 private:
  HashMapWalk<Map> walk_;
};

}  // namespace core

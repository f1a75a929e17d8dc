#pragma once

#include <cassert>
#include <optional>
#include <utility>

#include "core/HashMapWalk.h"

namespace core {

namespace detail {
[[noreturn]] void RefuseRemap();
}

// A walk that may remove and replace entries as it goes:
//
//   for (auto walk = stock.GetEnumerator(); walk.MoveNext();) {
//     if (walk.CurrentValue() == 0) walk.UnmapCurrent();
//   }
//
// The map's count includes what was removed until the enumerator goes or starts again.
template <class Map>
class HashMapEnumerator {
 public:
  using K = typename Map::key_type;
  using V = typename Map::mapped_type;

  explicit HashMapEnumerator(Map& map) : map_(map), walk_(map) {}
  // The copy goes on from the same entry; what was removed so far stays the first one's to settle.
  HashMapEnumerator(const HashMapEnumerator& other)
      : map_(other.map_),
        walk_(other.walk_),
        isOnEntry_(other.isOnEntry_),
        oldKey_(other.oldKey_),
        oldValue_(other.oldValue_) {}
  HashMapEnumerator& operator=(const HashMapEnumerator&) = delete;
  ~HashMapEnumerator() { map_.SettleRemovals(removed_); }

  bool MoveNext() {
    oldKey_.reset();
    oldValue_.reset();
    return isOnEntry_ = walk_.MoveNext();
  }

  // These go on showing the entry as the walk found it, when it removes or replaces it.
  const K& CurrentKey() const { return oldKey_ ? *oldKey_ : Entry().key; }
  const V& CurrentValue() const { return oldValue_ ? *oldValue_ : Entry().value; }
  std::pair<const K&, const V&> Current() const { return {CurrentKey(), CurrentValue()}; }
  // The value as it is in the map.
  V& CurrentValueRef() { return oldKey_ ? *oldValue_ : Entry().value; }

  void UnmapCurrent() {
    if (!isOnEntry_ || oldKey_) return;
    auto& entry = Entry();
    const auto probe = map_.ProbeOf(entry.key);
    oldKey_.emplace(std::move(entry.key));
    if (!oldValue_) oldValue_.emplace(std::move(entry.value));
    map_.Free(walk_.Index(), probe);
    walk_.KeepUp();
    ++removed_;
    ++map_.unsettled_;
  }
  void RemapCurrent(V value) {
    if (!isOnEntry_ || oldKey_) detail::RefuseRemap();
    V old = std::exchange(Entry().value, std::move(value));
    if (!oldValue_) oldValue_.emplace(std::move(old));
    map_.Changed();
    walk_.KeepUp();
  }

  // Starts again with the entries that the map has now.
  void Reset() {
    map_.SettleRemovals(std::exchange(removed_, 0));
    oldKey_.reset();
    oldValue_.reset();
    isOnEntry_ = false;
    walk_ = HashMapWalk<Map>(map_);
  }

 private:
  auto& Entry() const {
    assert(isOnEntry_);
    walk_.CheckModified();
    return walk_.Entry();
  }

  Map& map_;
  HashMapWalk<Map> walk_;
  bool isOnEntry_ = false;
  int removed_ = 0;
  std::optional<K> oldKey_;
  std::optional<V> oldValue_;
};

}  // namespace core

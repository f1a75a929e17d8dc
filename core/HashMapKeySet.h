#pragma once

#include <algorithm>
#include <climits>
#include <concepts>
#include <vector>

#include "core/HashMapView.h"

namespace core {

template <class K, class V, class KeyStrategy>
class HashMap;

namespace detail {
[[noreturn]] void RefuseReadOnlyKeys();
}

// The keys of a map as a set, to be compared with any range of keys. After MakeWriteProxy() it changes the
// map too, where new keys get the default value.
template <class Map>
class HashMapKeySet : public HashMapView<Map, HashMapPart::Key> {
 public:
  using K = typename Map::key_type;
  using V = typename Map::mapped_type;
  using Lookup = typename Map::Lookup;
  using Strategy = typename Map::Strategy;

  using HashMapView<Map, HashMapPart::Key>::HashMapView;
  using HashMapView<Map, HashMapPart::Key>::Count;

  bool IsReadOnly() const { return isReadOnly_; }
  HashMapKeySet& MakeWriteProxy() {
    isReadOnly_ = false;
    return *this;
  }
  const Strategy& Comparator() const { return map_->KeyComparator(); }

  bool Contains(Lookup key) const { return map_->ContainsKey(key); }

  // These return whether the set changed.
  bool Add(Lookup key) { return Writable().Map(key, V{}); }
  bool Remove(Lookup key) { return Writable().Unmap(key); }
  bool Clear() { return Writable().Clear(); }

  template <class Keys>
  void UnionWith(const Keys& other) {
    Map& map = Writable();
    for (const auto& key : other) map.Map(key, V{});
  }
  template <class Keys>
  void ExceptWith(const Keys& other) {
    Map& map = Writable();
    if (IsSame(other)) {
      map.Clear();
    } else {
      for (const auto& key : other) map.Unmap(key);
    }
  }
  // A set of another kind decides by its own rules what it holds.
  template <class Keys>
  void IntersectWith(const Keys& other) {
    Map& map = Writable();
    if (SizeOr(1, other) == 0) {
      map.Clear();
    } else if constexpr (requires(const K& key) { other.Contains(key); }) {
      map.UnmapAllKeys([&](const K& key) { return !other.Contains(key); });
    } else if constexpr (requires(const K& key) { other.contains(key); }) {
      map.UnmapAllKeys([&](const K& key) { return !other.contains(key); });
    } else {
      HashMap<K, bool, Strategy> kept;
      kept.SetKeyComparator(Comparator());
      for (const auto& key : other) kept.Map(key, true);
      map.UnmapAllKeys([&](const K& key) { return !kept.ContainsKey(key); });
    }
  }
  // A key that comes twice goes and comes back, except on an empty map.
  template <class Keys>
  void SymmetricExceptWith(const Keys& other) {
    Map& map = Writable();
    if (IsSame(other)) {
      map.Clear();
    } else if (map.Count() == 0) {
      UnionWith(other);
    } else {
      for (const auto& key : other) {
        if (!map.Unmap(key)) map.Map(key, V{});
      }
    }
  }

  template <class Keys>
  bool IsSubsetOf(const Keys& other) const {
    if (IsSame(other) || Count() == 0) return true;
    return SizeOr(INT_MAX, other) >= Count() && CountKeys(other, false).found == Count();
  }
  template <class Keys>
  bool IsProperSubsetOf(const Keys& other) const {
    if (IsSame(other) || SizeOr(INT_MAX, other) <= Count()) return false;
    const Counts keys = CountKeys(other, false);
    return keys.found == Count() && keys.unfound > 0;
  }
  template <class Keys>
  bool IsSupersetOf(const Keys& other) const {
    return std::ranges::all_of(other, [&](const auto& key) { return Contains(key); });
  }
  // False for a collection that is as long as the set, even if it repeats itself.
  template <class Keys>
  bool IsProperSupersetOf(const Keys& other) const {
    if (IsSame(other) || SizeOr(0, other) >= Count()) return false;
    const Counts keys = CountKeys(other, true);
    return keys.found < Count() && keys.unfound == 0;
  }
  template <class Keys>
  bool Overlaps(const Keys& other) const {
    return std::ranges::any_of(other, [&](const auto& key) { return Contains(key); });
  }
  // Key sets that tell keys apart in different ways are never equal.
  template <class Keys>
  bool SetEquals(const Keys& other) const {
    if (IsSame(other)) return true;
    if (SizeOr(Count(), other) != Count() || !ComparesLike(other)) return false;
    const Counts keys = CountKeys(other, true);
    return keys.found == Count() && keys.unfound == 0;
  }

 private:
  template <class>
  friend class HashMapKeySet;
  using HashMapView<Map, HashMapPart::Key>::map_;

  struct Counts {
    int found = 0;    // keys of this set, each once
    int unfound = 0;  // what isn't a key of this set
  };

  template <class Keys>
  Counts CountKeys(const Keys& other, bool stopAtUnfound) const {
    Counts counts;
    std::vector<bool> isCounted(map_->buckets_.Size());
    for (const auto& key : other) {
      const auto* entry = map_->FindEntry(key);
      if (!entry) {
        ++counts.unfound;
        if (stopAtUnfound || Count() == 0) break;
      } else if (auto&& isKnown = isCounted[entry - map_->entries_]; !isKnown) {
        isKnown = true;
        ++counts.found;
      }
    }
    return counts;
  }

  template <class Keys>
  static int SizeOr(int otherwise, const Keys& other) {
    if constexpr (requires { other.size(); }) {
      return static_cast<int>(other.size());
    } else {
      return otherwise;
    }
  }

  template <class Other>
  bool IsSame(const HashMapKeySet<Other>& other) const {
    return static_cast<const void*>(map_) == other.map_;
  }
  bool IsSame(const auto&) const { return false; }

  template <class Other>
  bool ComparesLike(const HashMapKeySet<Other>& other) const {
    if constexpr (std::same_as<Strategy, typename Other::Strategy>) {
      return Comparator() == other.Comparator();
    } else {
      return false;
    }
  }
  bool ComparesLike(const auto&) const { return true; }

  Map& Writable() {
    if (isReadOnly_) detail::RefuseReadOnlyKeys();
    return *map_;
  }

  bool isReadOnly_ = true;
};

}  // namespace core

#pragma once

#include <algorithm>
#include <initializer_list>
#include <iterator>
#include <memory>
#include <new>
#include <optional>
#include <ranges>
#include <span>
#include <type_traits>
#include <utility>

#include "core/Comparator.h"
#include "core/HashBuckets.h"
#include "core/HashMapEnumerator.h"
#include "core/HashMapKeySet.h"
#include "core/HashMapParams.h"
#include "core/HashMapView.h"

namespace core {

namespace detail {
[[noreturn]] void RefuseComparator();
void RefuseSize(int oldSize, int newSize);
}  // namespace detail

// A lenient map: a missing key reads as the value type's default, adding a present key changes nothing, and a
// key that is none (see Comparator) is never held. Walks go from the last bucket to the first, in the same
// order in every run.
//
//   HashMap<std::string, int> stock;
//   stock.Map("corn", 3);                            only if it is new
//   stock.OverMap("corn", 4);                        in any case
//   if (int* corn = stock.FindRef("corn")) ++*corn;
//   for (auto [name, count] : stock) count = 0;
template <class K, class V, class KeyStrategy = Comparator<K>>
class HashMap {
 public:
  using key_type = K;
  using mapped_type = V;
  using Strategy = KeyStrategy;
  using Lookup = typename KeyStrategy::Argument;  // anything that reads as a text finds a text
  using Enumerator = HashMapEnumerator<HashMap>;
  using KeySet = HashMapKeySet<HashMap>;
  using ValueCollection = HashMapValues<const HashMap>;

  static_assert(!std::is_pointer_v<K>, "a pointer outlives its object: let the key be an engine::Ref");
  static_assert(std::is_nothrow_move_constructible_v<K> && std::is_nothrow_move_constructible_v<V>,
                "entries move when the table grows, which must not fail half-way");

  HashMap() : HashMap(HashMapParams::Default()) {}
  // Parameters that make no sense give the default ones. A number is a capacity.
  explicit HashMap(const HashMapParams& params)
      : params_(params.Check() ? params : HashMapParams::Default()) {}
  template <class Keys, class Values>
  HashMap(const Keys& keys, const Values& values) : HashMap() {
    MapAll(keys, values);
  }
  // From any other kind of map.
  template <std::ranges::sized_range Entries>
  explicit HashMap(const Entries& entries) : HashMap() {
    EnsureCapacity(static_cast<int>(std::ranges::size(entries)));
    for (const auto& [key, value] : entries) Map(key, value);
  }
  HashMap(std::initializer_list<std::pair<K, V>> entries) : HashMap(std::span(entries)) {}
  // A copy goes by the same comparators, but is sized anew.
  HashMap(const HashMap& other) : HashMap() {
    keyComparator_ = other.keyComparator_;
    valueComparator_ = other.valueComparator_;
    EnsureCapacity(other.Count());
    Union(other, false);
  }
  HashMap(HashMap&& other) noexcept : HashMap(other.params_) {
    params_.ResetStoredSize();
    Swap(other);
  }
  HashMap& operator=(HashMap other) noexcept {
    Swap(other);
    return *this;
  }
  ~HashMap() { FreeTable(); }

  static HashMap FixedCapacity(int capacity) { return HashMap(HashMapParams::FixedCapacity(capacity)); }

  int Count() const { return count_; }
  // How many entries fit before the table grows.
  int Capacity() const { return params_.CalcLoadLimit(); }
  bool IsFixedSize() const { return params_.IsFixedSize(); }
  const HashMapParams& Parameters() const { return params_; }
  // One more for every change of an entry.
  int Version() const { return static_cast<int>(version_); }

  const KeyStrategy& KeyComparator() const { return keyComparator_; }
  void SetKeyComparator(const KeyStrategy& comparator) {
    if (count_ > 0 && !(comparator == keyComparator_)) detail::RefuseComparator();
    keyComparator_ = comparator;
  }
  // With one, storing an equal value is no change, and pairs are told apart by their values too. It must
  // outlive the map.
  const IComparator<V>* ValueComparator() const { return valueComparator_; }
  void SetValueComparator(const IComparator<V>* comparator) { valueComparator_ = comparator; }

  // The stored value, or none. It stays where it is until the next insertion or removal.
  V* FindRef(Lookup key) {
    Entry* entry = FindEntry(key);
    return entry ? &entry->value : nullptr;
  }
  const V* FindRef(Lookup key) const { return const_cast<HashMap*>(this)->FindRef(key); }
  // Gives the default value when the key is missing.
  bool Find(Lookup key, V& value) const {
    const V* found = FindRef(key);
    value = found ? *found : V{};
    return found != nullptr;
  }
  // Of a map with values of any kind: also gives the default when the value is no T.
  template <class T>
  requires requires(const V& value) { value.template As<T>(); }
  bool Find(Lookup key, T& value) const {
    const V* held = FindRef(key);
    const T* found = held ? held->template As<T>() : nullptr;
    value = found ? *found : T{};
    return found != nullptr;
  }
  const V& operator[](Lookup key) const {
    static const V none{};
    const V* found = FindRef(key);
    return found ? *found : none;
  }
  bool ContainsKey(Lookup key) const { return FindEntry(key) != nullptr; }
  bool ContainsValue(const V& value) const { return Values().Contains(value); }
  bool Contains(Lookup key, const V& value) const {
    const V* found = FindRef(key);
    return found && (!valueComparator_ || valueComparator_->Equals(value, *found));
  }

  // Whether the map changed. A full map of fixed size takes nothing, not even for a key that it holds.
  template <std::convertible_to<Lookup> Key = K>
  bool Map(Key&& key, V value, bool overwrite = false) {
    return TryInsert(std::forward<Key>(key), value, overwrite).hasChanged;
  }
  template <std::convertible_to<Lookup> Key = K>
  bool OverMap(Key&& key, V value) {
    return TryInsert(std::forward<Key>(key), value, true).hasChanged;
  }
  // True for a new key, false for a present one, nothing when the map refused. `mapped` is then the value
  // that the key has now, or none.
  template <std::convertible_to<Lookup> Key = K>
  std::optional<bool> Map(Key&& key, V value, V*& mapped) {
    const Insertion insertion = TryInsert(std::forward<Key>(key), value, false);
    mapped = insertion.index == kNone ? nullptr : &entries_[insertion.index].value;
    return mapped ? std::optional(insertion.hasChanged) : std::nullopt;
  }
  // Pairs the keys with the values, with default ones where these run out. Keeps what present keys have.
  // Returns the number of new keys; there are none when not all of them would fit.
  template <class Keys, class Values = std::initializer_list<V>>
  int MapAll(const Keys& keys, const Values& values = {}) {
    if (!EnsureCapacity(count_ + static_cast<int>(std::size(keys)))) return 0;
    const int before = count_;
    auto value = std::begin(values);
    for (const auto& key : keys) {
      if (value == std::end(values)) {
        Map(key, V{});
      } else {
        Map(key, *value);
        ++value;
      }
    }
    return count_ - before;
  }
  // Gives a present key another value.
  bool Remap(Lookup key, V value) {
    Entry* entry = FindEntry(key);
    if (!entry) return false;
    entry->value = std::move(value);
    Changed();
    return true;
  }

  bool Unmap(Lookup key) {
    return RemoveIf(key, [](V&) { return true; });
  }
  // Hands back the value, or the default one.
  bool Pop(Lookup key, V& value) {
    const bool isHeld = RemoveIf(key, [&](V& held) {
      value = std::move(held);
      return true;
    });
    if (!isHeld) value = V{};
    return isHeld;
  }
  bool Remove(Lookup key, const V& value) {
    return RemoveIf(key, [&](V& held) { return !valueComparator_ || valueComparator_->Equals(value, held); });
  }
  // Keeps the table. Whether there was anything to clear.
  bool Clear() {
    if (count_ == 0) return false;
    DestroyEntries();
    buckets_.Clear();
    count_ = unsettled_ = 0;
    cached_ = nullptr;
    Changed();
    return true;
  }

  // These return how many entries went.
  template <class Where>
  int UnmapAllKeys(Where where) {
    return UnmapAll([&](const K& key, const V&) { return where(key); });
  }
  template <class Where>
  int UnmapAllValues(Where where) {
    return UnmapAll([&](const K&, const V& value) { return where(value); });
  }
  int UnmapNulls() {
    return UnmapAll([&](const K&, const V& value) {
      return valueComparator_ ? valueComparator_->IsNone(value) : Comparator<V>::IsNone(value);
    });
  }

  // These return the number of changes. Where both maps have a key, `overwrite` takes the other's value.
  int Union(const HashMap& other, bool overwrite) {
    if (&other == this) return 0;
    const uint32_t before = version_;
    for (const auto [key, value] : other) {
      if (Entry* entry = FindEntry(key); !entry) {
        Append(key, value);
      } else if (overwrite) {
        TakeOver(*entry, value);
      }
    }
    return static_cast<int>(version_ - before);
  }
  int Intersect(const HashMap& other, bool overwrite) {
    if (&other == this) return 0;
    if (other.Count() == 0) return ClearAll();
    const uint32_t before = version_;
    for (HashBuckets::Walk walk(buckets_); walk.MoveNext();) {
      Entry& entry = entries_[walk.Index()];
      const V* theirs = other.FindRef(entry.key);
      if (!theirs) {
        Free(walk.Index(), ProbeOf(entry.key));
        --count_;
      } else if (overwrite) {
        TakeOver(entry, *theirs);
      }
    }
    return static_cast<int>(version_ - before);
  }
  int Except(const HashMap& other) {
    if (&other == this) return ClearAll();
    const int before = count_;
    for (const K& key : other.Keys()) Unmap(key);
    return before - count_;
  }
  int SymmetricExcept(const HashMap& other) {
    if (&other == this) return ClearAll();
    const uint32_t before = version_;
    for (const auto [key, value] : other) {
      if (!Unmap(key)) Append(key, value);
    }
    return static_cast<int>(version_ - before);
  }

  // Makes room for `loadLimit` entries in all, unless the size is fixed. Whether there is room.
  bool EnsureCapacity(int loadLimit) {
    if (Capacity() < loadLimit && !IsFixedSize()) Rehash(HashMapParams(params_).StoreLoadLimit(loadLimit));
    return Capacity() >= loadLimit;
  }
  // Shrinks the table to what the entries need.
  void TrimExcess() {
    HashMapParams params = params_;
    params.ResetStoredSize();
    if (count_ > params.CalcLoadLimit()) params.StoreLoadLimit(count_);
    Rehash(params.StoredSize);
  }

  // Places every entry anew, which shortens the probes after many removals.
  void Rehash() { Rehash(params_.StoredSize); }

  // Pairs of the key and the value, which may be written to.
  auto begin() { return HashMapIterator<HashMap, HashMapPart::Entry>(*this); }
  auto end() { return HashMapIterator<HashMap, HashMapPart::Entry>(); }
  auto begin() const { return HashMapIterator<const HashMap, HashMapPart::Entry>(*this); }
  auto end() const { return HashMapIterator<const HashMap, HashMapPart::Entry>(); }
  size_t size() const { return static_cast<size_t>(count_); }
  // Views of the map as it is whenever they are used.
  KeySet Keys() { return KeySet(*this); }
  HashMapKeySet<const HashMap> Keys() const { return HashMapKeySet<const HashMap>(*this); }
  ValueCollection Values() const { return ValueCollection(*this); }
  // Removes and replaces entries during a walk.
  Enumerator GetEnumerator() { return Enumerator(*this); }

 private:
  template <class>
  friend class HashMapWalk;
  template <class>
  friend class HashMapKeySet;
  friend Enumerator;

  static constexpr int kNone = HashBuckets::kNone;

  struct Entry {
    K key;
    V value;
  };
  struct Insertion {
    int index;  // none when refused
    bool hasChanged;
  };

  [[gnu::always_inline]] HashBuckets::Probe ProbeOf(Lookup key) const {
    return buckets_.ProbeFor(keyComparator_.GetHashCode(key));
  }
  [[gnu::always_inline]] int FindBucket(Lookup key, const HashBuckets::Probe& probe) const {
    return buckets_.Find(probe, [&](int index) { return keyComparator_.Equals(key, entries_[index].key); });
  }
  Entry* FindEntry(Lookup key) const {
    if (count_ == 0 || keyComparator_.IsNone(key)) return nullptr;
    if (cached_ && keyComparator_.Equals(key, cached_->key)) return cached_;
    const int index = FindBucket(key, ProbeOf(key));
    return cached_ = index == kNone ? nullptr : &entries_[index];
  }

  template <class Key>
  Insertion TryInsert(Key&& key, V& value, bool overwrite) {
    const Lookup lookup = key;
    if (keyComparator_.IsNone(lookup)) return {kNone, false};
    if (count_ >= loadLimit_) {
      K kept(std::forward<Key>(key));  // the key may lie in the table that growing replaces
      return Grow() ? TryInsert(std::move(kept), value, overwrite) : Insertion{kNone, false};
    }
    const int hash = keyComparator_.GetHashCode(lookup);
    const auto probe = buckets_.ProbeFor(hash);
    if (!buckets_.IsUntouched(probe)) return InsertBeside(std::forward<Key>(key), value, overwrite, hash);
    const auto index = static_cast<int>(probe.home);
    new (&entries_[index]) Entry{K(std::forward<Key>(key)), std::move(value)};
    buckets_.Take(probe);
    NoteNew(index);
    return {index, true};
  }

  // Where other keys lie on the way, or this one. Apart, since most new keys find their home untouched; and
  // it works out the probe again, which costs less than handing it over.
  template <class Key>
  [[gnu::noinline]] Insertion InsertBeside(Key&& key, V& value, bool overwrite, int hash) {
    const auto probe = buckets_.ProbeFor(hash);
    const int index = FindBucket(key, probe);
    if (index == kNone) return {Fill(std::forward<Key>(key), std::move(value), probe), true};
    Entry& entry = entries_[index];
    cached_ = &entry;
    if (!overwrite || IsEqual(value, entry.value)) return {index, false};
    entry.key = std::forward<Key>(key);
    entry.value = std::move(value);
    Changed();
    return {index, true};
  }

  // Unlike an insertion, fills the table to its last bucket before it grows.
  void Append(const K& key, const V& value) {
    if (keyComparator_.IsNone(key) || (count_ >= buckets_.Size() && !Grow())) return;
    Fill(key, value, ProbeOf(key));
  }

  // The key must be new, and there must be room.
  template <class Key, class Value>
  int Fill(Key&& key, Value&& value, const HashBuckets::Probe& probe) {
    const int index = buckets_.Take(probe);
    try {
      new (&entries_[index]) Entry{K(std::forward<Key>(key)), V(std::forward<Value>(value))};
    } catch (...) {
      buckets_.Release(index, probe);
      throw;
    }
    NoteNew(index);
    return index;
  }

  void NoteNew(int index) {
    ++count_;
    Changed();
    cached_ = &entries_[index];
  }

  // Leaves the count to the caller.
  void Free(int index, const HashBuckets::Probe& probe) {
    std::destroy_at(&entries_[index]);
    buckets_.Release(index, probe);
    if (cached_ == &entries_[index]) cached_ = nullptr;
    Changed();
  }

  template <class Test>
  bool RemoveIf(Lookup key, Test test) {
    if (count_ == 0 || keyComparator_.IsNone(key)) return false;
    const auto probe = ProbeOf(key);
    const int index = FindBucket(key, probe);
    if (index == kNone || !test(entries_[index].value)) return false;
    Free(index, probe);
    --count_;
    return true;
  }

  template <class Where>
  int UnmapAll(Where where) {
    const int before = count_;
    for (Enumerator walk(*this); walk.MoveNext();) {
      if (where(walk.CurrentKey(), walk.CurrentValue())) walk.UnmapCurrent();
    }
    return before - count_;
  }

  int ClearAll() {
    const int before = count_;
    Clear();
    return before;
  }

  bool IsEqual(const V& value, const V& held) const {
    return valueComparator_ && valueComparator_->Equals(value, held);
  }
  void TakeOver(Entry& entry, const V& value) {
    if (IsEqual(value, entry.value)) return;
    entry.value = value;
    Changed();
  }

  // Takes what a walk has removed off the count. A clear or a new table meanwhile has counted anew.
  void SettleRemovals(int removed) {
    removed = std::min(removed, unsettled_);
    unsettled_ -= removed;
    if (removed == count_) {
      Clear();
    } else {
      count_ -= removed;
    }
  }

  void CountAnew() { count_ -= std::exchange(unsettled_, 0); }

  void Changed() {
    ++version_;
    ++stamp_;
  }

  bool Grow() {
    if (!entries_) {
      MakeTable(params_.StoredSize);
      return true;
    }
    const int size = params_.CalcNextSize(buckets_.Size());
    if (size <= buckets_.Size()) return false;
    MakeTable(size);
    return true;
  }

  void Rehash(int size) {
    if (IsFixedSize() && size != params_.StoredSize) {
      detail::RefuseSize(params_.StoredSize, size);
    } else if (count_ > 0) {
      MakeTable(size);
    } else {
      FreeTable();  // the next insertion makes one
      params_.StoredSize = size;
    }
  }

  // Moves the entries to a table of another size, or makes the first one.
  void MakeTable(int size) {
    HashBuckets buckets(size, params_.HashPrime);
    Entry* entries = std::allocator<Entry>().allocate(size);
    buckets_.VisitUpwards([&](int index) {
      Entry& entry = entries_[index];
      const int place = buckets.Take(buckets.ProbeFor(keyComparator_.GetHashCode(entry.key)));
      new (&entries[place]) Entry(std::move(entry));
      std::destroy_at(&entry);
    });
    if (entries_) std::allocator<Entry>().deallocate(entries_, buckets_.Size());
    entries_ = entries;
    buckets_ = std::move(buckets);
    params_.StoredSize = size;
    loadLimit_ = params_.CalcLoadLimit();
    cached_ = nullptr;
    ++stamp_;
    CountAnew();
  }

  void DestroyEntries() {
    if constexpr (!std::is_trivially_destructible_v<Entry>) {
      for (HashBuckets::Walk walk(buckets_); walk.MoveNext();) std::destroy_at(&entries_[walk.Index()]);
    }
  }

  void FreeTable() {
    if (!entries_) return;
    DestroyEntries();
    std::allocator<Entry>().deallocate(entries_, buckets_.Size());
    entries_ = nullptr;
    buckets_ = {};
    loadLimit_ = 0;
    cached_ = nullptr;
    ++stamp_;
  }

  void Swap(HashMap& other) noexcept {
    CountAnew();
    other.CountAnew();
    std::swap(params_, other.params_);
    std::swap(keyComparator_, other.keyComparator_);
    std::swap(valueComparator_, other.valueComparator_);
    std::swap(buckets_, other.buckets_);
    std::swap(entries_, other.entries_);
    std::swap(count_, other.count_);
    std::swap(loadLimit_, other.loadLimit_);
    std::swap(cached_, other.cached_);
    std::swap(version_, other.version_);
    ++stamp_;
    ++other.stamp_;
  }

  HashMapParams params_;
  [[no_unique_address]] KeyStrategy keyComparator_;
  const IComparator<V>* valueComparator_ = nullptr;

  HashBuckets buckets_;
  Entry* entries_ = nullptr;  // none until the first insertion
  int count_ = 0;
  int unsettled_ = 0;  // removed by walks that are under way, and still counted
  int loadLimit_ = 0;  // 0 without a table
  uint32_t version_ = 0;
  uint32_t stamp_ = 0;               // rises also when entries move, so that walks notice
  mutable Entry* cached_ = nullptr;  // what the last lookup or insertion found
};

}  // namespace core

#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <iterator>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine {

// A map that is walked in the order in which its keys were first added. Overwriting leaves a key in its
// place, removing one leaves the others in theirs. An entry stays where it is in memory until it is removed,
// so references into a map outlast what is added later.
template <class K, class V>
class OrderedMap {
  template <bool IsConst>
  class Iterator;

 public:
  // Text keys are found by any text, without a copy.
  using Key = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, const K&>;

  using key_type = K;
  using mapped_type = V;
  using value_type = std::pair<const K, V>;
  using iterator = Iterator<false>;
  using const_iterator = Iterator<true>;

  OrderedMap() = default;
  // Of entries with the same key the last one stays.
  OrderedMap(std::initializer_list<value_type> entries) {
    for (const auto& [key, value] : entries) (*this)[key] = value;
  }
  OrderedMap(const OrderedMap& other) {
    for (const auto& [key, value] : other) Add(key, HashFor(key), value);
  }
  OrderedMap(OrderedMap&& other) noexcept { swap(other); }
  OrderedMap& operator=(OrderedMap other) noexcept {
    swap(other);
    return *this;
  }
  ~OrderedMap() { clear(); }

  // Makes the entry when it is missing.
  V& operator[](Key key) {
    const size_t hash = HashFor(key);
    if (Node* node = FindNode(key, hash)) return node->entry.second;
    return Add(key, hash)->entry.second;
  }

  // None when the key is missing.
  V* Find(Key key) {
    Node* node = FindNode(key, HashFor(key));
    return node ? &node->entry.second : nullptr;
  }
  const V* Find(Key key) const { return const_cast<OrderedMap*>(this)->Find(key); }
  bool Contains(Key key) const { return Find(key) != nullptr; }

  // False when the key was missing.
  bool Remove(Key key) {
    Node* node = FindNode(key, HashFor(key));
    if (node) Remove(node);
    return node != nullptr;
  }
  // Removes the entries for which `isOver(key, value)` holds, and tells how many there were.
  template <class Predicate>
  size_t RemoveIf(Predicate isOver) {
    const size_t before = size_;
    for (Node* node = first_; node;) {
      const bool goes = isOver(std::as_const(node->entry.first), node->entry.second);
      Node* next = node->next;
      if (goes) Remove(node);
      node = next;
    }
    return before - size_;
  }

  size_t size() const { return size_; }
  bool empty() const { return size_ == 0; }
  void clear() {
    for (Node* node = first_; node;) delete std::exchange(node, node->next);
    first_ = last_ = nullptr;
    chains_.reset();
    size_ = bits_ = 0;
  }
  void swap(OrderedMap& other) noexcept {
    std::swap(first_, other.first_);
    std::swap(last_, other.last_);
    std::swap(chains_, other.chains_);
    std::swap(size_, other.size_);
    std::swap(bits_, other.bits_);
  }

  iterator begin() { return iterator(first_); }
  iterator end() { return iterator(); }
  const_iterator begin() const { return const_iterator(first_); }
  const_iterator end() const { return const_iterator(); }

  // The same entries, in whatever order.
  bool operator==(const OrderedMap& other) const {
    if (size_ != other.size_) return false;
    for (const auto& [key, value] : *this) {
      const V* same = other.Find(key);
      if (!same || !(*same == value)) return false;
    }
    return true;
  }

 private:
  struct Node {
    Node* next = nullptr;  // in the order of the map
    Node* previous;
    Node* chained = nullptr;  // with a like hash
    size_t hash;
    value_type entry;
  };

  template <bool IsConst>
  class Iterator {
   public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = OrderedMap::value_type;
    using difference_type = std::ptrdiff_t;
    using reference = std::conditional_t<IsConst, const value_type&, value_type&>;
    using pointer = std::remove_reference_t<reference>*;

    Iterator() = default;
    reference operator*() const { return node_->entry; }
    pointer operator->() const { return &node_->entry; }
    Iterator& operator++() {
      node_ = node_->next;
      return *this;
    }
    Iterator operator++(int) { return std::exchange(*this, Iterator(node_->next)); }
    bool operator==(const Iterator&) const = default;

   private:
    friend OrderedMap;
    explicit Iterator(Node* node) : node_(node) {}
    Node* node_ = nullptr;
  };

  // A handful of keys is compared faster than it is hashed.
  static constexpr uint32_t kMostWithoutChains = 8;

  size_t HashFor(Key key) const { return chains_ ? Hash(key) : 0; }
  static size_t Hash(Key key) {
    // Spread, since the hash of a number is the number, and the highest bits choose the chain.
    return std::hash<std::remove_cvref_t<Key>>{}(key)*0x9E3779B97F4A7C15;
  }
  Node*& ChainOf(size_t hash) { return chains_[hash >> (64 - bits_)]; }

  Node* FindNode(Key key, size_t hash) {
    if (!chains_) {
      Node* node = first_;
      while (node && !(node->entry.first == key)) node = node->next;
      return node;
    }
    Node* node = ChainOf(hash);
    while (node && !(node->hash == hash && node->entry.first == key)) node = node->chained;
    return node;
  }

  template <class... Values>
  Node* Add(Key key, size_t hash, const Values&... value) {
    Node* node = new Node{
        .previous = last_,
        .hash = hash,
        .entry{std::piecewise_construct, std::forward_as_tuple(key), std::forward_as_tuple(value...)}};
    (last_ ? last_->next : first_) = node;
    last_ = node;
    ++size_;
    if (chains_ && size_ <= size_t{1} << bits_) {
      node->chained = std::exchange(ChainOf(hash), node);
    } else if (size_ > kMostWithoutChains) {
      MakeChains();
    }
    return node;
  }

  void MakeChains() {
    const bool areHashed = chains_ != nullptr;
    bits_ = areHashed ? bits_ + 1 : 5;
    chains_ = std::make_unique<Node*[]>(size_t{1} << bits_);
    for (Node* node = first_; node; node = node->next) {
      if (!areHashed) node->hash = Hash(node->entry.first);
      node->chained = std::exchange(ChainOf(node->hash), node);
    }
  }

  void Remove(Node* node) {
    (node->previous ? node->previous->next : first_) = node->next;
    (node->next ? node->next->previous : last_) = node->previous;
    if (chains_) {
      Node** link = &ChainOf(node->hash);
      while (*link != node) link = &(*link)->chained;
      *link = node->chained;
    }
    delete node;
    --size_;
  }

  Node* first_ = nullptr;
  Node* last_ = nullptr;
  std::unique_ptr<Node*[]> chains_;  // none while the map is small
  uint32_t size_ = 0;
  uint32_t bits_ = 0;  // of the number of chains
};

}  // namespace engine

#pragma once

#include <algorithm>
#include <functional>
#include <optional>
#include <vector>

namespace core {

// A list whose greatest item comes out first, whatever the order in which they went in.
class Heap {
 public:
  template <class T, class Less = std::less<>>
  static void Push(std::vector<T>& heap, T item, Less less = {}) {
    heap.push_back(std::move(item));
    std::ranges::push_heap(heap, less);
  }

  // None when it is empty.
  template <class T, class Less = std::less<>>
  static std::optional<T> Pop(std::vector<T>& heap, Less less = {}) {
    if (heap.empty()) return std::nullopt;
    std::ranges::pop_heap(heap, less);
    T greatest = std::move(heap.back());
    heap.pop_back();
    return greatest;
  }
};

}  // namespace core

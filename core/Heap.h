#pragma once

#include <algorithm>
#include <concepts>
#include <span>
#include <stdexcept>
#include <utility>
#include <vector>

#include "core/Comparator.h"

namespace core {

// A list whose greatest item comes out first, whatever the order in which they went in. `compare(a, b)` is
// positive when a comes out before b; of equal items none passes another on its way up.
//
// Beside lists that grow there are arrays of which the first `count` places are in use; the caller counts.
class Heap {
 public:
  template <class T>
  using Comparison = int (*)(typename Comparator<T>::Argument, typename Comparator<T>::Argument);

  // Out of a list in any order.
  template <class T, class Compare = Comparison<T>>
  static void Make(std::vector<T>& list, Compare compare = &Comparator<T>::Compare) {
    for (size_t node = list.size() / 2; node-- > 0;) SiftDown(std::span(list), node, compare);
  }

  template <class T, class Compare = Comparison<T>>
  static void Push(std::vector<T>& list, std::type_identity_t<T> push,
                   Compare compare = &Comparator<T>::Compare) {
    list.push_back(std::move(push));
    SiftUp(std::span(list), compare);
  }
  // Raises std::out_of_range when the array is full.
  template <class T, class Compare = Comparison<T>>
  static void Push(std::span<T> array, int count, std::type_identity_t<T> push,
                   Compare compare = &Comparator<T>::Compare) {
    const auto used = static_cast<size_t>(count);
    if (used >= array.size()) throw std::out_of_range("the heap is full");
    array[used] = std::move(push);
    SiftUp(array.first(used + 1), compare);
  }

  // An empty item when there is none.
  template <class T, class Compare = Comparison<T>>
  static T Pop(std::vector<T>& list, Compare compare = &Comparator<T>::Compare) {
    if (list.empty()) return T();
    T top = Pop(std::span(list), static_cast<int>(list.size()), compare);
    list.pop_back();
    return top;
  }
  template <class T, class Compare = Comparison<T>>
  static T Pop(std::span<T> array, int count, Compare compare = &Comparator<T>::Compare) {
    if (count <= 0) return T();
    if (std::cmp_greater(count, array.size())) throw std::out_of_range("the heap has fewer places");
    const std::span<T> rest = array.first(static_cast<size_t>(count) - 1);
    T top = std::exchange(array[rest.size()], T());
    if (!rest.empty()) {
      std::swap(top, rest[0]);
      SiftDown(rest, 0, compare);
    }
    return top;
  }

  // Puts an item right that has become smaller.
  template <class T, class Compare = Comparison<T>>
  static void HeapifyDown(std::vector<T>& list, int node, Compare compare = &Comparator<T>::Compare) {
    SiftDown(std::span(list), static_cast<size_t>(node), compare);
  }

 private:
  template <class T, class Compare>
  static void SiftDown(std::span<T> heap, size_t node, Compare& compare) {
    for (size_t child = 2 * node + 1; child < heap.size(); child = 2 * node + 1) {
      if (child + 1 < heap.size() && compare(heap[child + 1], heap[child]) > 0) ++child;
      if (compare(heap[child], heap[node]) <= 0) return;
      std::swap(heap[child], heap[node]);
      node = child;
    }
  }
  template <class T, class Compare>
  static void SiftUp(std::span<T> heap, Compare& compare) {
    for (size_t node = heap.size() - 1; node > 0;) {
      const size_t parent = (node - 1) / 2;
      if (compare(heap[node], heap[parent]) <= 0) return;
      std::swap(heap[node], heap[parent]);
      node = parent;
    }
  }
};

}  // namespace core

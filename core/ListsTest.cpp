/*
 * Checks the list helpers and the heap on small data whose results can be worked out by hand. Most
 * tests carry one list from step to step, so an expectation rests on what the calls above it left
 * behind. The shuffle test foretells the draws of the shared random source, which makes its orders
 * certain.
 */
#include <gtest/gtest.h>

#include "core/Heap.h"
#include "core/JsonAuthority.h"
#include "core/Lists.h"
#include "engine/base/Errors.h"

namespace core {
namespace {

using Map = engine::Value::Map;

TEST(ListsTest, FindsWhatCanMeanTheSame) {
  const Map map =
      *JsonAuthority::ReadDictionary(R"({"birth":7,"code":"42","inner":{"a":1},"none":null,"word":"x"})");
  EXPECT_EQ(Lists::Find<int64_t>(map, "birth"), 7);
  EXPECT_EQ(Lists::Find<std::string>(map, "birth"), "7");
  EXPECT_EQ(Lists::Find<int64_t>(map, "code"), 42);
  EXPECT_EQ(Lists::Find<Map>(map, "inner")->size(), 1u);
  for (const char* key : {"inner", "none", "missing"}) EXPECT_FALSE(Lists::Find<int64_t>(map, key)) << key;
  // A number is never converted to a map, so this gives none instead of an error.
  EXPECT_FALSE(Lists::Find<Map>(map, "birth"));
  EXPECT_THROW(Lists::Find<int64_t>(map, "word"), engine::ConversionError);
}

TEST(ListsTest, GivesAndTakesAtBothEnds) {
  std::vector<int> list;
  EXPECT_TRUE(Lists::IsEmpty(list));
  EXPECT_TRUE(Lists::IsEmpty(static_cast<std::string*>(nullptr)));
  EXPECT_EQ(Lists::Front(list), 0);
  EXPECT_EQ(Lists::Back(list, 7), 7);
  EXPECT_THROW(Lists::PopFront(list), std::out_of_range);
  EXPECT_THROW(Lists::PopBack(list), std::out_of_range);
  EXPECT_THROW(Lists::RandomItem(list), std::out_of_range);
  for (const int item : {3, 2, 1, 0}) Lists::PushFront(list, item);
  Lists::PushBack(list, 4);
  EXPECT_EQ(Lists::PopFront(list), 0);
  EXPECT_EQ(Lists::PopBack(list), 4);
  EXPECT_EQ(Lists::Front(list) + Lists::Back(list), 4);
  // The list is {1, 2, 3} by now. Two from the back leave {1}, so asking for three more gives 1
  // and two empty items.
  EXPECT_EQ(Lists::PopBack(list, 2), (std::vector{3, 2}));
  EXPECT_EQ(Lists::PopBack(list, 3), (std::vector{1, 0, 0}));
  EXPECT_THROW(Lists::PopBack(list, -1), std::length_error);
}

TEST(ListsTest, ShufflesWithADrawForEachItem) {
  engine::Random& random = engine::Random::Shared();
  // The draws pick the indices 2, 1 and 0: {3, 2, 1} after the first swap, the same after the
  // second, {1, 2, 3} after the third.
  random.Foretell({1, 0.5f, 0});
  EXPECT_EQ(Lists::Shuffled(std::vector{1, 2, 3}), (std::vector{1, 2, 3}));
  random.Foretell({1, 0.5f, 1});
  EXPECT_EQ(Lists::Shuffled(std::vector{1, 2, 3}), (std::vector{3, 2, 1}));
  const int64_t draws = random.CountDraws();
  EXPECT_EQ(Lists::Shuffled(std::vector{1}), std::vector{1});
  EXPECT_EQ(random.CountDraws(), draws);
}

TEST(ListsTest, SearchesByHalves) {
  const std::vector list{1, 3, 5, 7};
  // For 4 the search passes 3 and 5 and ends with low at 2, and ~2 is -3.
  const std::pair<int, int> cases[] = {{5, 2}, {4, -3}, {0, -1}, {9, -5}, {1, 0}, {7, 3}};
  for (const auto& [value, index] : cases) EXPECT_EQ(Lists::BinarySearch(list, value), index) << value;
  EXPECT_EQ(Lists::BinarySearch(std::vector<std::string>(), "a"), -1);
  EXPECT_EQ(Lists::BinarySearch(std::vector{7, 3, 1}, 7, [](int a, int b) { return b - a; }), 0);
}

TEST(HeapTest, GivesTheGreatestFirst) {
  std::vector list{4, 1, 9, 3, 9, 2};
  Heap::Make(list);
  Heap::Push(list, 5);
  std::vector<int> out;
  while (!list.empty()) out.push_back(Heap::Pop(list));
  EXPECT_EQ(out, (std::vector{9, 9, 5, 4, 3, 2, 1}));
  EXPECT_EQ(Heap::Pop(list), 0);

  // Of equal ones the first stays on top.
  const auto byTens = [](int a, int b) { return a / 10 - b / 10; };
  // 31 and 32 compare as equal here, so 32 doesn't rise above 31.
  for (const int item : {31, 10, 32}) Heap::Push(list, item, byTens);
  EXPECT_EQ(list, (std::vector{31, 10, 32}));
  list[0] = 0;
  Heap::HeapifyDown(list, 0, byTens);
  EXPECT_EQ(list, (std::vector{32, 10, 0}));
}

TEST(HeapTest, UsesAPartOfAnArray) {
  int places[4] = {0, 0, 0, 99};
  const std::span<int> array(places);
  // The second argument is the number of places already in use. The pop below clears the place it
  // frees and leaves the 99 alone.
  for (int i = 0; i < 3; ++i) Heap::Push(array, i, i + 1);
  EXPECT_EQ(Heap::Pop(array, 3), 3);
  EXPECT_EQ(std::vector(places, places + 4), (std::vector{2, 1, 0, 99}));
  EXPECT_EQ(Heap::Pop(array, 0), 0);
  EXPECT_THROW(Heap::Push(array, 4, 1), std::out_of_range);
}

}  // namespace
}  // namespace core

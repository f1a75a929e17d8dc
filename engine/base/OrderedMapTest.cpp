/*
 * Checks that the map keeps insertion order, the addresses of its values and correct lookups
 * through insertion, removal, copying and moving. Keys joins the keys in iteration order, so that
 * one short text shows the order. The last test does the same random steps on the map and on a
 * list and compares both at the end.
 */
#include <gtest/gtest.h>

#include <list>
#include <random>

#include "engine/base/OrderedMap.h"

namespace engine {
namespace {

std::string Keys(const OrderedMap<std::string, int>& map) {
  std::string keys;
  for (const auto& [key, value] : map) keys += key;
  return keys;
}

TEST(OrderedMap, KeepsEveryKeyInItsPlace) {
  OrderedMap<std::string, int> map{{"a", 1}, {"b", 2}, {"c", 3}};
  // Held across a hundred insertions and removals: the address compared below shows that values
  // don't move when the map grows.
  int& c = map["c"];
  map["a"] = 10;
  EXPECT_TRUE(map.Remove("b"));
  EXPECT_FALSE(map.Remove("b"));
  for (int i = 0; i < 100; ++i) map[std::to_string(i)] = i;
  EXPECT_EQ(&c, map.Find("c"));
  EXPECT_EQ(map.RemoveIf([](const std::string& key, int) { return std::isdigit(key[0]); }), 100u);
  // A removed key that comes back goes to the end, hence "acb", while "a" kept its place when it
  // was assigned anew.
  map["b"] = 20;
  EXPECT_EQ(Keys(map), "acb");
  // Equality looks at keys and values but not at their order, which differs here.
  EXPECT_EQ(map, (OrderedMap<std::string, int>{{"b", 20}, {"c", 3}, {"a", 10}}));
  EXPECT_NE(map, (OrderedMap<std::string, int>{{"b", 20}, {"c", 3}, {"d", 10}}));
}

TEST(OrderedMap, CopiesAndMovesAreOfItsOwn) {
  OrderedMap<std::string, int> map{{"a", 1}};
  OrderedMap<std::string, int> copy = map;
  copy["b"] = 2;
  map = std::move(copy);
  EXPECT_EQ(Keys(map), "ab");
  const auto& self = map;
  map = self;
  EXPECT_EQ(Keys(map), "ab");
}

// Against a list that is searched from end to end.
TEST(OrderedMap, AgreesWithAPlainListWhateverIsDone) {
  std::mt19937 random(1);
  OrderedMap<int, int> map;
  std::list<std::pair<const int, int>> list;
  for (int step = 0; step < 20'000; ++step) {
    // Only 200 keys for 20,000 steps, so that most steps meet a key that was there before.
    const int key = static_cast<int>(random() % 200) << 16;  // alike in their lower bits
    const auto known =
        std::find_if(list.begin(), list.end(), [&](auto& entry) { return entry.first == key; });
    if (random() % 5 < 2) {
      EXPECT_EQ(map.Remove(key), known != list.end());
      if (known != list.end()) list.erase(known);
    } else {
      map[key] = step;
      if (known == list.end())
        list.emplace_back(key, step);
      else
        known->second = step;
    }
  }
  EXPECT_TRUE(std::equal(map.begin(), map.end(), list.begin(), list.end()));
  EXPECT_EQ(map.size(), list.size());
}

}  // namespace
}  // namespace engine

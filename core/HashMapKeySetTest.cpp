/*
 * Tests the key and value views that a HashMap hands out. The views keep no entries of their own
 * but read the map they came from, so a change made through either shows in the other. The set
 * operations and the comparisons are run from tables of cases: a fresh map is filled, its key set
 * is combined or compared with other keys, and the outcome is matched with the listed keys or
 * letters.
 */
#include <gtest/gtest.h>

#include <forward_list>
#include <set>
#include <stdexcept>

#include "core/HashMap.h"

namespace core {
namespace {

using Stock = HashMap<std::string, int>;
using Names = std::vector<std::string>;

// The set yields its keys in the order of the table, so they are sorted before they are compared
// with a written list.
Names Sorted(const auto& keys) {
  Names sorted(keys.begin(), keys.end());
  std::ranges::sort(sorted);
  return sorted;
}

}  // namespace

TEST(HashMapKeySet, ShowsTheMapAsItIs) {
  Stock stock{{"a", 1}, {"b", 2}};
  const auto keys = stock.Keys();
  const auto values = stock.Values();
  stock.Map("c", 2);
  EXPECT_EQ(keys.Count(), 3);
  EXPECT_TRUE(keys.Contains("c"));
  EXPECT_TRUE(values.Contains(2));

  // Both views must walk the map in the same order, or the pairs would not match.
  auto value = values.begin();
  for (const std::string& key : keys) EXPECT_EQ(stock[key], *value++);

  Names array(4);
  // From index 2 there is room for two of the three keys; the third is dropped without an error.
  keys.CopyTo(array, 2);
  EXPECT_EQ(array, (Names{"", "", *keys.begin(), *std::next(keys.begin())}));
  EXPECT_THROW(keys.CopyTo(array, -1), std::out_of_range);
}

TEST(HashMapKeySet, ChangesTheMapOnlyWhenAskedTo) {
  Stock stock{{"a", 1}};
  auto keys = stock.Keys();
  EXPECT_THROW(keys.Add("b"), std::logic_error);
  EXPECT_THROW(keys.IntersectWith(Names()), std::logic_error);
  EXPECT_EQ(stock.Count(), 1);

  // Makes this one set writable, not the map: a set fetched afresh at the end is read-only again.
  keys.MakeWriteProxy();
  EXPECT_TRUE(keys.Add("b"));
  EXPECT_FALSE(keys.Add("a"));
  EXPECT_EQ(stock["a"], 1);
  EXPECT_TRUE(keys.Remove("a"));
  EXPECT_TRUE(stock.Keys().IsReadOnly());
}

TEST(HashMapKeySet, CombinesWithAnyKeys) {
  using Set = Stock::KeySet;
  struct {
    const char* what;
    void (*combine)(Set& keys);
    Names left;
  } const cases[] = {
      {"union",
       [](Set& keys) {
         keys.UnionWith(Names{"b", "x"});
       },
       {"a", "b", "c", "x"}},
      {"difference",
       [](Set& keys) {
         keys.ExceptWith(Names{"b", "x"});
       },
       {"a", "c"}},
      {"difference with itself", [](Set& keys) { keys.ExceptWith(keys); }, {}},
      {"intersection with a list",
       [](Set& keys) {
         keys.IntersectWith(Names{"b", "x"});
       },
       {"b"}},
      {"intersection with a set", [](Set& keys) { keys.IntersectWith(std::set<std::string>{"b"}); }, {"b"}},
      {"intersection with nothing", [](Set& keys) { keys.IntersectWith(Names()); }, {}},
      {"intersection with itself", [](Set& keys) { keys.IntersectWith(keys); }, {"a", "b", "c"}},
      {"symmetric difference",
       [](Set& keys) {
         // The second y takes out what the first put in, so y is not left.
         keys.SymmetricExceptWith(Names{"b", "x", "y", "y"});
       },
       {"a", "c", "x"}},
  };
  for (const auto& [what, combine, left] : cases) {
    Stock stock{{"a", 1}, {"b", 2}, {"c", 3}};
    auto keys = stock.Keys();
    combine(keys.MakeWriteProxy());
    EXPECT_EQ(Sorted(keys), left) << what;
    // Holds either way: a kept "a" still has its value 1, which equals true, and a removed one
    // reads as 0, which equals false. An operation that reset the values of kept keys would fail
    // here.
    EXPECT_EQ(stock["a"], stock.ContainsKey("a")) << what;
  }

  Stock empty;
  // With nothing in the map at the start, the repeated x stays once, unlike the repeated y above.
  empty.Keys().MakeWriteProxy().SymmetricExceptWith(Names{"x", "x"});
  EXPECT_EQ(empty.Count(), 1);
}

TEST(HashMapKeySet, ComparesWithAnyKeys) {
  struct {
    Names mine, theirs;
    // Subset, proper subset, superset, proper superset, overlaps, equals: a letter each where it holds.
    std::string sized, unsized;
  } const cases[] = {
      {{}, {}, "s S  e", "s S  e"},
      {{}, {"a"}, "sp", "sp"},
      {{"a"}, {}, "  SP", "  SP"},
      {{"a", "b"}, {"b", "a"}, "s S oe", "s S oe"},
      {{"a"}, {"a", "b"}, "sp  o", "sp  o"},
      {{"a", "b"}, {"a"}, "  SPo", "  SPo"},
      {{"a", "b"}, {"b", "c"}, "    o", "    o"},
      {{"a", "b"}, {"c"}, "", ""},
      {{"a"}, {"a", "a"}, "s S o", "s S oe"},
      {{"a", "b"}, {"a", "a"}, "  S o", "  SPo"},
  };
  const auto compare = [](const auto& keys, const auto& other) {
    std::string holds;
    holds += keys.IsSubsetOf(other) ? 's' : ' ';
    holds += keys.IsProperSubsetOf(other) ? 'p' : ' ';
    holds += keys.IsSupersetOf(other) ? 'S' : ' ';
    holds += keys.IsProperSupersetOf(other) ? 'P' : ' ';
    holds += keys.Overlaps(other) ? 'o' : ' ';
    holds += keys.SetEquals(other) ? 'e' : ' ';
    // If nothing holds, the search gives npos, which wraps to 0 with the + 1 and leaves an empty
    // string.
    return holds.substr(0, holds.find_last_not_of(' ') + 1);
  };
  for (const auto& [mine, theirs, sized, unsized] : cases) {
    Stock stock;
    stock.MapAll(mine);
    const auto message = ::testing::PrintToString(mine) + " and " + ::testing::PrintToString(theirs);
    EXPECT_EQ(compare(stock.Keys(), theirs), sized) << message;
    // A forward_list has no size(), so the count can't be used as a shortcut. For {"a"} against
    // {"a", "a"} the sized run finds 1 and 2 unequal, while the unsized run finds the sets equal.
    const std::forward_list<std::string> withoutSize(theirs.begin(), theirs.end());
    EXPECT_EQ(compare(stock.Keys(), withoutSize), unsized) << message;
  }

  const Stock stock{{"a", 1}};
  const HashMap<std::string, float> same{{"a", 2}};
  const HashMap<std::string, int, ChosenComparator<std::string>> otherwise{{"a", 1}};
  EXPECT_TRUE(stock.Keys().SetEquals(same.Keys()));
  // The same single key is not enough for equality when the maps have different comparator types,
  // though the subset test below accepts it.
  EXPECT_FALSE(stock.Keys().SetEquals(otherwise.Keys()));
  EXPECT_TRUE(stock.Keys().IsSubsetOf(otherwise.Keys()));
}

}  // namespace core

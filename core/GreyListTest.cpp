/*
 * Checks what a GreyList lets through under each type, whether its items and type survive JSON,
 * and the set operations, shown on an Int32Set. Those run on one set, each starting from what the
 * previous one left.
 */
#include <gtest/gtest.h>

#include "core/GreyList.h"
#include "core/JsonAuthority.h"

namespace core {
namespace {

using Words = GreyList<std::string>;

TEST(GreyListTest, LetsThroughWhatItsTypeSays) {
  struct Case {
    GreyListType type;
    bool takesListed, takesOthers;
  };
  const Case cases[] = {{GreyListType::NoFilter, true, true},
                        {GreyListType::Blacklist, false, true},
                        {GreyListType::Whitelist, true, false}};
  for (const auto& [type, takesListed, takesOthers] : cases) {
    const Words words(type, {"a", "b"});
    EXPECT_EQ(words.Accepts("a"), takesListed);
    EXPECT_EQ(words.Accepts("c"), takesOthers);
    EXPECT_EQ(words.Rejects("c"), !takesOthers);
    Words flipped = words;
    flipped.FlipType();
    // Without a filter, flipping changes nothing and "a" stays accepted.
    EXPECT_EQ(flipped.Accepts("a"), type == GreyListType::NoFilter || !takesListed);
  }
}

TEST(GreyListTest, ItsItemsAreOncePresentAndSaved) {
  Words words(GreyListType::Whitelist, {"a", "b", "a"});
  EXPECT_FALSE(words.Add("b"));
  EXPECT_TRUE(words.Remove("a"));
  EXPECT_FALSE(words.Remove("a"));
  const auto read = JsonAuthority::TryRead<Words>(JsonAuthority::Write(words));
  ASSERT_TRUE(read);
  EXPECT_EQ(std::vector(read->begin(), read->end()), std::vector<std::string>{"b"});
  // Proves that the type was saved as well: under NoFilter, its default, "a" would be accepted.
  EXPECT_FALSE(read->Accepts("a"));
}

TEST(SerialSetTest, ComparesAndCombines) {
  const std::vector some{2, 3, 3};
  Int32Set set{1, 2};
  // {1, 2} and {2, 3, 3} leave {1, 3}: the doubled 3 counts once, as toggling it twice would drop
  // it.
  set.SymmetricExceptWith(some);
  EXPECT_TRUE(set.SetEquals(std::vector{1, 3}));
  set.UnionWith(some);
  EXPECT_TRUE(set.IsProperSupersetOf(some));
  EXPECT_FALSE(set.IsProperSubsetOf(set));
  EXPECT_TRUE(set.IsSubsetOf(set));
  set.IntersectWith(some);
  EXPECT_EQ(set.Count(), 2);
  EXPECT_TRUE(set.Overlaps(some));
  int places[3] = {};
  set.CopyTo(places, 1);
  // The sum 2 + 3 holds in either order of the items.
  EXPECT_EQ(places[1] + places[2], 5);
  // Two items don't fit in from index 2 of three places.
  EXPECT_THROW(set.CopyTo(places, 2), std::out_of_range);
  set.ExceptWith(set);
  EXPECT_EQ(set.Count(), 0);
  EXPECT_EQ(JsonAuthority::TryRead<Int32Set>(R"({"items":[5,5,6]})")->Count(), 2);
}

}  // namespace
}  // namespace core

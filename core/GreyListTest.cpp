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
  EXPECT_FALSE(read->Accepts("a"));
}

}  // namespace
}  // namespace core

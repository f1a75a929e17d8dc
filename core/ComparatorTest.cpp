/*
 * Pins down how Comparator decides what is none, equal, hashed alike or ordered, and what HashText
 * yields. The tests share the IsNone helper and the two sample types. Each stands alone, so a
 * failure names the one rule that was broken.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <functional>
#include <memory>

#include "core/Comparator.h"

namespace core {
namespace {

// The numbers run against the alphabet, so an order by name and one by value give opposite
// results.
enum class Fruit { None, Beta = 1, Alpha = 2 };
struct Price {
  int gems = 0;
  int cash = 0;
  bool operator==(const Price&) const = default;
};

template <class T>
bool IsNone(const T& value) {
  return Comparator<T>::IsNone(value);
}

}  // namespace

TEST(Comparator, KnowsWhatIsNone) {
  EXPECT_FALSE(IsNone(std::string()));
  EXPECT_FALSE(IsNone(std::vector<int>()));
  EXPECT_FALSE(IsNone(std::optional<std::string>("")));
  EXPECT_FALSE(IsNone(std::optional(0)));
  EXPECT_FALSE(IsNone(Fruit::Beta));
  // One field that is not zero is enough.
  EXPECT_FALSE(IsNone(Price{0, 1}));

  EXPECT_TRUE(IsNone(std::optional<std::string>()));
  EXPECT_TRUE(IsNone(int64_t{0}));
  EXPECT_TRUE(IsNone(-0.0f));
  EXPECT_TRUE(IsNone(Fruit::None));
  EXPECT_TRUE(IsNone(Price()));
  EXPECT_TRUE(IsNone(std::shared_ptr<int>()));
  EXPECT_TRUE(IsNone(std::function<void()>()));
}

TEST(Comparator, TakesNoObjectForAnother) {
  using Key = std::variant<std::string, engine::Ref<engine::Object>>;
  auto first = std::make_unique<engine::Object>();
  const engine::Ref gone(first.get());
  const Key key = gone;
  // Taken while the object lives, to be compared with the hash after it is gone; a map could not
  // find its key again if the two differed.
  const int hash = Comparator<Key>::GetHashCode(key);
  EXPECT_FALSE(IsNone(key));

  first.reset();
  EXPECT_TRUE(IsNone(gone));
  EXPECT_TRUE(IsNone(key));
  EXPECT_EQ(Comparator<Key>::GetHashCode(key), hash);
  EXPECT_TRUE(Comparator<Key>::Equals(key, key));
  // A reference to a destroyed object counts as none, yet must not equal a null one.
  EXPECT_FALSE(Comparator<engine::Ref<engine::Object>>::Equals(gone, nullptr));
  EXPECT_FALSE(Comparator<Key>::Equals(key, "a text"));
}

TEST(Comparator, HashesWhatIsEqualAlike) {
  const float nan = std::nanf("");
  // The two differ in their sign bit, so a comparison or hash of the raw bits would tell them
  // apart.
  EXPECT_TRUE(Comparator<float>::Equals(nan, -nan));
  EXPECT_EQ(Comparator<float>::GetHashCode(nan), Comparator<float>::GetHashCode(-nan));
  EXPECT_EQ(Comparator<float>::GetHashCode(-0.0f), 0);
  // The upper half is 5 and the lower 3: 5 ^ 3 is 6, while a sum would give 8.
  EXPECT_EQ(Comparator<int64_t>::GetHashCode(0x500000003), 6);
  EXPECT_EQ(Comparator<int>::GetHashCode(-1), -1);
}

TEST(Comparator, OrdersNamesNumbersAndTexts) {
  EXPECT_LT(Comparator<Fruit>::Compare(Fruit::Alpha, Fruit::Beta), 0);
  EXPECT_LT(Comparator<float>::Compare(std::nanf(""), -1e30f), 0);
  EXPECT_EQ(Comparator<float>::Compare(std::nanf(""), std::nanf("")), 0);
  // By bytes 'a' (97) comes after 'B' (66); an order that ignores case would put it first.
  EXPECT_GT(Comparator<std::string>::Compare("a", "B"), 0);
  // Price has == but no order, so 0 from Compare does not mean equal here.
  EXPECT_EQ(Comparator<Price>::Compare({1, 2}, {2, 1}), 0);
}

TEST(Comparator, TellsTextsApartByEveryByte) {
  // Lengths up to 20 pass 8 and 16, so a comparison in blocks of either size also meets texts that
  // leave a rest.
  for (size_t size = 0; size <= 20; ++size) {
    const std::string text(size, 'a');
    EXPECT_TRUE(Comparator<std::string>::Equals(text, std::string(text))) << size;
    EXPECT_FALSE(Comparator<std::string>::Equals(text, text + 'a')) << size;
    for (size_t i = 0; i < size; ++i) {
      std::string other = text;
      other[i] = 'b';
      EXPECT_FALSE(Comparator<std::string>::Equals(text, other)) << size << ", " << i;
    }
  }
}

// The order of every map with text keys hangs on it.
TEST(HashText, NeverChanges) {
  const std::string text = "The quick brown fox jumps over the lazy dog";
  EXPECT_EQ(HashText(""), 0);
  uint32_t all = 0;
  for (size_t size = 1; size <= text.size(); ++size) {
    // Folds the hashes of all 43 prefixes into one number. The factor makes their order count, and
    // unsigned arithmetic may wrap around.
    all = all * 31 + static_cast<uint32_t>(HashText(std::string_view(text).substr(0, size)));
  }
  EXPECT_EQ(all, 1019671808u);
}

}  // namespace core

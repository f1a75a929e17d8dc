#include <gtest/gtest.h>

#include "core/Bits.h"
#include "core/Hashing.h"
#include "core/Integers.h"
#include "engine/base/Errors.h"

namespace core {
namespace {

enum class Flag : int8_t { None = 0, One = 1, Four = 4, Six = 6, All = -1 };

TEST(BitwiseTest, FindsTheLowestBit) {
  const std::pair<int64_t, int64_t> cases[] = {
      {Bitwise::CTZ(uint64_t{0}), 64},
      {Bitwise::CTZ(int16_t{0}), 16},
      {Bitwise::CTZ(INT64_MIN), 63},
      {Bitwise::CTZ(uint8_t{0x80}), 7},
      {Bitwise::CTZ(-8), 3},
      {Bitwise::LSB(12), 4},
      {Bitwise::LSB(INT32_MIN), INT32_MIN},
      {Bitwise::LSBye(12), 8},
      {Bitwise::LSBye(int8_t{-128}), 0},
      {Bitwise::LSB(0), 0},
      {Bitwise::LSBye(0u), 0},
      {Bitwise::NOT(0), 1},
      {Bitwise::NOT(5), 0},
  };
  for (const auto& [found, expected] : cases) EXPECT_EQ(found, expected);
}

TEST(BitwiseTest, SetsAndClearsFlags) {
  EXPECT_TRUE(Bitwise::HasFlag(5, Flag::Four));
  EXPECT_FALSE(Bitwise::HasFlag(5, Flag::Six));
  EXPECT_TRUE(Bitwise::HasFlag(0, Flag::None));
  EXPECT_EQ(Bitwise::Mask(int64_t{7} << 40, Flag::All), int64_t{7} << 40);
  int64_t self = 1;
  Bitwise::SetFlag(self, Flag::Six);
  EXPECT_EQ(self, 7);
  Bitwise::SetFlag(self, Flag::Four, false);
  Bitwise::ToggleFlag(self, Flag::One);
  EXPECT_EQ(self, 2);
  Bitwise::ClearFlag(self, Flag::Six);
  EXPECT_EQ(self, 0);
}

TEST(IntegersTest, DoWhatTheirNamesSay) {
  const int greatest = INT32_MAX;
  const std::pair<int64_t, int64_t> cases[] = {
      {Integers::CalcDigits(10), 1},
      {Integers::CalcDigits(11), 2},
      {Integers::CalcDigits(100), 2},
      {Integers::CalcDigits(101), 3},
      {Integers::CalcExtent(3), 1},
      {Integers::CalcExtent(4), 2},
      {Integers::CalcExtent(-9), 4},
      {Integers::CalcExtent(greatest), 1073217534},
      {Integers::Compare(INT32_MIN, 1), greatest},
      {Integers::ReverseCompare(2, 5), 3},
      {Integers::Abs(INT64_MIN), INT64_MIN},
      {Integers::Abs(-3), 3},
      {Integers::Sign(-3), -1},
      {Integers::SignNoZero(0), 1},
      {Integers::AtLeast(3, 5), 5},
      {Integers::AtMost(int64_t{3}, 5), 3},
      {Integers::Clamp(5, 10, 0), 10},
      {Integers::Clamp(5, 0, 3), 3},
      {Integers::ClampIndex(5, 3), 2},
      {Integers::ClampIndex(-4, 3), -4},
      {Integers::ClampIndex(0, 0), -1},
      {Integers::WrapIndex(-1, 5), 4},
      {Integers::WrapIndex(-12, 5), 3},
      {Integers::WrapIndex(7, 5), 2},
      {Integers::WrapIndex(3, 0), 3},
      {Integers::WrapIndex(3, -1), 0},
      {Integers::Truncate(-7), 1},
      {Integers::ToInt(true), 1},
      {Integers::Cast<int>("42"), 42},
      {Integers::Cast<int64_t>(true), 1},
  };
  for (size_t i = 0; i < std::size(cases); ++i) EXPECT_EQ(cases[i].first, cases[i].second) << i;
  EXPECT_THROW(Integers::Cast<int>("x"), engine::ConversionError);
}

TEST(IntegersTest, KnowWhatTheyAre) {
  const std::string text = "abc";
  const std::pair<bool, bool> cases[] = {
      {Integers::IsRelatively(105, 100), true},
      {Integers::IsRelatively(106, 100), false},
      {Integers::IsRelatively(0, 0), true},
      {Integers::IsRelatively(1, 0), false},
      {Integers::IsRelatively(INT64_MAX, int64_t{-1}), false},
      {Integers::IsBetween(int64_t{5}, 5, 6), true},
      {Integers::IsBetween(6, 5, 6), false},
      {Integers::IsIndexTo(2, 3), true},
      {Integers::IsIndexTo(-1, 3), false},
      {Integers::IsIndexTo(3, text), false},
      {Integers::IsIndexTo(2, text), true},
      {Integers::IsEven(0), true},
      {Integers::IsEven(-3), false},
      {Integers::IsEven(4u), true},
      {Integers::IsPrime(4294967291u), true},
      {Integers::ToBool(-1), true},
  };
  for (size_t i = 0; i < std::size(cases); ++i) EXPECT_EQ(cases[i].first, cases[i].second) << i;
}

TEST(IntegersTest, AreWrittenInHexadecimals) {
  EXPECT_EQ(Bitwise::ToHexString(std::string_view("\0\xAB\x0F", 3)), "00ab0f");
  EXPECT_EQ(Integers::ToHexString(255, "0x"), "0x000000FF");
  EXPECT_EQ(Integers::ToHexString(int64_t{-1}), "FFFFFFFFFFFFFFFF");
  EXPECT_EQ(Integers::MakeIndexPreformattedString(1000), "[{0,3}]");
}

TEST(IntegersTest, DrawNoIndexBeyondTheEnd) {
  engine::Random& random = engine::Random::Shared();
  for (const int size : {2, 7, 100'000'000}) {
    random.Foretell({0, 1});
    EXPECT_EQ(Integers::RandomIndex(size), 0);
    EXPECT_EQ(Integers::RandomIndex(size), size - 1);
  }
  const int64_t draws = random.CountDraws();
  EXPECT_EQ(Integers::RandomIndex(1), 0);
  EXPECT_EQ(random.CountDraws(), draws);
}

TEST(HashingTest, MixesInOrder) {
  const std::string* const nothing = nullptr;
  const std::pair<uint32_t, uint32_t> cases[] = {
      {Hashing::MixHashes(0, 7), 7},
      {Hashing::MixHashes(1, 0), 33},
      {Hashing::MixHashes(1u << 31, 0u), (1u << 31) + 16},
      {Hashing::MixHashes(1, 2, 3, 4), Hashing::MixHashes(Hashing::MixHashes(1, 2, 3), 4u)},
      {Hashing::HashInt64(1), 33},
      {Hashing::HashInt64(0x100000000), 1},
      {Hashing::MakeHash(nothing, nothing), 0},
      {Hashing::MakeHash(nothing, 5), 5},
      {Hashing::MakeHash(1, 2, 3), Hashing::MixHashes(1, 2, 3)},
  };
  for (size_t i = 0; i < std::size(cases); ++i) EXPECT_EQ(cases[i].first, cases[i].second) << i;
  EXPECT_EQ(Hashing::HashPrimes().size(), 27u);
  EXPECT_EQ(Hashing::HashPrimes().back(), 1610612741);
  EXPECT_EQ(Hashing::MD5(""), "d41d8cd98f00b204e9800998ecf8427e");
}

}  // namespace
}  // namespace core

/*
 * Pins down how Value reads, compares and converts what it holds. The samples sit mostly on the
 * edges of the rules: missing members, the limits of integer types, halves, and numbers that a
 * careless conversion would make equal. Expected errors are checked by type, since callers can
 * tell a wrong kind, an unreadable text and a number out of range apart.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/base/Errors.h"
#include "engine/base/Value.h"

namespace engine {
namespace {

struct Coin {
  int Worth = 5;
  static auto Fields() { return engine::Fields<&Coin::Worth>(); }
};

TEST(Value, ReadsThroughWhatIsMissing) {
  Value save;
  save["player"]["name"] = "Ann";
  save["items"] = Value::List{1, 2.5};
  const Value& read = save;
  EXPECT_EQ(*read["player"]["name"].As<std::string>(), "Ann");
  EXPECT_EQ(read["items"][1], 2.5);
  // Every step after the missing "level" asks none for something and gets none again, by name as
  // well as by index.
  EXPECT_TRUE(read["player"]["level"]["x"][3].IsNone());
  EXPECT_TRUE(read["items"][2].IsNone());
  EXPECT_EQ(read.Members().size(), 2u);
  EXPECT_TRUE(read["player"].Items().empty());
  EXPECT_THROW(save["items"]["x"], CastError);

  // The source lies inside the map being replaced, so it must be copied before the old content is
  // destroyed.
  save = save["player"];  // a part of itself
  EXPECT_EQ(save, (Value::Map{{"name", "Ann"}}));
}

TEST(Value, KnowsItsExactType) {
  EXPECT_EQ(Value().GetKind(), Kind::None);
  EXPECT_EQ(Value(uint16_t{7}).GetKind(), Kind::UInt16);
  EXPECT_EQ(Value(7ll).GetKind(), Kind::Int64);
  EXPECT_EQ(Value(u'a').GetKind(), Kind::Char);
  EXPECT_EQ(Value(1.5f).GetKind(), Kind::Float);
  EXPECT_EQ(Value(DateTime(5)).GetKind(), Kind::DateTime);
  EXPECT_EQ(Value(Value::List()).GetKind(), Kind::Object);
  // As doesn't convert: 7 is held as an int, so asking for an int64_t finds nothing.
  EXPECT_EQ(Value(7).As<int64_t>(), nullptr);
  EXPECT_EQ(*Value(7).As<int>(), 7);

  const Value boxed = Value::Of(std::make_shared<Coin>());
  EXPECT_EQ(boxed.As<Coin>()->Worth, 5);
  // Value is not one of the plain types, so this asks whether the record's object is a Value. It
  // is a Coin.
  EXPECT_EQ(boxed.As<Value>(), nullptr);
  // The copy shares the object, and records are equal when they have the same object and type.
  EXPECT_EQ(Value(boxed), boxed);
}

TEST(Value, EqualNumbersAreEqualWhateverHoldsThem) {
  EXPECT_EQ(Value(5), Value(int64_t{5}));
  EXPECT_EQ(Value(5.0), Value(uint8_t{5}));
  // Turned into uint64_t, -1 would be UINT64_MAX and the two would be equal.
  EXPECT_NE(Value(-1), Value(UINT64_MAX));
  // 2^53 + 1 is no double; compared as doubles it would round to 2^53 and count as equal.
  EXPECT_NE(Value((int64_t{1} << 53) + 1), Value(std::ldexp(1.0, 53)));
  EXPECT_NE(Value(1), Value(true));
  EXPECT_NE(Value("1"), Value(1));
}

TEST(Value, ConvertsWhatItCan) {
  EXPECT_EQ(Value(2.5).To<int>(), 2);
  EXPECT_EQ(Value(3.5f).To<int>(), 4);
  EXPECT_EQ(Value(" 12").To<int>(), 12);
  EXPECT_EQ(Value(true).To<float>(), 1);
  EXPECT_EQ(Value().To<int>(), 0);
  EXPECT_EQ(Value(65).To<char16_t>(), u'A');
  EXPECT_EQ(Value(" TRUE").To<bool>(), true);
  EXPECT_EQ(Value(0.5).To<bool>(), true);
  // Converts through the underlying type, so this line also fixes Int8 at 5 within Kind.
  EXPECT_EQ(Value(5).To<Kind>(), Kind::Int8);
  EXPECT_EQ(Value(1.5).To<std::string>(), "1.5");
  EXPECT_EQ(Value("2000-01-01").To<DateTime>(), DateTime(630822816000000000));
  EXPECT_EQ(Value(-std::ldexp(1.0, 63)).To<int64_t>(), INT64_MIN);

  EXPECT_THROW(Value(3000000000).To<int>(), OverflowError);
  // 2^63 is one more than the greatest int64_t, while -2^63 above is exactly the least.
  EXPECT_THROW(Value(std::ldexp(1.0, 63)).To<int64_t>(), OverflowError);
  EXPECT_THROW(Value(NAN).To<int>(), OverflowError);
  EXPECT_THROW(Value(-1).To<uint64_t>(), OverflowError);
  EXPECT_THROW(Value("yes").To<bool>(), FormatError);
  // Only a held real number is rounded; a text must already spell an integer.
  EXPECT_THROW(Value("3.5").To<int>(), FormatError);
  EXPECT_THROW(Value("tomorrow").To<DateTime>(), FormatError);
  EXPECT_THROW(Value(Value::List()).To<int>(), CastError);
  EXPECT_THROW(Value(Value::Map()).To<std::string>(), CastError);
  EXPECT_THROW(Value(5).To<DateTime>(), CastError);
}

}  // namespace
}  // namespace engine

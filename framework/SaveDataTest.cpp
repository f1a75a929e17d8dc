/*
 * Checks the save document through its own interface: typed values go in under a key and must come
 * back equal, both from the same object and from one built out of its serialized text. The log
 * counts as a result too. TakeLog hands over what has been logged and leaves it empty, so each
 * check sees just the lines since the last one. Some tests fix the clock and the random numbers,
 * because both end up in the stored text.
 */
#include <limits>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "framework/FrameworkTest.h"
#include "framework/SaveData.h"

namespace framework {
namespace {

// Cap is 7 although it stands third, so a stored position instead of the number would show up. It
// is written as 7 in the texts below.
enum class Hat { None, Straw, Cap = 7 };

// Fields gives the members in the order in which they are written, item before count. The
// comparison is needed by EXPECT_EQ.
struct Order {
  std::string item;
  int count = 0;
  static auto Fields() { return engine::Fields<&Order::item, &Order::count>(); }
  bool operator==(const Order&) const = default;
};

class SaveDataTest : public FrameworkTest {
 protected:
  // Sets a value and reads it back, before and after the way through the text.
  template <class T>
  void Keep(const T& value) {
    SaveData data;
    data.Set("key", value);
    EXPECT_EQ(data.Get("key", T()), value);
    const SaveData read(data.Serialize());
    EXPECT_EQ(read.Get("key", T()), value) << data.Serialize();
    EXPECT_EQ(TakeLog(), "");
  }
};

TEST_F(SaveDataTest, KeepsValuesOfEveryKind) {
  for (const bool value : {true, false}) Keep(value);
  // An int is stored as the value plus an offset, so the largest int with a positive offset on top
  // no longer fits 32 bits and still has to come back.
  for (const int value : {0, -5, 7, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()}) {
    Keep(value);
  }
  for (const int64_t value : {std::numeric_limits<int64_t>::min(), std::numeric_limits<int64_t>::max()}) {
    Keep(value);
  }
  // 0.1f has no exact binary form, so the text needs enough digits to lead back to the same float.
  for (const float value : {0.1f, 2.0f, -1234.5f, 3e30f}) Keep(value);
  for (const double value : {0.5, 2.0, 1e16, 3e250}) Keep(value);
  Keep(std::string("\"Ännchen\"\n"));
  // The odd last tick would be lost in a double, which is exact for all whole numbers only up to
  // 2^53.
  Keep(engine::DateTime(638000000000000001));
  Keep(Hat::Cap);
  Keep(Order{"corn", 3});
  Keep(std::vector{1, -2});
  // A std::vector<bool> hands out proxies instead of references to bool, so it takes another way
  // through the templates than other lists.
  Keep(std::vector{true, false});
  Keep(std::vector{Hat::None, Hat::Cap});
  Keep(std::vector<std::string>{"a", ""});
  Keep(std::vector{Order{"corn", 3}, Order{"wheat", 1}});
  // JSON names are texts, so the keys 4 and -1 are written as such and parsed back into int.
  Keep(engine::OrderedMap<int, bool>{{4, true}, {-1, false}});
  Keep(engine::OrderedMap<std::string, int64_t>{{"1_2", 1ll << 60}});
  Keep(SerializableDictionary<Hat, float>{{Hat::Cap, 0.5f}, {Hat::Straw, 2}});
  Keep(SerializableDictionary<Hat, bool>{{Hat::Cap, true}});
  Keep(SerializableList<int>{1, 2});
  Keep(SerializableArray<bool>{true, false});
}

TEST_F(SaveDataTest, ArraysCanDoWhatListsCan) {
  SerializableArray<int> array{5, 1, 4};
  // The array is its own source here: the items to add must be the three from before, though the
  // array grows meanwhile.
  array.AddRange(array);
  array.Insert(1, 9);
  EXPECT_EQ(array.ToArray(), (std::vector{5, 9, 1, 4, 5, 1, 4}));
  const auto isOdd = [](int item) { return item % 2 == 1; };
  // The rows are evaluated from top to bottom, so the searches see 5, 9, 1, 4, 5, 1, 4 and Length
  // comes after RemoveAll, which takes out five odd items and leaves 4, 4. A third argument limits
  // how many items are looked at: IndexOf(4, 4, 2) sees indices 4 and 5, and LastIndexOf(5, 3, 3)
  // goes back over 3, 2 and 1. The number given to a new array is its length, while a new list
  // stays empty.
  const std::pair<int, int> cases[] = {
      {array.IndexOf(4), 3},
      {array.IndexOf(4, 4), 6},
      {array.IndexOf(4, 4, 2), -1},
      {array.LastIndexOf(5), 4},
      {array.LastIndexOf(5, 3), 0},
      {array.LastIndexOf(5, 3, 3), -1},
      {array.FindLast(isOdd), 1},
      {array.FindLastIndex(isOdd), 5},
      {array.Find(isOdd), 5},
      {array.IndexOf(7), -1},
      {array.RemoveAll(isOdd), 5},
      {array.Length(), 2},
      {SerializableArray<int>(3).Length(), 3},
      {SerializableList<int>(3).size(), 0},
  };
  for (size_t i = 0; i < std::size(cases); ++i) EXPECT_EQ(cases[i].first, cases[i].second) << i;

  array = {5, 1, 4, 2};
  // Start and count, not start and end: sorting gives 5, 1, 2, 4, reversing the first two gives 1,
  // 5, 2, 4, and removing 4 leaves 1, 5, 2. The absent 7 changes nothing.
  array.Sort(1, 3, std::less());
  array.Reverse(0, 2);
  array.Remove(4);
  array.Remove(7);
  EXPECT_EQ(array.ToArray(), (std::vector{1, 5, 2}));
  EXPECT_THROW(array.RemoveRange(2, 2), std::out_of_range);
  SaveData data;
  data.SetSerializableArray("a", array);
  EXPECT_EQ(data.GetSerializableArray<int>("a", {}), array);
  data.SetArray<int>("b", array);
  EXPECT_EQ(data.GetArray<int>("b", {}), array.ToArray());
}

TEST_F(SaveDataTest, StoredTextsKeepTheirForm) {
  // The stored time is local: two hours are 72000000000 ticks, which makes 638000072000000000 of
  // the start.
  engine::FakeClock clock(engine::DateTime(638000000000000000), engine::TimeSpan::FromHours(2));
  // The foretold 0.5 becomes the offset 5000, kept as "__Level" beside the masked 7 + 5000 = 5007.
  engine::Random::Aside().Foretell({0.5f});
  SaveData data;
  data.SetInt("Level", 7);
  data.SetString("Name", "Ann");
  data.Set("Hats", std::vector{Hat::Cap});
  data.Set("Owned", SerializableDictionary<Hat, bool>{{Hat::Cap, true}, {Hat::None, false}});
  data.Set("Stack", engine::OrderedMap<std::string, int>{{"1_2", 3}});
  // Each record is a text within the list's text, which is itself a text in the document, hence
  // the doubled escapes.
  data.Set("Orders", std::vector{Order{"corn", 3}});
  EXPECT_EQ(data.Serialize(),
            R"({"_Level":5007,"__Level":5000,"Brimvel_SaveData_LAST_UPDATE_TIME":638000072000000000,)"
            R"("_Name":"Ann","_Hats":"[7]",)"
            R"("_Owned":"{\"keys\":[7,0],\"values\":[true,false]}","_Stack":"{\"1_2\":3}",)"
            R"("_Orders":"[\"{\\\"item\\\":\\\"corn\\\",\\\"count\\\":3}\"]"})");
  EXPECT_EQ(data.LastUpdateTime(), engine::DateTime(638000072000000000));
  // Time has to move on first, or an update that shouldn't happen would go unnoticed.
  clock.Advance(60);
  data.EnableLastUpdateTime = false;
  data.SetInt("Level", 8);
  EXPECT_EQ(data.LastUpdateTime(), engine::DateTime(638000072000000000));
}

TEST_F(SaveDataTest, WhatCannotBeReadGivesTheDefault) {
  // In turn: a text and a null where a masked int or a string is wanted, a list with an item that
  // is no int, two names for the key 1, and a map that is read as a list.
  const SaveData data(
      R"({"_a":"text","__a":5,"_b":null,"__b":1,"_c":"[1,\"x\"]","_d":"{\"1\":1,\"01\":2}","_e":"{}"})");
  EXPECT_EQ(data.GetInt("a", 9), 9);
  EXPECT_EQ(data.GetString("b", "none"), "none");
  EXPECT_EQ(data.GetList<int>("c", {4}), std::vector{4});
  const std::string log = TakeLog();
  for (const char* start :
       {"SaveData> Parse int data failed! key=a,error=", "SaveData> Parse string data failed! key=b,error=",
        "SaveData> Get list data failed! key=c,error="}) {
    EXPECT_NE(log.find(start), std::string::npos) << log;
  }
  // Both "1" and "01" parse to 1, and the later value 2 replaces the earlier one.
  EXPECT_EQ((data.GetDictionary<int, int>("d", {})), (engine::OrderedMap<int, int>{{1, 2}}));
  // JSON of another shape gives the default silently, whereas an item that can't be converted, as
  // in "c", is logged.
  EXPECT_EQ(data.GetList<int>("e", {4}), std::vector{4});
  EXPECT_EQ(data.GetInt("missing", 9), 9);
  EXPECT_EQ(TakeLog(), "");
  GlobalContext::Environment().saveKeyNotFoundWarning = true;
  EXPECT_EQ(data.GetInt("missing", 9), 9);
  EXPECT_EQ(TakeLog(), "SaveData> Get int data failed! key=missing\n");
}

TEST_F(SaveDataTest, AnUnreadableDocumentIsNotAnEmptyOne) {
  EXPECT_TRUE(SaveData(std::nullopt).CanDeserialize());
  for (const char* text : {"", "[1]", "7", R"({"_a":"b")", "U2F2ZWQ="}) {
    SaveData data{std::string(text)};
    EXPECT_FALSE(data.CanDeserialize()) << text;
    EXPECT_EQ(data.GetInt("a", 3), 3);
    // Reading falls back to the default but setting raises, so a damaged document can't be filled
    // anew and pass for a good one.
    EXPECT_THROW(data.SetInt("a", 3), std::logic_error);
  }
}

TEST_F(SaveDataTest, DocumentsJoinAndPartAgain) {
  SaveData data, other;
  data.SetInt("a", 1);
  data.SetString("b", "x");
  other.SetInt("c", 3);
  data.Merge(other);
  EXPECT_EQ(data.GetInt("c", 0), 3);
  // The key "c" is there since the first merge, and a merge doesn't overwrite.
  EXPECT_THROW(data.Merge(other), std::invalid_argument);
  const auto part = data.Extract("a");
  EXPECT_EQ(part->GetInt("a", 0), 1);
  EXPECT_FALSE(data.HasKey("a"));
  EXPECT_FALSE(data.Extract("a"));
  EXPECT_TRUE(data.DeleteKey("c"));
  EXPECT_FALSE(data.DeleteKey("c"));
  // The offset has to go together with its value.
  EXPECT_EQ(data.Serialize().find("\"__c\""), std::string::npos);
}

TEST_F(SaveDataTest, EqualityLooksBehindTheMask) {
  const auto make = [](int level, float speed, const char* first, const char* second) {
    SaveData data;
    data.SetInt("Level", level);
    data.SetFloat("Speed", speed);
    data.SetString(first, "x");
    data.SetString(second, "x");
    return data;
  };
  const SaveData data = make(1, 0.1f, "a", "b");
  const SaveData read(make(1, 0.1f, "a", "b").Serialize());
  EXPECT_TRUE(data.CheckEqual(read));
  EXPECT_TRUE(read.CheckEqual(data));
  EXPECT_EQ(TakeLog(), "");
  EXPECT_FALSE(data.CheckEqual(make(2, 0.1f, "a", "b"), true));
  EXPECT_EQ(TakeLog(), "[SaveDataHelper] key=Level,long1=1,long2=2\n");
  EXPECT_FALSE(data.CheckEqual(make(1, 0.2f, "a", "b")));
  // The same keys and values set in another order don't count as equal.
  EXPECT_FALSE(data.CheckEqual(make(1, 0.1f, "b", "a")));
  // Level takes two members, value and offset, and "c" and "d" take one each, so the number of
  // members stays the same and counting them wouldn't reveal the difference.
  SaveData missing = make(1, 0.1f, "a", "b");
  missing.DeleteKey("Level");
  missing.SetString("c", "x");
  missing.SetString("d", "x");
  EXPECT_FALSE(data.CheckEqual(missing));
  EXPECT_FALSE(data.CheckEqual(SaveData(std::string())));
}

}  // namespace
}  // namespace framework
